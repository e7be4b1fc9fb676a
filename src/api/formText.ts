const encode = (text: string) =>
  encodeURIComponent(text).replace(/[!'()*]/g, sign => `%${sign.charCodeAt(0).toString(16).toUpperCase()}`);

function pairs(name: string, value: unknown): string[] {
  if (value === undefined) return [];
  if (value === null) return [`${encode(name)}=`];
  if (typeof value !== 'object') return [`${encode(name)}=${encode(String(value))}`];
  return Object.entries(value).flatMap(([key, inner]) => pairs(`${name}[${key}]`, inner));
}

/**
 * URL-encoded form text: `{ answer: { 2: [1, 4] } }` gives `answer[2][0]=1&answer[2][1]=4`, encoded. A field without a
 * value is left out; inside a field null is written as an empty text, so that lists keep the places of their entries.
 */
export const formText = (fields: object): string =>
  Object.entries(fields)
    .flatMap(([name, value]) => (value === null ? [] : pairs(name, value)))
    .join('&');
