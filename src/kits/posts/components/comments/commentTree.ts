import { deepest } from './sizes';

interface Comment {
  commentCount: number;
  children: readonly this[];
}

const withReplies = <C extends Comment>(comment: C): C[] => [
  comment,
  ...comment.children.flatMap(withReplies),
];

/** The comments of a list at this depth. At the deepest one each is followed by all that answers it. */
export const getComments = <C extends Comment>(comments: readonly C[], depth: number): readonly C[] =>
  depth < deepest ? comments : comments.flatMap(withReplies);

/** The newest few, as long as they are short threads; the oldest first. For previews on customers’ own screens. */
export function getVisibleComments<C extends Comment>(comments: readonly C[]): readonly C[] {
  const [third, second, last] = [-3, -2, -1].map(at => comments.at(at));
  if (!last) return [];
  const shown = [last];
  if (!second) return shown;
  if (second.commentCount <= 1 && last.commentCount <= 1) shown.unshift(second);
  if (third && third.commentCount <= 1 && second.commentCount === 0 && last.commentCount === 0)
    shown.unshift(third);
  return shown;
}
