/*
 * Holds the photo and video lists of the whole site, each kind in three scopes that page on their
 * own, together with the tabs and privacy labels. A page reaches the scope that the action's
 * filter names, while tabs and labels come through separate details actions. Changes made
 * elsewhere, such as a deletion in a group, restart the paging but leave the ids in place until a
 * new page arrives.
 */
import { List } from 'immutable';

import { fromPhp } from '@/common/records';
import type { NormalizedMedia } from '@/kits/files/mediaRecords';
import { withPage } from '@/kits/lists/idLists';
import type { DetailsRecord } from '@/records/common';
import type { AnyAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { createListReducers } from '@/store/listReducers';
import type { FilterListState } from '@/store/listState';
import { createListTransform } from '@/store/persistence/transforms';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';
import type { DetailsState } from '@/ui/filters/directoryDetails';

import { changingList } from './changingList';
import { changesOfMedia, mediaLists, type SiteListName } from './mediaLists';

/**
 * Scopes are at once the keys of the slice and the filters of the actions. One added here becomes
 * a required key of SiteListsState as well.
 */
export const filters = ['all', 'personal', 'groups'] as const;
export const defaultFilter = 'all';
type Scope = (typeof filters)[number];

interface MediaIds extends FilterListState {
  ids: List<number>;
}

interface MediaDetails extends DetailsState {
  privacy?: Readonly<Record<string, string>>; // who may see a photo: value to label
}

interface SiteListsState extends Readonly<Record<Scope, MediaIds>> {
  details: MediaDetails;
  changingList: boolean;
  createNewPhoto: SimpleLoadingState;
  deleteState: SimpleLoadingState;
}

declare module '@/store/state' {
  interface RootState {
    globalPhotos: SiteListsState;
    globalVideos: SiteListsState;
  }
}

const noDetails: MediaDetails = {
  filters: {},
  privacy: {},
  loading: false,
  loaded: false,
  errorMessage: null,
};

/**
 * A restored state without a loaded field is filled up from noDetails: with tabs alone it gains
 * empty privacy labels, loading false and loaded false. The default case returns the result too,
 * so the first action of whatever type completes the state; after that the same object comes back
 * until a details action arrives.
 */
const createDetails =
  (type: string) =>
  (state: MediaDetails = noDetails, action: AnyAction): MediaDetails => {
    // What was stored tells the tabs only.
    const known = state.loaded === undefined ? { ...noDetails, ...state } : state;
    switch (action.type) {
      case `${type}_LOADING`:
        return { ...known, loading: true, loaded: false, errorMessage: false };
      case `${type}_SUCCESS`: {
        const { tabs, privacy } = action.details as DetailsRecord;
        // Built whole, without the known state: tabs or labels that the site no longer sends must
        // not linger.
        return {
          filters: fromPhp(tabs) as MediaDetails['filters'],
          privacy: fromPhp(privacy) as MediaDetails['privacy'],
          loading: false,
          loaded: true,
          errorMessage: false,
        };
      }
      case `${type}_FAIL`:
        // Tabs and labels from an earlier success survive a failed request, as they do while one
        // is loading.
        return { ...known, loading: false, loaded: false, errorMessage: action.errorMessage as string };
      default:
        return known;
    }
  };

const resets = [
  ...changesOfMedia,
  'GROUP_PHOTOS_DELETE_SUCCESS',
  'PROFILE_PHOTOS_DELETE_SUCCESS',
  'PROFILE_PHOTOS_ALBUM_DELETE_REQUEST',
];

function createScope(list: SiteListName, scope: Scope) {
  const { request, loading, success, failure } = mediaLists[list];
  return combineSlices<MediaIds>({
    ids(ids = List<number>(), action) {
      // Both must fit: GLOBAL_PHOTOS_FETCH_SUCCESS with the filter personal changes that scope and
      // leaves all and groups as they are.
      if (action.type !== success || action.filter !== scope) return ids;
      const { response, refresh } = action as unknown as { response: NormalizedMedia; refresh?: boolean };
      return withPage(ids, response.result, refresh);
    },
    ...createListReducers(scope, [request], [loading], [success], [failure], resets),
  });
}

/**
 * Photos and videos hear the same PHOTO_NEW and PHOTOS_DELETE actions, so both slices show the
 * progress of either.
 */
const createSiteLists = (list: SiteListName, detailsType: string) =>
  combineSlices<SiteListsState>({
    details: createDetails(detailsType),
    changingList,
    createNewPhoto: createSimpleLoadingReducer('PHOTO_NEW_LOADING', 'PHOTO_NEW_SUCCESS', 'PHOTO_NEW_FAIL'),
    deleteState: createSimpleLoadingReducer(
      'PHOTOS_DELETE_LOADING',
      'PHOTOS_DELETE_SUCCESS',
      'PHOTOS_DELETE_FAILURE',
    ),
    all: createScope(list, 'all'),
    personal: createScope(list, 'personal'),
    groups: createScope(list, 'groups'),
  });

export const globalPhotos = createSiteLists('globalPhotos', 'GLOBAL_PHOTOS_DETAILS');
export const globalVideos = createSiteLists('globalVideos', 'GLOBAL_VIDEOS_DETAILS');

export const persistorTransform = createListTransform(filters, true);
