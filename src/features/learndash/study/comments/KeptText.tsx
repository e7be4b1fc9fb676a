import { useEffect, useEffectEvent } from 'react';

import { useRichText } from '@/features/composer/editor/richText';
import { createUnsent } from '@/features/courseKit/createUnsent';
import { useAppStore } from '@/store/hooks';

import { getCommentRequests } from '../data/courseComments';

const useUnsentComment = createUnsent<{
  text: string;
  wasOnItsWay: boolean; // when the card closed
}>();

/** Brings back what the member wrote here and didn't send. Stands behind the line for writing, which begins empty. */
export function KeptText({ place }: { place: string }) {
  const store = useAppStore();
  const { text, setText } = useRichText();
  const unsent = useUnsentComment(place);

  const begin = useEffectEvent(() => {
    const { commentState } = getCommentRequests(store.getState());
    const before = unsent.read();
    const isSent = before?.wasOnItsWay && (commentState.loading || commentState.success);
    if (before && !isSent) setText(before.text);
  });
  const end = useEffectEvent(() => {
    const wasOnItsWay = getCommentRequests(store.getState()).commentState.loading;
    if (text.trim()) unsent.keep({ text, wasOnItsWay });
    else unsent.forget();
  });
  useEffect(() => {
    begin();
    return () => end();
  }, []);
  return null;
}
