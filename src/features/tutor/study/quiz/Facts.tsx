/*
 * Lays out pairs of labelled values in lines that wrap when they are too narrow. A value may be
 * text, a number or a ready element, and its kind decides where it is put.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { TextKey } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';

/** The key of what it is, and how much or what. */
export type Fact = readonly [label: TextKey, value: ReactNode];

/**
 * Labels serve as React keys, so the two facts of a line need different ones.
 */
interface Props {
  lines: readonly (readonly [Fact, Fact])[];
}

/**
 * Zero and the empty string count as plain too, which a test for truthiness would miss.
 */
const isPlain = (value: ReactNode) => typeof value === 'string' || typeof value === 'number';

/** Facts of an attempt, two in a line. */
export function Facts({ lines }: Props) {
  // React Native allows bare text only inside Text, so plain values join the label there; elements
  // such as a pill stand beside it.
  const { global, colors } = useTheme();
  const draw = ([label, value]: Fact) => (
    <View key={label} style={styles.fact}>
      <Text style={[global.textAlt, styles.words]}>
        {withColon(t(label))}
        {isPlain(value) ? value : null}
      </Text>
      {isPlain(value) ? null : value}
    </View>
  );
  return (
    <View style={[styles.block, { borderColor: colors.borderColor }]}>
      {lines.map((facts, line) => (
        <View key={line} style={styles.line}>
          {facts.map(draw)}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  block: {
    gap: GUTTER / 2,
    padding: GUTTER,
    marginBottom: GUTTER,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  line: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: 10, rowGap: 4 },
  fact: { flexShrink: 1, flexDirection: 'row', alignItems: 'center' },
  words: { flexShrink: 1 },
});
