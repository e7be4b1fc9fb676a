/** The word that has just been typed in a plain text, found by what differs from the text before. */
export function typedWord(before: string, after: string): { word: string; start: number } {
  let end = after.length;
  let old = before.length;
  while (end > 0 && old > 0 && after[end - 1] === before[old - 1]) {
    end -= 1;
    old -= 1;
  }
  const start = after.slice(0, end).search(/\S*$/);
  return { word: after.slice(start, end), start };
}

/** "@" alone, or with a letter behind it. */
export const searchWordOf = (word: string): string | undefined =>
  /^@([a-z]|$)/i.test(word) ? word : undefined;
