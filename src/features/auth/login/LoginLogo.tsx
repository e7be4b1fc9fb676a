/*
 * Shows the logo uncropped in its box; when it is hidden or has no source, the header box is left
 * out too and takes no space.
 */
import { type ImageStyle, type StyleProp, View, type ViewStyle } from 'react-native';

import { Picture } from '@/platform/pictures';
import type { PictureSource } from '@/platform/pictures/types';

interface Props {
  hideLogo?: boolean;
  headerStyle: StyleProp<ViewStyle>;
  logoStyle: StyleProp<ImageStyle>;
  source?: PictureSource;
}

export const LoginLogo = ({ hideLogo, headerStyle, logoStyle, source }: Props) =>
  hideLogo || !source ? null : (
    <View style={headerStyle}>
      <Picture source={source} resizeMode="contain" style={logoStyle} />
    </View>
  );
