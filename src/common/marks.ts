const raisedSigns: Readonly<Record<string, string>> = {
  0: '⁰',
  1: '¹',
  2: '²',
  3: '³',
  4: '⁴',
  5: '⁵',
  6: '⁶',
  7: '⁷',
  8: '⁸',
  9: '⁹',
  '+': '⁺',
  '-': '⁻',
  '−': '⁻',
  '=': '⁼',
  '(': '⁽',
  ')': '⁾',
  n: 'ⁿ',
};

/**
 * Phones can't lift a part of a text above its line, and without that 10² would read 102. Nothing for what has letters
 * that fonts may lack.
 */
export function raised(text: string): string | undefined {
  const signs = Array.from(text.trim(), sign => raisedSigns[sign]);
  return signs.length > 0 && signs.every(Boolean) ? signs.join('') : undefined;
}

const lifted = /<sup\b[^<>]*>([^<>]*)<\/sup>/gi;

/** For texts whose HTML goes: powers stay powers. */
export const withPowers = (html: string): string =>
  html.includes('<sup') ? html.replace(lifted, (all, text: string) => raised(text) ?? all) : html;

const smileys =
  /<img\b(?=[^<>]*\sclass=["'][^"'<>]*\b(?:emoji|emojioneemoji|wp-smiley)\b)[^<>]*?\salt=["']([^"'<>]*)["'][^<>]*>/gi;

/** The same for emojis, which sites draw as pictures. */
export const withEmojis = (html: string): string =>
  html.includes('<img') ? html.replace(smileys, '$1') : html;

const breaks = /<br\b[^<>]*>/gi;
const marks =
  /<\/?(?:a|abbr|b|big|cite|code|del|em|font|i|img|ins|kbd|mark|p|q|s|small|span|strike|strong|sub|sup|u|wbr)(?:\s[^<>]*)?\/?>/gi;

/** What authors put around words of a title. Any other "<" belongs to the text, and references stay for the reader. */
export const withoutMarks = (title: string): string =>
  title.includes('<') ? withEmojis(withPowers(title)).replace(breaks, ' ').replace(marks, '') : title;
