import { useEffect, useState } from 'react';

import { useAppSelector, useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { isEmptyHtml as holdsText } from '../../composer/editor/html';
import { useRichText } from '../../composer/editor/richText';

interface Draft {
  text: string;
  sendingAs?: number; // hash of the message that was on its way with this text when the page closed
}

/** Texts that members left unsent, until the app ends. Never stored: they are private. */
const drafts = new Map<string, Draft>();

function textOf(draft: Draft | undefined, { thread }: RootState): string {
  const sent = draft?.sendingAs === undefined ? undefined : thread.beginnings.get(draft.sendingAs);
  return !draft || sent?.loading || sent?.success ? '' : draft.text;
}

/** Begins with what the member wrote here last time, and keeps what is unsent when the page closes. */
export function useDraft(conversation: string, sendingAs: number | undefined): string {
  const { getState } = useAppStore();
  const site = useAppSelector(state => state.config.server_url);
  const userId = useAppSelector(state => state.user.userObject?.id);
  const key = [site, userId, conversation].join();
  const { text } = useRichText();
  const latest = useLatest({ key, text, sendingAs });
  const [initial] = useState(() => textOf(drafts.get(key), getState()));
  useEffect(
    () => () => {
      // oxlint-disable-next-line react/exhaustive-deps -- the last text is wanted
      const { key: place, ...left } = latest.current;
      if (holdsText(left.text)) drafts.set(place, left);
      else drafts.delete(place);
    },
    [latest],
  );
  return initial;
}
