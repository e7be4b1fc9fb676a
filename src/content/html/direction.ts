import type { TextStyle } from 'react-native';

import { languages } from '@/platform/languages';

import { type HtmlElement, textOf } from './dom';
import type { TextLook } from './htmlStyle';

/** The first letter, caught when it is Hebrew, Arabic or of a related script. */
const firstLetter =
  /([\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufeff])|[a-z\u00c0-\u024f\u0391-\u0481\u4e00-\u9fff]/i;

/** Whether a text is read the other way than the app. Where its style leaves that open, its letters tell. */
export function isReadBackwards(
  element: HtmlElement,
  { style: { writingDirection } }: Pick<TextLook, 'style'>,
): boolean {
  if (writingDirection === 'rtl' || writingDirection === 'ltr')
    return (writingDirection === 'rtl') !== languages.isRTL();
  const letter = firstLetter.exec(textOf(element));
  return letter !== null && Boolean(letter[1]) !== languages.isRTL();
}

/** The same box with its sides exchanged. */
export const mirrored = (box: TextStyle | undefined): TextStyle | undefined =>
  box &&
  Object.fromEntries(
    Object.entries(box).map(([name, value]) => [
      name.replace(/Start|End/, side => (side === 'Start' ? 'End' : 'Start')),
      value,
    ]),
  );
