import { Map } from 'immutable';

import type { Id } from '@/common/records';
import { isAmong, type MediaUpdates, type NormalizedMedia } from '@/kits/files/mediaRecords';
import type { MediaRecord } from '@/records/media';
import { type AnyAction, isAction } from '@/store/actions';
import { changedBy, type Changes } from '@/store/changes';
import { storeRecords } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

export type CachedMedia = MediaRecord & { is_selected?: boolean };
type ById = Map<string, CachedMedia>;

/** The latest copy of every photo and video that a list, an album or an upload has brought. */
interface MediaCacheState {
  byId: ById;
  /** While changes to a photo are on their way: how it is without them. */
  changing?: Map<string, Changing>;
}

interface Changing {
  before: CachedMedia;
  updates: readonly MediaUpdates[]; // in the order in which the member made them
  newest: MediaUpdates;
}

declare module '@/store/actions' {
  interface ActionPayloads {
    // For customers' code, which brings photos of its own with them.
    PHOTOS_REQUEST_SUCCESS: { response: NormalizedMedia };
    REFRESH_PHOTOS_CACHE: { response: NormalizedMedia };
  }
}

declare module '@/store/state' {
  interface RootState {
    mediaCache: MediaCacheState;
  }
}

type Change<A> = (byId: ById, action: A) => ById;

const store: Change<{ response: Pick<NormalizedMedia, 'entities'> }> = (byId, { response }) =>
  storeRecords(byId, response.entities.photos);

/** The description is sent as "content". */
const withUpdates = (photo: CachedMedia, { content, ...fields }: MediaUpdates): CachedMedia => ({
  ...photo,
  ...fields,
  ...(content !== undefined && { description: content }),
});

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

const changes: Changes<ById> = {
  VIDEO_THUMB_REPLACE_SUCCESS: replace,
  VIDEO_THUMB_DELETE_SUCCESS: replace,
  PHOTOS_REQUEST_SUCCESS: store,
  PROFILE_PHOTOS_REQUEST_SUCCESS: store,
  PROFILE_VIDEOS_REQUEST_SUCCESS: store,
  GROUP_PHOTOS_REQUEST_SUCCESS: store,
  GROUP_VIDEOS_REQUEST_SUCCESS: store,
  GLOBAL_PHOTOS_FETCH_SUCCESS: store,
  GLOBAL_VIDEOS_FETCH_SUCCESS: store,
  ALBUM_PHOTOS_FETCH_SUCCESS: store,
  HOSTED_PHOTOS_FETCH_SUCCESS: store,
  HOSTED_VIDEOS_FETCH_SUCCESS: store,
  REFRESH_PHOTOS_CACHE: store,
  PROFILE_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS: store,
  GROUP_PHOTO_UPLOAD_MEDIA_REQUEST_SUCCESS: store,
  SELECT_SINGLE_PHOTO_SUCCESS: (byId, { photo }) =>
    replace(byId, { photo: { ...photo, is_selected: true } as CachedMedia }),
  PHOTOS_DELETE_SUCCESS: (byId, { photoIds }) =>
    photoIds?.length ? byId.filterNot(isAmong(photoIds)) : byId,
  REPORT_CONTENT_SUCCESS: markReported,
};

const initialState: MediaCacheState = { byId: Map() };

/**
 * A change is seen at once, and taken back alone when the site refuses it. An answer to an older one may not know of the
 * newer ones yet.
 */
function changed(state: MediaCacheState, action: AnyAction): MediaCacheState | undefined {
  const { byId, changing = Map<string, Changing>() } = state;
  if (isAction(action, 'MEDIA_UPDATE_LOADING')) {
    const { photo, updates } = action;
    const key = String(photo.id);
    const shown = byId.get(key) ?? photo;
    const { before, updates: others } = changing.get(key) ?? { before: shown, updates: [] };
    return {
      byId: byId.set(key, withUpdates(shown, updates)),
      changing: changing.set(key, { before, updates: [...others, updates], newest: updates }),
    };
  }
  const isTaken = isAction(action, 'MEDIA_UPDATE_SUCCESS');
  if (!isTaken && !isAction(action, 'MEDIA_UPDATE_FAILURE')) return undefined;
  const { photo, updates: ended } = action;
  const key = String(photo.id);
  const known = changing.get(key);
  if (!known || !ended) return { ...state, byId: isTaken ? replace(byId, action) : byId.set(key, photo) };
  const answer = known.newest === ended ? photo : withUpdates(known.before, ended);
  const before = isTaken ? answer : known.before;
  const updates = known.updates.filter(each => each !== ended);
  return {
    byId: byId.has(key) ? byId.set(key, updates.reduce(withUpdates, before)) : byId,
    changing: updates.length > 0 ? changing.set(key, { ...known, before, updates }) : changing.delete(key),
  };
}

export const mediaCache = (state: MediaCacheState = initialState, action: AnyAction): MediaCacheState => {
  const after = changed(state, action);
  if (after) return after;
  const byId = changedBy(changes, state.byId, action);
  return byId === state.byId ? state : { ...state, byId };
};

const nothing: ById = Map();

/** A build without the community features has no such slice. */
export const getMediaMap = (state: Partial<Pick<RootState, 'mediaCache'>>): ById =>
  state.mediaCache?.byId ?? nothing;
export const getAllMedia = (state: RootState) => getMediaMap(state).values();
export const getMediaById =
  (state: RootState) =>
  (id: string): CachedMedia | undefined =>
    getMediaMap(state).get(id);
