import { useEffect, useRef } from 'react';

import type { Id } from '@/common/records';
import { createKeptText } from '@/kits/composer/editor/keptText';
import { useRichTextIsActive } from '@/kits/composer/editor/richText';
import { holdsAny } from '@/kits/composer/frame/attachments';
import type { ComposerPageProps } from '@/kits/composer/types';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import { noteSeenPosts } from '@/kits/posts/posting/madePosts';
import { useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';

import { type ComposerParams, isOnComment } from './params';
import type { LeftDraft } from './usePostDraft';

const { useLeftText, useKeptText, draftAt } = createKeptText<LeftDraft>('posts', {
  lasting: ({ featuredImage }) => ({ featuredImage }),
});

export const placeOf = ({ editingActivity, groupId, profileUser }: ComposerParams) =>
  editingActivity ? `edit ${editingActivity.id}` : [groupId, profileUser?.id].join();

/** A correction that was left unsent. */
export const draftOfEdit = (state: RootState, id: Id) => draftAt(state, `edit ${id}`);

/** The post that was left here: the member had to sign in anew, or didn't wait until it was sent. */
export function useLeftPost(params: ComposerParams) {
  const { getState } = useAppStore();
  const left = useLeftText(placeOf(params));
  const isNew = !left && !params.editingActivity && !isOnComment(params);
  useEffect(() => {
    if (isNew) noteSeenPosts(getState());
  }, [isNew, getState]);
  return left;
}

interface Props {
  params: ComposerParams;
  composer: ComposerPageProps;
  lasting: LeftDraft & { begunOn: string | undefined }; // an edit: on this text of the site
  isUpdated: boolean; // of an edit: its text or what is attached
  isRetitled: boolean;
  isSending: boolean; // it arrives without the page, too
  isDone: boolean;
}

/** A post that was begun doesn't go by one press. */
export function UnsentGuard({ params, composer, lasting, isUpdated, isRetitled, isSending, isDone }: Props) {
  const holdsText = useRichTextIsActive();
  const isEdit = params.editingActivity !== undefined;
  const isWritten = isEdit ? isUpdated : holdsText || holdsAny(composer) || Boolean(lasting.featuredImage);
  const isBegun = !isDone && (isWritten || isRetitled);
  const isGivenUp = useRef(false);
  useLeaveGuard(isBegun && !isSending, isEdit ? 'profile' : 'composer', () => {
    isGivenUp.current = true;
  });
  useKeptText(placeOf(params), { ...lasting, wasOnItsWay: isSending }, () => !isBegun || isGivenUp.current);
  return null;
}
