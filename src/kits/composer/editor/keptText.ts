import { useEffect, useRef, useState } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';
import { onArrival } from '@/store/sending/arrivals';
import { holdsSame } from '@/store/sending/matching';
import type { RootState } from '@/store/state';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import { holdsText } from './html';
import { useReadText, useRichTextIsActive } from './richText';

export interface Unsent {
  text: string; // HTML
  begunOn?: string; // of a correction: the site's text
  wasOnItsWay: boolean; // when the page closed
}

/** Records of the site would be old after a restart, and no request goes on. */
const textsOf = <T extends Unsent>(unsent: T): T => ({
  ...(Object.fromEntries(Object.entries(unsent).filter(([, value]) => typeof value === 'string')) as T),
  wasOnItsWay: false,
});

interface Kind<More> {
  isPersonal?: boolean;
  lasting?(more: Partial<More>): Partial<More>; // what still means something after a restart, beside the texts
}

/** Photos may come back without their words, but not for other eyes. Nobody wants to empty what the site has. */
const withoutText = <T extends Unsent>(unsent: T): T | undefined =>
  unsent.begunOn === undefined ? { ...unsent, text: '' } : undefined;

/** Every text holds an empty one: what is a photo alone arrives with files, or without words. */
const holdsSent = (arrived: string, files: readonly string[], text: string) =>
  holdsText(text) ? holdsSame(arrived, text) : files.length > 0 || !holdsText(arrived);

/**
 * For pages that close with a text in their editor: it is there again next time, also after a restart. `name` tells the
 * kinds of pages apart. `More` is kept beside the text. Whether a text that was on its way when the app ended has arrived
 * is seen when it is sent again.
 */
export function createKeptText<More extends object>(name: string, { isPersonal, lasting }: Kind<More> = {}) {
  const useUnsent = createUnsent<Unsent & Partial<More>>({
    name,
    isPersonal,
    lasting: unsent => ({ ...textsOf(unsent), ...lasting?.(unsent) }),
    inShort: withoutText,
  });
  onArrival((arrived, files) =>
    useUnsent.forgetWhere(({ text, wasOnItsWay }) => wasOnItsWay && holdsSent(arrived, files, text)),
  );

  /** What was left at this place, unless it has arrived since. */
  function useLeftText(
    place: string,
    hasArrived: boolean | ((text: string) => boolean) = false,
    wasSeen: (text: string) => boolean = () => false, // its answer got lost
  ): (Unsent & Partial<More>) | undefined {
    const { read } = useUnsent(place);
    const [left] = useState(() => {
      const unsent = read();
      if (unsent && wasSeen(unsent.text)) return undefined;
      if (!unsent?.wasOnItsWay) return unsent;
      const isOver = typeof hasArrived === 'boolean' ? hasArrived : hasArrived(unsent.text);
      return isOver ? undefined : unsent;
    });
    return left;
  }

  /** `isDone` tells, when the page closes, that nothing of it is wanted any more. */
  function useKeptText(place: string, more: More & Omit<Unsent, 'text'>, isDone?: () => boolean) {
    const readText = useReadText();
    const unsent = useUnsent(place);
    const readBegun = () => {
      const text = readText();
      const isBegun = holdsText(text) || Object.values(more).some(Boolean);
      return isBegun && !isDone?.() ? { ...more, text } : undefined;
    };
    useKeptOnLeaving(unsent, readBegun);

    // The app may end before the page closes: what goes out is kept until it has arrived and left the editor.
    const { wasOnItsWay: isOnItsWay } = more;
    const keep = useEffectEvent(() => unsent.keep({ ...more, text: readText(), wasOnItsWay: false }));
    useEffect(() => {
      if (isOnItsWay) keep();
    }, [isOnItsWay]);
    const isWritten = useRichTextIsActive();
    const writtenAt = useRef<typeof unsent>(undefined); // what is sent may lead the page to another place
    useEffect(() => {
      if (!isWritten) writtenAt.current?.forget();
      writtenAt.current = isWritten ? unsent : undefined;
    }, [isWritten, unsent]);
  }

  function forgetSent(state: RootState, place: string) {
    const { read, forget } = useUnsent.get(state, place);
    if (read()?.wasOnItsWay) forget();
  }

  return { useLeftText, useKeptText, forgetSent, draftAt: useUnsent.get };
}
