import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { isColorDark, shadeColor } from '@/common/colors';
import { sourceFromConfigImage } from '@/config/images';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Picture } from '@/platform/pictures';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';

/** What lies behind the sign-in: the site's picture, else a colour. Its texts are made to be read on this. */
export function useAuthBackground() {
  const { colors } = useTheme();
  const image = useAppSelector(state => state.config.login_background_img);
  return {
    color: getExternalCodeSetup().cssApi.customColors.authBg ?? colors.authBg,
    picture: sourceFromConfigImage(image),
  };
}

/** `isQuiet` takes the picture back behind texts that stand directly on it. */
export function AuthBackdrop({ isQuiet, children }: { isQuiet?: boolean; children?: ReactNode }) {
  const { authTextColor, blackColor, whiteColor } = useTheme().colors;
  const veil = shadeColor(isColorDark(authTextColor) ? whiteColor : blackColor, 0.5);
  const { color, picture } = useAuthBackground();
  return (
    <View style={[styles.screen, { backgroundColor: color }]}>
      {picture ? <Picture source={picture} style={StyleSheet.absoluteFill} resizeMode="cover" /> : null}
      {picture && isQuiet ? <View style={[StyleSheet.absoluteFill, { backgroundColor: veil }]} /> : null}
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
