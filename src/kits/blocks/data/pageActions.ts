import type { Id } from '@/common/records';
import type { AppPageRecord } from '@/records/pages';
import { make, type PayloadsOf } from '@/store/creators';
import type { IdentifiedBlock } from '@/store/viewModels/blocks';

import type * as creators from './pageActions';

export type AppPage = Omit<AppPageRecord, 'content'> & { content: readonly IdentifiedBlock[] };

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

type PageRequest = { id: Id; isPullToRefresh: boolean; isLoaderDisplayed?: boolean };

export const pageRequested = (id: Id, isPullToRefresh: boolean, isLoaderDisplayed: boolean) => {
  const request: PageRequest = { id, isPullToRefresh, isLoaderDisplayed };
  return make('BLOCK_DATA_REQUEST', request);
};
export const pageLoading = (id: Id) => make('BLOCK_DATA_REQUEST_LOADING', { id });
/** Also sent for a page that a link has brought along. A refresh loads the content of all its widgets. */
export const pageLoaded = (data: AppPage, id: Id, isPullToRefresh: boolean | undefined) =>
  make('BLOCK_DATA_REQUEST_SUCCESS', { data, id, isPullToRefresh });
export const pageFailed = (ex: string, id: Id) => make('BLOCK_DATA_REQUEST_FAILURE', { ex, id });

/** Blocks whose content is asked for in one request. */
export const maxChunkLimit = 5;

/** The content of further widgets of a page that is there; `index` counts pieces of `maxChunkLimit` blocks. */
export const widgetsRequested = (pageId: Id, index: number) =>
  make('BLOCK_CONTENT_DATA_REQUEST', { pageId, index });
/** The same for the blocks inside a group. */
export const groupWidgetsRequested = (content: readonly IdentifiedBlock[], isPullToRefresh: boolean) =>
  make('GROUP_BLOCK_CONTENT_DATA_REQUEST', { data: { content }, isPullToRefresh });

type Loading = {
  blockId: string;
  block: IdentifiedBlock;
  isLoaderDisplayed?: boolean;
};
export type WidgetLoaded = {
  blockId: string;
  block: IdentifiedBlock;
  response: unknown; // depends on the block's type
  filter?: string; // which feed the posts are from
};
type Failure = {
  blockId: string;
  block: IdentifiedBlock;
  errorCode: number | string;
  e: string;
};

/** Of one widget. Those inside groups have types of their own: some features keep only what stands on the page itself. */
export const widgetActions = {
  page: {
    loading: (payload: Loading) => make('BLOCK_CONTENT_DATA_LOADING', payload),
    success: (payload: WidgetLoaded) => make('BLOCK_CONTENT_DATA_SUCCESS', payload),
    failure: (payload: Failure) => make('BLOCK_CONTENT_DATA_FAILURE', payload),
  },
  group: {
    loading: (payload: Loading) => make('GROUP_BLOCK_CONTENT_DATA_LOADING', payload),
    success: (payload: WidgetLoaded) => make('GROUP_BLOCK_CONTENT_DATA_SUCCESS', payload),
    failure: (payload: Failure) => make('GROUP_BLOCK_CONTENT_DATA_FAILURE', payload),
  },
} as const;

declare module '@/store/actions' {
  interface ActionPayloads
    extends PayloadsOf<typeof widgetActions.page>, PayloadsOf<typeof widgetActions.group> {}
}
