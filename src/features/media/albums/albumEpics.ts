/*
 * Loads album lists and the photos of one album page by page, renames albums, and deletes a
 * member's albums and photos. The lists of members and groups come from one factory, while photo
 * pages have an epic of their own because they arrive inside an album record. The next page is
 * worked out from the list state, so the reducers have to take in one page before the next is
 * asked for. When the site says that an album is gone, loading its photos or renaming it also
 * removes it from the cache.
 */
import { catchError, concat, filter, from, map, mergeMap, of } from 'rxjs';

import { orGone } from '@/api/orGone';
import { errorToAction, isGoneError, messageToShow } from '@/common/errors';
import { getCountFromHeaders, type Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import type { AlbumRecord } from '@/records/media';
import type { ActionOf, AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import { createPageEpic } from '@/store/createPageEpic';
import type { Epic } from '@/store/epic';
import { nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedNextPage } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { newestOf, on, unlessPatient } from '@/store/requests';
import { tell } from '@/ui/toasts/tell';

import { deleteOrGone, outcomeOf } from '../single/refusal';
import {
  type AlbumOwner,
  albumListTypes,
  albumsFailure,
  albumsLoading,
  albumsSuccess,
  editAlbumFailure,
  editAlbumLoading,
  editAlbumSuccess,
  fetchAlbumPhotosFailure,
  fetchAlbumPhotosLoading,
  fetchAlbumPhotosSuccess,
} from './albumActions';

/**
 * The sizes also decide where a list ends, so the number asked for and the number compared with
 * have to be the same.
 */
const albumsPerPage = 10;
const photosPerPage = 24;

/**
 * The owner settles three things together: the request type, the state slice that knows the next
 * page, and the field name in the site's query.
 */
function fetchAlbums(owner: AlbumOwner) {
  const { request: type } = albumListTypes(owner);
  const slice = owner === 'userId' ? 'profileAlbums' : 'groupAlbums';
  type Request = ActionOf<typeof type>;
  // The reducers fall back to the same empty string, so a request without an id reads and writes
  // the list under one key.
  const idIn = (request: Request) => request[owner] ?? '';
  return createPageEpic<Request, AlbumRecord>(type, {
    perPage: albumsPerPage,
    ownerOf: idIn,
    nextPage: (request, state) => getNestedNextPage(state, slice, idIn(request))(request.filter),
    // getAlbums gives just the albums, while the page epic works on a whole response, so one is
    // put around them.
    fetch: (api, page, request) =>
      api
        .getAlbums({
          page,
          per_page: albumsPerPage,
          [owner === 'userId' ? 'user_id' : 'group_id']: idIn(request),
        })
        .then(data => ({ status: 200, headers: {}, data, url: '' })),
    // A full page is taken to have a successor: 10 albums mean there may be more, 7 mean the end.
    // If exactly 10 exist, page 2 comes back empty and ends the list. The count is that of this
    // page, as the wrapped response has no headers to read a total from.
    pageOf: ({ data: records }, page) => ({
      records,
      page,
      isLastPage: records.length < albumsPerPage,
      count: records.length,
    }),
    loading: request => albumsLoading(owner, request, idIn(request)),
    success: (request, answer) => albumsSuccess(owner, request, answer, idIn(request)),
    failure: (request, message) =>
      albumsFailure(owner, message, { filter: request.filter, [owner]: idIn(request) }),
  });
}

export const fetchProfileAlbums = fetchAlbums('userId');
export const fetchGroupAlbums = fetchAlbums('groupId');

/** Whoever else may change an album may have deleted it: it leaves the lists, too. */
const withoutGone = (error: unknown, albumId: Id, failure: AnyAction): AnyAction[] =>
  isGoneError(error)
    ? [{ type: 'PROFILE_ALBUMS_DELETE_SUCCESS', albumIds: [String(albumId)] }, failure]
    : [failure];

/**
 * The state of this album's list is consulted before anything is sent. newestOf is keyed by album
 * id, so requests for different albums are told apart. An error that says the album is gone gives
 * two actions, the removal first and then the failure that ends the loading.
 */
export const loadAlbumPhotos: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('ALBUM_PHOTOS_FETCH_REQUESTED')),
    filter(request => nestedListRequestFilter(store.getState, 'singleAlbumPhotos', request.albumId, request)),
    newestOf(
      ({ albumId }) => albumId,
      request => {
        const { filter: name, refresh, albumId, userId, scope } = request;
        const state = store.getState();
        const next = getNestedNextPage(state, 'singleAlbumPhotos', albumId)(name);
        // The page goes into the success as well, where the cache uses it to tell the newest
        // photos from older ones.
        const page = refresh ? 1 : next;
        // Paging counts the photos inside the album, not albums, hence the media_ prefix of its
        // two fields.
        const query = {
          album_id: albumId,
          media_page: page,
          media_per_page: photosPerPage,
          user_id: userId,
          'scope[]': scope,
          _embed: true,
        };
        return concat(
          of(unlessPatient(fetchAlbumPhotosLoading(request))),
          asObservable(getApi(state.config).getAlbumMedia(query)).pipe(
            map(({ data, headers }) => {
              // An album without media counts as 0 photos and ends the list. 24 photos leave it
              // open, 23 close it.
              const isLastPage = (data.media?.medias.length ?? 0) < photosPerPage;
              // The total comes from the headers here, since the body holds no more than one page
              // of photos.
              return fetchAlbumPhotosSuccess(request, data, {
                page,
                isLastPage,
                count: getCountFromHeaders(headers),
              });
            }),
            catchError((error: unknown) =>
              withoutGone(
                error,
                albumId,
                errorToAction(error, message => fetchAlbumPhotosFailure(request, message)),
              ),
            ),
          ),
        );
      },
    ),
  );

/**
 * Sends nothing but the title, yet takes the whole album from the answer, which then replaces the
 * cached one.
 */
export const editAlbum: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('ALBUM_EDIT_REQUESTED')),
    mergeMap(({ albumId, title }) =>
      concat(
        of<AnyAction>(editAlbumLoading(albumId)),
        asObservable(getApi(store.getState().config).updateAlbum(albumId, { title })).pipe(
          map(({ album }) => editAlbumSuccess(albumId, album)),
          catchError((error: unknown) =>
            withoutGone(
              error,
              albumId,
              errorToAction(error, message => editAlbumFailure(albumId, message)),
            ),
          ),
        ),
      ),
    ),
  );

/** The album's screen has gone by then: a refusal is said over whatever shows. */
export const deleteProfileAlbum: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('PROFILE_ALBUMS_DELETE_REQUEST')),
    mergeMap(({ albumId }) =>
      asObservable(orGone<unknown>(getApi(store.getState().config).deleteAlbum(albumId), {})).pipe(
        map(() => ({ type: 'PROFILE_ALBUMS_DELETE_SUCCESS', albumIds: [String(albumId)] })),
        catchError((error: unknown) => {
          tell(messageToShow(error, t), 'error');
          // Completes without an action. The album leaves the cache only on success, so after a
          // refusal it is still there.
          return from([]);
        }),
      ),
    ),
  );

/**
 * No action resets the loading here as there is for groups: the success or the failure itself ends
 * it in deleteState.
 */
export const deleteProfileAlbumPhoto: Epic = (actions, store, { getApi }) => {
  const type = 'PROFILE_ALBUM_DELETE_PHOTO';
  const failure = (errorMessage: string) => ({ type: `${type}_FAILURE`, errorMessage });
  return actions.pipe(
    filter(on(`${type}_REQUEST`)),
    mergeMap(({ photoIds, albumId }) =>
      concat(
        of<AnyAction>({ type: `${type}_LOADING` }),
        asObservable(deleteOrGone(getApi(store.getState().config), photoIds, store.getState())).pipe(
          mergeMap(answer => {
            const { gone, refusal } = outcomeOf(answer, photoIds);
            // Both can be true. If photo 4 is gone and photo 5 was refused, the success with [4]
            // goes out before the failure, so the list is right and the refusal has the last word.
            return [
              ...(gone.length > 0 ? [{ type: `${type}_SUCCESS`, photoIds: gone, albumId }] : []),
              ...(refusal ? [failure(refusal)] : []),
            ];
          }),
          orFailure(failure),
        ),
      ),
    ),
  );
};
