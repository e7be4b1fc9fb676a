import type { Id } from '@/common/records';
import type {
  ArchiveRecord,
  BookmarkAnswerRecord,
  BookmarkRecord,
  BookmarksBody,
  CategoryRecord,
  CommentBody,
  CommentRecord,
  PostRecord,
} from '@/records/blog';
import type { DeletedRecord } from '@/records/common';

import { type Query, community, wordpress } from '../endpoint';

/** Posts of the blog, comments on them and on lessons, bookmarks. */
export const blog = {
  getBlogsFull: wordpress.get<[query: Query]>('posts').listFull<PostRecord>(),
  getBlogs: wordpress.get<[query: Query]>('posts').list<PostRecord>(),
  getPostFull: wordpress.get<[postId: Id, query?: Query]>('posts/:').recordFull<PostRecord>(),
  getBlogCategories: wordpress.get<[query: Query]>('categories').listFull<CategoryRecord>(),
  getBlogCreationTimeData: wordpress.get('posts/archive').listFull<ArchiveRecord>(),
  getSingleBlogRelatedPosts: wordpress
    .get<[postId: Id, query?: Query]>('posts/:/related-posts')
    .listFull<PostRecord>(),
  getSingleComments: wordpress.get<[query: Query]>('comments').listFull<CommentRecord>(),
  createComment: wordpress.post<[comment: CommentBody]>('comments?_embed=1').record<CommentRecord>(),
  deleteComment: wordpress
    .delete<[commentId: Id]>('comments/:')
    .done<DeletedRecord<CommentRecord> | CommentRecord>(),

  getBookmarkTypes: community.get('bookmark-types').record<object>(),
  getBookmarkType: community
    .get('bookmark-types/:')
    .with((bookmark: { type: string }) => ({ ids: [bookmark.type] }))
    .record<object>(),
  getBookmarks: community
    .get('bookmarks/:')
    .with((bookmark: { type: string }) => ({ ids: [bookmark.type] }))
    .record<BookmarkRecord>(),
  getBookmark: community
    .get('bookmarks/:')
    .with((bookmark: { item_id: Id }) => ({ ids: [bookmark.item_id] }))
    .record<BookmarkRecord>(),
  deleteBookmark: community
    .delete('bookmarks/:')
    .with((bookmark: { bookmark_id: Id }) => ({ ids: [bookmark.bookmark_id] }))
    .record<DeletedRecord<BookmarkRecord>>('deleted', 'previous'),
  deleteBookmarks: community
    .delete<[body: { item_ids: readonly Id[]; type: string }]>('bookmarks')
    .list<DeletedRecord<BookmarkRecord>>(),
  addNewBookmark: community.post<[body: { item_id: Id; type: string }]>('bookmarks').done<unknown>(),
  batchUpdateBookmarks: community.post<[body: BookmarksBody]>('bookmarks/batch').list<BookmarkAnswerRecord>(),
};
