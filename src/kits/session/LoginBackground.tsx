import { StyleSheet, View } from 'react-native';

import { isColorDark } from '@/common/colors';
import { BLACK_COLOR, WHITE_COLOR } from '@/config/theme/fixedColors';
import { Picture } from '@/platform/pictures';
import type { PictureSource } from '@/platform/pictures/types';

interface Props {
  source?: PictureSource;
  textColor: string;
  isCalm?: boolean; // behind a long form
}

/** The site's picture, and over it a veil: the texts must be readable wherever the picture is bright. */
export function LoginBackground({ source, textColor, isCalm }: Props) {
  if (!source) return null;
  return (
    <View aria-hidden style={styles.whole}>
      <Picture source={source} style={StyleSheet.absoluteFill} resizeMode="cover" />
      <View
        style={[
          StyleSheet.absoluteFill,
          isColorDark(textColor) ? styles.bright : styles.dark,
          isCalm && styles.dense,
        ]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  bright: { backgroundColor: WHITE_COLOR, opacity: 0.5 },
  dark: { backgroundColor: BLACK_COLOR, opacity: 0.4 },
  dense: { opacity: 0.8 },
});
