import { isEqual } from '@/common/records';

import type { CommentProps } from './types';

const shown = [
  'action',
  'content',
  'gif',
  'documents',
  'media',
  'platformMedia',
  'isFavorite',
  'reactionId',
  'favoriteCount',
  'reactedCounts',
  'reactedNames',
  'is_edited',
  'can_comment',
  'can_favorite',
] as const;

const isAnswered = ({ item, replyingItemId }: CommentProps) => replyingItemId === item.id;

/** A thread is laid out as a whole, so that each comment draws again only for what it shows. */
export const isSameComment = (before: CommentProps, now: CommentProps): boolean =>
  shown.every(field => isEqual(before.item[field], now.item[field])) &&
  before.item.children.length === now.item.children.length &&
  before.commentDisabled === now.commentDisabled &&
  before.parentheight === now.parentheight &&
  before.parentItemsheight === now.parentItemsheight &&
  isAnswered(before) === isAnswered(now);
