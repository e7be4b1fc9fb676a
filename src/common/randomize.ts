/** Shuffles the list itself. Short ones are mixed once more, or they would often look untouched. */
export function randomize<T>(list: T[]): T[] {
  for (let last = list.length - 1; last > 0; last--) {
    const other = Math.floor(Math.random() * (last + 1));
    const [one, two] = [list[last] as T, list[other] as T];
    list[last] = two;
    list[other] = one;
  }
  return list.length > 3 ? list : list.sort(() => Math.random() - 0.5);
}
