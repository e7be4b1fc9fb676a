import type { TextStyle } from 'react-native';

import { beginsAtRight } from '@/common/letters';
import { languages } from '@/platform/languages';

import { type HtmlElement, textOf } from './dom';
import type { TextLook } from './htmlStyle';

/** Whether a text is read the other way than the app. Where its style leaves that open, its letters tell. */
export function isReadBackwards(
  element: HtmlElement,
  { style: { writingDirection } }: Pick<TextLook, 'style'>,
): boolean {
  if (writingDirection === 'rtl' || writingDirection === 'ltr')
    return (writingDirection === 'rtl') !== languages.isRTL();
  return (beginsAtRight(textOf(element)) ?? languages.isRTL()) !== languages.isRTL();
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
