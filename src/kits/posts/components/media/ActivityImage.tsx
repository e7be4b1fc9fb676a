/*
 * Hands a post picture to ProgressiveImage with its small preview. An empty thumbnail becomes a
 * null source instead of an empty address; the full address is wrapped as it comes.
 */
import type { ImageStyle, StyleProp, ViewStyle } from 'react-native';

import type { PictureProps } from '@/platform/pictures/types';
import { ProgressiveImage } from '@/ui/images/ProgressiveImage';

interface Props {
  thumbnail: string;
  source: string;
  styles: { image?: StyleProp<ImageStyle>; container?: StyleProp<ViewStyle> };
  resizeMode?: PictureProps['resizeMode'];
}

export const ActivityImage = ({ thumbnail, source, styles, resizeMode }: Props) => (
  <ProgressiveImage
    thumbnailSource={thumbnail ? { uri: thumbnail } : null}
    source={{ uri: source }}
    style={styles.image}
    containerStyle={styles.container}
    resizeMode={resizeMode}
  />
);
