import { type RefObject, useEffect, useRef, useState } from 'react';

import { useAppSelector, useAppStore } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { readText } from '../../composer/frame/textHandle';
import { formatTextToPost } from '../../composer/tiles/postText';
import type { ComposerOptionsProps, TextHandle } from '../../composer/types';
import type { ActivityViewModel } from '../viewModel';

type Attached = Pick<ComposerOptionsProps, 'fxMedia' | 'fxVideos' | 'fxFiles' | 'gifParam'>;

interface Surroundings {
  item: ActivityViewModel;
  target: ActivityViewModel | undefined; // the comment that is answered
  editor: RefObject<TextHandle | null>;
  onSent(): void;
}

/** Sends what was written. Only the end of its own request counts: another open post may reply too. */
export function useReply({ item, target, editor, onSent }: Surroundings) {
  const { getState } = useAppStore();
  const { loading, success } = useAppSelector(state => state.activities.reply);
  const [request, setRequest] = useState({ isOwn: false, sent: 0 });
  const isSending = request.isOwn && loading;
  const wasSending = useRef(false);
  const latest = useLatest(onSent);
  useEffect(() => {
    const isOver = wasSending.current && !isSending;
    wasSending.current = isSending;
    if (!isOver) return undefined;
    const turn = setTimeout(() => {
      setRequest(({ sent }) => ({ isOwn: false, sent: success ? sent + 1 : sent }));
      if (success) latest.current();
    });
    return () => clearTimeout(turn);
  }, [isSending, success, latest]);

  const send = async ({ fxMedia, fxVideos, fxFiles, gifParam }: Attached) => {
    const text = formatTextToPost(await readText(editor.current));
    const answered = target ?? item;
    const blogs = getPlatformSettings(getState())[Settings.DISABLE_BLOG_COMMENTS_SYNC_FROM_ACTIVITY];
    const blogId = answered.component === 'blogs' && !blogs ? answered.firstParentId : 0;
    setRequest(({ sent }) => ({ isOwn: true, sent }));
    item.actions.reply(answered, text, fxMedia, fxVideos, fxFiles, gifParam, undefined, blogId)();
  };
  return { send, isSending, createSuccess: request.sent };
}
