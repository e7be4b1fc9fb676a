import { type RefObject, useEffect, useRef, useState } from 'react';

import { utcTime } from '@/common/dates';
import { type Id, isSameId } from '@/common/records';
import { holdsText } from '@/kits/composer/editor/html';
import { createKeptText } from '@/kits/composer/editor/keptText';
import { useReadText, useSetText } from '@/kits/composer/editor/richText';
import { areSame } from '@/kits/composer/editor/sameText';
import { asEditor } from '@/kits/composer/frame/textHandle';
import { formatTextForDisplay } from '@/kits/composer/tiles/postText';
import type { TextHandle } from '@/kits/composer/types';
import type { Thread } from '@/kits/messages/records';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector, useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { createUnsent } from '@/ui/sharedHooks/createUnsent';

import { getMessageById } from '../data/messageSelectors';
import { getLiveMessagesByThreadId } from '../live/state/liveMessages';

const { useLeftText, useKeptText, draftAt } = createKeptText<object>('messages', { isPersonal: true });

type Replies = Readonly<Record<string, string>>; // by their hash

const useReplies = createUnsent<Replies>({
  name: 'replies to members',
  isPersonal: true,
  lasting: replies => replies,
});

/**
 * A reply has left the composer before the site has it, and shows in its conversation as long as the session and the app
 * last. Without a text it has arrived, or isn't wanted any more.
 */
export function noteReply(state: RootState, threadId: Id, hash: Id, text?: string) {
  const place = useReplies.get(state, String(threadId));
  const { [String(hash)]: _before, ...others } = place.read() ?? {};
  const replies = text ? { ...others, [String(hash)]: text } : others;
  if (Object.keys(replies).length > 0) place.keep(replies);
  else place.forget();
}

const clockError = 60 * 1000; // ms; a longer one would take an earlier "Yes" for this one

/** Whether the site has it, though the app ended before the answer. `hash` is when it was written. */
const hasArrived = (state: RootState, conversation: string, hash: string, text: string) =>
  getMessageById(state)(conversation)?.messages.some(
    ({ sender_id: sender, message, date_sent: date = '' }) =>
      isSameId(sender, state.auth.user?.user_id) &&
      utcTime(date) > Number(hash) - clockError &&
      areSame(message?.rendered ?? '', text),
  ) ?? false;

/**
 * What a composer begins with: the text that the page holds already, or what was left unsent to the same people, replies
 * that went out with the end of the session or the app included.
 */
export function useDraft(conversation: string): string {
  const { getState } = useAppStore();
  const readText = useReadText();
  const isSending = useAppSelector(({ thread }) => thread.creatingMessage.loading);
  const left = useLeftText(conversation, isSending);
  const replies = useReplies(conversation);
  const [{ initial, lost }] = useState(() => {
    if (holdsText(readText())) return { initial: readText(), lost: [] };
    const shown = getLiveMessagesByThreadId(getState(), conversation);
    const gone = Object.entries(replies.read() ?? {}).filter(([hash]) => !shown?.has(hash));
    const texts = gone
      .filter(([hash, text]) => !hasArrived(getState(), conversation, hash, text))
      .map(([, text]) => formatTextForDisplay(text));
    return { initial: [...texts, left?.text ?? ''].join(''), lost: gone.map(([hash]) => hash) };
  });
  useEffect(() => {
    if (lost.length === 0) return;
    // Now it is the page's, also if the app fails right away.
    if (holdsText(initial)) draftAt(getState(), conversation).keep({ text: initial, wasOnItsWay: false });
    for (const hash of lost) noteReply(getState(), conversation, hash);
  }, [initial, lost, getState, conversation]);
  return initial;
}

export const newMessageTo = (recipients: readonly Id[]) => `new ${recipients.map(String).sort().join()}`;

/** Somebody has deleted the conversation: a new message to the same members goes on with what was written there. */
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
