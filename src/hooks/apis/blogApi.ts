/*
 * Offers changes to lists of posts: how an item and its bookmark button are drawn, and what the
 * query asks for. The search switch and the filter of the choices are state, written by the
 * methods at the end.
 */
import type { BlogViewModel } from '@/store/viewModels/articles';

import { filter, hookApi, type Query, requestFilter, slot } from '../define';
import type { BookmarkButtonProps } from '../shared/bookmarkButtonProps';

/** Lists of posts. */
export const createBlogApi = () =>
  hookApi(
    {
      BlogItemComponent: slot<
        'global colors index t currentUserId allowBookmark isSavedItems navigation bookmarkActions',
        { item: BlogViewModel }
      >(),
      BookmarkComponent: slot<BookmarkButtonProps>(),
      fetchParamsFilter: requestFilter<(query: Query) => Query>(),
    },
    {
      showSearch: true,
      /** Choices of the list, under `categories` and `year`. */
      subFilterProps: filter<(choices: Query) => Query>(),
    },
    api => ({
      hideSearch() {
        api.showSearch = false;
      },
      // A later call replaces the earlier filter; the two don't run in turn.
      setSubFiltersFilter(change: typeof api.subFilterProps) {
        api.subFilterProps = change;
      },
    }),
  );
