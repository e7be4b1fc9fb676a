import { isUserAdmin } from '@/kits/groups/rights';
import { memberHasPermission, Permissions } from '@/kits/people/permissions';
import type { GroupRecord } from '@/records/groups';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import type { RootState } from '@/store/state';

import { type ComposerParams, isOnComment } from './params';

export interface PostRights {
  photosEnabled: boolean;
  videosEnabled: boolean;
  gifsEnabled: boolean;
  docsEnabled: boolean;
  pollEnabled: boolean;
  mayFeatureImage: boolean;
  maySchedule: boolean;
}

interface Target {
  params: ComposerParams;
  isInGroup: boolean;
  group: GroupRecord | null;
}

/** What a comment may carry: the post that it belongs to can take kinds away. */
function profileRights(state: RootState, { commentAttachmentPermissions: comment = {} }: ComposerParams) {
  const settings = getPlatformSettings(state);
  const has = memberHasPermission(state);
  const may = (granted: boolean | undefined, setting: unknown) => granted ?? Boolean(setting);
  return {
    photosEnabled:
      comment.uploadMedia !== false &&
      may(has(Permissions.canCreateMedia), settings[Settings.ENABLE_PROFILE_PHOTO_UPLOADS]),
    videosEnabled:
      comment.uploadVideo !== false &&
      may(has(Permissions.canCreateVideo), settings[Settings.ENABLE_PROFILE_VIDEO_UPLOADS]),
    docsEnabled:
      comment.uploadDoc !== false &&
      may(has(Permissions.canCreateDocument), settings[Settings.ENABLE_PROFILE_DOCS]),
    gifsEnabled: comment.uploadGif !== false && Boolean(settings[Settings.ENABLE_PROFILE_ACTIVITY_GIFS]),
  };
}

function groupRights(state: RootState, group: GroupRecord | null) {
  const settings = getPlatformSettings(state);
  const is = (setting: (typeof Settings)[keyof typeof Settings]) => Boolean(settings[setting]);
  const gifsEnabled = is(Settings.ENABLE_GROUP_ACTVITY_GIFS);
  if (!group)
    return {
      photosEnabled: is(Settings.ENABLE_GROUP_MEDIA),
      videosEnabled: is(Settings.ENABLE_GROUP_VIDEO),
      docsEnabled: is(Settings.ENABLE_GROUP_DOCS),
      gifsEnabled,
    };
  return {
    photosEnabled: Boolean(group.create_media),
    videosEnabled: Boolean(group.create_video),
    docsEnabled: Boolean(group.create_document),
    gifsEnabled,
  };
}

/** Scheduling belongs to new posts and to those that wait already. */
function maySchedule(state: RootState, { params, group }: Target): boolean {
  const { editingActivity } = params;
  if (editingActivity && !editingActivity.isSchedulePost) return false;
  if (!getPlatformSettings(state)[Settings.ENABLE_ACTIVITY_SCHEDULE]) return false;
  return group ? group.can_schedule === true : isUserAdmin(state.user.userObject);
}

/**
 * Whether a date that was chosen goes along to the place where the post goes now. A post that waits already keeps its
 * date, else it would go out at once; of a group that isn't loaded yet nobody knows.
 */
export function mayWaitThere(state: RootState, { params, isInGroup, group }: Target): boolean {
  if (params.editingActivity) return true;
  if (group) return group.can_schedule !== false;
  return isInGroup || isUserAdmin(state.user.userObject);
}

function mayFeatureImage(state: RootState, group: GroupRecord | null): boolean {
  if (!group?.id) return isUserAdmin(state.user.userObject);
  const isOn = getPlatformSettings(state)[Settings.ENABLE_ACTIVITY_POST_FEATURED_IMAGE];
  return Boolean(isOn && (group.is_admin || group.is_mod));
}

const mayCreatePoll = (state: RootState, { isInGroup, group }: Target): boolean =>
  Boolean(isInGroup ? group?.can_create_poll : memberHasPermission(state)(Permissions.canCreatePoll));

/** What the member may put into the post, there where it goes. */
export const getPostRights = (state: RootState, target: Target): PostRights => ({
  ...(target.isInGroup ? groupRights(state, target.group) : profileRights(state, target.params)),
  ...(isOnComment(target.params)
    ? { pollEnabled: false, mayFeatureImage: false, maySchedule: false }
    : {
        pollEnabled: mayCreatePoll(state, target),
        mayFeatureImage: mayFeatureImage(state, target.group),
        maySchedule: maySchedule(state, target),
      }),
});
