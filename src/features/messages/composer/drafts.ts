import { type RefObject, useEffect, useRef, useState } from 'react';

import { utcTime } from '@/common/dates';
import { type Id, isSameId } from '@/common/records';
import { holdsText } from '@/kits/composer/editor/html';
import { createKeptText } from '@/kits/composer/editor/keptText';
import { useReadText, useRichTextIsActive, useSetText } from '@/kits/composer/editor/richText';
import { areSame } from '@/kits/composer/editor/sameText';
import { attachedTo } from '@/kits/composer/frame/attachments';
import { giveBack, type LeftAttachments, withoutStill } from '@/kits/composer/frame/keptAttachments';
import { asEditor } from '@/kits/composer/frame/textHandle';
import { formatTextForDisplay } from '@/kits/composer/tiles/postText';
import type { TextHandle } from '@/kits/composer/types';
import { areHeld } from '@/kits/composer/uploads/heldUploads';
import type { MessageParams, Thread } from '@/kits/messages/records';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { getOwnId } from '@/store/ownId';
import type { RootState } from '@/store/state';
import { offerWords } from '@/ui/offerWords';
import { createUnsent } from '@/ui/sharedHooks/createUnsent';

import { getMessageById } from '../data/messageSelectors';
import { getLiveMessagesByThreadId } from '../live/state/liveMessages';

const { useLeftText, useKeptText, draftAt } = createKeptText<object>('messages', { isPersonal: true });

interface Reply {
  text: string;
  attached?: LeftAttachments;
}
type Replies = Readonly<Record<string, Reply>>; // by their hash

const useReplies = createUnsent<Replies>({
  name: 'sent replies',
  isPersonal: true,
  lasting: replies => replies,
});

/** Where the attachments of a begun message wait. */
export const attachmentsAt = (conversation: string) => `messages ${conversation}`;

function attachedBy({
  medias = [],
  videos = [],
  files = [],
  gif,
}: MessageParams): LeftAttachments | undefined {
  if (medias.length + videos.length + files.length === 0 && !gif) return undefined;
  return {
    fxMedia: medias,
    fxVideos: videos.map(withoutStill),
    fxFiles: files,
    photos: [],
    videos: [],
    documents: [],
    ...(gif && { gif: { gif, image: { url: gif.url } } }),
  };
}

/**
 * A reply has left the composer before the site has it, and shows in its conversation as long as the session and the app
 * last. Without `params` it has arrived, or isn't wanted any more.
 */
export function noteReply(state: RootState, threadId: Id, hash: Id, params?: MessageParams) {
  const place = useReplies.get(state, String(threadId));
  const { [String(hash)]: _before, ...others } = place.read() ?? {};
  const replies = params
    ? { ...others, [String(hash)]: { text: params.message ?? '', attached: attachedBy(params) } }
    : others;
  if (Object.keys(replies).length > 0) place.keep(replies);
  else place.forget();
}

const filesOf = ({ fxMedia = [], fxVideos = [], fxFiles = [] }: Partial<LeftAttachments> = {}) =>
  [...[...fxMedia, ...fxVideos].map(file => file.upload_id), ...fxFiles.map(file => file.id)].map(String);

const clockError = 60 * 1000; // ms; a longer one would take an earlier "Yes" for this one

/** Whether the site has it, though the app ended before the answer. `hash` is when it was written. */
function hasArrived(state: RootState, conversation: string, hash: string, { text, attached }: Reply) {
  const files = filesOf(attached);
  const { messages = [] } = getMessageById(state)(conversation) ?? {};
  return messages.some(message => {
    const { sender_id: sender, message: written, date_sent: date = '' } = message;
    const shown = attachedTo(message).map(String);
    return (
      isSameId(sender, getOwnId(state)) &&
      utcTime(date) > Number(hash) - clockError &&
      areSame(written?.rendered ?? '', text) &&
      files.every(file => shown.includes(file))
    );
  });
}

/**
 * What a composer begins with: the text that the page holds already, or what was left unsent to the same people, replies
 * that went out with the end of the session or the app included. `onArrived`: the conversation has been loaded meanwhile,
 * and shows all of it.
 */
export function useDraft(conversation: string, onArrived: () => void): string {
  const { getState } = useAppStore();
  const readText = useReadText();
  const isSending = useAppSelector(({ thread }) => thread.creatingMessage.loading);
  const left = useLeftText(conversation, isSending);
  const replies = useReplies(conversation);
  const [{ initial, lost, gone }] = useState(() => {
    if (holdsText(readText())) return { initial: readText(), lost: [], gone: [] };
    const shown = getLiveMessagesByThreadId(getState(), conversation);
    const gone = Object.entries(replies.read() ?? {}).filter(([hash]) => !shown?.has(hash));
    const lost = gone.filter(([hash, reply]) => !hasArrived(getState(), conversation, hash, reply));
    const texts = lost.map(([, { text }]) => formatTextForDisplay(text));
    return { initial: [...texts, left?.text ?? ''].join(''), lost, gone: gone.map(([hash]) => hash) };
  });
  useEffect(() => {
    if (gone.length === 0) return;
    // Now it is the page's, also if the app fails right away.
    if (holdsText(initial)) draftAt(getState(), conversation).keep({ text: initial, wasOnItsWay: false });
    for (const [, { attached }] of lost)
      if (attached) giveBack(getState(), attachmentsAt(conversation), attached);
    for (const hash of gone) noteReply(getState(), conversation, hash);
  }, [initial, lost, gone, getState, conversation]);

  const isOpen = useRef(lost.length > 0); // what the phone knew of the conversation may be old
  const messages = useAppSelector(state => getMessageById(state)(conversation)?.messages);
  const isWritten = useRichTextIsActive();
  const look = useEffectEvent(() => {
    const isUntouched = () =>
      areSame(readText(), initial) && areHeld(lost.flatMap(([, { attached }]) => filesOf(attached)));
    if (!isOpen.current || !lost.every(([hash, reply]) => hasArrived(getState(), conversation, hash, reply)))
      return;
    if (!isUntouched()) return;
    isOpen.current = false;
    onArrived();
  });
  useEffect(() => look(), [messages, isWritten]);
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
