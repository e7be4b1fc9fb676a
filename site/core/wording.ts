/** Texts leave the site in other words than they came in. Tags, and addresses in the text, stay as they are. */
const inText = (html: string, change: (text: string) => string): string =>
  html
    .split(/(<[^>]*>|https?:\/\/[^\s<]+)/)
    .map((part, at) => (at % 2 === 0 ? change(part) : part))
    .join('');

const rules: readonly [RegExp, string][] = [
  [/&(?!#?\w+;)/g, '&#038;'],
  [/\.\.\./g, '&#8230;'],
  [/---/g, '&#8212;'],
  [/--/g, '&#8211;'],
  [/ - /g, ' &#8211; '],
  [/(?<=\b\d+)x(?=\d)/g, '&#215;'],
  [/(?<=^|\s)"/g, '&#8220;'],
  [/"/g, '&#8221;'],
  [/'/g, '&#8217;'],
  [/(?<=^|\s):-?\)(?=\s|$)/g, '🙂'],
  [/(?<=^|\s)(?:www|ftp)\.[^\s<]+/g, '<a href="http://$&" rel="nofollow">http://$&</a>'],
];

export const reworded = (html: string): string =>
  inText(html, text => rules.reduce((before, [sign, other]) => before.replace(sign, other), text));

/** In messages also emojis become pictures. */
export const withPictures = (html: string): string =>
  inText(html, text =>
    text.replace(/\p{Emoji_Presentation}|\p{Extended_Pictographic}(?=\ufe0f)/gu, emoji => {
      const code = emoji.codePointAt(0)?.toString(16);
      const address = `https://s.w.org/images/core/emoji/15.0.3/72x72/${code}.png`;
      return `<img src="${address}" alt="${emoji}" class="wp-smiley" style="height: 1em; max-height: 1em;" />`;
    }),
  );

/** A plain text as the site keeps it. */
export const kept = (text: string): string =>
  text
    .replace(/<[^>]*>/g, '')
    .replace(/&(?!#?\w+;)/g, '&amp;')
    .replaceAll('<', '&lt;')
    .replaceAll('>', '&gt;');

/** A description keeps the few tags that anybody may write. */
export const keptWithTags = (text: string): string =>
  text
    .split(/(<\/?(?:a|abbr|b|blockquote|cite|code|del|em|i|q|s|strike|strong)(?:\s[^<>]*)?>)/)
    .map((part, at) => (at % 2 === 0 ? kept(part) : part))
    .join('');

/** Some of what is kept has a backslash before each quote. */
export const slashed = (text: string): string => text.replace(/['"\\]/g, '\\$&');

/** What shows a post takes one backslash away, whoever has put it there. */
export const unslashed = (text: string): string => text.replace(/\\(.?)/gs, '$1');
