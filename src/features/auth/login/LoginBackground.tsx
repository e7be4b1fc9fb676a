import { StyleSheet, View } from 'react-native';

import { isColorDark } from '@/common/colors';
import { Picture } from '@/platform/pictures';
import type { PictureSource } from '@/platform/pictures/types';

/** The site's picture, and over it a veil: the texts must be readable wherever the picture is bright. */
export function LoginBackground({ source, textColor }: { source?: PictureSource; textColor: string }) {
  if (!source) return null;
  return (
    <View aria-hidden style={styles.whole}>
      <Picture source={source} style={StyleSheet.absoluteFill} resizeMode="cover" />
      <View style={[StyleSheet.absoluteFill, isColorDark(textColor) ? styles.bright : styles.dark]} />
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  bright: { backgroundColor: 'rgba(255,255,255,0.5)' },
  dark: { backgroundColor: 'rgba(0,0,0,0.4)' },
});
