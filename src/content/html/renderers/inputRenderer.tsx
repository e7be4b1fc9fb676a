/*
 * Draws an input element as a text field that starts with its `value`, keeps what is typed by
 * itself, and reports each change under the element's name, or under an empty one if it has none.
 */
import { StyleSheet, type StyleProp, type TextStyle } from 'react-native';

import { Field } from '@/ui/inputs/Field';

import type { HtmlRenderer } from '../renderer';

/** Gaps to fill in, as in quizzes. */
export const inputRenderer =
  (onChange: (name: string, text: string) => void, style?: StyleProp<TextStyle>): HtmlRenderer =>
  ({ element: { attribs } }) => (
    <Field
      defaultValue={attribs.value}
      onChangeText={text => onChange(attribs.name ?? '', text)}
      aria-label={attribs['aria-label'] ?? attribs.placeholder ?? attribs.name}
      autoCorrect={false}
      autoCapitalize="none"
      style={[styles.input, style]}
    />
  );

const styles = StyleSheet.create({
  input: { minHeight: 40, width: 100, marginBottom: 10 },
});
