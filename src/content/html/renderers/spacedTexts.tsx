import { Text, type TextStyle } from 'react-native';

import { textOf } from '../dom';
import type { HtmlRenderer } from '../renderer';

/** The site leaves out the blanks around these where its style sheet makes room. */
const spaced =
  (style?: TextStyle): HtmlRenderer =>
  ({ element, style: own, children }) =>
    textOf(element).trim() ? <Text style={[own, style]}> {children} </Text> : null;

export const spanRenderer = spaced();
export const italicRenderer = spaced({ fontStyle: 'italic' });
