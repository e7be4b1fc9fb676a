/*
 * Turns requests to delete or upload photos of a member or a group into calls of the site's API,
 * and the answers into actions for the list reducers. Deleting and uploading run alike: a loading
 * action first, then what the answer gives, with orFailure making the failure action of an error.
 * Requests run side by side through mergeMap, so a second one neither waits for the first nor
 * cancels it. The choice of a tab or a photo is answered at once, without the site.
 */
import { concat, filter, map, mergeMap, of } from 'rxjs';

import { normalizeMedia } from '@/kits/files/mediaRecords';
import type { AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { on } from '@/store/requests';

import { deleteOrGone, outcomeOf } from '../single/refusal';
import { mediaPageFailure, mediaPageLoading, mediaPageSuccess, type PageRequest } from './listActions';
import { nextPageOf, perPage } from './paging';

/** Photos and videos alike. The site may keep some of them: then the member is told why. */
const deleteMedia =
  (type: 'PROFILE_PHOTOS_DELETE' | 'GROUP_PHOTOS_DELETE'): Epic =>
  (actions, store, { getApi }) => {
    const failure = (errorMessage: string) => ({ type: `${type}_FAILURE`, errorMessage });
    return actions.pipe(
      filter(on(`${type}_REQUEST`)),
      mergeMap(({ photoIds, ...request }) =>
        concat(
          of<AnyAction>({ type: `${type}_LOADING` }),
          asObservable(deleteOrGone(getApi(store.getState().config), photoIds, store.getState())).pipe(
            mergeMap(answer => {
              // A mixed answer gives two actions: of three chosen photos with one refused, a
              // success with the two that went, then a failure with the reason. The success comes
              // first, so the list is already shorter when the failure is heard. The type stands
              // after the spread because the rest of the request still holds its old type.
              const { gone, refusal } = outcomeOf(answer, photoIds);
              return [
                ...(gone.length > 0 ? [{ ...request, type: `${type}_SUCCESS`, photoIds: gone }] : []),
                ...(refusal ? [failure(refusal)] : []),
              ];
            }),
            orFailure(failure),
          ),
        ),
      ),
    );
  };

export const deleteProfilePhoto = deleteMedia('PROFILE_PHOTOS_DELETE');
export const deleteGroupPhoto = deleteMedia('GROUP_PHOTOS_DELETE');

/** The new photos stand before the others. */
const uploadPhotos =
  (
    list: 'profilePhotos' | 'groupPhotos',
    type: 'PROFILE_PHOTO_UPLOAD_MEDIA_REQUEST' | 'GROUP_PHOTO_UPLOAD_MEDIA_REQUEST',
  ): Epic =>
  (actions, store, { getApi }) =>
    actions.pipe(
      filter(on(type)),
      mergeMap(({ upload_ids, privacy, title, ...asked }) => {
        const request: PageRequest = asked;
        const state = store.getState();
        const page = request.refresh ? 1 : nextPageOf(list, request, state);
        const body = { upload_ids, group_id: request.groupId, privacy, title };
        // The page goes out with refresh false even if the request asked for one: the ids reducer
        // puts new photos in front only without it.
        return concat(
          of<AnyAction>(mediaPageLoading(list, request)),
          asObservable(getApi(state.config).createPhotos(body)).pipe(
            mergeMap(({ data }) => [
              { type: `${type}_SUCCESS`, response: normalizeMedia(data) },
              mediaPageSuccess(
                list,
                { ...request, refresh: false },
                { records: data, page, isLastPage: data.length < perPage.ofOwner, count: data.length },
                true,
              ),
            ]),
            orFailure(message => mediaPageFailure(list, request, message)),
          ),
        );
      }),
    );

/**
 * Two names are needed: the upload has a success action of its own, while loading, failure and the
 * new page go out as actions of the list.
 */
export const uploadProfilePhoto = uploadPhotos('profilePhotos', 'PROFILE_PHOTO_UPLOAD_MEDIA_REQUEST');
export const uploadGroupPhoto = uploadPhotos('groupPhotos', 'GROUP_PHOTO_UPLOAD_MEDIA_REQUEST');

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
