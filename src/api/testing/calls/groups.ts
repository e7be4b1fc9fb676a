/*
 * Pairs each group method of the client with one example call and the request that should come of
 * it: verb and path in `sends`, and a body where one is expected. Bodies take the three forms the
 * recorder yields: an object for JSON, a string for form text, and a list for the parts of a
 * multipart form.
 */
import { type Calls, picture, signed } from '../call';

/**
 * `satisfies` checks the entries against `Calls` but keeps their own keys. Ids differ within a
 * call so that swapped arguments show: `joinGroup` with 12 and 5 must give `groups/12` and
 * `user_id=5`.
 */
export const groupsCalls = {
  fetchGroup: {
    args: ['token', { _embed: true }, 3, '42', '1.0'],
    sends: 'GET fenwix/v1/groups/3?_embed=true',
    headers: signed,
    checks: 'record',
  },
  updateGroupsSettings: {
    args: [3, { name: 'Tea' }, 'edit-details'],
    sends: 'POST fenwix/v1/groups/3/settings',
    body: { fields: { name: 'Tea' }, nav: 'edit-details' },
    checks: 'record',
  },
  editGroupGeneral: {
    args: [{ id: 9, name: 'Tea' }],
    sends: 'POST fenwix/v1/groups/9',
    body: { name: 'Tea' },
  },
  deleteGroup: {
    args: [3, true],
    sends: 'DELETE fenwix/v1/groups/3',
    body: { delete_group_forum: true },
    checks: 'record',
  },
  joinGroup: {
    args: ['token', 12, 5],
    sends: 'POST fenwix/v1/groups/12/members?_embed=true',
    body: 'user_id=5&group_id=12',
    checks: 'record',
  },
  leaveGroup: {
    args: ['token', 12, 5],
    sends: 'DELETE fenwix/v1/groups/12/members/5?_embed=true',
    checks: 'record',
  },
  updateGroupMember: {
    args: [{ groupId: 3, memberId: 5, act: 'ban' }],
    sends: 'POST fenwix/v1/groups/3/members/5',
    body: { action: 'ban' },
  },
  uploadGroupImage: {
    args: ['token', 3, picture],
    sends: 'POST fenwix/v1/groups/3/avatar',
    body: ['action=bp_avatar_upload', 'file=image.jpg (image/jpg)'],
  },
  uploadGroupCover: {
    args: ['token', 3, picture],
    sends: 'POST fenwix/v1/groups/3/cover',
    body: ['action=bp_cover_image_upload', 'file=image.jpg (image/jpg)'],
  },
  groupInviteModify: { args: [9, 'delete'], sends: 'DELETE fenwix/v1/groups/invites/9' },
  groupRequestModify: { args: [9, 'put'], sends: 'PUT fenwix/v1/groups/membership-requests/9?_embed=1' },
} satisfies Calls;
