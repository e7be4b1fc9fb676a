/*
 * Keeps which photos and videos a member or a group has, as lists of ids under the owner's id.
 * Four slices share one set of reducers: ownerIn finds the owner in an action, and only that
 * owner's list changes. Pages of the right filter extend or renew the list, new uploads go before
 * it, and deletions thin it out. The shared nested list reducers keep the state of the paging
 * beside the ids, and getOwnerMediaIds reads the ids back.
 */
import { List, Map } from 'immutable';

import type { Id } from '@/common/records';
import { type NormalizedMedia } from '@/kits/files/mediaRecords';
import { withPage } from '@/kits/lists/idLists';
import type { AnyAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import type { NestedListState } from '@/store/listState';
import { createNestedListReducers } from '@/store/nestedListReducers';
import { createSimpleLoadingReducer, type SimpleLoadingState } from '@/store/simpleLoadingReducer';
import type { RootState } from '@/store/state';

import { changingList } from './changingList';
import { ownerIn } from './listActions';
import { changesOfMedia, mediaLists, type OwnerListName } from './mediaLists';

/**
 * Each name serves twice: as the key of the lists within a slice, and as the filter that a page
 * must carry to be stored there.
 */
export const defaultPhotoFilter = 'my-photos';
export const defaultVideoFilter = 'my-videos';
type MediaFilter = typeof defaultPhotoFilter | typeof defaultVideoFilter;

interface OwnerMedia extends NestedListState {
  ids: Map<string, List<number>>; // by the owner's id
}

interface Common {
  /** The tab that is shown; the rest is there for a customer's code. */
  details: Readonly<{ filter: string; errorMessage: null; loading: false; loaded: false }>;
  deleteState: SimpleLoadingState;
  changingList: boolean;
}
type PhotoLists = Common & Readonly<Record<typeof defaultPhotoFilter, OwnerMedia>>;
type VideoLists = Common & Readonly<Record<typeof defaultVideoFilter, OwnerMedia>>;

/**
 * The keys must be those of mediaLists, since getOwnerMediaIds takes a slice by the list's name.
 */
declare module '@/store/state' {
  interface RootState {
    profilePhotos: PhotoLists;
    groupPhotos: PhotoLists;
    profileVideos: VideoLists;
    groupVideos: VideoLists;
  }
}

interface PageAction {
  response: NormalizedMedia;
  refresh?: boolean;
  isFront?: boolean; // new ones, before what is there
  photoIds?: readonly Id[];
}

/**
 * Videos too follow the PHOTOS_DELETE actions of their owner: groupVideos gives GROUP, and so
 * GROUP_PHOTOS_DELETE_SUCCESS.
 */
const nameOf = (list: OwnerListName) => (mediaLists[list].owner === 'userId' ? 'PROFILE' : 'GROUP');

const createIds =
  (list: OwnerListName, filter: MediaFilter) =>
  (ids: OwnerMedia['ids'] = Map(), action: AnyAction): OwnerMedia['ids'] => {
    // Keys are text, as an Immutable map holds 3 and '3' apart; getOwnerMediaIds converts the
    // owner in the same way.
    const owner = String(ownerIn(list, action));
    const before = ids.get(owner, List<number>());
    const { response, refresh, isFront, photoIds = [] } = action as unknown as PageAction;
    if (action.type === mediaLists[list].success && action.filter === filter) {
      // New ones [9, 8] and a list [5, 4] give [9, 8, 5, 4].
      if (isFront && !refresh) return ids.set(owner, List(response.result).concat(before));
      return ids.set(owner, withPage(before, response.result, refresh));
    }
    if (action.type !== `${nameOf(list)}_PHOTOS_DELETE_SUCCESS`) return ids;
    // Ids may come as text while the list holds numbers, so both sides are compared as text:
    // ['12'] taken from [14, 12, 9] leaves [14, 9].
    const gone = new Set(photoIds.map(String));
    return ids.set(
      owner,
      before.filter(id => !gone.has(String(id))),
    );
  };

/**
 * The last array names the changes after which the paging begins anew. On those in changesOfMedia
 * createIds leaves the ids alone, so the old ones stay until a page comes.
 */
function createOwnerMedia(list: OwnerListName, filter: MediaFilter) {
  const { request, loading, success, failure } = mediaLists[list];
  return combineSlices<OwnerMedia>({
    ids: createIds(list, filter),
    ...createNestedListReducers(
      filter,
      action => ownerIn(list, action) ?? '',
      [request],
      [loading],
      [success],
      [failure],
      [...changesOfMedia, `${nameOf(list)}_PHOTOS_DELETE_SUCCESS`, 'PROFILE_ALBUM_DELETE_PHOTO_SUCCESS'],
    ),
  });
}

/** A member's photos and videos change their tab together. */
const tabChanges = {
  profilePhotos: 'SET_PROFILE_PHOTOS_FILTER_SUCCESS',
  profileVideos: 'SET_PROFILE_PHOTOS_FILTER_SUCCESS',
  groupPhotos: 'SET_GROUP_PHOTOS_FILTER_SUCCESS',
  groupVideos: 'SET_GROUP_VIDEOS_FILTER_SUCCESS',
};

const createDetails =
  (list: OwnerListName, filter: MediaFilter) =>
  (
    state: Common['details'] = { filter, errorMessage: null, loading: false, loaded: false },
    action: AnyAction,
  ): Common['details'] =>
    action.type === tabChanges[list] ? { ...state, filter: String(action.filter) } : state;

const createCommon = (list: OwnerListName, filter: MediaFilter) => ({
  details: createDetails(list, filter),
  changingList,
  deleteState: createSimpleLoadingReducer(
    `${nameOf(list)}_PHOTOS_DELETE_LOADING`,
    `${nameOf(list)}_PHOTOS_DELETE_SUCCESS`,
    `${nameOf(list)}_PHOTOS_DELETE_FAILURE`,
  ),
});

const createPhotos = (list: 'profilePhotos' | 'groupPhotos') =>
  combineSlices<PhotoLists>({
    ...createCommon(list, defaultPhotoFilter),
    [defaultPhotoFilter]: createOwnerMedia(list, defaultPhotoFilter),
  });
const createVideos = (list: 'profileVideos' | 'groupVideos') =>
  combineSlices<VideoLists>({
    ...createCommon(list, defaultVideoFilter),
    [defaultVideoFilter]: createOwnerMedia(list, defaultVideoFilter),
  });

export const profilePhotos = createPhotos('profilePhotos');
export const groupPhotos = createPhotos('groupPhotos');
export const profileVideos = createVideos('profileVideos');
export const groupVideos = createVideos('groupVideos');

/**
 * One empty list serves unknown owners: a new one at each call would look like a change to code
 * that compares by reference.
 */
const noIds = List<number>();

/** What a member or a group has, in the site's order. */
export function getOwnerMediaIds(state: RootState, list: OwnerListName, owner: Id): List<number> {
  const lists = state[list];
  // Photo and video slices differ in this key, and the check lets TypeScript tell them apart.
  const media = defaultPhotoFilter in lists ? lists[defaultPhotoFilter] : lists[defaultVideoFilter];
  return media.ids.get(String(owner), noIds);
}
