/*
 * Gathers the blog's reducers, the transforms for persisting them and its toasts. Only blog and
 * bookmarks have a transform here, and the toasts are registered when connect is called, not on
 * import.
 */
import { blogCache } from '@/kits/blog/blogCache';
import { bookmarks, persistorTransform as bookmarksTransform } from '@/kits/blog/bookmarksSlice';
import { blogSingleComments, blogSingleCommentsCache } from '@/kits/comments/commentLists';
import { registerToasts } from '@/ui/toasts/toastTable';

import { blog, persistorTransform as blogTransform } from './posts/blogSlice';
import { blogCategories } from './posts/categoryList';
import { profileBlog } from './posts/profileBlog';
import { blogSingleRelatedPosts } from './posts/relatedPosts';
import { toasts } from './toasts';

/**
 * The keys are the names under which the state is read, such as bookmarks in the saved items
 * screen.
 */
export const reducers = {
  blog,
  blogCache,
  blogCategories,
  blogSingleComments,
  blogSingleCommentsCache,
  blogSingleRelatedPosts,
  bookmarks,
  profileBlog,
};

export const persistorTransforms = { blog: blogTransform, bookmarks: bookmarksTransform };

export const connect = () => registerToasts(toasts);
