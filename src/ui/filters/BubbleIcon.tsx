/*
 * Shows a short text or count in a pill whose smallest height is adapted to the font, and draws
 * nothing when there is nothing to count.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { FontManager } from '@/config/fonts/FontManager';
import { labelTextScale } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';

interface Props {
  text?: string | number | null;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** A number in a small pill; nothing for none. */
export function BubbleIcon({ text, containerStyle, textStyle }: Props) {
  const { global } = useTheme();
  // The first test catches null, undefined, an empty text and the number 0; the text '0' counts as
  // true and needs its own.
  if (!text || text === '0') return null;
  const minHeight = FontManager.applyFontHeightAdjustment(20, 'bodyText');
  const marginTop = FontManager.applyFontHeightAdjustment(0, 'bodyText', -0.3);
  return (
    <View style={[global.newFilterBubble, styles.bubble, { minHeight }, containerStyle]}>
      <Text
        maxFontSizeMultiplier={labelTextScale}
        style={[global.newFilterBubbleText, { marginTop }, textStyle]}
      >
        {text}
      </Text>
    </View>
  );
}

// Large letters make it higher.
const styles = StyleSheet.create({ bubble: { height: 'auto', borderRadius: 16, paddingHorizontal: 6 } });
