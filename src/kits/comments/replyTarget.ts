import type { View } from 'react-native';

import type { CommentViewModel } from '@/store/viewModels/articles';

/** The comment that is answered, and where it stands in the list's content. */
export interface ReplyTarget {
  item: Pick<CommentViewModel, 'id' | 'authorName'>;
  fy: number; // points
  height: number;
}

export const frameOf = (view: View) =>
  new Promise<{ y: number; height: number }>(resolve => {
    view.measureInWindow((_x, y, _width, height) => resolve({ y, height }));
  });

export async function measureReplyTarget(area: View | null, view: View | null, offset: number) {
  if (!area || !view) return undefined;
  const [list, comment] = await Promise.all([frameOf(area), frameOf(view)]);
  return { fy: comment.y - list.y + offset, height: comment.height };
}
