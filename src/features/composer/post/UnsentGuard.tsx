import { useRef } from 'react';

import { useAppSelector } from '@/store/hooks';

import { useLeaveGuard } from '../../members/editing/useLeaveGuard';
import { createKeptText } from '../editor/keptText';
import { useRichTextIsActive } from '../editor/richText';
import { holdsAny } from '../frame/attachments';
import type { ComposerPageProps } from '../types';
import type { ComposerParams } from './params';

const { useLeftText, useKeptText } = createKeptText<{ title: string }>();

const placeOf = ({ editingActivity, groupId, profileUser }: ComposerParams) =>
  editingActivity ? `edit ${editingActivity.id}` : [groupId, profileUser?.id].join();

/** The post that was left here: the member had to sign in anew, or didn't wait until it was sent. */
export function useLeftPost(params: ComposerParams) {
  const { loading, success } = useAppSelector(
    state => state.activities[params.editingActivity ? 'editPost' : 'createPost'],
  );
  return useLeftText(placeOf(params), !loading && Boolean(success));
}

interface Props {
  params: ComposerParams;
  composer: ComposerPageProps;
  title: string;
  isUpdated: boolean; // of an edit: its text or what is attached
  isRetitled: boolean;
  isSending: boolean; // it arrives without the page, too
  isDone: boolean;
}

/** A post that was begun doesn't go by one press. */
export function UnsentGuard({ params, composer, title, isUpdated, isRetitled, isSending, isDone }: Props) {
  const holdsText = useRichTextIsActive();
  const isEdit = params.editingActivity !== undefined;
  const isWritten = isEdit ? isUpdated : holdsText || holdsAny(composer);
  const isBegun = !isDone && (isWritten || isRetitled);
  const isGivenUp = useRef(false);
  useLeaveGuard(isBegun && !isSending, isEdit ? 'profile' : 'composer', () => {
    isGivenUp.current = true;
  });
  useKeptText(placeOf(params), { title, wasOnItsWay: isSending }, () => !isBegun || isGivenUp.current);
  return null;
}
