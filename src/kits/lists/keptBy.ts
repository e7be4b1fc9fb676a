const most = 20; // keys

/** Remembers the last result for each key: lists that are mounted at the same time don't push each other out. */
export function keptBy<I, C, R>(compute: (ids: I, cache: C) => R) {
  const last = new Map<string, { ids: I; cache: C; result: R }>();
  return (key: string, ids: I, cache: C): R => {
    const known = last.get(key);
    if (known && known.ids === ids && known.cache === cache) return known.result;
    const result = compute(ids, cache);
    last.delete(key);
    const [oldest] = last.keys();
    if (last.size >= most && oldest !== undefined) last.delete(oldest);
    last.set(key, { ids, cache, result });
    return result;
  };
}
