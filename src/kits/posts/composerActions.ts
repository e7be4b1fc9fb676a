/*
 * Turns what the composer hands over into the arguments of the reply and update requests. Both
 * functions take the request first and the target next, so a screen can bind them ahead of time. A
 * reply passes its values on by place; an edit goes through submitting, which makes a record of
 * them, and then becomes a set of updates.
 */
import type { Id } from '@/common/records';
import type { LinkPreviewFields } from '@/records/common';

import type {
  ActivityReference,
  activityReplyRequest,
  ActivityUpdates,
  activityUpdateRequest,
} from './actions';
import { submitting, type SubmitPost } from './composedPost';
import { ActivityTypes } from './vocabulary';

type Uploads = readonly object[];
type Gif = { url?: string; mp4?: string } | null | undefined;
type Reply = (...args: Parameters<typeof activityReplyRequest>) => unknown;
type Update = (...args: Parameters<typeof activityUpdateRequest>) => unknown;

interface ReplyTarget extends ActivityReference {
  readonly type?: string;
}

/** Answers a post or comment. The request also names the post at the root of the thread. */
export const replyTo =
  (request: Reply) =>
  (
    target: ReplyTarget,
    content: string,
    medias?: Uploads,
    videos?: Uploads,
    files?: Uploads,
    gif?: Gif,
    preview?: LinkPreviewFields | null,
    blogId?: Id,
  ) =>
  () => {
    // Answering comment 7 with parentId 3 asks for (7, 3); answering post 3 asks for (3, 3). A
    // comment without a parentId counts as its own root.
    const root = target.type === ActivityTypes.activityComment ? target.parentId : target.id;
    return request(target.id, root ?? target.id, content, medias, videos, files, gif, preview, blogId || 0);
  };

/** Saves an edited post or comment. */
export const editOf =
  (request: Update, ownPollId: number) =>
  (target: ActivityReference): SubmitPost =>
    submitting(post => {
      const { content, medias, videos, files, gif, preview, groupId, privacy, date } = post;
      const { pollId, topicId, title, featuredImageId } = post;
      // Fields spread under a condition are left out altogether when it fails. A pollId equal to
      // ownPollId isn't sent, a topicId of null is sent as 0, and a null preview spreads to
      // nothing.
      const updates: ActivityUpdates = {
        content,
        medias,
        videos,
        files,
        privacy,
        date,
        post_title: title,
        ...(groupId && { primary_item_id: groupId, component: 'groups' as const }),
        ...preview,
        ...(gif !== undefined && { media_gif: gif?.url ? gif : { url: '', mp4: '' } }), // the empty one takes a GIF away
        ...(pollId !== undefined && pollId !== ownPollId && { fx_poll_id: pollId }),
        ...(topicId !== undefined && { fx_topic_id: topicId || 0 }),
        ...(featuredImageId && { fx_activity_post_feature_image_id: featuredImageId }),
      };
      return request(target, updates);
    });
