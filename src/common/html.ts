/** HTML as it came, without the white space around it. */
export const prepareHtml = (html: unknown): string => (typeof html === 'string' ? html.trim() : '');
export { prepareHtml as prepareHtmlText };

/** Keeps the last results; the same text always gives the same result. */
function remember(compute: (text: string) => string, size = 500): (text: string) => string {
  const results = new Map<string, string>();
  return text => {
    const known = results.get(text);
    if (known !== undefined) return known;
    const result = compute(text);
    if (results.size >= size) results.delete(results.keys().next().value as string);
    results.set(text, result);
    return result;
  };
}

/** Only up to the last end of a script: behind it every beginning would be searched to the end of the text. */
const withoutScripts = (html: string) =>
  html.replace(/^[\s\S]*<\/script>/i, part => part.replace(/<script\b[\s\S]*?<\/script>/gi, ''));

/** Site HTML made ready for drawing: no scripts, plain quotation marks. */
export const fullContent = remember(html =>
  withoutScripts(prepareHtml(html))
    .replace(/[\u2018\u2019]/g, "'")
    .replace(/[\u201c\u201d]/g, '"'),
);

const neutralCss = (css: string) =>
  css
    .replace(/margin:[^;"'<}\n]*/g, 'margin: 0')
    .replace(/padding:[^;"'<}\n]*/g, 'padding: 0')
    .replace(/display:\s*null/g, 'display: none')
    .replace(/display:\s*block/g, 'display: flex');

/**
 * Inline margins and paddings of the site's pages make no sense on a phone. What people write stays as it is:
 * "Our margin: 12%". A style sheet by itself has rules in braces.
 */
export const filterContentCss = remember(text =>
  text.replace(text.includes('<') ? /<style\b[\s\S]*?(?:<\/style>|$)|<[^<>]+>/gi : /\{[^{}]*\}/g, neutralCss),
);

const emptyTags = new Set('area base br col embed hr img input link meta source track wbr'.split(' '));
// A tag, a reference, or one character as people count: a flag is two of them, and accents, skin tones and what
// is joined to an emoji belong to the character in front.
const pieces =
  /<[^<>]*>|&(?:#\d+|#x[\da-f]+|[a-z][a-z\d]*);|(?:[\u{1f1e6}-\u{1f1ff}]{2}|[\s\S])(?:[\u0300-\u036f\u20e3\ufe0f]|[\u{1f3fb}-\u{1f3ff}]|\u200d[^<&])*/giu;

/** HTML whose text has at most `length` characters, the last one "…" when something was cut. */
export function truncateHtml(html: string | null | undefined, length: number): string {
  const source = html ?? '';
  const open: string[] = [];
  let kept = '';
  let cutAt = '';
  let count = 0;
  let openAtCut: string[] = [];
  for (const [piece] of source.matchAll(pieces)) {
    const tag = /^<(\/?)([a-z][\w-]*)/i.exec(piece);
    if (tag) {
      const name = (tag[2] ?? '').toLowerCase();
      if (tag[1]) open.splice(open.lastIndexOf(name), open.lastIndexOf(name) < 0 ? 0 : 1);
      else if (!emptyTags.has(name) && !piece.endsWith('/>')) open.push(name);
    } else if (!piece.startsWith('<')) {
      if (count === length - 1) [cutAt, openAtCut] = [kept, [...open]];
      if (count === length)
        return `${cutAt}…${openAtCut
          .reverse()
          .map(name => `</${name}>`)
          .join('')}`;
      count += 1;
    }
    kept += piece;
  }
  return source;
}
