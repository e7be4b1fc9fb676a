import { getExternalCodeSetup } from '@/hooks/registry';

/** Values of activity records, as the site sends and expects them. */
export const ActivityStatus = { scheduled: 'scheduled', published: 'published' } as const;
export const PinStatus = { pin: 'pin', unpin: 'unpin' } as const;
export const MuteStatus = { mute: 'mute', unmute: 'unmute' } as const;
export const CloseCommentStatus = { close: 'close', open: 'open' } as const;

export type PinAction = keyof typeof PinStatus;
export type MuteAction = keyof typeof MuteStatus;
export type CloseCommentAction = keyof typeof CloseCommentStatus;

export const BuddyPressScopes = Object.freeze({
  justMe: 'just-me',
  friends: 'friends',
  groups: 'groups',
  favorites: 'favorites',
  mentions: 'mentions',
  following: 'following',
  unanswered: 'unanswered',
} as const);

export const RawActivities = Object.freeze({ scheduled: ActivityStatus.scheduled } as const);

export const BuddyPressComponents = {
  xprofile: 'xprofile',
  settings: 'settings',
  friends: 'friends',
  messages: 'messages',
  activity: 'activity',
  notifications: 'notifications',
  groups: 'groups',
  members: 'members',
  photos: 'photos',
} as const;

export const ActivityTypes = {
  newMember: 'new_member',
  newAvatar: 'new_avatar',
  updatedProfile: 'updated_profile',
  activityUpdate: 'activity_update',
  activityComment: 'activity_comment',
  friendshipAccepted: 'friendship_accepted',
  friendshipCreated: 'friendship_created',
  createdGroup: 'created_group',
  joinedGroup: 'joined_group',
  groupDetailsUpdated: 'group_details_updated',
  bbpTopicCreate: 'bbp_topic_create',
  bbpReplyCreate: 'bbp_reply_create',
} as const;

export const GroupStatuses = { public: 'public', private: 'private', hidden: 'hidden' } as const;

/** The feeds that exist, each with a list of its own, as customers' code leaves them. "all" has no scope. */
export const filters: readonly string[] = getExternalCodeSetup().activitiesScreenApi.filter([
  'all',
  BuddyPressScopes.friends,
  BuddyPressScopes.favorites,
  BuddyPressScopes.groups,
  BuddyPressScopes.mentions,
  BuddyPressScopes.following,
  BuddyPressScopes.justMe,
  BuddyPressScopes.unanswered,
]);

export const defaultFilter = filters[0] ?? 'all';

/** The one finer choice is the topic; its options come from the site. */
export const subfilters: readonly string[] = [];
