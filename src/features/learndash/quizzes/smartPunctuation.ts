const plainForms: readonly (readonly [RegExp, string])[] = [
  [/[\u2018\u2019\u201A\u201B\u2032]/g, "'"],
  [/[\u201C-\u201F\u2033]/g, '"'],
  [/[\u2013-\u2015]/g, '-'],
  [/\u2026/g, '...'],
];

/** Phones set typographic signs while one types; the site compares answers with plain ones. */
export const removeSmartPunctuation = (text: string | null | undefined): string =>
  plainForms.reduce((result, [signs, plain]) => result.replace(signs, plain), text ?? '');
