/*
 * Makes albums, uploads photos into them and deletes a group's photos and albums on the site,
 * turning each request into loading, result and failure actions. Requests are merged, so a second
 * one doesn't cancel the first. Uploads and deletions stand between two loading actions, true
 * before and false after, whether they succeed or fail. Changed albums are rebuilt from the copy
 * in the albums cache at the time the answer arrives, and errors end up as failures of the owner's
 * album list.
 */
import { catchError, concat, EMPTY, filter, map, mergeMap, of } from 'rxjs';

import { orGone } from '@/api/orGone';
import { errorToAction, messageToShow } from '@/common/errors';
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { isAmong, normalizeAlbums } from '@/kits/files/mediaRecords';
import type { AlbumRecord, MediaRecord } from '@/records/media';
import type { AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic } from '@/store/epic';
import { on } from '@/store/requests';
import { sendOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';
import { tell } from '@/ui/toasts/tell';

import { getAlbumsMap } from '../cache/albumsCache';
import { deleteOrGone, outcomeOf } from '../single/refusal';
import { type AlbumOwner, albumsFailure, albumsLoading } from './albumActions';

/** Failures are those of the list. */
const failureOf = (owner: AlbumOwner, place?: Parameters<typeof albumsFailure>[2]) => (error: unknown) =>
  of(errorToAction(error, message => albumsFailure(owner, message, place)));

type Album = Parameters<ReturnType<Dependencies['getApi']>['createAlbum']>[0];

/**
 * Gives sendOnce two ways to get the album: send makes it, look reads up to 20 albums of the same
 * owner. Each album found is described by author, place, text and date, to be compared with the
 * one being sent. Its record has the form { album }, the same one the epic takes out of an
 * ordinary answer.
 */
const sendAlbum = (api: ReturnType<Dependencies['getApi']>, state: RootState, album: Album) =>
  sendOnce({
    state,
    kind: 'album',
    place: album.group_id,
    files: album.upload_ids,
    text: album.title ?? '',
    send: () => api.createAlbum(album),
    // The audience narrows the candidates only for a member's album that asks for one. There an
    // album with another audience is dropped, and one whose audience the site doesn't tell stays
    // in. In groups the audience isn't compared.
    look: () =>
      api
        .getAlbums({ per_page: 20, page: 1, user_id: album.user_id, group_id: album.group_id })
        .then(albums =>
          albums
            // Sites change no album's audience: for other people there has to be another one.
            .filter(
              ({ privacy }) => album.group_id || !album.privacy || !privacy || privacy === album.privacy,
            )
            .map(found => ({
              author: found.user_id,
              place: found.group_id ?? album.group_id,
              text: found.title,
              date: found.date_created,
              record: { album: found },
            })),
        ),
  });

/**
 * The request type is also the stem of the success type: CREATE_ALBUM_REQUEST is answered by
 * CREATE_ALBUM_REQUEST_SUCCESS, which the creation state, the list and the cache each listen for.
 */
const createAlbum =
  (owner: AlbumOwner, type: 'CREATE_ALBUM_REQUEST' | 'CREATE_GROUP_ALBUM_REQUEST'): Epic =>
  (actions, store, { getApi }) =>
    actions.pipe(
      filter(on(type)),
      mergeMap(request => {
        // Renamed because filter is the rxjs operator in this module.
        const { filter: name, upload_ids, title, privacy } = request;
        const id = request[owner];
        // The owner decides the field: member 5 gives user_id: 5, group 5 gives group_id: 5.
        // sendAlbum reads group_id as the place and treats a body without it as a member's album.
        const body = { [owner === 'userId' ? 'user_id' : 'group_id']: id, title, upload_ids, privacy };
        // Both arguments are built before anything is emitted, so sendAlbum gets the state from
        // before the loading action. concat orders only what comes out.
        return concat(
          of<AnyAction>(albumsLoading(owner, request, id)),
          asObservable(sendAlbum(getApi(store.getState().config), store.getState(), body)).pipe(
            map(({ album }) => ({ type: `${type}_SUCCESS`, response: normalizeAlbums([album]), album })),
            catchError((error: unknown) => {
              // The toast tells the user, while the failure, which names filter and owner, lets
              // the list leave its loading state. Caught inside the inner stream, an error doesn't
              // end the epic for later requests.
              tell(messageToShow(error, t), 'error');
              return failureOf(owner, { filter: name, [owner]: id })(error);
            }),
          ),
        );
      }),
    );

export const createProfileAlbum = createAlbum('userId', 'CREATE_ALBUM_REQUEST');
export const createGroupAlbum = createAlbum('groupId', 'CREATE_GROUP_ALBUM_REQUEST');

/**
 * The album part is the stem of the photo upload types. The loading types have to be spelled as
 * the album reducers build them, or the details flag won't move.
 */
const names = {
  userId: { album: 'PROFILE_ALBUM', loading: 'PROFILE_PHOTO_ALBUM_LOADING' },
  groupId: { album: 'GROUP_ALBUM', loading: 'GROUP_PHOTO_ALBUM_LOADING' },
} as const;

/** While an album itself changes, its list says so. */
const loading = (owner: AlbumOwner, isLoading: boolean): AnyAction => ({
  type: names[owner].loading,
  loading: isLoading,
});

/**
 * Also used after photos were deleted from a group's album: for the cache both mean that a known
 * album gets a new record.
 */
const replacement = (owner: AlbumOwner, album: AlbumRecord): AnyAction => ({
  type: `${names[owner].album}_PHOTO_UPLOAD_REQUEST_SUCCESS`,
  albumId: album.id,
  album,
});

/**
 * Returns a copy and leaves the cached record untouched. An album without media starts from an
 * empty list and zero totals. Existing totals are carried over as they are, and only the list goes
 * through the change.
 */
const withMedia = (album: AlbumRecord, change: (medias: readonly MediaRecord[]) => MediaRecord[]) => {
  const { medias = [], total_media = 0, total_video = 0 } = album.media ?? {};
  return { ...album, media: { total_media, total_video, medias: change(medias) } };
};

/**
 * Throws for an album the cache doesn't hold. It is called inside operators that stand before a
 * catchError, so the error becomes a failure action and the closing loading action still follows.
 */
function cachedAlbum(state: RootState, albumId: Id): AlbumRecord {
  const album = getAlbumsMap(state).get(String(albumId));
  if (!album) throw new Error(`Album ${albumId} isn't known here`);
  return album;
}

/**
 * Works in two steps: the file is uploaded first, then the upload_id from that answer is made into
 * a photo of the album. An answer without an upload_id goes no further, so just the closing
 * loading action follows. One file makes at most one photo, hence the slice; an empty answer adds
 * none.
 */
const uploadIntoAlbum =
  (owner: AlbumOwner): Epic =>
  (actions, store, { getApi }) =>
    actions.pipe(
      filter(on(`${names[owner].album}_PHOTO_UPLOAD_REQUEST`)),
      mergeMap(({ albumId, path, mimeType, name, filter: ofList, userId }) => {
        const api = getApi(store.getState().config);
        // The last loading action waits for the middle stream to complete. That is why catchError
        // sits inside it: an error let through would skip the reset and leave the list marked as
        // changing.
        return concat(
          of(loading(owner, true)),
          asObservable(api.uploadMedia(path, mimeType, name)).pipe(
            filter(({ upload_id: id }) => Boolean(id)),
            mergeMap(({ upload_id: id }) =>
              asObservable(api.createPhotos({ upload_ids: [id], album_id: albumId })),
            ),
            map(({ data }) =>
              replacement(
                owner,
                withMedia(cachedAlbum(store.getState(), albumId), medias => [...medias, ...data.slice(0, 1)]),
              ),
            ),
            catchError(failureOf(owner, { filter: ofList, userId })),
          ),
          of(loading(owner, false)),
        );
      }),
    );

export const uploadProfileAlbumPhotoRequest = uploadIntoAlbum('userId');
export const uploadGroupAlbumPhotoRequest = uploadIntoAlbum('groupId');

export const deleteGroupAlbumPhoto: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('GROUP_ALBUM_DELETE_PHOTO_REQUEST')),
    mergeMap(({ photoIds, albumId }) =>
      concat(
        of(loading('groupId', true)),
        asObservable(deleteOrGone(getApi(store.getState().config), photoIds, store.getState())).pipe(
          mergeMap(answer => {
            // A request can succeed in part. With photos 1, 2 and 3, of which 1 and 2 are gone and
            // a refusal came, the album is replaced without 1 and 2, the success names [1, 2], and
            // the failure follows last.
            const { gone, refusal } = outcomeOf(answer, photoIds);
            const refused = refusal ? failureOf('groupId')(new Error(refusal)) : EMPTY;
            // Nothing has changed, so the cached album isn't looked up and couldn't turn the
            // refusal into an error about an unknown album.
            if (gone.length === 0) return refused;
            const isGone = isAmong(gone);
            const album = withMedia(cachedAlbum(store.getState(), albumId), medias =>
              medias.filter(media => !isGone(media)),
            );
            const success = { type: 'GROUP_ALBUM_DELETE_PHOTO_SUCCESS', albumId, photoIds: gone };
            return concat([replacement('groupId', album), success], refused);
          }),
          catchError(failureOf('groupId')),
        ),
        of(loading('groupId', false)),
      ),
    ),
  );

/**
 * What the site answers is ignored: the id of the request is what leaves the cache. It goes out as
 * a list of one string, the form the reducers share with deletions of several albums.
 */
export const deleteGroupAlbum: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(on('GROUP_ALBUMS_DELETE_REQUEST')),
    mergeMap(({ albumId }) =>
      concat(
        of(loading('groupId', true)),
        asObservable(orGone<unknown>(getApi(store.getState().config).deleteAlbum(albumId), {})).pipe(
          map(() => ({ type: 'GROUP_ALBUMS_DELETE_REQUEST_SUCCESS', albumIds: [String(albumId)] })),
          catchError(failureOf('groupId')),
        ),
        of(loading('groupId', false)),
      ),
    ),
  );
