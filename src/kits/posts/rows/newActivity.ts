/*
 * Turns a composed post into the parameters of a request for a new activity.
 */
import type { NewActivityParams } from '../actions';
import type { ComposedPost } from '../composedPost';

/**
 * The fields of preview override those listed before it and yield to those after it. Without a
 * groupId neither the group nor its component is set, and a null topic or featured image becomes
 * undefined.
 */
export function newActivityParams(post: ComposedPost): NewActivityParams {
  const { content, medias, videos, files, mediaType, gif, preview, groupId, privacy, date } = post;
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
    fx_poll_id: post.pollId,
    fx_topic_id: post.topicId ?? undefined,
    post_title: post.title,
    fx_activity_post_feature_image_id: post.featuredImageId ?? undefined,
  };
}
