/*
 * Table of the bookmark calls, none with a body: the type or id is taken out of the argument
 * record and ends the address.
 */
import { type Calls } from '../call';

export const blogCalls = {
  getBookmarkType: { args: [{ type: 'post' }], sends: 'GET fenwix/v1/bookmark-types/post', checks: 'record' },
  getBookmarks: { args: [{ type: 'post' }], sends: 'GET fenwix/v1/bookmarks/post', checks: 'record' },
  getBookmark: { args: [{ item_id: 12 }], sends: 'GET fenwix/v1/bookmarks/12', checks: 'record' },
  deleteBookmark: { args: [{ bookmark_id: 9 }], sends: 'DELETE fenwix/v1/bookmarks/9', checks: 'record' },
} satisfies Calls;
