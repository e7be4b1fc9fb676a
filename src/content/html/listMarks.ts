/**
 * Writes the bullet or number in front of a list item. A kind with a fixed sign wins, even in a
 * numbered list; otherwise unnumbered lists choose a bullet by depth, and numbered ones write the
 * count in the numerals of their kind, or in digits.
 */
const roman: readonly (readonly [number, string])[] = [
  [1000, 'm'],
  [900, 'cm'],
  [500, 'd'],
  [400, 'cd'],
  [100, 'c'],
  [90, 'xc'],
  [50, 'l'],
  [40, 'xl'],
  [10, 'x'],
  [9, 'ix'],
  [5, 'v'],
  [4, 'iv'],
  [1, 'i'],
];

function romanOf(count: number): string {
  let rest = count;
  let text = '';
  // Needs the table in falling order, with pairs like "iv" in it: 14 takes 10, then 4, giving
  // "xiv".
  for (const [value, sign] of roman) for (; rest >= value; rest -= value) text += sign;
  return text;
}

/**
 * Counts without a zero: 26 is "z", 27 is "aa".
 */
const letterOf = (count: number): string =>
  count > 0 ? letterOf(Math.floor((count - 1) / 26)) + String.fromCharCode(97 + ((count - 1) % 26)) : '';

const signs = new Map([
  ['disc', '•'],
  ['circle', '◦'],
  ['square', '▪'],
  ['none', ''],
]);
const inCapitals = (write: (count: number) => string) => (count: number) => write(count).toUpperCase();
const numerals = new Map([
  ['a', letterOf],
  ['lower-alpha', letterOf],
  ['lower-latin', letterOf],
  ['A', inCapitals(letterOf)],
  ['upper-alpha', inCapitals(letterOf)],
  ['upper-latin', inCapitals(letterOf)],
  ['i', romanOf],
  ['lower-roman', romanOf],
  ['I', inCapitals(romanOf)],
  ['upper-roman', inCapitals(romanOf)],
]);

/** What stands in front of a list's item. `depth` counts the lists around this one. */
export function listMark(
  kind: string | undefined,
  isNumbered: boolean,
  depth: number,
  count: number,
): string {
  const sign = signs.get(kind ?? '');
  if (sign !== undefined) return sign;
  if (!isNumbered) return ['•', '◦'][depth] ?? '▪';
  // Outside 1 to 3999, or for an unknown kind, plain digits stand in: 4000 gives "4000."
  const write = count > 0 && count < 4000 ? numerals.get(kind ?? '') : undefined;
  return `${write?.(count) ?? count}.`;
}
