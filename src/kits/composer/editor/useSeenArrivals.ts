import { useEffect, useRef, useState } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppStore } from '@/store/hooks';
import { filesIn } from '@/store/sending/matching';
import { noteSeen, type Seen } from '@/store/sending/seen';

import { areHeld } from '../uploads/heldUploads';
import { holdsText } from './html';
import { useReadText, useRichTextIsActive, useSetText } from './richText';
import { areSame } from './sameText';

interface Composer {
  kind: string; // as its texts are sent
  place: unknown; // where the text in the editor would go
  isSending: boolean;
  wasLeft: boolean; // the editor begins with what was left here unsent
}

/**
 * For an editor below the list in which its texts appear. After a lost answer the text stays in it, and what is attached;
 * once the list shows that it has arrived, it goes. Gives a number that grows with each time.
 */
export function useSeenArrivals(own: readonly Seen[], composer: Composer): number {
  const { getState } = useAppStore();
  const readText = useReadText();
  const { setText } = useSetText();
  const isWritten = useRichTextIsActive();
  const [arrived, setArrived] = useState(0);
  const isFilled = useRef(!composer.wasLeft); // what was left comes into the editor a little later
  const look = useEffectEvent(() => {
    isFilled.current ||= isWritten;
    if (composer.isSending || !isFilled.current) return;
    const isHere = ({ place, text, files }: Seen) =>
      String(place) === String(composer.place) &&
      areSame(text, readText()) &&
      (holdsText(text) || areHeld(filesIn(files)));
    if (!noteSeen({ state: getState(), kind: composer.kind }, own).some(isHere)) return;
    setText('');
    setArrived(before => before + 1);
  });
  useEffect(() => look(), [own, isWritten]);
  return arrived;
}
