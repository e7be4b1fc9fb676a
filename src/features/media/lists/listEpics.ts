import { catchError, concat, filter, map, merge, mergeMap, of, takeUntil } from 'rxjs';

import { errorToAction } from '@/common/errors';
import { getCountFromHeaders } from '@/common/records';
import { getHookApiByName } from '@/hooks/registry';
import { normalizeMedia } from '@/kits/files/mediaRecords';
import type { AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { createRequestObservableCancel, listRequestFilter } from '@/store/epicHelpers';
import { getLastLoadedPage, getNestedLastLoadedPage } from '@/store/listState';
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

function pageOf(list: MediaListName, request: PageRequest, state: RootState): number {
  if (request.refresh) return 1;
  const owner = ownerIn(list, request);
  const last = isSiteList(list)
    ? getLastLoadedPage(state, list)(request.filter)
    : getNestedLastLoadedPage(state, list, owner ?? '')(request.filter);
  return last + 1;
}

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

/** Pages run side by side. What a refresh or a search overtakes doesn't reach the list any more. */
const loadMediaPage =
  (list: MediaListName): Epic =>
  (actions, store, { getApi }) => {
    const { kind, request: type } = mediaLists[list];
    const size = isSiteList(list) ? perPage.ofSite : perPage.ofOwner;
    const requests = actions.pipe(
      map(action => action as unknown as PageRequest),
      filter(action => action.type === type),
    );
    return requests.pipe(
      filter(request => !isSiteList(list) || listRequestFilter(store.getState, list, request)),
      mergeMap(request => {
        const state = store.getState();
        const api = getApi(state.config);
        const page = pageOf(list, request, state);
        const query = queryOf(list, request, page);
        const overtaken = requests.pipe(
          filter(
            newer =>
              newer.refresh === true &&
              newer.filter === request.filter &&
              ownerIn(list, newer) === ownerIn(list, request),
          ),
        );
        const answer = asObservable(kind === 'photo' ? api.getPhotos(query) : api.getVideos(query)).pipe(
          map(({ data, headers }) =>
            mediaPageSuccess(list, request, {
              records: data,
              page,
              isLastPage: data.length < size,
              count: getCountFromHeaders(headers),
            }),
          ),
          catchError((error: unknown) =>
            of(errorToAction(error, message => mediaPageFailure(list, request, message))),
          ),
          takeUntil(merge(overtaken, createRequestObservableCancel(actions, type))),
        );
        return concat(of<AnyAction>(mediaPageLoading(list, request)), answer);
      }),
    );
  };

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
        const page = pageOf(list, request, state);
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
