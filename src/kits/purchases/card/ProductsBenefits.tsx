/*
 * Lists benefits as rows of a tick and a text, and draws nothing at all if there are none.
 */
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { useTheme } from '@/store/useTheme';

import { Tick } from './Tick';

interface Props {
  benefits: readonly string[] | undefined;
  /**
   * Left out, it shows all of them, as slice then runs to the end; with 3, a product with five
   * benefits shows the first three.
   */
  limit?: number;
  /**
   * Goes with the list: without benefits it isn't drawn either.
   */
  renderAbove?: ReactNode;
  isCompact?: boolean; // a line for each
  style?: StyleProp<ViewStyle>;
  benefitTextStyle?: StyleProp<TextStyle>;
}

/** What a product gives, ticked off. */
export function ProductsBenefits({
  benefits,
  limit,
  renderAbove,
  isCompact,
  style,
  benefitTextStyle,
}: Props) {
  const { global, colors } = useTheme();
  // The check at run time also stops a value that isn't a list, whatever its type promises.
  if (!Array.isArray(benefits) || benefits.length === 0) return null;
  const shown: readonly string[] = benefits.slice(0, limit);
  return (
    <View style={[styles.list, style]}>
      {renderAbove}
      {shown.map(benefit => (
        <View key={benefit} style={styles.row}>
          <Tick />
          <Text
            numberOfLines={isCompact ? 1 : undefined}
            style={[global.text, styles.text, { color: colors.textColor }, benefitTextStyle]}
          >
            {benefit}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { gap: 12 },
  row: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  text: { flex: 1 },
});
