/*
 * Sends a reply to a post or to one of its comments. The returned send reads the editor, stops
 * when there is neither text nor an attachment, and passes everything to the reply action of the
 * post. Progress comes back another way: the request record in the store's activities.reply feeds
 * useOwnRequest, which yields isSending and sent.
 */
import type { RefObject } from 'react';

import { holdsText } from '@/kits/composer/editor/html';
import { readText } from '@/kits/composer/frame/textHandle';
import type { Answered } from '@/kits/composer/keptReplies';
import { formatTextToPost } from '@/kits/composer/tiles/postText';
import type { ComposerOptionsProps, TextHandle } from '@/kits/composer/types';
import type { ActivityViewModel } from '@/kits/posts/viewModel';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { useOneAtATime } from '@/ui/sharedHooks/useOneAtATime';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

type Attached = Pick<ComposerOptionsProps, 'fxMedia' | 'fxVideos' | 'fxFiles' | 'gifParam'>;

interface Surroundings {
  item: ActivityViewModel;
  target: Answered | undefined; // the comment that is answered
  editor: RefObject<TextHandle | null>;
  wasOnItsWay?: boolean; // the reply that was left here
  onSent(): void;
}

/** Sends what was written. */
export function useReply({ item, target, editor, wasOnItsWay = false, onSent }: Surroundings) {
  const { getState } = useAppStore();
  const request = useAppSelector(state => state.activities.reply);
  // A reply left earlier counts only if the latest request was for the same comment or post. The
  // id is made a string because latest is compared with ===.
  const isLeft = wasOnItsWay && request.latest === String((target ?? item).id);
  const { begin, isSending, sent } = useOwnRequest(request, onSent, undefined, isLeft);

  const send = useOneAtATime(async ({ fxMedia, fxVideos, fxFiles, gifParam }: Attached) => {
    const text = formatTextToPost(await readText(editor.current));
    // One attachment or a GIF is enough to send without text.
    const isAttached = fxMedia.length + fxVideos.length + fxFiles.length > 0 || gifParam;
    if (!isAttached && !holdsText(text)) return;
    const answered = target ?? item;
    const blogs = getPlatformSettings(getState())[Settings.DISABLE_BLOG_COMMENTS_SYNC_FROM_ACTIVITY];
    // A post of component 'blogs' with firstParentId 12 gives 12 while the setting is falsy;
    // otherwise 0 goes along.
    const blogId = answered.component === 'blogs' && !blogs ? answered.firstParentId : 0;
    begin();
    // The action comes from the post even when a comment is answered, and it returns a function,
    // hence the last pair of brackets.
    item.actions.reply(answered, text, fxMedia, fxVideos, fxFiles, gifParam, undefined, blogId)();
  });
  return { send, isSending, createSuccess: sent };
}
