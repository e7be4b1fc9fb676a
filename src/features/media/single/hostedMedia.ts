/*
 * Keeps the ids of the hosted photos and videos in two slices of the same build, each with the
 * single filter `personal`. A fetch success adds its page of ids, while `createListReducers`
 * follows the same action types for the rest of the list's state. The getters join the ids with
 * the media cache to give records.
 */
import { List } from 'immutable';
import { createSelector } from 'reselect';

import type { NormalizedMedia } from '@/kits/files/mediaRecords';
import { withPage } from '@/kits/lists/idLists';
import type { MediaRecord } from '@/records/media';
import type { AnyAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import { getMediaMap } from '../cache/mediaCache';

export const filters = ['personal'] as const;
export const defaultFilter = 'personal';

interface HostedList extends FilterListState {
  ids: List<number>;
}
type HostedState = Readonly<Record<typeof defaultFilter, HostedList>>;

/**
 * This adds types only. The reducers must be mounted under the same names, since the getters read
 * `state[slice]`.
 */
declare module '@/store/state' {
  interface RootState {
    hostedPhotos: HostedState;
    hostedVideos: HostedState;
  }
}

/** The member's own media that lie in no album yet. */
function createHosted(kind: 'PHOTOS' | 'VIDEOS') {
  // Built from `kind`, so these names must stay equal to the literal ones in the action creators,
  // or the reducer would not hear them.
  const success = `HOSTED_${kind}_FETCH_SUCCESS`;
  const ids = (state: List<number> = List(), action: AnyAction): List<number> => {
    if (action.type !== success || action.filter !== defaultFilter) return state;
    const { response, refresh } = action as unknown as { response: NormalizedMedia; refresh?: boolean };
    return withPage(state, response.result, refresh);
  };
  return combineSlices<HostedState>({
    personal: combineSlices<HostedList>({
      ids,
      ...createListReducers(
        defaultFilter,
        [`HOSTED_${kind}_FETCH_REQUESTED`],
        [`HOSTED_${kind}_FETCH_LOADING`],
        [success],
        [`HOSTED_${kind}_FETCH_FAILURE`],
        [`HOSTED_${kind}_RESET`],
      ),
    }),
  });
}

export const hostedPhotos = createHosted('PHOTOS');
export const hostedVideos = createHosted('VIDEOS');

/**
 * Each slice has a selector of its own, so reading the videos doesn't push out the remembered
 * photos. The array is built again only when the ids or the media map change.
 */
const createGetter = (slice: 'hostedPhotos' | 'hostedVideos') =>
  createSelector(
    [(state: RootState, filter: typeof defaultFilter) => state[slice][filter].ids, getMediaMap],
    (ids, media): readonly MediaRecord[] => entitiesFromCache(ids, media),
  );
export const getHostedPhotos = createGetter('hostedPhotos');
export const getHostedVideos = createGetter('hostedVideos');
