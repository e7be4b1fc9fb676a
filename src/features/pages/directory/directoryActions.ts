/*
 * Builds the actions for a directory's list and for its filter terms. Requests carry the whole
 * block, since the epics need its settings and source; the loading, success and failure actions
 * carry only the block's id.
 */
import type { Id } from '@/common/records';
import type { DirectoryFilterRecord, DirectoryItemRecord } from '@/records/pages';
import { make, type PayloadsOf } from '@/store/creators';
import type { IdentifiedBlock } from '@/store/viewModels/blocks';

import type * as creators from './directoryActions';

/**
 * Adds the payload of each creator exported here to the app's action types. The module imports
 * itself for this as a type only, so no import cycle exists at run time.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/** Terms by taxonomy. */
export type DirectoryFilter = Readonly<Record<string, unknown>>;

export const fetchDirectoryListRequest = (
  block: IdentifiedBlock,
  pageId: Id,
  filter: DirectoryFilter,
  refresh: boolean,
  searchTerm: string,
) => make('DIRECTORY_BLOCK_REQUEST', { block, pageId, filter, refresh, searchTerm });
/**
 * The epic passes the refresh it settled on, which can be true although the request said false.
 */
export const fetchDirectoryListLoading = (id: string, refresh: boolean) =>
  make('DIRECTORY_BLOCK_LOADING', { id, refresh });

/**
 * The epic sets page to 1 whenever refresh is true. The count can exceed the items, such as 13
 * against the 10 of a first page.
 */
type Loaded = {
  id: string;
  items: readonly DirectoryItemRecord[];
  filter: DirectoryFilter;
  page: number;
  isLastPage: boolean;
  refresh: boolean;
  count: number; // on the site
  searchTerm: string;
};
export const fetchDirectoryListSuccess = (loaded: Loaded) => make('DIRECTORY_BLOCK_SUCCESS', loaded);
export const fetchDirectoryListFailure = (id: string, errorMessage: string) =>
  make('DIRECTORY_BLOCK_FAILURE', { id, errorMessage });

export const fetchDirectoryFilterRequest = (block: IdentifiedBlock) =>
  make('DIRECTORY_BLOCK_FILTER_REQUEST', { block });
export const fetchDirectoryFilterLoading = (id: string) => make('DIRECTORY_BLOCK_FILTER_LOADING', { id });
export const fetchDirectoryFilterSuccess = (id: string, response: DirectoryFilterRecord) =>
  make('DIRECTORY_BLOCK_FILTER_SUCCESS', { id, response });
export const fetchDirectoryFilterFailure = (id: string, errorMessage: string) =>
  make('DIRECTORY_BLOCK_FILTER_FAILURE', { id, errorMessage });
