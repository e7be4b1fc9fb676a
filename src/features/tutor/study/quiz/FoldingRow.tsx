/*
 * Wraps Folding with a head made of a label, an optional value and an arrow that follows the open
 * state. The children are handed to Folding as the content to fold.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type ViewStyle } from 'react-native';

import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { Folding } from '@/kits/courses/Folding';
import { FoldingArrow } from '@/kits/courses/FoldingArrow';
import { useTheme } from '@/store/useTheme';
import { ShortText } from '@/ui/ShortText';

interface Props {
  label: string;
  value?: string;
  isInitiallyOpen?: boolean;
  style?: StyleProp<ViewStyle>; // of the row
  children: ReactNode;
}

/** A row whose press shows what belongs to it. */
export function FoldingRow({ label, value, isInitiallyOpen = false, style, children }: Props) {
  const { global, colors } = useTheme();
  // Label and value are joined into one title, while the head draws them apart. An empty value
  // leaves the label alone as title, yet its ShortText is still drawn: its flex of 1 is what
  // pushes the arrow to the row's end.
  return (
    <Folding
      title={value ? withColon(label) + value : label}
      isInitiallyOpen={isInitiallyOpen}
      style={[styles.row, style]}
      renderHead={({ open }) => (
        <>
          <Text style={global.label}>{label}</Text>
          <ShortText lines={1} adjustsFontSizeToFit style={[global.label, styles.value]}>
            {value}
          </ShortText>
          <FoldingArrow open={open} color={colors.highlightColor} />
        </>
      )}
    >
      {children}
    </Folding>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 55, paddingHorizontal: GUTTER, gap: 8 },
  value: { flex: 1, textAlign: 'right' },
});
