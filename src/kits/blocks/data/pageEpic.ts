/*
 * Turns the request for a page into a call to the server and reports its course as loading, loaded
 * or failed. Blocks get their ids here, before the page reaches the store, because the widget
 * loader files and looks up content by them.
 */
import { errorToAction } from '@/common/errors';
import type { BlockRecord } from '@/records/pages';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { RootState } from '@/store/state';
import { transformBlocks } from '@/store/viewModels/blocks';

import { type AppPage, pageFailed, pageLoaded, pageLoading } from './pageActions';
import { isPageLoading } from './pageSelectors';

type Asked = ActionOf<'BLOCK_DATA_REQUEST'>;

function identified(id: Asked['id'], blocks: readonly BlockRecord[] | undefined) {
  // Thrown within `then`, so it rejects the promise just as a failed call does.
  if (!Array.isArray(blocks)) throw new Error('The page has no blocks.');
  return transformBlocks(id, blocks as readonly BlockRecord[]);
}

export const blockDataRequest = createEpic<Asked, AppPage>({
  // A page that is loading already isn't asked for twice, except by a pull to refresh.
  trigger: (action: AnyAction, state: RootState): action is Asked & AnyAction =>
    isAction(action, 'BLOCK_DATA_REQUEST') && (action.isPullToRefresh || !isPageLoading(state, action.id)),
  loadingActionBuilder: ({ id }) => pageLoading(id),
  requestPromiseBuilder: ({ id }, _state, api) =>
    api.getAppPageData(id).then(page => ({ ...page, content: identified(id, page.content) })),
  successActionBuilder: ({ id, isPullToRefresh }, page) => pageLoaded(page, id, isPullToRefresh),
  errorActionBuilder: (error, _state, { id }) => errorToAction(error, message => pageFailed(message, id)),
});
