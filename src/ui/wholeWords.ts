// Of the font's size: what a letter takes in a word with many wide ones, in bold type.
const letter = 0.65;
const narrowLetter = 0.4;
const narrow = /[fijlrtI1 ]/g;

const widthOf = (text: string) =>
  letter * text.length - (letter - narrowLetter) * (text.match(narrow)?.length ?? 0);

export const largest = 10; // more than any phone offers

/** How much a label in a narrow place may grow with the member's letters and still keep to one line. */
export const wholeLineScale = (label: string, room: number, fontSize: number, most = largest): number =>
  Math.min(most, Math.max(1, room / (widthOf(label) * fontSize)));

/** The same for a label that may take several lines: its longest word stays whole, or breaks at its soft hyphens. */
export const wholeWordScale = (label: string, room: number, fontSize: number, most = largest): number =>
  Math.min(...label.split(/[\s\u00AD-]/).map(word => wholeLineScale(word, room, fontSize, most)));
