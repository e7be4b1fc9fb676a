/*
 * Takes one comment out of a tree of replies by returning new lists, leaving the given ones
 * untouched.
 */
import { isSameId, type Id } from '@/common/records';
import type { ActivityRecord } from '@/records/activity';

export type Comments = readonly ActivityRecord[];
/** The comments without one of them, wherever it stands. */
export function withoutComment(comments: Comments, id: Id, parentId: Id): Comments {
  const others = (all: Comments) => all.filter(comment => !isSameId(comment.id, id));
  if (comments.some(comment => isSameId(comment.id, id))) return others(comments);
  return comments.map(comment => {
    const { comments: replies = [] } = comment;
    // Under its parent only direct replies are filtered; elsewhere the search goes deeper.
    const left = isSameId(comment.id, parentId) ? others(replies) : withoutComment(replies, id, parentId);
    return { ...comment, comments: [...left] };
  });
}
