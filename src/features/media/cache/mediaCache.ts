import { Map } from 'immutable';

import type { MediaRecord } from '@/api/records/media';
import type { Id } from '@/common/records';
import { isAmong, type MediaUpdates, type NormalizedMedia } from '@/kits/files/mediaRecords';
import type { AnyAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import { withResetStateOnLogout } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

export type CachedMedia = MediaRecord & { is_selected?: boolean };
type ById = Map<string, CachedMedia>;

/** The latest copy of every photo and video that a list, an album or an upload has brought. */
interface MediaCacheState {
  byId: ById;
}

declare module '@/store/state' {
  interface RootState {
    mediaCache: MediaCacheState;
  }
}

type Change<A> = (byId: ById, action: A) => ById;

const store: Change<{ response: Pick<NormalizedMedia, 'entities'> }> = (byId, { response }) =>
  byId.merge(response.entities.photos ?? {});

/** The description is sent as "content". */
const showUpdates: Change<{ photo: MediaRecord; updates: MediaUpdates }> = (byId, { photo, updates }) => {
  const { content, ...fields } = updates;
  const before = byId.get(String(photo.id)) ?? photo;
  return byId.set(String(photo.id), {
    ...before,
    ...fields,
    ...(content !== undefined && { description: content }),
  });
};

const replace: Change<{ photo: MediaRecord }> = (byId, { photo }) =>
  byId.has(String(photo.id)) ? byId.set(String(photo.id), photo) : byId;

interface Reported {
  response: {
    item_type?: string;
    item_id?: Id;
    hide_sitewide?: unknown;
    _embedded?: { media?: readonly MediaRecord[] };
  };
}

/** A post hidden for everybody names no photo: its photos stay as they are. */
const markReported: Change<Reported> = (byId, { response }) => {
  const { item_type: kind, item_id: id, hide_sitewide: isHidden, _embedded } = response;
  const [media] = _embedded?.media ?? [];
  const isOfMedia = (kind === 'media' || kind === 'video') && media;
  if (!isOfMedia && kind !== 'activity') return byId;
  const change = (key: Id | undefined, fields: Partial<MediaRecord>) => {
    const cached = byId.get(String(key));
    return cached ? byId.set(String(key), { ...cached, ...fields }) : byId;
  };
  if (isHidden) return isOfMedia ? change(id, { reported: true }) : byId;
  return media ? change(media.id, { can_report: media.can_report, reported: media.reported }) : byId;
};

const changes: Readonly<Record<string, Change<never>>> = {
  [ActionTypes.MEDIA_UPDATE_LOADING]: showUpdates,
  [ActionTypes.MEDIA_UPDATE_FAILURE]: ((byId, { photo }) =>
    byId.set(String(photo.id), photo)) satisfies Change<{ photo: MediaRecord }>,
  [ActionTypes.MEDIA_UPDATE_SUCCESS]: replace,
  [ActionTypes.VIDEO_THUMB_REPLACE_SUCCESS]: replace,
  [ActionTypes.VIDEO_THUMB_DELETE_SUCCESS]: replace,
  [ActionTypes.PHOTOS_REQUEST_SUCCESS]: store,
  [ActionTypes.PROFILE_PHOTOS_REQUEST_SUCCESS]: store,
  [ActionTypes.PROFILE_VIDEOS_REQUEST_SUCCESS]: store,
  [ActionTypes.GROUP_PHOTOS_REQUEST_SUCCESS]: store,
  [ActionTypes.GROUP_VIDEOS_REQUEST_SUCCESS]: store,
  [ActionTypes.GLOBAL_PHOTOS_FETCH_SUCCESS]: store,
  [ActionTypes.GLOBAL_VIDEOS_FETCH_SUCCESS]: store,
  [ActionTypes.ALBUM_PHOTOS_FETCH_SUCCESS]: store,
  [ActionTypes.HOSTED_PHOTOS_FETCH_SUCCESS]: store,
  [ActionTypes.HOSTED_VIDEOS_FETCH_SUCCESS]: store,
  [ActionTypes.REFRESH_PHOTOS_CACHE]: store,
  [ActionTypes.PROFILE_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS]: store,
  [ActionTypes.GROUP_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS]: store,
  [ActionTypes.SELECT_SINGLE_PHOTO_SUCCESS]: ((byId, { photo }) =>
    replace(byId, { photo: { ...photo, is_selected: true } as CachedMedia })) satisfies Change<{
    photo: MediaRecord;
  }>,
  [ActionTypes.PHOTOS_DELETE_SUCCESS]: ((byId, { photoIds }) =>
    photoIds?.length ? byId.filterNot(isAmong(photoIds)) : byId) satisfies Change<{
    photoIds?: readonly Id[];
  }>,
  [ActionTypes.REPORT_CONTENT_SUCCESS]: markReported,
};

const initialState: MediaCacheState = { byId: Map() };

export const mediaCache = withResetStateOnLogout(
  (state: MediaCacheState = initialState, action: AnyAction): MediaCacheState => {
    const byId = changes[action.type]?.(state.byId, action as never) ?? state.byId;
    return byId === state.byId ? state : { byId };
  },
);

const nothing: ById = Map();

/** A build without the community features has no such slice. */
export const getMediaMap = (state: Partial<Pick<RootState, 'mediaCache'>>): ById =>
  state.mediaCache?.byId ?? nothing;
export const getMediaById =
  (state: RootState) =>
  (id: string): CachedMedia | undefined =>
    getMediaMap(state).get(id);
