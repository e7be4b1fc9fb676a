/*
 * Keeps the picture above a post in two slots, one for the own profile and one for groups. The
 * reducer picks the slot by the action's group_id, lets reduceSlot work out the next value, and
 * keeps the old state object when nothing changed. Upload, removal and a picture that the site
 * already has all pass through the same slot. Actions that end a composer's work put both slots
 * back at once.
 */
import type { Id } from '@/common/records';
import type { Size } from '@/platform/types';
import type { FeaturedImageRecord } from '@/records/media';
import { type AnyAction, isAction } from '@/store/actions';
import type { RootState } from '@/store/state';

interface FeaturedImage {
  path: string;
  media: FeaturedImageRecord & { local_dimensions?: Size };
}

export interface FeaturedImageSlot {
  loading: boolean;
  image: FeaturedImage | null;
  /**
   * The path tells which picked file failed, as the image is already cleared when an upload
   * starts.
   */
  error: { path: string; errorCode: string } | null;
  removing: boolean;
  isRemoved?: boolean; // by the member: pages that close only empty it
  progress: number; // percent
}

/** The picture above a post: one for the own profile, one for a group. */
interface FeaturedImageState {
  activity: FeaturedImageSlot;
  group: FeaturedImageSlot;
}

declare module '@/store/state' {
  interface RootState {
    featuredImage: FeaturedImageState;
  }
}

/**
 * Both slots start as this one object, so it must be copied and never changed in place.
 */
const empty: FeaturedImageSlot = { loading: false, image: null, error: null, removing: false, progress: 0 };
const initial: FeaturedImageState = { activity: empty, group: empty };

/** After these the composer starts afresh. */
const resets = new Set([
  'NEW_TOPIC_EXIT',
  'NEW_REPLY_EXIT',
  'ACTIVITY_NEW_SUCCESS',
  'ACTIVITY_POST_EXIT',
  'MESSAGE_NEW_LOADING',
  'FEATURED_IMAGE_RESET',
  'LOGOUT_SUCCESS',
]);

function existing(record: Partial<FeaturedImageRecord>): FeaturedImage {
  // Without an id the record gets 0, which the removal epic takes as nothing to delete on the
  // site.
  const { id = 0, url = '', medium, thumb, position } = record;
  const { can_edit_feature_image, can_delete_feature_image } = record;
  // The id doubles as upload_id, the field that a removal reads: a record with id 12 is later
  // deleted as upload 12.
  const media = { id, upload_id: id, url, medium, thumb, position };
  return { path: url, media: { ...media, can_edit_feature_image, can_delete_feature_image } };
}

function reduceSlot(slot: FeaturedImageSlot, action: AnyAction): FeaturedImageSlot {
  // The old picture goes as soon as a new upload is asked for, so a failure doesn't bring it back.
  if (isAction(action, 'FEATURED_IMAGE_UPLOAD_REQUESTED', 'FEATURED_IMAGE_UPLOADING'))
    return { ...slot, loading: true, error: null, image: null, progress: 0 };
  if (isAction(action, 'FEATURED_IMAGE_UPLOAD_PROGRESS')) return { ...slot, progress: action.progress };
  if (isAction(action, 'FEATURED_IMAGE_UPLOAD_SUCCESS')) {
    const { path, media } = action;
    return { ...slot, loading: false, image: { path, media }, error: null, progress: 0 };
  }
  if (isAction(action, 'FEATURED_IMAGE_UPLOAD_FAILURE')) {
    const { path, errorCode } = action;
    return { ...slot, loading: false, error: { path, errorCode }, progress: 0 };
  }
  // A cancelled upload empties the slot, but a removal that is still running keeps its flag until
  // its own answer comes.
  if (isAction(action, 'FEATURED_IMAGE_UPLOAD_CANCELLED')) return { ...empty, removing: slot.removing };
  if (isAction(action, 'FEATURED_IMAGE_REMOVE_LOADING')) return { ...slot, removing: true };
  if (isAction(action, 'FEATURED_IMAGE_REMOVE_SUCCESS'))
    return { ...slot, removing: false, isRemoved: true, image: null, error: null };
  // The image stays after a refusal, unlike photos and videos, which their slices drop either way.
  if (isAction(action, 'FEATURED_IMAGE_REMOVE_FAILURE')) return { ...slot, removing: false };
  if (isAction(action, 'FEATURED_IMAGE_SET_EXISTING'))
    return {
      ...slot,
      loading: false,
      removing: false,
      error: null,
      image: existing(action.featuredImageObject),
    };
  return slot;
}

/**
 * All groups share one slot: ids 5 and 9 both give 'group', while null, undefined, 0 and an empty
 * id give 'activity'.
 */
export const slotOf = (groupId: Id | null | undefined) => (groupId ? 'group' : 'activity');

export function featuredImage(
  state: FeaturedImageState | undefined = initial,
  action: AnyAction,
): FeaturedImageState {
  if (resets.has(action.type)) return initial;
  const key = slotOf(action.group_id as Id | undefined);
  const slot = reduceSlot(state[key], action);
  // reduceSlot hands back the same slot for actions it doesn't know. Keeping the state object then
  // spares subscribers a needless change.
  return slot === state[key] ? state : { ...state, [key]: slot };
}

export const getFeaturedImage = (state: RootState, groupId: Id | null | undefined): FeaturedImageSlot =>
  state.featuredImage[slotOf(groupId)];
