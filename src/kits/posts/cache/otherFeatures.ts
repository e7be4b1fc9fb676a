import { type Id, isSameId } from '@/common/records';
import type { WidgetLoaded } from '@/kits/blocks/data/pageActions';
import type { ActivityRecord } from '@/records/activity';
import type { MediaRecord } from '@/records/media';
import type { BlockedMemberRecord } from '@/records/moderation';
import type { Changes } from '@/store/changes';
import { storeRecords } from '@/store/reducerHelpers';

import type { CachedActivity } from '../records';
import { renewAuthor, renewPictures } from './authors';
import { type ById, changeCached, setFields } from './changes';

type Records = Readonly<Record<string, ActivityRecord>>;
interface Loaded {
  response: { entities: { activities?: Records; comments?: Records } };
}
interface MediaLoaded {
  response: { entities: { photos?: Readonly<Record<string, MediaRecord>> } };
}
type Change<A> = (byId: ById, action: A) => ById;

const store: Change<Loaded> = (byId, { response: { entities } }) =>
  storeRecords(storeRecords(byId, entities.activities), entities.comments);

/** Blocks of app pages hold all kinds of things. */
const storeOfBlock: Change<WidgetLoaded> = (byId, { block, response }) =>
  block.type === 'fxapp/activity' ? store(byId, { response: response as Loaded['response'] }) : byId;

/** Photos and videos bring the posts they belong to. */
const storeOfMedia: Change<MediaLoaded> = (byId, { response }) => {
  const posts = Object.values(response.entities.photos ?? {}).flatMap(media => {
    const post = media._embedded?.activity?.[0];
    return typeof post?.id === 'number' ? [[String(media.activity_id), post] as const] : [];
  });
  return storeRecords(byId, Object.fromEntries(posts));
};

const replaceById = (list: readonly MediaRecord[] | undefined, media: MediaRecord) =>
  list?.map(item => (item.id === media.id ? media : item));

const updateMedia: Change<{ photo: MediaRecord }> = (byId, { photo }) => {
  const field = photo.type === 'video' ? 'bp_videos' : 'bp_media_ids';
  return changeCached(byId, photo.activity_id, record =>
    record[field] ? { [field]: replaceById(record[field], photo) } : {},
  );
};

const updateVideoStill: Change<{ photo: MediaRecord; parentActivityId?: Id }> = (
  byId,
  { photo, parentActivityId },
) =>
  changeCached(byId, parentActivityId || photo.activity_id, record =>
    record.bp_videos ? { bp_videos: replaceById(record.bp_videos, photo) } : {},
  );

/** A post with several media goes with the last of them; one that was made for a single medium goes at once. */
const removeMedia: Change<{ activityIds?: readonly Id[]; parentActivityId?: Id }> = (
  byId,
  { activityIds, parentActivityId },
) =>
  (activityIds ?? []).reduce<ById>((rest, id) => {
    if (!id) return rest;
    if (!parentActivityId) return rest.delete(String(id));
    const parent = rest.get(String(parentActivityId));
    if (!parent) return rest;
    const others = (list: readonly MediaRecord[] = []) =>
      list.filter(({ activity_id }) => !isSameId(activity_id, id));
    const bp_videos = others(parent.bp_videos);
    const bp_media_ids = others(parent.bp_media_ids);
    return bp_videos.length + bp_media_ids.length === 0
      ? rest.delete(String(parentActivityId))
      : setFields(rest, parentActivityId, { bp_videos, bp_media_ids });
  }, byId);

interface Reported {
  response: {
    item_type?: string;
    item_id?: Id;
    hide_sitewide?: unknown;
    _embedded?: { activity?: Pick<ActivityRecord, 'id' | 'can_report' | 'reported'>[] };
  };
}

const postKinds = ['activity', 'activity_comment'];
const mediaKinds = ['video', 'media'];

/** A reported photo has a number of its own: the post it belongs to is the one that comes with the answer. */
const markReported: Change<Reported> = (byId, { response }) => {
  const { item_type = '', item_id, hide_sitewide, _embedded } = response;
  const isPost = postKinds.includes(item_type);
  if (!isPost && !mediaKinds.includes(item_type)) return byId;
  const post = _embedded?.activity?.[0];
  if (!hide_sitewide)
    return post ? setFields(byId, post.id, { can_report: post.can_report, reported: post.reported }) : byId;
  const id = isPost ? item_id : post?.id;
  return id ? setFields(byId, id, { reported: true }) : byId;
};

/** Whoever is blocked takes along what they have written; the site no longer shows it either. */
const removeBlocked: Change<{ response: BlockedMemberRecord }> = (byId, { response }) => {
  const blocked = response._embedded?.user?.[0]?.id;
  return blocked ? byId.filterNot(({ user_id: author }) => isSameId(author, blocked)) : byId;
};

const removePoll: Change<{ payload: { id: number } }> = (byId, { payload }) => {
  const hasPoll = ({ fx_poll: polls }: CachedActivity) =>
    Array.isArray(polls) && polls.some(({ id }) => id === payload.id);
  return changeCached(byId, byId.findKey(hasPoll), () => ({ fx_poll: [] }));
};

/** What other features load and change is kept here too. Their actions are read as far as posts are concerned. */
export const changesByOthers: Changes<ById> = {
  PHOTO_ACTIVITY_FETCH_SUCCESS: store,
  BLOCK_CONTENT_DATA_SUCCESS: storeOfBlock,
  GROUP_BLOCK_CONTENT_DATA_SUCCESS: storeOfBlock,
  GLOBAL_PHOTOS_FETCH_SUCCESS: storeOfMedia,
  PROFILE_PHOTOS_REQUEST_SUCCESS: storeOfMedia,
  GROUP_PHOTOS_REQUEST_SUCCESS: storeOfMedia,
  ALBUM_PHOTOS_FETCH_SUCCESS: storeOfMedia,
  GLOBAL_VIDEOS_FETCH_SUCCESS: storeOfMedia,
  PROFILE_VIDEOS_REQUEST_SUCCESS: storeOfMedia,
  GROUP_VIDEOS_REQUEST_SUCCESS: storeOfMedia,
  MEDIA_UPDATE_SUCCESS: updateMedia,
  VIDEO_THUMB_REPLACE_SUCCESS: updateVideoStill,
  VIDEO_THUMB_DELETE_SUCCESS: updateVideoStill,
  PHOTOS_DELETE_SUCCESS: removeMedia,
  REPORT_CONTENT_SUCCESS: markReported,
  BLOCK_USER_SUCCESS: removeBlocked,
  GET_USER_SUCCESS: renewAuthor,
  GET_ANY_USER_SUCCESS: renewAuthor,
  PROFILE_IMAGE_UPLOAD_SUCCESS: renewPictures,
  DELETE_PROFILE_PHOTO_SUCCESS: renewPictures,
  POLL_DELETION_SUCCESS: removePoll,
};
