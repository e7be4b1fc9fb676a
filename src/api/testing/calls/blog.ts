import { type Calls } from '../call';

export const blogCalls = {
  getBlogsFull: { args: [{ page: 2 }], sends: 'GET wp/v2/posts?page=2', checks: 'list', gives: 'response' },
  getBlogs: { args: [{ page: 2 }], sends: 'GET wp/v2/posts?page=2', checks: 'list' },
  getPostFull: {
    args: [7, { _embed: true }],
    sends: 'GET wp/v2/posts/7?_embed=true',
    checks: 'record',
    gives: 'response',
  },
  getBlogCategories: {
    args: [{ page: 2 }],
    sends: 'GET wp/v2/categories?page=2',
    checks: 'list',
    gives: 'response',
  },
  getBlogCreationTimeData: { args: [], sends: 'GET wp/v2/posts/archive', checks: 'list', gives: 'response' },
  getSingleBlogRelatedPosts: {
    args: [7, { _embed: true }],
    sends: 'GET wp/v2/posts/7/related-posts?_embed=true',
    checks: 'list',
    gives: 'response',
  },
  getSingleComments: {
    args: [{ page: 2 }],
    sends: 'GET wp/v2/comments?page=2',
    checks: 'list',
    gives: 'response',
  },
  createComment: {
    args: [{ content: 'Nice', parent: 0, post: 7 }],
    sends: 'POST wp/v2/comments?_embed=1',
    body: { content: 'Nice', parent: 0, post: 7 },
    checks: 'record',
  },
  deleteComment: { args: [12], sends: 'DELETE wp/v2/comments/12' },
  getBookmarkTypes: { args: [], sends: 'GET fenwix/v1/bookmark-types', checks: 'record' },
  getBookmarkType: { args: [{ type: 'post' }], sends: 'GET fenwix/v1/bookmark-types/post', checks: 'record' },
  getBookmarks: { args: [{ type: 'post' }], sends: 'GET fenwix/v1/bookmarks/post', checks: 'record' },
  getBookmark: { args: [{ item_id: 12 }], sends: 'GET fenwix/v1/bookmarks/12', checks: 'record' },
  deleteBookmark: { args: [{ bookmark_id: 9 }], sends: 'DELETE fenwix/v1/bookmarks/9', checks: 'record' },
  deleteBookmarks: {
    args: [{ item_ids: [7, 8], type: 'post' }],
    sends: 'DELETE fenwix/v1/bookmarks',
    body: { item_ids: [7, 8], type: 'post' },
    checks: 'list',
  },
  addNewBookmark: {
    args: [{ item_id: 7, type: 'post' }],
    sends: 'POST fenwix/v1/bookmarks',
    body: { item_id: 7, type: 'post' },
  },
  batchUpdateBookmarks: {
    checks: 'list',
    args: [{ bookmarks: [{ type: 'post', item_id: 7, synced: false }] }],
    sends: 'POST fenwix/v1/bookmarks/batch',
    body: { bookmarks: [{ type: 'post', item_id: 7, synced: false }] },
  },
} satisfies Calls;
