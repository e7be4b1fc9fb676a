import { type RefObject, useEffect, useRef, useState } from 'react';

import type { Id } from '@/common/records';
import { holdsText } from '@/kits/composer/editor/html';
import { createKeptText } from '@/kits/composer/editor/keptText';
import { useReadText, useSetText } from '@/kits/composer/editor/richText';
import { asEditor } from '@/kits/composer/frame/textHandle';
import type { TextHandle } from '@/kits/composer/types';
import type { Thread } from '@/kits/messages/records';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { offerWords } from '@/ui/offerWords';

import { getMessageById } from '../data/messageSelectors';

const { useLeftText, useKeptText, draftAt } = createKeptText<object>('messages', { isPersonal: true });

/** Where the attachments of a begun message wait. */
export const attachmentsAt = (conversation: string) => `messages ${conversation}`;

/** What a composer begins with: the text that the page holds already, or what was left unsent to the same people. */
export function useDraft(conversation: string): string {
  const readText = useReadText();
  const isSending = useAppSelector(({ thread }) => thread.creatingMessage.loading);
  const left = useLeftText(conversation, isSending);
  const [initial] = useState(() => (holdsText(readText()) ? readText() : (left?.text ?? '')));
  return initial;
}

export const newMessageTo = (recipients: readonly Id[]) => `new ${recipients.map(String).sort().join()}`;

/**
 * The conversation is gone: a new message to the other member goes on with what was written there. Nobody begins one to
 * exactly the same several: they can copy it, and it waits in case a group lets them in again.
 */
function useRescue(name: string, thread: Thread | undefined) {
  const { getState } = useAppStore();
  const known = useRef(thread);
  useEffect(() => {
    known.current = thread ?? known.current;
  }, [thread]);
  const rescue = useEffectEvent(() => {
    const state = getState();
    const place = draftAt(state, name);
    const left = place.read();
    if (!left || name !== String(known.current?.id) || getMessageById(state)(name)) return;
    const userId = String(state.user.userObject?.id);
    const others = Object.keys(known.current?.recipients ?? {}).filter(id => id !== userId);
    if (known.current?.is_group || others.length > 1) {
      offerWords(left.text);
      return;
    }
    draftAt(state, newMessageTo(others)).keep(left);
    place.forget();
  });
  useEffect(() => () => rescue(), []);
}

/**
 * Keeps what is unsent when the page closes, or the app ends. Under another name its text goes along; an empty editor
 * takes up what was left in the conversation to which a new message has led.
 */
export function useKeptDraft(
  name: string,
  isSending: boolean,
  { editor, thread }: { editor: RefObject<TextHandle | null>; thread: Thread | undefined },
) {
  useKeptText(name, { wasOnItsWay: isSending });
  useRescue(name, thread); // after it: what it finds is kept by then
  const { getState } = useAppStore();
  const readText = useReadText();
  const { setText } = useSetText();
  const before = useRef(name);
  useEffect(() => {
    if (before.current === name) return;
    draftAt(getState(), before.current).forget();
    before.current = name;
    if (name !== String(thread?.id) || holdsText(readText())) return;
    const left = draftAt(getState(), name).read();
    if (!left) return;
    asEditor(editor.current)?.setHtml(left.text);
    setText(left.text);
  }, [name, thread?.id, editor, getState, readText, setText]);
}
