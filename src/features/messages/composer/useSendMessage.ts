import { type RefObject, useEffect, useRef, useState } from 'react';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { holdsText } from '@/kits/composer/editor/html';
import { useReadText, useSetText } from '@/kits/composer/editor/richText';
import { readText } from '@/kits/composer/frame/textHandle';
import { formatTextToPost } from '@/kits/composer/tiles/postText';
import type { ComposerOptionsProps, TextHandle } from '@/kits/composer/types';
import { newMessageRequest } from '@/kits/messages/messageActions';
import type { MessageParams, Thread } from '@/kits/messages/records';
import { dialogs } from '@/platform/dialogs';
import { motion } from '@/platform/motion';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import type { Beginning } from '../data/threadSlice';
import type { GroupAudience } from './audience';

export type Attached = Pick<ComposerOptionsProps, 'fxMedia' | 'fxVideos' | 'fxFiles' | 'gifParam'>;

interface Surroundings {
  editor: RefObject<TextHandle | null>;
  thread: Thread | undefined; // the one that goes on; else a new one begins
  recipients: readonly Id[];
  audience?: GroupAudience;
  onSent(threadId?: Id): void; // of a conversation that has begun by it
}

const notSent: Beginning = { loading: false, success: false };
const calm = 500; // ms in which a second press sends nothing

function confirm({ users, privacy }: GroupAudience, count: number) {
  const isPrivate = privacy === 'private' ? 'Private' : '';
  const whom = users === 'all' ? 'messageSentAllMembers' : 'messageSentSpecificMember';
  dialogs.alert(t('toasts:groupMessageSuccess'), t(`group:${whom}${isPrivate}`, { count }));
}

/**
 * Sends what was written. A reply shows at once and leaves the composer empty; what begins a conversation, or goes to
 * a group's members, stays in it until the site has taken it.
 */
export function useSendMessage(surroundings: Surroundings) {
  const { editor } = surroundings;
  const dispatch = useAppDispatch();
  const { setText } = useSetText();
  const latest = useLatest(surroundings);
  const lastPress = useRef(0);
  const readHeldText = useReadText();
  const submit = useRef<(text: string) => void>(undefined); // waits for the editor's page to tell its text
  const [replyCount, setReplyCount] = useState(0);
  const [hash, setHash] = useState(0); // of the last message that had to wait for its answer
  const beginning = useAppSelector(({ thread }) => thread.beginnings.get(hash)) ?? notSent;
  const request = useOwnRequest(beginning, () => {
    const { audience, recipients, onSent } = latest.current;
    setText('');
    if (audience) confirm(audience, recipients.length);
    else onSent(beginning.threadId);
  });

  const sendText = (text: string, { fxMedia, fxVideos, fxFiles, gifParam }: Attached) => {
    const { thread, recipients, audience, onSent } = latest.current;
    const isAttached = fxMedia.length + fxVideos.length + fxFiles.length > 0 || Boolean(gifParam?.url.trim());
    const isAddressed = recipients.length > 0 || audience;
    if (!isAddressed || (!isAttached && !holdsText(text))) return;

    const message = formatTextToPost(text);
    const content = { message, medias: fxMedia, videos: fxVideos, files: fxFiles, gif: gifParam };
    const begin = (params: MessageParams) => {
      const sending = newMessageRequest({ ...content, ...params }, null, false, true);
      setHash(sending.hash);
      request.begin();
      dispatch(sending);
    };
    if (audience) {
      const { group, users, privacy: type } = audience;
      const list = recipients.length > 0 ? recipients : undefined;
      begin({ type, users, group_id: group.id, users_list: list });
      return;
    }
    if (!thread) {
      begin({ recipients });
      return;
    }
    dispatch(newMessageRequest({ id: thread.id, recipients, ...content }, null, false, false));
    motion.animateNextLayout();
    setText('');
    setReplyCount(count => count + 1);
    onSent();
  };
  const send = async (attached: Attached) => {
    if (request.isSending || Date.now() - lastPress.current < calm) return;
    lastPress.current = Date.now();
    submit.current = text => {
      submit.current = undefined;
      sendText(text, attached);
    };
    const text = await readText(editor.current);
    submit.current?.(text);
  };
  // Who leaves right after the press takes the page along before it has answered.
  const hasRepliedLeaving = useRef(false);
  const leave = useEffectEvent(() => {
    hasRepliedLeaving.current = submit.current !== undefined && surroundings.thread !== undefined;
    submit.current?.(readHeldText());
  });
  useEffect(() => () => leave(), []);
  return {
    send,
    isSending: request.isSending,
    sentCount: request.sent + replyCount, // each change empties the composer
    hasRepliedLeaving: () => hasRepliedLeaving.current,
  };
}
