import type { RootState } from '@/store/state';
import type { ForumViewModel } from '@/store/viewModels/forums';

import { filter, hookApi, type Query, requestFilter, slot } from '../define';

interface ForumRequest {
  provider: () => RootState;
  requiredPage: number;
  filter: string;
  search: string;
  embed: true;
}

/** The list of forums. */
export const createForumsHooksApi = () =>
  hookApi(
    {
      ForumItemComponent: slot<'colors formatDateFunc global actionButtons t', { forum: ForumViewModel }>(),
      showSearch: filter<(isSearchOn: boolean) => boolean>(),
      /** The site's own number of forums a page wins over `per_page`. */
      fetchParamsFilter: requestFilter<(query: Query, request: ForumRequest) => Query>(),
      /** Lists that exist; read once, as are the keys of the orders to choose from. */
      forumsFiltersFilter: filter<(lists: readonly string[]) => readonly string[]>(),
      subFiltersFilter: filter<(orders: readonly string[]) => readonly string[]>(),
      defaultFilter: 'all', // the app doesn't read it
    },
    { forumToViewModelFilter: filter<(viewModel: ForumViewModel) => ForumViewModel>() }, // nor this
    api => ({
      setForumToViewModelFilter: (change: typeof api.forumToViewModelFilter) =>
        (api.forumToViewModelFilter = change),
    }),
  );
