/*
 * Keeps the block pages that were fetched, along with which ids are loading, loaded or failed, and
 * passes the remaining actions to the directory reducer, whose state is nested here. A request
 * moves an id into `loading` and out again on success or failure; a failure leaves the cached page
 * in place. Only the cache is written to storage, so the rest starts afresh.
 */
import { Map, Set } from 'immutable';

import { isEqual } from '@/common/records';
import { type AnyAction, isAction } from '@/store/actions';
import { withResetStateWithSettings } from '@/store/reducerHelpers';

import { directory, type DirectoryState, initialDirectory } from './directoryState';
import type { AppPage } from './pageActions';

/** Pages made of blocks, by their id as text. */
interface BlockDataState {
  isValid: boolean; // false once a member has reported something: a page may show it
  cache: Map<string, AppPage>;
  loaded: Set<string>; // since the start of the app
  loading: Set<string>;
  errors: Map<string, string>; // of the last request
  directory: DirectoryState;
}

declare module '@/store/state' {
  interface RootState {
    blockData: BlockDataState;
  }
}

const initialState: BlockDataState = {
  isValid: true,
  cache: Map(),
  loaded: Set(),
  loading: Set(),
  errors: Map(),
  directory: initialDirectory,
};

/** Blocks are drawn anew when their record is another: one that says the same as before stays the same object. */
function withKnownBlocks(page: AppPage, known: AppPage | undefined): AppPage {
  if (!known) return page;
  // `Map` is Immutable's in this file, hence the detour to the built-in one.
  const byId = new globalThis.Map(known.content.map(block => [block.generatedId, block]));
  const content = page.content.map(block => {
    const before = byId.get(block.generatedId);
    return isEqual(before, block) ? (before ?? block) : block;
  });
  // Keeps the old array too when nothing changed. The length is compared because blocks missing at
  // the end would otherwise go unnoticed.
  const isSame =
    content.length === known.content.length && content.every((block, at) => block === known.content[at]);
  return { ...page, content: isSame ? known.content : content };
}

function reduce(state = initialState, action: AnyAction): BlockDataState {
  const { cache, loaded, loading, errors } = state;
  if (isAction(action, 'BLOCK_DATA_REQUEST_LOADING')) {
    // Keys are texts, so that the ids 12 and '12' meet in one entry.
    const id = String(action.id);
    return { ...state, loading: loading.add(id), errors: errors.delete(id) };
  }
  if (isAction(action, 'BLOCK_DATA_REQUEST_SUCCESS')) {
    const id = String(action.id);
    return {
      ...state,
      isValid: true,
      cache: cache.set(id, withKnownBlocks(action.data, cache.get(id))),
      loaded: loaded.add(id),
      loading: loading.delete(id),
    };
  }
  if (isAction(action, 'BLOCK_DATA_REQUEST_FAILURE')) {
    const id = String(action.id);
    return { ...state, loading: loading.delete(id), errors: errors.set(id, action.ex) };
  }
  if (isAction(action, 'REPORT_CONTENT_SUCCESS')) return { ...state, isValid: false };
  const next = directory(state.directory, action);
  // The same object for actions that change nothing, so whoever selects this state isn't told of a
  // change.
  return next === state.directory ? state : { ...state, directory: next };
}

export const blockData = withResetStateWithSettings(reduce);

export const persistorTransform = {
  beforeWrite: ({ cache }: BlockDataState) => ({ cache: cache.toObject() }),
  // Storage without a cache gives an empty one.
  afterRead: ({ cache }: { cache?: Record<string, AppPage> }): BlockDataState => ({
    ...initialState,
    cache: Map(cache ?? {}),
  }),
};
