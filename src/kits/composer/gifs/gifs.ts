/*
 * Keeps the GIFs found so far, with their paging, loading marks and last error. An answer is cut
 * down to the still and moving pictures in two sizes, then replaces or extends the list depending
 * on its offset. Success and failure both end the two loading marks, so no separate action has to
 * clear them.
 */
import type { GifListRecord } from '@/records/activity';
import { type AnyAction, isAction } from '@/store/actions';
import type { PayloadsOf } from '@/store/creators';

import type * as creators from './gifActions';

/**
 * The payload types come from the creators themselves, so a creator added there is known to
 * isAction without a second declaration.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

type Entry = GifListRecord['data'][number];
type Images = Entry['images'];

export interface GifRecord {
  id: string;
  title: string;
  image: { small: Images['fixed_height_small_still']; large: Images['fixed_height_still'] };
  gif: { small: Images['fixed_height_small']; large: Images['fixed_height'] };
}

export interface GifsState {
  loading: boolean; // the first page
  data: readonly GifRecord[];
  pagination: { count: number; offset: number; totalCount: number; loading: boolean };
  error: string | null;
}

declare module '@/store/state' {
  interface RootState {
    gifs: GifsState;
  }
}

const initial: GifsState = {
  loading: false,
  data: [],
  pagination: { count: 0, offset: 0, totalCount: 0, loading: false },
  error: null,
};

const toRecord = ({ id, title, images }: Entry): GifRecord => ({
  id,
  title,
  image: { small: images.fixed_height_small_still, large: images.fixed_height_still },
  gif: { small: images.fixed_height_small, large: images.fixed_height },
});

/** An answer that can't be read leaves what is there. */
function withPage(held: GifsState['data'], { data, pagination }: GifListRecord): GifsState['data'] {
  // Missing data, pictures or paging throw in here, which keeps a malformed answer from breaking
  // the reducer.
  try {
    const records = data.map(toRecord);
    // Offset 0 starts a new list; an answer at offset 20 goes behind the records already held.
    return pagination.offset > 0 ? [...held, ...records] : records;
  } catch {
    return held;
  }
}

export const gifs = (state: GifsState = initial, action: AnyAction): GifsState => {
  const { pagination } = state;
  if (isAction(action, 'GIFS_FETCH_LOADING')) return { ...state, loading: action.loading };
  if (isAction(action, 'GIFS_PAGINATION_LOADING'))
    return { ...state, pagination: { ...pagination, loading: action.loading } };
  if (isAction(action, 'GIFS_FETCH_SUCCESS')) {
    // An answer without paging, or without a total, keeps the numbers held before. The service's
    // total_count is taken out here so that it enters the state only as totalCount.
    const { total_count: totalCount = pagination.totalCount, ...place } = (action.response.pagination ??
      {}) as Partial<GifListRecord['pagination']>;
    const page = { ...pagination, ...place, totalCount, loading: false };
    return { loading: false, data: withPage(state.data, action.response), pagination: page, error: null };
  }
  if (isAction(action, 'GIFS_FETCH_FAILURE'))
    return {
      ...state,
      loading: false,
      pagination: { ...pagination, loading: false },
      error: action.errorMessage,
    };
  return state;
};
