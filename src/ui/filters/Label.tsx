/*
 * Draws a chip's text on a single line of limited width, in a colour that follows the chip's
 * state.
 */
import { StyleSheet, Text } from 'react-native';

import { labelTextScale } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';

interface Props {
  disabled?: boolean;
  isActive?: boolean;
  children?: string;
}

/** The text of a chip. */
export function Label({ disabled, isActive, children }: Props) {
  const { global, colors } = useTheme();
  // Disabled is asked first, so a chip both disabled and active gets the description colour.
  const color = disabled ? colors.descTextColor : isActive ? colors.linkColor : colors.textColor;
  return (
    <Text
      numberOfLines={1}
      maxFontSizeMultiplier={labelTextScale}
      style={[global.textAlt, styles.label, { color }]}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({ label: { maxWidth: 140 } });
