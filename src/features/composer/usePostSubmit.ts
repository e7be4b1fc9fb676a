/*
 * Builds the function that runs when the member sends a post. It passes the checks in order, each
 * of which ends the attempt with a message, a question or nothing, then reduces the post to what
 * changed and submits that. The submission itself sits in a callback of sendUnlessNewer, which may
 * supply a merged post and a newer stored text in place of the ones at hand.
 */
import { slashedLike } from '@/common/storedText';
import { t } from '@/config/languages/i18n';
import { contentOf, hasContent } from '@/kits/composer/finishedPost';
import { useSendUnlessNewer } from '@/kits/composer/frame/NewestFirst';
import type { SubmitRecord } from '@/kits/composer/types';
import { getFeaturedImage } from '@/kits/composer/uploads/featuredImage';
import { submitTo } from '@/kits/posts/composedPost';
import { dialogs } from '@/platform/dialogs';
import { useAppStore } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';

import { changesOf } from './edited';
import { type ComposerParams, isOnComment } from './params';
import type { PostDraft } from './usePostDraft';

interface Composed {
  params: ComposerParams;
  draft: PostDraft;
  pollId: number | null;
  isBusy: boolean; // with this post or one before it
  begin(): void;
  isTextChanged(): boolean; // of an edit
  leave(): void;
}

/** Checks the finished post and hands it to whoever opened the composer. */
export function usePostSubmit(composed: Composed) {
  const { params, draft, pollId, isBusy, begin, isTextChanged, leave } = composed;
  const { getState } = useAppStore();
  const { sendUnlessNewer } = useSendUnlessNewer();
  return (post: SubmitRecord) => {
    // Read at the moment of sending, so the picture, settings and user are current and not those
    // of the last render.
    const state = getState();
    const { group, topicId, postIn } = draft;
    const isPost = !isOnComment(params);
    const { image, loading, removing } = getFeaturedImage(state, group?.id);
    // While the picture above the post is being uploaded or removed its id isn't settled, so the
    // tap does nothing. Comments have no such picture and don't wait for it.
    if (isBusy || (isPost && (loading || removing))) return;

    const featuredImageId = (isPost && image?.media.id) || null;
    if (!hasContent(post, { pollId, featuredImageId })) {
      dialogs.alert(t('activities:emptyPostTitle'), t('activities:emptyPostMessage'));
      return;
    }
    const settings = getPlatformSettings(state);
    const isTopicRequired =
      isPost &&
      settings[Settings.ENABLE_ACTIVITY_TOPICS] &&
      settings[Settings.ENABLE_ACTIVITY_TOPIC_REQUIRED];
    // Only new posts are held back for a topic. An edit passes without one, and so does a place
    // where the draft has noted that there is none to choose.
    if (isTopicRequired && !topicId && !params.editingActivity && !draft.isTopicWaived) {
      draft.missTopic();
      return;
    }
    // A post for a group must not appear on the profile because none was named.
    if (postIn === 'group' && !group?.id) {
      draft.askForGroup();
      return;
    }
    const { profileUser } = params;
    // On another member's profile that member's mention name goes into making the content; on
    // one's own it is left out.
    const isForOther = profileUser && profileUser.id !== state.user.userObject?.id;
    const written = {
      content: contentOf(post.text, isForOther ? profileUser.mention_name : undefined),
      medias: post.fxMedia,
      videos: post.fxVideos,
      files: post.fxFiles,
      gif: post.gifParam,
      preview: post.previewParams,
      groupId: postIn === 'group' ? group?.id : undefined,
      privacy: draft.privacy,
      date: draft.schedule ?? undefined,
      pollId,
      topicId,
      title: draft.title,
      featuredImageId: featuredImageId ?? undefined,
    };
    const changes = changesOf(params, written, isTextChanged());
    // An undefined field means unchanged. An edit that changed nothing closes the composer without
    // a request.
    if (Object.values(changes).every(change => change === undefined)) {
      leave();
      return;
    }
    const { content: text, medias, videos, files, title } = changes;
    // The attachments take part in the comparison only if at least one of the three lists changed.
    const attached = medias || videos || files ? post : undefined;
    const stored = params.editingActivity?.raw; // sites refuse a post without a text
    // begin runs in here and not earlier, so nothing is marked as begun unless the sending goes
    // ahead. If only the title of an edit changed, text is undefined and the newest stored text
    // goes along; an empty one becomes undefined. Each list of attachments is taken from the
    // merged post only if it changed, otherwise it stays undefined.
    sendUnlessNewer({ text, title, attached, stored }, (merged = post, newest = stored) => {
      begin();
      submitTo(params.submit, {
        ...changes,
        content: text === undefined ? newest || undefined : slashedLike(text, newest),
        medias: medias && merged.fxMedia,
        videos: videos && merged.fxVideos,
        files: files && merged.fxFiles,
      });
    });
  };
}
