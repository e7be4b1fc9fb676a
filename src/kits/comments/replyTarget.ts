import type { View } from 'react-native';

import type { CommentViewModel } from '@/store/viewModels/articles';

/** The comment that is answered, and where it stands in the list's content. */
export interface ReplyTarget {
  item: Pick<CommentViewModel, 'id' | 'authorName'>;
  fy: number; // points
  height: number;
  end: number; // of its answers: there a new one will stand
}

export const frameOf = (view: View) =>
  new Promise<{ y: number; height: number }>(resolve => {
    view.measureInWindow((_x, y, _width, height) => resolve({ y, height }));
  });

/** A comment as it is drawn: by itself, and with its answers. */
export interface CommentViews {
  view: View | null;
  thread: View | null;
}

export async function measureReplyTarget(area: View | null, { view, thread }: CommentViews, offset: number) {
  if (!area || !view || !thread) return undefined;
  const [list, comment, whole] = await Promise.all([frameOf(area), frameOf(view), frameOf(thread)]);
  const top = list.y - offset;
  return { fy: comment.y - top, height: comment.height, end: whole.y + whole.height - top };
}
