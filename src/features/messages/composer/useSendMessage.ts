import { type RefObject, useEffect, useRef, useState } from 'react';

import { t } from '@/config/languages/i18n';
import { AppAlert } from '@/platform/dialogs';
import { motion } from '@/platform/motion';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { isEmptyHtml as holdsText } from '../../composer/editor/html';
import { useSetText } from '../../composer/editor/richText';
import { readText } from '../../composer/frame/textHandle';
import { formatTextToPost } from '../../composer/tiles/postText';
import type { ComposerOptionsProps, TextHandle } from '../../composer/types';
import { newMessageRequest } from '../data/messageActions';
import type { Id, MessageParams, Thread } from '../data/records';
import type { GroupAudience } from './audience';

export type Attached = Pick<ComposerOptionsProps, 'fxMedia' | 'fxVideos' | 'fxFiles' | 'gifParam'>;

interface Surroundings {
  editor: RefObject<TextHandle | null>;
  thread: Thread | undefined; // the one that goes on; else a new one begins
  recipients: readonly Id[];
  audience?: GroupAudience;
  onSent(threadId?: number): void; // of a conversation that has begun by it
}

const calm = 500; // ms in which a second press sends nothing

function confirm({ users, privacy }: GroupAudience, count: number) {
  const isPrivate = privacy === 'private' ? 'Private' : '';
  const whom = users === 'all' ? 'messageSentAllMembers' : 'messageSentSpecificMember';
  AppAlert.alert(t('toasts:groupMessageSuccess'), t(`group:${whom}${isPrivate}`, { count }));
}

/**
 * Sends what was written. A reply shows at once and leaves the composer empty; what begins a conversation, or goes to
 * a group's members, stays in it until the site has taken it.
 */
export function useSendMessage(surroundings: Surroundings) {
  const { editor } = surroundings;
  const dispatch = useAppDispatch();
  const { getState } = useAppStore();
  const { setText } = useSetText();
  const { loading, success } = useAppSelector(state => state.thread.creatingMessage);
  const latest = useLatest(surroundings);
  const [sentCount, setSentCount] = useState(0); // each change empties the composer
  const [isAwaited, setAwaited] = useState(false);
  const isSending = isAwaited && loading;
  const lastPress = useRef(0);

  const wasSending = useRef(false);
  useEffect(() => {
    const isOver = wasSending.current && !isSending;
    wasSending.current = isSending;
    if (!isOver) return undefined;
    const turn = setTimeout(() => {
      setAwaited(false);
      if (!success) return;
      const { audience, recipients, onSent } = latest.current;
      const { lastNewThreadCreated: id } = getState().thread;
      setText('');
      setSentCount(count => count + 1);
      if (audience) confirm(audience, recipients.length);
      else onSent(Number(id));
    });
    return () => clearTimeout(turn);
  }, [isSending, success, latest, getState, setText]);

  const send = async ({ fxMedia, fxVideos, fxFiles, gifParam }: Attached) => {
    if (isSending || Date.now() - lastPress.current < calm) return;
    lastPress.current = Date.now();
    const text = await readText(editor.current);
    const { thread, recipients, audience, onSent } = latest.current;
    const isAttached = fxMedia.length + fxVideos.length + fxFiles.length > 0 || Boolean(gifParam?.url.trim());
    const isAddressed = recipients.length > 0 || audience;
    if (!isAddressed || (!isAttached && !holdsText(text))) return;

    const message = formatTextToPost(text);
    const content = { message, medias: fxMedia, videos: fxVideos, files: fxFiles, gif: gifParam };
    const begin = (params: MessageParams) => {
      setAwaited(true);
      dispatch(newMessageRequest({ ...content, ...params }, null, false, true));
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
    setSentCount(count => count + 1);
    onSent();
  };
  return { send, isSending, sentCount };
}
