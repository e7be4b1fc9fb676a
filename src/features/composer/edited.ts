import { changedFields } from '@/common/records';
import { asTyped } from '@/common/storedText';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { gifParamOf } from '@/kits/composer/frame/useSubmit';
import { formatTextForDisplay, returnHrefUrl, uploadedIn } from '@/kits/composer/tiles/postText';
import type { SelectedGif } from '@/kits/composer/types';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import type { ComposedPost } from '@/kits/posts/composedPost';
import { getPollIdFromActivity } from '@/kits/posts/selectors';
import type { GroupRecord } from '@/records/groups';
import type { RootState } from '@/store/state';

import { type ComposerParams, isOnComment } from './params';

/** The group that the composer was opened for, also one that the app has never loaded. */
export function initialGroupOf(state: RootState, params: ComposerParams): GroupRecord | null {
  const { groupId, groupName = '' } = params.editingActivity?.activityData ?? {};
  const id = groupId || params.groupId;
  if (!id) return null;
  const cached = getGroupsMap(state).get(String(id));
  return cached ?? { id: Number(id), name: groupName };
}

/**
 * The poll of the edited post, else the one that was prepared for the place where the new one goes. An edited post takes
 * no poll that was `prepared` before its editor opened: that one waits for a post of its own.
 */
export function pollIdOf(
  state: RootState,
  params: ComposerParams,
  isInGroup: boolean,
  group: GroupRecord | null,
  prepared: RootState['polls']['currentPoll'],
): number | null {
  if (isOnComment(params)) return null;
  const { editingActivity } = params;
  const existing = getPollIdFromActivity(editingActivity?.id, state);
  if (existing) return existing;
  const pollHere = ({ activity, group: byGroup }: typeof prepared) => {
    if (!isInGroup) return activity;
    return group ? (byGroup.get(group.id) ?? null) : null;
  };
  const pollId = pollHere(state.polls.currentPoll);
  return editingActivity && pollId === pollHere(prepared) ? null : pollId;
}

/** What an edited post holds, as the composer holds it. */
export function initialValues({ editingActivity: edited }: ComposerParams) {
  if (!edited) return { html: '', initialMediaState: [], initialVideosState: [], initialFilesState: [] };
  const { gif, media, videos, documents } = edited;
  const { fxMedia, fxVideos, fxFiles } = uploadedIn(media, videos, documents);
  const initialGifValue: SelectedGif | undefined = gif.preview_url
    ? { gif: { mp4: gif.video_url, url: gif.preview_url }, image: { url: gif.preview_url } }
    : undefined;
  return {
    html: asTyped(formatTextForDisplay(edited.raw)),
    initialMediaState: fxMedia,
    initialVideosState: fxVideos,
    initialFilesState: fxFiles,
    initialGifValue,
    previewData: edited.preview,
    linkEmbedUrl: edited.linkEmbedUrl,
  };
}

/**
 * What the member has changed in a post; the rest is undefined, and stays as others have made it meanwhile. A waiting
 * post that is sent without its date would go out at once.
 */
export function changesOf(params: ComposerParams, post: ComposedPost, isTextChanged: boolean): ComposedPost {
  const { editingActivity: edited } = params;
  if (!edited || params.isComment) return post;
  const { initialMediaState, initialVideosState, initialFilesState, initialGifValue } = initialValues(params);
  const link = edited.preview ? returnHrefUrl(edited.preview, edited.linkEmbedUrl) : undefined;
  const date = post.date ?? (edited.isSchedulePost ? '' : undefined); // cleared, which is a change
  return changedFields(
    { ...post, date },
    {
      content: isTextChanged ? undefined : post.content,
      medias: initialMediaState,
      videos: initialVideosState,
      files: initialFilesState,
      gif: initialGifValue ? gifParamOf(initialGifValue) : null,
      preview: post.preview?.link_url === link ? post.preview : undefined,
      groupId: edited.isSchedulePost ? undefined : edited.activityData?.groupId || undefined,
      privacy: edited.privacy,
      pollId: edited.pollId || null,
      topicId: params.fx_topic?.topic_id ?? null,
      title: titleOf(edited),
      featuredImageId: edited.featuredImage.id || undefined,
    },
  );
}

export const titleOf = (edited: ComposerParams['editingActivity']): string =>
  decodeHtmlEntities(edited?.postTitle ?? '');

/** Replies to somebody name them; posts ask what is new in the list that they go to. */
export function placeholderOf(params: ComposerParams, ownId: number | undefined): string {
  const { isComment, isEditComment, parent = 'Global', profileUser } = params;
  if (!isComment && !isEditComment) return t(`activities:whatNew${parent}`);
  return profileUser && profileUser.id !== ownId
    ? t('activities:writeTo', { name: profileUser.profile_name })
    : t('activities:addComment');
}
