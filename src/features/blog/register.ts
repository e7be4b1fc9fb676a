import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

const post = lazyScreen(async () => ({
  default: (await import('./single/BlogSingleScreen')).BlogSingleScreen,
}));

const screens = {
  BlogReplyScreen: lazyScreen(async () => ({
    default: (await import('./comments/BlogReplyScreen')).BlogReplyScreen,
  })),
  BlogScreen: lazyScreen(async () => ({ default: (await import('./list/BlogScreen')).BlogScreen })),
  BlogSingleScreen: post,
  BlogSingleDeeplink: post,
  ProfileBlog: lazyScreen(async () => ({ default: (await import('./list/ProfileBlog')).ProfileBlog })),
  SavedItemsScreen: lazyScreen(async () => ({
    default: (await import('./bookmarks/SavedItemsScreen')).SavedItemsScreen,
  })),
};

export function register() {
  registerScreens(screens);
  registerLateReducers(() => import('./lateSlices'));
  registerEpics({
    ...lazyEpics(() => import('./posts/postEpics'), {
      loadBlog: 'BLOG_REQUEST',
      blogDetails: ['BLOG_DETAILS_REQUEST', 'BLOG_REQUEST'],
      loadBlogCategories: 'BLOG_CATEGORIES_REQUEST',
      fetchPost: 'POST_FETCH_REQUEST',
      loadBlogRelatedPosts: 'BLOG_SINGLE_RELATED_POSTS_REQUEST',
      loadProfileBlog: 'PROFILE_BLOG_REQUEST',
    }),
    ...lazyEpics(() => import('./comments/commentEpics'), {
      loadBlogSingleComments: 'BLOG_SINGLE_COMMENTS_REQUEST',
      blogComment: 'BLOG_COMMENT',
      deleteBlogComment: 'BLOG_COMMENT_DELETE',
    }),
    ...lazyEpics(() => import('./bookmarks/bookmarkEpics'), {
      newBookmark: 'BOOKMARK_NEW_REQUESTED',
      deleteBookmark: 'BOOKMARK_DELETE_REQUESTED',
      bookmarkUpdateSync: ['BOOKMARK_NEW_SUCCESS', 'BOOKMARK_DELETE_SUCCESS'],
      batchUpdateBookmarks: ['LOGIN_SUCCESS', 'SIGNUP_SUCCESS', 'APP_INITIALISATION_FINISHED'],
      clearBookmarks: 'LOGOUT_SUCCESS',
      loadBookmarkedItems: 'BOOKMARKED_ITEMS_REQUESTED',
    }),
  });
}
