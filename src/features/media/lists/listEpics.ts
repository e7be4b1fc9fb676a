import { catchError, concat, filter, map, mergeMap, of } from 'rxjs';

import type { MediaRecord } from '@/api/records/media';
import { errorToAction } from '@/common/errors';
import { getHookApiByName } from '@/hooks/registry';
import { normalizeMedia } from '@/kits/files/mediaRecords';
import type { AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import { createPageEpic } from '@/store/createPageEpic';
import type { Epic } from '@/store/epic';
import { listRequestFilter } from '@/store/epicHelpers';
import { getLastLoadedPage, getNestedLastLoadedPage, pageAfter } from '@/store/listState';
import type { RootState } from '@/store/state';

import { getPhotoParamFactory } from '../mediaQuery';
import { outcomeOf } from '../single/refusal';
import {
  mediaDetailsFail,
  mediaDetailsLoading,
  mediaDetailsRequest,
  mediaDetailsSuccess,
  mediaPageFailure,
  mediaPageLoading,
  mediaPageSuccess,
  ownerIn,
  type PageRequest,
  type PhotoUploads,
  type Removal,
} from './listActions';
import { type MediaListName, mediaLists, type SiteListName } from './mediaLists';

const perPage = { ofSite: 24, ofOwner: 32 };

const isSiteList = (list: MediaListName): list is SiteListName => !mediaLists[list].owner;

const lastPageOf = (list: MediaListName, request: PageRequest, state: RootState): number =>
  isSiteList(list)
    ? getLastLoadedPage(state, list)(request.filter)
    : getNestedLastLoadedPage(state, list, ownerIn(list, request) ?? '')(request.filter);

/** A customer's code may change what is asked of the site's own lists. */
function queryOf(list: MediaListName, request: PageRequest, page: number): object {
  const { filter: scope, subfilters, searchTerm, userId, groupId } = request;
  if (!isSiteList(list))
    return getPhotoParamFactory({
      userId,
      groupId,
      page,
      per_page: perPage.ofOwner,
      scope: userId ? 'personal' : undefined,
      _embed: true,
    });
  const query = { page, per_page: perPage.ofSite, search: searchTerm, scope, _embed: true, ...subfilters };
  const asked = { ...query, scope: query.scope === 'all' ? [] : [query.scope] };
  return (getHookApiByName('photosScreenApi')?.fetchParamsFilter(asked) as object | undefined) ?? asked;
}

function loadMediaPage(list: MediaListName) {
  const { kind, request: type } = mediaLists[list];
  return createPageEpic<PageRequest, MediaRecord>(type, {
    perPage: isSiteList(list) ? perPage.ofSite : perPage.ofOwner,
    ownerOf: request => ownerIn(list, request),
    mayLoad: (request, state) => !isSiteList(list) || listRequestFilter(() => state, list, request),
    lastLoadedPage: (request, state) => lastPageOf(list, request, state),
    fetch(api, page, request) {
      const query = queryOf(list, request, page);
      return kind === 'photo' ? api.getPhotos(query) : api.getVideos(query);
    },
    loading: request => mediaPageLoading(list, request),
    success: (request, answer) => mediaPageSuccess(list, request, answer),
    failure: (request, message) => mediaPageFailure(list, request, message),
  });
}

export const loadGlobalPhotosToList = loadMediaPage('globalPhotos');
export const loadGlobalVideosToList = loadMediaPage('globalVideos');
export const loadProfilePhotos = loadMediaPage('profilePhotos');
export const loadProfileVideos = loadMediaPage('profileVideos');
export const loadGroupPhotos = loadMediaPage('groupPhotos');
export const loadGroupVideos = loadMediaPage('groupVideos');

const loadDetails =
  (list: SiteListName): Epic =>
  (actions, store, { getApi }) =>
    actions.pipe(
      filter(({ type }) => type === mediaDetailsRequest(list).type),
      mergeMap(() => {
        const api = getApi(store.getState().config);
        const details = list === 'globalPhotos' ? api.getGlobalPhotosDetails() : api.getGlobalVideosDetails();
        return concat(
          of<AnyAction>(mediaDetailsLoading(list)),
          asObservable(details).pipe(
            map(answer => mediaDetailsSuccess(list, answer)),
            catchError((error: unknown) =>
              of(errorToAction(error, message => mediaDetailsFail(list, message))),
            ),
          ),
        );
      }),
    );

export const loadGlobalPhotosDetails = loadDetails('globalPhotos');
export const loadGlobalVideosDetails = loadDetails('globalVideos');

/** Photos and videos alike. The site may keep some of them: then the member is told why. */
const deleteMedia =
  (owner: 'PROFILE' | 'GROUP'): Epic =>
  (actions, store, { getApi }) => {
    const type = `${owner}_PHOTOS_DELETE`;
    const failure = (errorMessage: string) => ({ type: `${type}_FAILURE`, errorMessage });
    return actions.pipe(
      map(action => action as unknown as Removal),
      filter(action => action.type === `${type}_REQUEST`),
      mergeMap(({ photoIds, userId, groupId }) =>
        concat(
          of<AnyAction>({ type: `${type}_LOADING` }),
          asObservable(getApi(store.getState().config).deletePhoto(photoIds)).pipe(
            mergeMap(answer => {
              const { gone, refusal } = outcomeOf(answer, photoIds);
              return [
                ...(gone.length > 0 ? [{ type: `${type}_SUCCESS`, photoIds: gone, userId, groupId }] : []),
                ...(refusal ? [failure(refusal)] : []),
              ];
            }),
            catchError((error: unknown) => of(errorToAction(error, failure))),
          ),
        ),
      ),
    );
  };

export const deleteProfilePhoto = deleteMedia('PROFILE');
export const deleteGroupPhoto = deleteMedia('GROUP');

/** The new photos stand before the others. */
const uploadPhotos =
  (list: 'profilePhotos' | 'groupPhotos'): Epic =>
  (actions, store, { getApi }) => {
    const type = `${list === 'profilePhotos' ? 'PROFILE' : 'GROUP'}_PHOTO_UPLOAD_MEDIA_REQUEST`;
    return actions.pipe(
      map(action => action as unknown as PhotoUploads),
      filter(action => action.type === type),
      mergeMap(request => {
        const { upload_ids, groupId, privacy, title } = request;
        const state = store.getState();
        const page = request.refresh ? 1 : pageAfter(lastPageOf(list, request, state));
        const body = { upload_ids, group_id: groupId, privacy, title };
        return concat(
          of<AnyAction>(mediaPageLoading(list, request)),
          asObservable(getApi(state.config).createPhotos(body)).pipe(
            mergeMap(({ data }) => [
              { type: `${type}_SUCCESS`, response: normalizeMedia(data) },
              mediaPageSuccess(
                list,
                { ...request, refresh: false },
                {
                  records: data,
                  page,
                  isLastPage: data.length < perPage.ofOwner,
                  count: data.length,
                  isFront: true,
                },
              ),
            ]),
            catchError((error: unknown) =>
              of(errorToAction(error, message => mediaPageFailure(list, request, message))),
            ),
          ),
        );
      }),
    );
  };

export const uploadProfilePhoto = uploadPhotos('profilePhotos');
export const uploadGroupPhoto = uploadPhotos('groupPhotos');

/** Questions that the app answers by itself, so that a customer's code can come between. */
const echo =
  (type: string, field: 'filter' | 'photo'): Epic =>
  actions =>
    actions.pipe(
      filter(action => action.type === type),
      map(action => ({ type: `${type}_SUCCESS`, [field]: action[field] })),
    );

export const setFilterPhoto = echo('SET_PROFILE_PHOTOS_FILTER', 'filter');
export const setGroupFilterPhoto = echo('SET_GROUP_PHOTOS_FILTER', 'filter');
export const setFilterVideo = echo('SET_PROFILE_VIDEO_FILTER', 'filter');
export const selectSinglePhoto = echo('SELECT_SINGLE_PHOTO', 'photo');
