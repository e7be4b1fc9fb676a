import { StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { FadingLoader } from '@/ui/loaders/FadingLoader';
import { useIsDue } from '@/ui/sharedHooks/useIsDue';

import { rowStyles } from './rowStyles';

interface Props {
  colors: ThemeColors;
  global: GlobalStyles;
  navigation?: { isFocused(): boolean };
  count?: number;
  delay?: number; // ms; without one it shows at once
}

/** Posts that are on their way. */
export function FadingBlogItem({ count = 1, delay, ...look }: Props) {
  if (!useIsDue(delay)) return null;
  const { width, height, borderRadius } = StyleSheet.flatten<ViewStyle>(look.global.blogItemImageStyle);
  const line = StyleSheet.flatten<TextStyle>(look.global.blogItemTitle).fontSize;
  const block = { ...look, duration: 3000 };
  return (
    <View aria-hidden>
      {Array.from({ length: count }, (_, index) => (
        <View key={index} style={rowStyles.row}>
          <FadingLoader
            {...block}
            type="image"
            width={Number(width)}
            height={Number(height)}
            borderRadius={Number(borderRadius)}
          />
          <View style={[rowStyles.texts, styles.texts]}>
            <FadingLoader {...block} width="80%" height={line} />
            <FadingLoader {...block} width="60%" height={line} />
            <View style={styles.space} />
            <FadingLoader {...block} type="metaTextLine" width="40%" />
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ texts: { gap: 8 }, space: { flex: 1 } });
