/*
 * Keeps what the site allows the signed-in member to do, and answers questions about single
 * permissions. A request marks the state as loading, a success replaces the whole set, and a
 * failure either empties it or leaves it, depending on the error code. memberHasPermission reads
 * the same data and is called in two steps, first with the state and then with a key.
 */
import { NO_INTERNET_ERROR_CODE } from '@/common/errors';
import type { MemberPermissionsRecord } from '@/records/members';
import { type AnyAction, isAction } from '@/store/actions';
import { withResets } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

/** What the site may grant a member. */
export const Permissions = {
  canCreateActivity: 'can_create_activity',
  canCreateGroup: 'can_create_group',
  canJoinGroup: 'can_join_group',
  canCreateMedia: 'can_create_media',
  canCreateVideo: 'can_create_video',
  canCreateDocument: 'can_create_document',
  canCreateForumMedia: 'can_create_forum_media',
  canCreateForumDocument: 'can_create_forum_document',
  canCreateForumVideo: 'can_create_forum_video',
  canCreateMessageMedia: 'can_create_message_media',
  canCreateMessageDocument: 'can_create_message_document',
  canCreateMessageVideo: 'can_create_message_video',
  canCreatePoll: 'can_create_poll',
} as const satisfies Record<string, keyof MemberPermissionsRecord>;

interface PermissionsState {
  data: MemberPermissionsRecord;
  loading: boolean;
  error: string | null;
}

declare module '@/store/state' {
  interface RootState {
    permissions: PermissionsState;
  }
}

/**
 * With empty data, memberHasPermission gives undefined for each key, which is falsy but can be
 * told from an explicit false.
 */
const initialPermissions: PermissionsState = { data: {}, loading: false, error: null };

/** After a refused request nothing counts as granted; one without an answer changes nothing. */
function reduce(state = initialPermissions, action: AnyAction): PermissionsState {
  // The data stays during a reload, so buttons that depend on a permission don't vanish while the
  // site is asked.
  if (isAction(action, 'PERMISSIONS_REQUEST')) return { ...state, loading: true, error: null };
  if (isAction(action, 'PERMISSIONS_REQUEST_SUCCESS'))
    return { ...state, loading: false, data: action.permissions };
  if (isAction(action, 'PERMISSIONS_REQUEST_FAILURE')) {
    const { error } = action;
    // After can_create_activity: true, NO_INTERNET_ERROR_CODE keeps it true, and 'rest_forbidden'
    // leaves {}.
    return { data: error === NO_INTERNET_ERROR_CODE ? state.data : {}, loading: false, error };
  }
  return state;
}

export const permissions = withResets(reduce);

export const memberHasPermission =
  ({ permissions: state }: Pick<RootState, 'permissions'>) =>
  (key: keyof MemberPermissionsRecord): boolean | undefined =>
    state.data[key];
