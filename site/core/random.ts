/** A repeatable stream of numbers from 0 to 1 for a name (mulberry32). */
export function randomOf(name: string): () => number {
  // The name alone sets the start, so equal names give equal streams.
  let state = 2166136261;
  for (let i = 0; i < name.length; i++) state = Math.imul(state ^ name.charCodeAt(i), 16777619);
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    // `>>> 0` makes the number unsigned; without it about half the results would be negative.
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 4294967296;
  };
}

export const pick = <T>(random: () => number, from: readonly T[]): T => {
  const chosen = from[Math.floor(random() * from.length)];
  // An empty list ends here, as it has no index 0.
  if (chosen === undefined) throw new Error('Nothing to pick from.');
  return chosen;
};

/**
 * Both ends can come up: 30 and 40 give one of 11 numbers.
 */
export const between = (random: () => number, least: number, most: number): number =>
  least + Math.floor(random() * (most - least + 1));
