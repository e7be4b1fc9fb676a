/*
 * Works out which attachments a message may carry from the group's flags, the member's permissions
 * and the site's settings. messageRights serves conversations, groupMessageRights messages
 * addressed to a group's members. Both build a new object with each call, so a selector returning
 * it needs a comparison by content, such as shallowEqual.
 */
import { getGroupsMap } from '@/kits/groups/groupsCache';
import type { Thread } from '@/kits/messages/records';
import { memberHasPermission, Permissions } from '@/kits/people/permissions';
import type { GroupRecord } from '@/records/groups';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import type { RootState } from '@/store/state';

export interface AttachmentRights {
  photosEnabled: boolean;
  videosEnabled: boolean;
  docsEnabled: boolean;
  gifsEnabled: boolean;
}

/** What may go with a message: a group decides for its conversation, the site for all others. */
export function messageRights(state: RootState, thread: Thread | undefined): AttachmentRights {
  const settings = getPlatformSettings(state);
  // If the cache has no group under this key, the thread is treated like any other and the rules
  // further down apply.
  const group = thread ? getGroupsMap(state).get(String(thread.is_group)) : undefined;
  if (group)
    return {
      photosEnabled: Boolean(group.create_media),
      videosEnabled: Boolean(group.create_video),
      docsEnabled: Boolean(group.create_document),
      gifsEnabled: Boolean(settings[Settings.ENABLE_GROUP_ACTVITY_GIFS]),
    };
  const has = memberHasPermission(state);
  // A permission that is known wins over the setting: false with the setting on gives false, while
  // undefined with it on gives true.
  const may = (granted: boolean | undefined, setting: unknown) => granted ?? Boolean(setting);
  return {
    photosEnabled: may(has(Permissions.canCreateMessageMedia), settings[Settings.ENABLE_MESSAGES_MEDIA]),
    videosEnabled: may(has(Permissions.canCreateMessageVideo), settings[Settings.ENABLE_MESSAGES_VIDEO]),
    docsEnabled: may(has(Permissions.canCreateMessageDocument), settings[Settings.ENABLE_MESSAGES_DOCS]),
    gifsEnabled: Boolean(settings[Settings.ENABLE_MESSAGES_GIFS]),
  };
}

/** For a message to a group's members both have to agree. */
export function groupMessageRights(state: RootState, group: Partial<GroupRecord>): AttachmentRights {
  // An empty group, which the writing page passes when it has none, leaves at most GIFs allowed.
  const settings = getPlatformSettings(state);
  return {
    photosEnabled: Boolean(group.create_media && settings[Settings.ENABLE_GROUP_MEDIA]),
    videosEnabled: Boolean(group.create_video && settings[Settings.ENABLE_GROUP_VIDEO]),
    docsEnabled: Boolean(group.create_document && settings[Settings.ENABLE_GROUP_DOCS]),
    gifsEnabled: Boolean(settings[Settings.ENABLE_GROUP_ACTVITY_GIFS]),
  };
}
