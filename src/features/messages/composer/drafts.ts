import { useEffect, useState } from 'react';

import { useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { isEmptyHtml as holdsText } from '../../composer/editor/html';
import { useRichText } from '../../composer/editor/richText';

/** Texts that members left unsent, until the app ends. Never stored: they are private. */
const drafts = new Map<string, string>();

/** Begins with what the member wrote here last time, and keeps what is unsent when the page closes. */
export function useDraft(conversation: string): string {
  const site = useAppSelector(state => state.config.server_url);
  const userId = useAppSelector(state => state.user.userObject?.id);
  const key = [site, userId, conversation].join();
  const { text } = useRichText();
  const latest = useLatest({ key, text });
  const [initial] = useState(() => drafts.get(key) ?? '');
  useEffect(
    () => () => {
      // oxlint-disable-next-line react/exhaustive-deps -- the last text is wanted
      const { key: place, text: left } = latest.current;
      if (holdsText(left)) drafts.set(place, left);
      else drafts.delete(place);
    },
    [latest],
  );
  return initial;
}
