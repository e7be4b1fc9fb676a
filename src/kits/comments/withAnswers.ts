import type { CommentRecord } from '@/records/blog';

/** Sites put answers into the comment that they belong to. */
export const withAnswers = (comment: CommentRecord): CommentRecord[] => [
  comment,
  ...(comment.children ?? []).flatMap(withAnswers),
];
