import type { StyleProp, TextStyle } from 'react-native';

/** A style as HTML knows it: lengths may be texts such as "1.5em", and blanks and list marks have a say. */
export type HtmlStyle = { [K in keyof TextStyle]?: TextStyle[K] | string | number } & {
  whiteSpace?: string;
  listStyleType?: string;
};
export type HtmlStyles = Readonly<Record<string, StyleProp<TextStyle> | HtmlStyle>>;

/** What all that stands in an element takes over from it. */
const inherited = new Set<string>([
  'color',
  'fontFamily',
  'fontSize',
  'fontStyle',
  'fontVariant',
  'fontWeight',
  'includeFontPadding',
  'letterSpacing',
  'lineHeight',
  'textAlign',
  'textDecorationColor',
  'textDecorationLine',
  'textDecorationStyle',
  'textShadowColor',
  'textShadowOffset',
  'textShadowRadius',
  'textTransform',
  'userSelect',
  'writingDirection',
]);

export interface TextLook {
  style: TextStyle;
  fontSize: number;
  keepsBlanks: boolean;
}

export interface Look {
  text: TextLook; // of the element and what it holds
  own: TextStyle | undefined; // what of it the element itself declares
  box: TextStyle | undefined;
}

const sizeOf = (value: unknown, fontSize: number, rootSize: number): unknown => {
  if (typeof value !== 'string') return value;
  const [, number, unit] = /^(-?[\d.]+)(em|rem)$/.exec(value) ?? [];
  return number ? parseFloat(number) * (unit === 'em' ? fontSize : rootSize) : value;
};

/** Android ends the app over letters without a size, by which pages hide a text. */
const drawable = (fontSize: number) => Math.min(Math.max(fontSize, 1), 300);

/** Splits what an element declares into its own box and the look of texts from there on. */
export function lookOf(declared: HtmlStyle | undefined, outer: TextLook, rootSize: number): Look {
  if (!declared) return { text: outer, own: undefined, box: undefined };
  const { whiteSpace, listStyleType: _mark, fontSize: wanted, ...rest } = declared;
  const size = sizeOf(wanted, outer.fontSize, rootSize);
  const share = typeof size === 'string' ? parseFloat(size) / 100 : NaN; // "120%"
  const fontSize = drawable(
    typeof size === 'number' ? size : share > 0 ? outer.fontSize * share : outer.fontSize,
  );

  let own: Record<string, unknown> | undefined;
  let box: Record<string, unknown> | undefined;
  if (fontSize !== outer.fontSize) {
    own = { fontSize };
    // The lines of a heading are as much higher as its letters.
    const { lineHeight } = outer.style;
    if (lineHeight && rest.lineHeight === undefined)
      own.lineHeight = Math.round((lineHeight * fontSize) / outer.fontSize);
  }
  for (const [name, value] of Object.entries(rest)) {
    if (value === undefined) continue;
    if (inherited.has(name)) (own ??= {})[name] = sizeOf(value, fontSize, rootSize);
    else (box ??= {})[name] = sizeOf(value, fontSize, rootSize);
  }
  return {
    text: {
      style: own ? { ...outer.style, ...own } : outer.style,
      fontSize,
      keepsBlanks: whiteSpace ? whiteSpace.startsWith('pre') : outer.keepsBlanks,
    },
    own,
    box,
  };
}
