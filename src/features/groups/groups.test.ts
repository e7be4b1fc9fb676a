/**
 * @jest-environment ./site/testing/environment.ts
 */

import {
  requestGroupInviteSettings,
  updateGroupInviteSettings,
} from '@/features/settings/form/inviteSettingsActions';
import { register as registerSettings } from '@/features/settings/register';
import {
  groupJoinRequest,
  groupsRequested,
  navigateToGroup,
  socialGroupRequested,
} from '@/kits/groups/groupActions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { groupMembersRequested } from '@/kits/groups/memberActions';
import { groupRequestCreateRequest, groupRequestModifyRequest } from '@/kits/groups/requestActions';
import type { FormFieldRecord } from '@/records/common';
import { createMemberStore, type MemberStore } from '@/testing/memberStore';

import { getUserGroupInvites } from './invites/groupInvites';
import { fetchGroupInvites, groupInviteCreate, groupInviteModify } from './invites/inviteActions';
import { groupDeleteRequested, groupUpdateRequested } from './manage/manageActions';
import { profileGroupsRequested } from './profile/profileGroupActions';
import { register } from './register';
import { getMembers } from './single/members/groupMembers';
import { register as registerGroupScreen } from './single/register';

// The registrations run once, before any test creates a member's store.
register();
registerGroupScreen();
registerSettings();

const [maya, nia] = [3, 7];
const [boatShed, choir, rowing, oars] = [100_002, 100_003, 100_004, 100_005];

const groupIn = ({ store }: MemberStore, id: number) => getGroupsMap(store.getState()).get(String(id));
/**
 * Reads the store at every call; a state kept in a variable would still show what was there before
 * the next `ask`.
 */
const list = ({ store }: MemberStore) => store.getState().socialGroups;
const idsOf = (groups: readonly { id: number }[]) => groups.map(({ id }) => id);

test('the directory comes page by page, and a search replaces it', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  // Without `refresh` the next page is asked for; with it the list starts again.
  const load = (refresh?: boolean, term?: string) =>
    member.ask(groupsRequested('all', null, refresh, term), 'GROUPS_FETCH_SUCCESS');
  await load(true);
  // The count is the total that the site reports, not the length of the first page, which holds at
  // most 7 ids.
  expect(list(member).all).toMatchObject({ isLastPage: false, count: 14, loadingState: 'idle' });
  await load();
  await load();
  expect(list(member).all.isLastPage).toBe(true);
  // A set drops duplicates, so a size of 14 shows that the pages brought 14 different groups.
  expect(list(member).all.ids.toSet().size).toBe(14);
  await load(true, 'choir');
  // The found group alone is left: a search with refresh must replace the 14 ids, not add to them.
  expect(list(member).all.ids.toArray()).toEqual([choir]);
});

test('a member joins and leaves; a hidden group is gone with the membership', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'ben');
  // The personal list has to be loaded first, or there would be no count from the site to compare
  // with.
  await member.ask(groupsRequested('personal', null, true), 'GROUPS_FETCH_SUCCESS');
  const { count } = list(member).personal;
  await member.ask(groupJoinRequest(oars, 'join_group'), 'SOCIAL_GROUP_JOIN_SUCCESS');
  expect(groupIn(member, oars)).toMatchObject({ is_member: true, role: 'Member' });
  await member.ask(groupJoinRequest(rowing, 'leave_group'), 'SOCIAL_GROUP_JOIN_SUCCESS');
  expect(groupIn(member, rowing)?.is_member).toBe(false);
  // Joining doesn't touch the count and leaving takes one off, so one join and one leave end at
  // `count - 1`, not at `count`.
  expect(list(member).personal.count).toBe(count - 1);
  await member.ask(groupJoinRequest(choir, 'leave_group'), 'SOCIAL_GROUP_JOIN_SUCCESS');
  // Contrast with the group left before, whose record stays in the cache with `is_member` false.
  expect(groupIn(member, choir)).toBeUndefined();

  // Another one that has become hidden: some sites refuse, as if it were there.
  const answer = { status: 403, code: 'bp_rest_authorization_required' };
  await site.control.fault({ match: { path: `fenwix/v1/groups/${oars}` }, times: 1, answer });
  await member.ask(socialGroupRequested(oars), 'SOCIAL_GROUP_REQUEST_FAILURE');
  // The member had joined this group above, so its record was cached; the refusal must have
  // removed it.
  expect(groupIn(member, oars)).toBeUndefined();

  // The only organiser can't go: nothing changes, and the toast has its words.
  await member.ask(groupJoinRequest(boatShed, 'leave_group'), 'SOCIAL_GROUP_JOIN_FAILURE');
  // The failure must both end the loading flag and keep the site's words.
  expect(list(member)).toMatchObject({ joinLoading: false, joinError: 'A group needs an organiser.' });
});

test('who joins or leaves again, since the answer got lost, has done it', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'ben');
  // The order counts: leaving in the second round relies on the membership gained in the first.
  for (const action of ['join_group', 'leave_group'] as const) {
    // The member segment is optional, so one pattern fits the request for joining and the one for
    // leaving.
    const match = { path: `fenwix/v1/groups/${oars}/members/:member?` };
    // The change is carried out but its answer is cut off. As the fault strikes once, the second
    // attempt gets through.
    await site.control.fault({ match, times: 1, answer: { cut: 'before' }, done: true });
    await member.ask(groupJoinRequest(oars, action), 'SOCIAL_GROUP_JOIN_FAILURE');
    // The site has already done what is asked, and the repeated request must still end in success.
    await member.ask(groupJoinRequest(oars, action), 'SOCIAL_GROUP_JOIN_SUCCESS');
    expect(groupIn(member, oars)?.is_member).toBe(action === 'join_group');
  }
});

test('a private group is asked for membership, and the request taken back', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'nia');
  await member.ask(groupRequestCreateRequest(boatShed), 'GROUP_REQUEST_CREATE_SUCCESS');
  // A missing record becomes 0, so the next check fails plainly instead of comparing undefined.
  const requestId = groupIn(member, boatShed)?.request_id ?? 0;
  expect(requestId).toBeGreaterThan(0);
  const cancel = groupRequestModifyRequest('cancel', boatShed, requestId);
  await member.ask(cancel, 'GROUP_REQUEST_MODIFY_SUCCESS');
  expect(groupIn(member, boatShed)?.request_id).toBe(0);
  // The same action again: the request is no longer there, so taking it back a second time has to
  // fail.
  await member.ask(cancel, 'GROUP_REQUEST_MODIFY_FAILURE');
  // A failure must clear its entry too, or the request would seem to be in progress for ever.
  expect(member.store.getState().groupRequests.modifyLoading.size).toBe(0);
});

test('an invitation is sent, found on the own profile, and accepted', async () => {
  const site = await startSite();
  const sender = await createMemberStore(site.url, 'maya');
  await sender.ask(groupInviteCreate(choir, 'Sing with us', [nia]), 'GROUP_INVITE_CREATE_SUCCESS');
  const receiver = await createMemberStore(site.url, 'nia');
  // A function, because the invitations are read once before accepting and once after.
  const received = () => getUserGroupInvites(receiver.store.getState(), 'pendingGroups', nia);
  await receiver.ask(
    fetchGroupInvites({ filter: 'pendingGroups', userId: nia }, true),
    'GROUP_INVITES_FETCH_SUCCESS',
  );
  const [invite] = received();
  expect(invite).toMatchObject({ group_id: choir, message: { raw: 'Sing with us' } });
  await receiver.ask(groupInviteModify('accept', choir, invite?.id ?? 0), 'GROUP_INVITE_MODIFY_SUCCESS');
  // An accepted invitation leaves the pending list without a new fetch.
  expect(received()).toEqual([]);

  const mine = profileGroupsRequested('my-groups', null, true, '', nia);
  await receiver.ask(mine, 'PROFILE_GROUPS_FETCH_SUCCESS');
  const { ids } = receiver.store.getState().profileGroups['my-groups'];
  // Lists per owner are keyed by strings, hence the conversion of the member's id.
  expect(ids.get(String(nia))?.toArray()).toEqual([choir]);
});

test('a member whom only connections may invite isn’t offered to others', async () => {
  const site = await startSite();
  const inviter = await createMemberStore(site.url, 'maya');
  const offered = async () => {
    // The refresh makes the second search replace the first; otherwise the member found earlier
    // could remain in the list.
    const search = groupMembersRequested('invite', null, true, 'nia', choir, true);
    await inviter.ask(search, 'GROUP_MEMBERS_FETCH_SUCCESS');
    return idsOf(getMembers(inviter.store.getState(), 'invite', choir).toArray());
  };
  // This first result gives the later absence its meaning: the member can be found before the
  // setting changes.
  expect(await offered()).toContain(nia);

  const member = await createMemberStore(site.url, 'nia');
  const answer = await member.ask(requestGroupInviteSettings(), 'GROUP_INVITE_SETTINGS_FETCH_SUCCESS');
  const [field] = answer.response as FormFieldRecord[];
  expect(field).toMatchObject({ type: 'checkbox', value: false });
  // The field's name is taken from the site's own form rather than written down here.
  const fields = { [field?.name ?? '']: true };
  await member.ask(updateGroupInviteSettings({ fields }), 'GROUP_INVITE_SETTINGS_UPDATE_SUCCESS');
  expect(await offered()).not.toContain(nia);
});

test('a group is created, renamed and deleted; who has asked hears of it', async () => {
  const site = await startSite();
  const member = await createMemberStore(site.url, 'maya');
  // Collects what the callback receives, to show how often it was called as well as with what.
  const heard: unknown[] = [];
  const tell = (id?: unknown) => void heard.push(id);
  const data = { name: 'Sea Shanties', description: '' };
  await member.ask(
    groupUpdateRequested('create', data, undefined, undefined, tell),
    'SOCIAL_GROUP_TAB_REQUEST_SUCCESS',
  );
  const { created, updated } = member.store.getState().singleGroup;
  expect(updated).toBe(false);
  // Equality with a list of one shows that the caller was told exactly once, with the new group's
  // id.
  expect(heard).toEqual([created]);
  const id = Number(created);
  expect(groupIn(member, id)).toMatchObject({ name: 'Sea Shanties', creator_id: maya, is_admin: true });

  // Editing uses the names of the form's fields, unlike the plain `name` and `description` used
  // for creating.
  const fields = { 'group-name': 'Shanties', 'group-desc': 'With a chorus' };
  // Waits for the record, not for the update: saving an existing tab makes the epic fetch the
  // group again, and the cache has the new name after that.
  await member.ask(groupUpdateRequested('edit-details', fields, id), 'SOCIAL_GROUP_REQUEST_SUCCESS');
  expect(groupIn(member, id)).toMatchObject({ name: 'Shanties', description: { raw: 'With a chorus' } });

  await member.ask(groupDeleteRequested(id, false, tell), 'GROUP_DELETE_SUCCESS');
  expect(groupIn(member, id)).toBeUndefined();
  // The id stands alone and the deletion has emptied the cache, so opening the group asks for its
  // record, and the site no longer has it.
  await member.ask(navigateToGroup({ id }), 'SOCIAL_GROUP_REQUEST_FAILURE');
});
