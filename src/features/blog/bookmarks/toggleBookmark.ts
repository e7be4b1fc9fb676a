import { addNewBookmark, deleteBookmark } from '@/kits/blog/bookmarkActions';
import { bookmarkTypes } from '@/kits/blog/bookmarksSlice';
import type { BookmarkState } from '@/records/blog';

/** `isOfSearch`: from the saved items while they are searched. */
export const toggleBookmark = (
  { id, app_bookmark }: { id: number; app_bookmark?: BookmarkState },
  isOfSearch = false,
) =>
  (app_bookmark?.is_bookmarked ? deleteBookmark : addNewBookmark)(
    bookmarkTypes.posts,
    Number(id),
    isOfSearch,
  );
