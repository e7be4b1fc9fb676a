const leftAsTheyAre: Record<string, string> = {
  '%20': '+',
  '%5B': '[',
  '%5D': ']',
  '%3A': ':',
  '%24': '$',
  '%2C': ',',
};

const encode = (text: string) =>
  encodeURIComponent(text).replace(/%(?:20|5B|5D|3A|24|2C)/g, code => leftAsTheyAre[code] ?? code);

const asText = (value: unknown) => (typeof value === 'object' ? JSON.stringify(value) : String(value));

/**
 * The address with the parameters after it, as the site's routes read them:
 * `{ include: [3, 5] }` gives `include[]=3&include[]=5`; null and undefined are not sent.
 */
export function withQuery(url: string, query: object = {}): string {
  const pairs: string[] = [];
  for (const [name, value] of Object.entries(query) as [string, unknown][]) {
    const isList = Array.isArray(value);
    const sentName = encode(isList && !name.endsWith('[]') ? `${name}[]` : name);
    for (const item of isList ? (value as unknown[]) : [value]) {
      if (item !== null && item !== undefined) pairs.push(`${sentName}=${encode(asText(item))}`);
    }
  }
  if (pairs.length === 0) return url;
  return `${url}${url.includes('?') ? '&' : '?'}${pairs.join('&')}`;
}
