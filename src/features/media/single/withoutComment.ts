import type { ActivityRecord } from '@/api/records/activity';
import type { Id } from '@/kits/files/mediaRecords';

export type Comments = readonly ActivityRecord[];
const isSame = (one: Id, other: Id) => String(one) === String(other);

/** The comments without one of them, wherever it stands. */
export function withoutComment(comments: Comments, id: Id, parentId: Id): Comments {
  const others = (all: Comments) => all.filter(comment => !isSame(comment.id, id));
  if (comments.some(comment => isSame(comment.id, id))) return others(comments);
  return comments.map(comment => {
    const { comments: replies = [] } = comment;
    const left = isSame(comment.id, parentId) ? others(replies) : withoutComment(replies, id, parentId);
    return { ...comment, comments: [...left] };
  });
}
