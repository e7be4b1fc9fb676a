const heights = new Map<string, number>();
const most = 500;

/** The last height of content shown in a web view. */
export function knownHeight(id: string | undefined): number | undefined {
  const height = id === undefined ? undefined : heights.get(id);
  if (id !== undefined && height !== undefined) rememberHeight(id, height);
  return height;
}

/** The least recently used ones go first. */
export function rememberHeight(id: string, height: number) {
  heights.delete(id);
  heights.set(id, height);
  const [oldest] = heights.keys();
  if (heights.size > most && oldest !== undefined) heights.delete(oldest);
}
