import { catchError, concat, filter, from, map, mergeMap, of } from 'rxjs';

import { errorToAction, getErrorMessage } from '@/common/errors';
import { getCountFromHeaders } from '@/common/records';
import { t } from '@/config/languages/i18n';
import type { Id } from '@/kits/files/mediaRecords';
import { dialogs } from '@/platform/dialogs';
import type { AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { nestedListRequestFilter } from '@/store/epicHelpers';
import { getNestedLastLoadedPage, pageAfter } from '@/store/listState';
import { newestOf } from '@/store/requests';

import { outcomeOf } from '../single/refusal';
import {
  type AlbumOwner,
  type AlbumPhotosRequest,
  albumListTypes,
  type AlbumsRequest,
  albumsSuccess,
  type deleteProfileAlbumPhoto as removal,
  type editAlbum as renaming,
  fetchAlbumPhotosSuccess,
} from './albumActions';
import { only } from './only';

const albumsPerPage = 10;
const photosPerPage = 24;

const fetchAlbums =
  (owner: AlbumOwner): Epic =>
  (actions, store, { getApi }) => {
    const types = albumListTypes(owner);
    const slice = owner === 'userId' ? 'profileAlbums' : 'groupAlbums';
    return actions.pipe(
      filter(only<AlbumsRequest>(types.request)),
      newestOf(
        request => request[owner],
        request => {
          const { filter: name, refresh } = request;
          const id = request[owner] ?? '';
          const state = store.getState();
          const page = refresh ? 1 : pageAfter(getNestedLastLoadedPage(state, slice, id)(name));
          const query = { page, per_page: albumsPerPage, [owner === 'userId' ? 'user_id' : 'group_id']: id };
          return concat(
            of<AnyAction>({ type: types.loading, filter: name, refresh, [owner]: id }),
            asObservable(getApi(state.config).getAlbums(query)).pipe(
              map(albums => albumsSuccess(owner, request, albums, page, albums.length < albumsPerPage)),
              catchError((error: unknown) =>
                of(
                  errorToAction(error, errorMessage => ({
                    type: types.failure,
                    errorMessage,
                    filter: name,
                    [owner]: id,
                  })),
                ),
              ),
            ),
          );
        },
      ),
    );
  };

export const fetchProfileAlbums = fetchAlbums('userId');
export const fetchGroupAlbums = fetchAlbums('groupId');

export const loadAlbumPhotos: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(only<AlbumPhotosRequest>('ALBUM_PHOTOS_FETCH_REQUESTED')),
    filter(request => nestedListRequestFilter(store.getState, 'singleAlbumPhotos', request.albumId, request)),
    newestOf(
      ({ albumId }) => albumId,
      request => {
        const { filter: name, refresh, albumId, userId, scope } = request;
        const state = store.getState();
        const last = getNestedLastLoadedPage(state, 'singleAlbumPhotos', albumId)(name);
        const page = refresh ? 1 : pageAfter(last);
        const query = {
          album_id: albumId,
          media_page: page,
          media_per_page: photosPerPage,
          user_id: userId,
          'scope[]': scope,
          _embed: true,
        };
        return concat(
          of<AnyAction>({ type: 'ALBUM_PHOTOS_FETCH_LOADING', filter: name, refresh, albumId }),
          asObservable(getApi(state.config).getAlbumMedia(query)).pipe(
            map(({ data, headers }) => {
              const isLastPage = (data.media?.medias.length ?? 0) < photosPerPage;
              return fetchAlbumPhotosSuccess(request, data, page, isLastPage, getCountFromHeaders(headers));
            }),
            catchError((error: unknown) =>
              of(
                errorToAction(error, errorMessage => ({
                  type: 'ALBUM_PHOTOS_FETCH_FAILURE',
                  errorMessage,
                  filter: name,
                  albumId,
                })),
              ),
            ),
          ),
        );
      },
    ),
  );

export const editAlbum: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(only<ReturnType<typeof renaming>>('ALBUM_EDIT_REQUESTED')),
    mergeMap(({ albumId, title }) =>
      concat(
        of<AnyAction>({ type: 'ALBUM_EDIT_LOADING', albumId }),
        asObservable(getApi(store.getState().config).updateAlbum(albumId, { title })).pipe(
          map(({ album }) => ({ type: 'ALBUM_EDIT_SUCCESS', albumId, album })),
          catchError((error: unknown) =>
            of(errorToAction(error, errorMessage => ({ type: 'ALBUM_EDIT_FAILURE', albumId, errorMessage }))),
          ),
        ),
      ),
    ),
  );

/** The album's screen has gone by then: a refusal is said over whatever shows. */
export const deleteProfileAlbum: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(only<{ type: string; albumId: Id }>('PROFILE_ALBUMS_DELETE_REQUEST')),
    mergeMap(({ albumId }) =>
      asObservable(getApi(store.getState().config).deleteAlbum(albumId)).pipe(
        map(() => ({ type: 'PROFILE_ALBUMS_DELETE_SUCCESS', albumIds: [String(albumId)] })),
        catchError((error: unknown) => {
          dialogs.alert(t('common:errorAlertTitle'), getErrorMessage(error, t));
          return from([]);
        }),
      ),
    ),
  );

export const deleteProfileAlbumPhoto: Epic = (actions, store, { getApi }) => {
  const type = 'PROFILE_ALBUM_DELETE_PHOTO';
  const failure = (errorMessage: string) => ({ type: `${type}_FAILURE`, errorMessage });
  return actions.pipe(
    filter(only<ReturnType<typeof removal>>(`${type}_REQUEST`)),
    mergeMap(({ photoIds, albumId }) =>
      concat(
        of<AnyAction>({ type: `${type}_LOADING` }),
        asObservable(getApi(store.getState().config).deletePhoto(photoIds)).pipe(
          mergeMap(answer => {
            const { gone, refusal } = outcomeOf(answer, photoIds);
            return [
              ...(gone.length > 0 ? [{ type: `${type}_SUCCESS`, photoIds: gone, albumId }] : []),
              ...(refusal ? [failure(refusal)] : []),
            ];
          }),
          catchError((error: unknown) => of(errorToAction(error, failure))),
        ),
      ),
    ),
  );
};
