/*
 * Draws a code as a row of cells and takes the input through one almost invisible field stretched
 * over them. The parent owns the code: text goes up through onChange without its white space and
 * comes back as value to fill the cells. Focus is kept here just to mark the cell whose turn it
 * is.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { FormTheme } from '@/kits/forms/formThemes';
import { languages } from '@/platform/languages';
import { useTheme } from '@/store/useTheme';
import { Field } from '@/ui/inputs/Field';

interface Props {
  value: string;
  length: number;
  onChange(code: string): void;
  theme: FormTheme;
  label: string; // spoken
}

/** One cell a digit. A single field lies over them, so that a code can be pasted and the phone can offer it. */
export function CodeInput({ value, length, onChange, theme, label }: Props) {
  const { global } = useTheme();
  const [isFocused, setFocused] = useState(false);
  // The cell that takes the next digit. With a length of 6, two digits give index 2, and six
  // digits give min(6, 5) = 5, so a full code marks the last cell and not one past the row.
  const current = Math.min(value.length, length - 1);
  // The cells are hidden from screen readers; the field carries the label, so the code is read as
  // one input.
  return (
    <View style={styles.row}>
      {Array.from({ length }, (_, index) => (
        <View
          key={index}
          aria-hidden
          style={[
            styles.cell,
            {
              backgroundColor: theme.backgroundColor,
              borderBottomColor: isFocused && index === current ? theme.textColor : theme.placeholderColor,
            },
          ]}
        >
          <Text maxFontSizeMultiplier={1.3} style={[global.formLabel, { color: theme.textColor }]}>
            {value[index]}
          </Text>
        </View>
      ))}
      <Field
        isPlain
        aria-label={label}
        testID="code_input"
        keyboardType="number-pad"
        autoComplete="one-time-code"
        textContentType="oneTimeCode"
        caretHidden
        maxLength={length}
        value={value}
        onChangeText={text => onChange(text.replace(/\s/g, ''))}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={styles.input}
      />
    </View>
  );
}

/**
 * React Native mirrors a row in right-to-left languages, and reversing it there turns it back. The
 * field fills the row so that a tap on any cell focuses it, and its opacity stays at 0.01 because
 * iOS gives no touches to views fainter than that.
 */
const styles = StyleSheet.create({
  // Digits run from left to right in every language.
  row: { flexDirection: languages.isRTL() ? 'row-reverse' : 'row', alignSelf: 'center', gap: 6 },
  cell: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderBottomWidth: 2,
    borderTopStartRadius: 6,
    borderTopEndRadius: 6,
  },
  input: { ...StyleSheet.absoluteFill, opacity: 0.01 },
});
