/*
 * Describes the requests about members: who they are, what their profiles hold, whom they know or
 * block, and what they have earned. An entry takes its arguments as they are or has a `with` that
 * sorts them into ids for the colons of the path, data, headers and, under `as`, the member and
 * app that the request speaks for. The last step names the kind of answer expected, in places with
 * the fields it is read for. Most entries go to the community routes; users come from WordPress,
 * badges from the app's routes, and presence starts at the root because its path can be replaced.
 */
import type { Id } from '@/common/records';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { FormBody } from '@/platform/http/types';
import type { DeletedRecord, DetailsRecord, NavTabRecord } from '@/records/common';
import type {
  AchievementRecord,
  AvatarAnswerRecord,
  CoverAnswerRecord,
  EmailInviteAnswerRecord,
  EmailInviteBody,
  EmailInviteRecord,
  FriendshipRecord,
  MemberActionRecord,
  MemberRecord,
  MemberTypeRecord,
  PointsRecord,
  PresenceRecord,
  RankRecord,
  UserRecord,
  ValueLabelRecord,
} from '@/records/members';
import type {
  BlockedMemberRecord,
  ReportAnswerRecord,
  ReportBody,
  ReportFormRecord,
} from '@/records/moderation';
import type {
  MemberSearchFormRecord,
  ProfileGroupRecord,
  ProfileSetRecord,
  ProfileUpdateRecord,
} from '@/records/profile';

import { type Query, type Token, app, community, root, wordpress } from '../endpoint';
import { imageForm } from '../form';
import type { HeaderValues } from '../request';

/**
 * Used as the first part of the path, so the value has to be the exact name in the plugin's
 * routes: 'gamipress' turns ':/v1/ranks' into 'gamipress/v1/ranks'. Achievements, ranks and points
 * all depend on it.
 */
type BadgePlugin = 'gamipress' | 'badgeos';

/**
 * What updateUser can change. It sends these fields twice over: spread into the body under their
 * own names, and the five switches again inside push_notification_settings under the names used
 * there. A new switch added here reaches the body by the spread, but gets into the nested object
 * only if updateUser maps it too. A switch left out is undefined in both places, which is not the
 * same as false.
 */
interface UserSettings {
  /**
   * Becomes `global` in the nested settings.
   */
  allNotifications?: boolean;
  /**
   * Becomes `manual_push_notification`.
   */
  manualNotifications?: boolean;
  /**
   * Becomes `new_topic`, while the switch for replies becomes `new_reply`.
   */
  newTopicNotifications?: boolean;
  newReplyNotifications?: boolean;
  /**
   * Becomes `forum_created`, the one name that doesn't follow the wording of its field.
   */
  newForumNotifications?: boolean;
  /**
   * No switch, so it travels only by the spread, as text that the caller has already put together.
   */
  wish_listed_courses?: string;
}

/**
 * Shared by getUser and, through asMemberOfNow, by getMember. The token comes last here, whereas
 * updateUser and fetchRanks take it first, so arguments can't be copied from one call to another:
 * (12, '5', '2.0', 't') gives ids [12] and `as` with accessToken 't', appId '5' and appVersion
 * '2.0'. It sets no data, which leaves asMemberOfNow free to add the time for 'me' without
 * overwriting anything. That function takes its type from this one, so a changed parameter list
 * here changes getMember too.
 */
const asMember = (userId: Id, appId?: string, appVersion?: string, accessToken?: Token) => ({
  ids: [userId],
  as: { accessToken, appId, appVersion },
});

/** Who asks for themselves gets the answer of now: caches on the way keep that of a former member. */
const asMemberOfNow: typeof asMember = (userId, ...signed) => ({
  ...asMember(userId, ...signed),
  ...(userId === 'me' && { data: { clearCache: Date.now() } }),
});

/** The directory, profiles, connections, presence, reports and blocks, invitations by e-mail, badges. */
export const members = {
  fetchMembersFull: community.get<[query: Query]>('members').listFull<MemberRecord>(),
  fetchMembers: community.get<[query: Query]>('members').list<MemberRecord>(),
  membersDetails: community.get<[query?: { type?: string }]>('members/details').record<DetailsRecord>(),
  fetchMembersAdvancedSearchForm: community.get('xprofile/search').record<MemberSearchFormRecord>(),
  getMember: community.get('members/:').with(asMemberOfNow).record<MemberRecord>(),
  getUser: wordpress.get('users/:').with(asMember).record<UserRecord>(),
  getUsers: wordpress.get<[query: Query]>('users').list<UserRecord>(),
  updateUser: wordpress
    .post('users/:')
    .with(
      (
        accessToken: Token,
        settings: UserSettings,
        userId: Id,
        appId: string,
        appVersion: string,
        headers?: HeaderValues,
      ) => ({
        ids: [userId],
        data: {
          ...settings,
          push_notification_settings: {
            global: settings.allNotifications,
            manual_push_notification: settings.manualNotifications,
            new_topic: settings.newTopicNotifications,
            new_reply: settings.newReplyNotifications,
            forum_created: settings.newForumNotifications,
          },
        },
        headers,
        as: { accessToken, appId, appVersion },
      }),
    )
    .record<UserRecord>(),

  getProfileTabs: community.get<[userId: Id]>('members/:/detail').record<{ tabs: NavTabRecord[] }>(),
  getProfileTypes: community.get('xprofile/types').list<MemberTypeRecord>(),
  getProfileDetails: app.get('core/v1/profile/details').record<object>(),
  xProfileFields: community.get<[query: Query]>('xprofile/groups').list<ProfileGroupRecord>(),
  xProfileFieldsEdit: community
    .post<[form: FormBody]>('xprofile/update')
    .record<ProfileUpdateRecord>('data', 'updated'),
  addRepeater: community
    .post<[fieldGroupId: Id]>('xprofile/repeater/:')
    .part<ProfileSetRecord, 'data'>('data'),
  deleteRepeater: community
    .delete<[fieldGroupId: Id, body: { fields: readonly Id[] }]>('xprofile/repeater/:')
    .part<ProfileSetRecord, 'data'>('data'),
  reorderRepeaters: community
    .post<[fieldGroupId: Id, form: FormBody]>('xprofile/repeater/order/:')
    .record<ProfileSetRecord>('data', 'error'),
  uploadProfileImage: community
    .post('members/:/avatar')
    .with((_accessToken: Token, userId: Id, uri: string) => ({
      ids: [userId],
      data: imageForm('bp_avatar_upload', uri),
    }))
    .record<AvatarAnswerRecord>('full', 'thumb'),
  uploadProfileCover: community
    .post('members/:/cover')
    .with((_accessToken: Token, userId: Id, uri: string) => ({
      ids: [userId],
      data: imageForm('bp_cover_image_upload', uri),
    }))
    .record<CoverAnswerRecord>('image'),
  getProfilePhoto: community.get<[userId: Id]>('members/:/avatar').record<AvatarAnswerRecord>(),
  deleteProfilePhoto: community.delete<[userId: Id]>('members/:/avatar').record<object>(),
  deleteProfileCover: community.delete<[userId: Id]>('members/:/cover').record<object>(),

  followMember: community
    .post<[userId: Id, body: { action: 'follow' | 'unfollow' }]>('members/action/:')
    .record<MemberActionRecord>('data'),
  fetchFriendRequests: community.get<[query: Query]>('friends').listFull<FriendshipRecord>(),
  friendRequestCreate: community
    .post<[body: { friend_id: Id; initiator_id: Id }]>('friends')
    .record<FriendshipRecord>(),
  friendRequestModify: community
    .delete('friends/:')
    .with((friendshipId: Id, method: 'put' | 'delete') => ({ ids: [friendshipId], method }))
    .done<unknown>(),
  removeFriend: community.delete<[body: { friend_id: Id }]>('friends').record<object>(),
  // The site may name an endpoint of its own for this, which is asked every few seconds.
  updateUserPresence: root
    .post('')
    .with((body: { ids: readonly Id[] }, path?: string) => ({
      path: path?.replace(/^\//, '') || 'wp-json/fenwix/v1/members/presence',
      data: body,
    }))
    .any<PresenceRecord[]>(),

  getReportCategories: community.get('moderation/report').list<ReportFormRecord>(),
  postReport: community
    .post<[report: ReportBody]>('moderation/report?_embed=true')
    .record<ReportAnswerRecord>('item_id', 'item_type'),
  getBlockedUsers: community.get<[query: Query]>('moderation?_embed=true').list<BlockedMemberRecord>(),
  blockUser: community
    .post<[body: { item_id: Id; type: 'user' }]>('moderation?_embed=true')
    .record<BlockedMemberRecord>(),
  unblockUser: community
    .delete<[moderationId: Id]>('moderation/:')
    .record<DeletedRecord<BlockedMemberRecord>>('deleted', 'previous'),

  getEmailInvites: community.get('invites').list<EmailInviteRecord>(),
  sendEmailInvite: community
    .post<[invite: EmailInviteBody]>('invites')
    .record<EmailInviteAnswerRecord>('data', 'failed', 'exists'),
  getEmailInvitesProfileTypes: community.get('invites/profile-type').list<ValueLabelRecord>(),
  revokeEmailInvite: community
    .delete<[inviteId: Id]>('invites/:')
    .record<DeletedRecord<EmailInviteRecord>>('deleted', 'previous'),

  getAchievements: app
    .get(':/v1/achievements')
    .with((query: Query, plugin: BadgePlugin) => ({
      ids: [plugin],
      data: { ...query, ...getExternalCodeSetup().axiosApi.achievementsParams },
    }))
    .list<AchievementRecord>(),
  fetchRanks: app
    .get(':/v1/ranks')
    .with((accessToken: Token, query: Query, appId: string, appVersion: string, plugin: BadgePlugin) => ({
      ids: [plugin],
      data: query,
      as: { accessToken, appId, appVersion },
    }))
    .list<RankRecord>(),
  fetchPoints: app
    .get(':/v1/points')
    .with((query: Query, plugin: BadgePlugin) => ({ ids: [plugin], data: query }))
    .list<PointsRecord>(),
};
