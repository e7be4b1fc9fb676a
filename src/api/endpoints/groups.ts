import type { Id } from '@/common/records';
import type {
  DeletedRecord,
  DetailsRecord,
  FormAnswerRecord,
  FormFieldRecord,
  NavTabRecord,
} from '@/records/common';
import type {
  GroupInviteRecord,
  GroupMembershipRecord,
  GroupRecord,
  GroupRequestRecord,
  GroupTypeRecord,
} from '@/records/groups';
import type { AvatarAnswerRecord, CoverAnswerRecord, GroupMemberRecord } from '@/records/members';

import { type Query, type QueryWith, type Token, community } from '../endpoint';
import { imageForm } from '../form';
import { formText } from '../formText';

interface MemberChange {
  groupId: Id;
  memberId: Id;
  act: string; // "promote", "demote", "ban", "unban"
  role?: string;
}

/** Groups, their members and settings, invitations and requests to join. */
export const groups = {
  fetchSocialGroupsFull: community.get<[query: Query]>('groups').listFull<GroupRecord>(),
  fetchSocialGroups: community.get<[query: Query]>('groups').list<GroupRecord>(),
  groupsDetails: community.get('groups/details').record<DetailsRecord>(),
  getGroupTypes: community.get('groups/types').list<GroupTypeRecord>(),
  fetchGroup: community
    .get('groups/:')
    .with((accessToken: Token, query: Query, groupId: Id, appId: string, appVersion: string) => ({
      ids: [groupId],
      data: query,
      as: { accessToken, appId, appVersion },
    }))
    .record<GroupRecord>(),
  socialGroupTabRequest: community.get<[groupId: Id]>('groups/:/detail').any<{ tabs: NavTabRecord[] }>(),
  groupsSettings: community
    .get<[groupId: Id, tab: string]>('groups/:/settings?nav=:')
    .list<FormFieldRecord>(),
  updateGroupsSettings: community
    .post('groups/:/settings')
    .with((groupId: Id, fields: object, tab: string) => ({ ids: [groupId], data: { fields, nav: tab } }))
    .record<FormAnswerRecord>('data', 'success', 'notices', 'error'),
  createGroup: community.post<[group: object]>('groups').record<GroupRecord>(),
  editGroupGeneral: community
    .post('groups/:')
    .with(({ id, ...changes }: QueryWith<'id'>) => ({ ids: [id], data: changes }))
    .record<GroupRecord>(),
  deleteGroup: community
    .delete('groups/:')
    .with((groupId: Id, isForumGone: boolean) => ({
      ids: [groupId],
      data: { delete_group_forum: isForumGone },
    }))
    .record<DeletedRecord<GroupRecord>>('deleted', 'previous'),

  joinGroup: community
    .post('groups/:/members?_embed=true')
    .with((_accessToken: Token, groupId: Id, userId: Id) => ({
      ids: [groupId],
      data: formText({ user_id: userId, group_id: groupId }),
    }))
    .record<GroupMembershipRecord>(),
  leaveGroup: community
    .delete('groups/:/members/:?_embed=true')
    .with((_accessToken: Token, groupId: Id, memberId: Id) => ({ ids: [groupId, memberId] }))
    .record<GroupMembershipRecord>(),
  updateGroupMember: community
    .post('groups/:/members/:')
    .with(({ groupId, memberId, act, role }: MemberChange) => ({
      ids: [groupId, memberId],
      data: { action: act, role },
    }))
    .done<GroupMemberRecord>(),
  fetchGroupMembersFull: community
    .get<[groupId: Id, query: Query]>('groups/:/members')
    .listFull<GroupMemberRecord>(),

  uploadGroupImage: community
    .post('groups/:/avatar')
    .with((_accessToken: Token, groupId: Id, uri: string) => ({
      ids: [groupId],
      data: imageForm('bp_avatar_upload', uri),
    }))
    .record<AvatarAnswerRecord>('full', 'thumb'),
  uploadGroupCover: community
    .post('groups/:/cover')
    .with((_accessToken: Token, groupId: Id, uri: string) => ({
      ids: [groupId],
      data: imageForm('bp_cover_image_upload', uri),
    }))
    .record<CoverAnswerRecord>('image'),
  getGroupPhoto: community.get<[groupId: Id]>('groups/:/avatar').record<AvatarAnswerRecord>(),
  getGroupCover: community.get<[groupId: Id]>('groups/:/cover').record<CoverAnswerRecord>(),
  deleteGroupPhoto: community.delete<[groupId: Id]>('groups/:/avatar').record<object>(),
  deleteGroupCover: community.delete<[groupId: Id]>('groups/:/cover').record<object>(),

  fetchGroupInvitesFull: community.get<[query: Query]>('groups/invites').listFull<GroupInviteRecord>(),
  groupInviteCreate: community
    .post<[invite: { group_id: Id; message?: string; user_id: readonly Id[] }]>('groups/invites/multiple')
    .list<GroupInviteRecord>(),
  groupInviteModify: community
    .delete('groups/invites/:')
    .with((inviteId: Id, method: 'put' | 'delete') => ({ ids: [inviteId], method }))
    .done<unknown>(),
  fetchGroupRequestsFull: community
    .get<[query: Query]>('groups/membership-requests')
    .listFull<GroupRequestRecord>(),
  fetchGroupRequests: community.get<[query: Query]>('groups/membership-requests').list<GroupRequestRecord>(),
  groupRequestCreate: community
    .post<[body: { group_id: Id }]>('groups/membership-requests?_embed=1')
    .record<GroupRequestRecord>(),
  groupRequestModify: community
    .delete('groups/membership-requests/:?_embed=1')
    .with((requestId: Id, method: 'put' | 'delete') => ({ ids: [requestId], method }))
    .record<GroupMembershipRecord>(),
};
