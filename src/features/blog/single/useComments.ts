/*
 * Reads a post's comments from the store's single list and offers load to fetch more of them or
 * start over.
 */
import { useCallback } from 'react';

import { blogSingleCommentsRequested } from '@/kits/comments/commentActions';
import { getBlogSingleComments } from '@/kits/comments/commentLists';
import type { CommentRecord } from '@/records/blog';
import { useAppDispatch, useAppSelector } from '@/store/hooks';

/**
 * One shared array, so that a post without its own list gets the same reference on each render.
 */
const noComments: CommentRecord[] = [];

/** What was said about a post. While the one list holds another post's comments there are none. */
export function useComments(postId: number) {
  const dispatch = useAppDispatch();
  const list = useAppSelector(state => state.blogSingleComments);
  const threads = useAppSelector(getBlogSingleComments);
  // The list keeps its post's id as a string: 12 has to become '12' to match.
  const isOwn = list.blogId === String(postId);
  const { loadingState, isLastPage, errorMessage } = list;
  const lastLoadedPage = isOwn ? list.lastLoadedPage : 0;
  const load = useCallback(
    (refresh = false) => {
      // Further pages wait until a first one is there, nothing is loading and more remain. A
      // refresh skips these checks.
      if (refresh || (lastLoadedPage > 0 && loadingState === 'idle' && !isLastPage))
        dispatch(blogSingleCommentsRequested(postId, refresh));
    },
    [dispatch, postId, lastLoadedPage, loadingState, isLastPage],
  );
  return { threads: isOwn ? threads : noComments, isOwn, lastLoadedPage, loadingState, errorMessage, load };
}
