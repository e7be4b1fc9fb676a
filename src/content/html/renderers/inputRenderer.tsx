import { StyleSheet, type StyleProp, TextInput, type TextStyle } from 'react-native';

import type { HtmlRenderer } from '../renderer';

/** Gaps to fill in, as in quizzes. */
export const inputRenderer =
  (onChange: (name: string, text: string) => void, style?: StyleProp<TextStyle>): HtmlRenderer =>
  ({ element: { attribs } }) => (
    <TextInput
      defaultValue={attribs.value}
      onChangeText={text => onChange(attribs.name ?? '', text)}
      aria-label={attribs['aria-label'] ?? attribs.placeholder ?? attribs.name}
      autoCorrect={false}
      autoCapitalize="none"
      underlineColorAndroid="transparent"
      style={[styles.input, style]}
    />
  );

const styles = StyleSheet.create({
  input: {
    padding: 0,
    minHeight: 40,
    width: 100,
    marginBottom: 10,
    borderRadius: 10,
    backgroundColor: '#fff',
  },
});
