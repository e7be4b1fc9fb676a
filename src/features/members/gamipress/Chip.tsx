/*
 * Draws a small pill with an optional round picture before a text, for rows of badges. It can be
 * pressed only if onPress is given, and chipMargins is exported for a touchable that surrounds
 * several chips.
 */
import { StyleSheet, Text, View } from 'react-native';

import { labelTextScale, TOUCH_SIZE } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { touchMargins } from '@/ui/buttons/touchMargins';
import { AppImage } from '@/ui/images/AppImage';

interface Props {
  picture?: string;
  text: string;
  /**
   * Without it the text keeps the colour of textSmall.
   */
  color?: string;
  onPress?(): void;
}

export const chipMargins = touchMargins(TOUCH_SIZE, 30); // it is 30 high

export function Chip({ picture, text, color, onPress }: Props) {
  const { global, colors } = useTheme();
  // Without a handler the chip is a plain View, so it can lie inside another touchable and leave
  // the press to that one.
  const Box = onPress ? AppTouchableOpacity : View;
  return (
    <Box
      onPress={onPress}
      hitSlop={chipMargins}
      style={[styles.chip, { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg }]}
    >
      {picture ? <AppImage source={{ uri: picture }} style={styles.picture} /> : null}
      <Text
        maxFontSizeMultiplier={labelTextScale}
        style={[global.textSmall, styles.text, color ? { color } : undefined]}
      >
        {text}
      </Text>
    </Box>
  );
}

/**
 * maxWidth on the chip and flexShrink on the text work together: a long name wraps inside the chip
 * and doesn't push it out of the row.
 */
const styles = StyleSheet.create({
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    maxWidth: '100%',
    gap: 5,
    paddingVertical: 3,
    paddingHorizontal: 7,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 14,
  },
  text: { flexShrink: 1, writingDirection: 'auto' }, // number and name keep their order
  picture: { width: 22, height: 22, borderRadius: 11 },
});
