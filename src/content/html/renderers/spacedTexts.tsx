import { Text, type TextStyle } from 'react-native';

import type { HtmlNode } from '../dom';
import type { HtmlRenderer } from '../renderer';

const isEmpty = (node: HtmlNode): boolean =>
  node.type === 'text' ? !node.data.trim() : node.name !== 'img' && node.children.every(isEmpty);

/** The site leaves out the blanks around these where its style sheet makes room. */
const spaced =
  (style?: TextStyle): HtmlRenderer =>
  ({ element, style: own, isInline, children }) => {
    if (!isInline) return children; // holds pictures or paragraphs
    return isEmpty(element) ? null : <Text style={[own, style]}> {children} </Text>;
  };

export const spanRenderer = spaced();
export const italicRenderer = spaced({ fontStyle: 'italic' });
