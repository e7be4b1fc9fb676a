const letter = 0.65; // of the font's size: what a letter takes in a word with many wide ones, in bold type

/** How much a label in a narrow place may grow with the member's letters: its longest word stays whole. */
export function wholeWordScale(label: string, room: number, fontSize: number, most: number): number {
  const longest = Math.max(...label.split(/[\s-]/).map(word => word.length));
  return Math.min(most, Math.max(1, room / (longest * letter * fontSize)));
}
