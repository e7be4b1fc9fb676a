import { useState } from 'react';

import type { RootState } from '@/store/state';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import { isEmptyHtml as holdsText } from './html';
import { useReadText } from './richText';

interface Unsent {
  text: string; // HTML
  wasOnItsWay: boolean; // when the page closed
}

/** For pages that close with a text in their editor: it is there again next time. `More` is kept beside it. */
export function createKeptText<More extends object>() {
  const useUnsent = createUnsent<Unsent & More>();

  /** What was left at this place, unless it has arrived since. */
  function useLeftText(place: string, hasArrived = false): (Unsent & More) | undefined {
    const { read } = useUnsent(place);
    const [left] = useState(() => {
      const unsent = read();
      return unsent?.wasOnItsWay && hasArrived ? undefined : unsent;
    });
    return left;
  }

  /** `isDone` tells, when the page closes, that nothing of it is wanted any more. */
  function useKeptText(place: string, more: More & Pick<Unsent, 'wasOnItsWay'>, isDone?: () => boolean) {
    const readText = useReadText();
    useKeptOnLeaving(useUnsent(place), () => {
      const text = readText();
      const isBegun = holdsText(text) || Object.values(more).some(Boolean);
      return isBegun && !isDone?.() ? { ...more, text } : undefined;
    });
  }

  function forgetSent(state: RootState, place: string) {
    const { read, forget } = useUnsent.get(state, place);
    if (read()?.wasOnItsWay) forget();
  }

  return { useLeftText, useKeptText, forgetSent };
}
