import { type RefObject, useEffect, useState } from 'react';

import { holdsText } from '@/kits/composer/editor/html';
import { useReadText } from '@/kits/composer/editor/richText';
import { useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

interface Draft {
  text: string;
  sendingAs?: number; // hash of the message that was on its way with this text when the page closed
}

const useUnsent = createUnsent<Draft>();

function textOf(draft: Draft | undefined, { thread }: RootState): string {
  const sent = draft?.sendingAs === undefined ? undefined : thread.beginnings.get(draft.sendingAs);
  return !draft || sent?.loading || sent?.success ? '' : draft.text;
}

/** What a composer begins with: the text that the page holds already, or the one left unsent to the same people. */
export function useDraft(conversation: string): string {
  const { getState } = useAppStore();
  const readText = useReadText();
  const { read, forget } = useUnsent(conversation);
  const [initial] = useState(() => (holdsText(readText()) ? readText() : textOf(read(), getState())));
  useEffect(() => {
    if (initial !== '') forget(); // now it is the page's
  }, [initial, forget]);
  return initial;
}

/** Keeps what is unsent when the page closes. */
export function useKeptDraft(conversation: string, begun: RefObject<number | undefined>) {
  const readText = useReadText();
  useKeptOnLeaving(useUnsent(conversation), () => {
    const text = readText();
    return holdsText(text) ? { text, sendingAs: begun.current } : undefined;
  });
}
