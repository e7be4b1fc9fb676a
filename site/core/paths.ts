/** Without doubled slashes and those at the ends. */
export const bare = (path: string): string => path.replace(/\/{2,}/g, '/').replace(/^\/|\/$/g, '');

export type Match = (barePath: string) => Record<string, string> | undefined;

const decoded = (part: string) => {
  try {
    return decodeURIComponent(part);
  } catch {
    return part;
  }
};

/** 'groups/:slug/:tab?' names parts of a path, the last one with "?" may be missing; '*' takes any rest. */
export function matcher(pattern: string): Match {
  const parts = bare(pattern).split('/');
  const least = parts.filter(part => !part.endsWith('?') && part !== '*').length;
  const most = parts.at(-1) === '*' ? Number.POSITIVE_INFINITY : parts.length;
  return path => {
    const given = path === '' ? [] : path.split('/');
    if (given.length < least || given.length > most) return path === '' && pattern === '/' ? {} : undefined;
    const found: Record<string, string> = {};
    for (const [index, part] of parts.entries()) {
      const value = given[index];
      if (part === '*') {
        found.rest = given.slice(index).join('/');
        break;
      }
      if (!part.startsWith(':')) {
        if (part !== value) return undefined;
      } else if (value !== undefined) found[part.replace(/^:|\?$/g, '')] = decoded(value);
    }
    return found;
  };
}

/** Sorts fixed parts before placeholders, and those before "any rest". */
export const rank = (pattern: string): string =>
  bare(pattern)
    .split('/')
    .map(part => (part === '*' ? '3' : part.startsWith(':') ? '2' : `1${part}`))
    .join('/');
