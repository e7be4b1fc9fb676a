/*
 * Turns the text of a `style` attribute into an HtmlStyle. inlineStyleOf cuts the text into
 * declarations, finds a reader for each by its lower-case name and merges what the readers return,
 * so a later declaration wins over an earlier one. Readers are built from small value parsers that
 * answer undefined for whatever they don't take, and such a declaration leaves no trace in the
 * result. Results are remembered by their full text and the same object is handed out again, so
 * callers must not change it.
 */
import type { HtmlStyle } from './htmlStyle';

type Read = (value: string) => HtmlStyle | undefined;

const sides = { top: 'Top', right: 'End', bottom: 'Bottom', left: 'Start' } as const;

/** What is longer than any page has no place on a screen, and can end an app. */
const length = /^-?(?:\d{1,4}|\d{0,4}\.\d+)(?:px|pt|em|rem|%)?$/;
/**
 * Factors to points: "12pt" becomes 16. A unit missing here, such as em or %, keeps its text for
 * whoever knows the surrounding size.
 */
const points = { px: 1, pt: 4 / 3 } as const;

/** Points as a number, parts as text: "1.5em", "50%". */
function lengthOf(value: string): number | string | undefined {
  if (!length.test(value)) return undefined;
  // A bare number counts as px, so "12" gives 12.
  const unit = /[a-z%]+$/.exec(value)?.[0] ?? 'px';
  return unit in points ? parseFloat(value) * points[unit as keyof typeof points] : value;
}

/** Space around something. On the site's own pages some of it is negative, which moves texts off a phone's screen. */
const roomOf = (value: string) => (value.startsWith('-') ? undefined : lengthOf(value));

const color = /^(?:#[\da-f]{3,8}|(?:rgb|hsl)a?\([^()]+\)|[a-z]+)$/i;
/**
 * These words would pass the pattern above, which takes any run of letters, yet they name no color
 * that can be drawn.
 */
const noColor = /^(?:inherit|initial|unset|revert|currentcolor|none)$/i;
const colorOf = (value: string) => (color.test(value) && !noColor.test(value) ? value : undefined);

const only =
  <K extends keyof HtmlStyle>(name: K, read: (value: string) => unknown): Read =>
  value => {
    const result = read(value);
    // No key at all for a refused value: a key holding undefined would wipe out an earlier good
    // declaration in the merge.
    return result === undefined ? undefined : { [name]: result };
  };
const oneOf =
  (...known: readonly string[]) =>
  (value: string) =>
    known.includes(value) ? value : undefined;

/** "1px 2px" for all four sides, as a style sheet counts them. */
const around =
  (kind: 'margin' | 'padding'): Read =>
  value => {
    // A side left out copies its opposite, or the top: "1px 2px 3px" gives top 1, right 2, bottom
    // 3 and left 2.
    const [top, right = top, bottom = top, left = right] = value.split(/\s+/).map(roomOf);
    const style = {
      [`${kind}Top`]: top,
      [`${kind}End`]: right,
      [`${kind}Bottom`]: bottom,
      [`${kind}Start`]: left,
    };
    // Object.assign copies undefined too, so refused sides have to go before the merge.
    return Object.fromEntries(Object.entries(style).filter(([, size]) => size !== undefined));
  };

/** "1px solid #ccc" */
const line =
  (side: '' | 'Top' | 'End' | 'Bottom' | 'Start'): Read =>
  value => {
    // Splits at blanks outside parentheses only, which keeps "rgb(0, 0, 0)" in one piece.
    const parts = value.split(/\s+(?![^(]*\))/);
    // A width of 0 rather than nothing, so that it overrides a border declared earlier for the
    // same side.
    if (parts.includes('none') || parts.includes('hidden')) return { [`border${side}Width`]: 0 };
    const width = parts.map(lengthOf).find(each => typeof each === 'number');
    // Line styles must go first, as colorOf would take "solid" for a color. From "1px solid #ccc"
    // remain "1px", which is refused, and "#ccc".
    const shade = parts.filter(part => !/^(?:solid|dashed|dotted|double)$/.test(part)).map(colorOf);
    const found = shade.find(Boolean);
    // Compared with undefined because 0 is a valid width. Without a width in points there is no
    // border, whatever its color.
    return width === undefined
      ? undefined
      : { [`border${side}Width`]: width, ...(found && { [`border${side}Color`]: found }) };
  };

const weight = (value: string) => (/^(?:bold|normal|[1-9]00)$/.test(value) ? value : undefined);
const sizeWords = (value: string) =>
  /^small(?:er)?$/.test(value) ? '0.83em' : /^larger?$/.test(value) ? '1.2em' : undefined;

const properties: Record<string, Read> = {
  color: only('color', value => (value === 'transparent' ? undefined : colorOf(value))),
  'background-color': only('backgroundColor', colorOf),
  background: only('backgroundColor', colorOf),
  'font-size': only('fontSize', value => sizeWords(value) ?? lengthOf(value)),
  'font-weight': only('fontWeight', weight),
  'font-style': only('fontStyle', oneOf('italic', 'normal')),
  'font-family': only('fontFamily', value => value.split(',')[0]?.replace(/["']/g, '').trim()),
  'letter-spacing': only('letterSpacing', value => (value.endsWith('%') ? undefined : lengthOf(value))),
  'text-align': only('textAlign', oneOf('left', 'right', 'center', 'justify')),
  'text-transform': only('textTransform', oneOf('uppercase', 'lowercase', 'capitalize', 'none')),
  'text-decoration': only(
    'textDecorationLine',
    value => /^(?:underline|line-through|none)\b/.exec(value)?.[0],
  ),
  'white-space': only('whiteSpace', oneOf('normal', 'nowrap', 'pre', 'pre-wrap', 'pre-line')),
  'list-style-type': only('listStyleType', value => value),
  display: only('display', oneOf('none')),
  width: only('width', lengthOf),
  height: only('height', lengthOf),
  'max-width': only('maxWidth', lengthOf),
  'border-radius': only('borderRadius', lengthOf),
  margin: around('margin'),
  padding: around('padding'),
  border: line(''),
};
// Single sides write the same keys as the shorthands do, so "margin: 4px; margin-left: 8px" ends
// with marginStart 8 and 4 elsewhere.
for (const [side, name] of Object.entries(sides)) {
  properties[`margin-${side}`] = only(`margin${name}`, roomOf);
  properties[`padding-${side}`] = only(`padding${name}`, roomOf);
  properties[`border-${side}`] = line(name);
}

/**
 * A plain object would answer a name like "constructor" with an inherited function.
 */
const readers = new Map(Object.entries(properties)); // texts may name anything

const known = new Map<string, HtmlStyle>();

/** Characters. Nobody means a longer one, and reading it could take seconds. */
const longestValue = 300;

/** What a `style` attribute says, as far as a phone can draw it. */
export function inlineStyleOf(css: string): HtmlStyle {
  const before = known.get(css);
  if (before) return before;
  const style: HtmlStyle = {};
  for (const declaration of css.split(';')) {
    // Only the first colon ends the name; later ones belong to the value and are joined back.
    const [name = '', ...rest] = declaration.split(':');
    const value = rest
      .join(':')
      .replace(/!important/i, '')
      .trim();
    if (value && value.length <= longestValue)
      Object.assign(style, readers.get(name.trim().toLowerCase())?.(value));
  }
  // Emptied as a whole once it is over the limit, which bounds the memory that ever new texts can
  // take.
  if (known.size > 300) known.clear();
  known.set(css, style);
  return style;
}
