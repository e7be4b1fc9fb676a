/** Hebrew, Arabic and related letters, and the unseen mark that stands for one. */
const backwards = /[\u05d0-\u05f4\u061b-\u064a\u066e-\u06d5\u06fa-\u08ff\u200f\ufb1d-\ufdff\ufe70-\ufefc]/;
const forwards = /[a-z\u00c0-\u02af\u0370-\u0589\u0904-\u1fff\u200e\u3040-\ud7ff]/i;

/** Whether anything in a text is read from right to left. */
export const hasRightToLeft = (text: string): boolean => backwards.test(text);

/** Whether the first letter of a text is read from right to left; nothing without letters. */
export function beginsAtRight(text: string): boolean | undefined {
  const [first, other] = [text.search(backwards), text.search(forwards)];
  if (first < 0) return other < 0 ? undefined : false;
  return other < 0 || first < other;
}

/** Whether the last letter of a text is read from right to left; nothing without letters. */
export function endsAtLeft(text: string): boolean | undefined {
  const last = text.match(/\p{L}/gu)?.at(-1);
  return last === undefined ? undefined : backwards.test(last);
}
