import type { Id } from '@/common/records';
import type { LinkPreviewFields } from '@/records/common';

import type { NewActivityParams } from '../actions';

type Uploads = readonly object[];

/** What the composer hands over, in its order. */
export type ComposedPost = [
  content: string | undefined, // as everything else: undefined where an edit doesn't touch it
  medias?: Uploads,
  videos?: Uploads,
  files?: Uploads,
  mediaType?: string,
  gif?: NewActivityParams['gif'],
  preview?: LinkPreviewFields | null,
  groupId?: Id | null,
  privacy?: string,
  date?: string,
  pollId?: Id | null,
  topicId?: Id | null,
  title?: string,
  featuredImageId?: Id,
];

export function newActivityParams(...post: ComposedPost): NewActivityParams {
  const [content, medias, videos, files, mediaType, gif, preview, groupId, ...rest] = post;
  const [privacy, date, fx_poll_id, fx_topic_id, post_title, fx_activity_post_feature_image_id] = rest;
  return {
    content,
    medias,
    videos,
    files,
    mediaType,
    gif,
    ...preview,
    ...(groupId && { primary_item_id: groupId, component: 'groups' as const }),
    privacy,
    date,
    fx_poll_id,
    fx_topic_id: fx_topic_id ?? undefined,
    post_title,
    fx_activity_post_feature_image_id,
  };
}
