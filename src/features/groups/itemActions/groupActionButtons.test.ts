/*
 * Checks which buttons a member gets for a group, depending on its status, his permissions and any
 * open invitation or request. Records go through `groupToViewModel` first, so the tests cover the
 * mapping as well as the conditions.
 */
import { t } from '@/config/languages/i18n';
import type { GroupRecord } from '@/records/groups';
import { groupToViewModel } from '@/store/viewModels/groups';

import { groupActionButtons } from './groupActionButtons';

/**
 * A selected profile type opens a private group for joining directly, so the case below expects
 * 'join' in place of 'requestMembership'.
 */
const admitted = {
  types: ['gardener-type'],
  member_type_join: [{ name: 'gardener-profile-type', selected: true }],
};
const open: Partial<GroupRecord> = { id: 5, status: 'public', can_join: true };
/**
 * Differs from `open` in its status alone, so a different result is due to that.
 */
const closed: Partial<GroupRecord> = { ...open, status: 'private' };
/**
 * Several cases pass {} instead: a missing permission still allows answering an invitation, but
 * not asking for membership.
 */
const may = { can_join_group: true };

test.each([
  ['a public group', open, may, ['join']],
  ['a public group that lets nobody in', { ...open, can_join: false }, may, []],
  ['a private group', closed, may, ['requestMembership']],
  ['a private group, without a word about joining', closed, {}, []],
  ['a private group that admits the profile type', { ...closed, group_type: admitted }, may, ['join']],
  ['a pending request', { ...closed, request_id: 8 }, may, ['cancelMembershipRequest']],
  [
    'an invitation, also with a request',
    { ...closed, invite_id: 9, request_id: 8 },
    may,
    ['acceptInvite', 'cancelInvite'],
  ],
  [
    'an invitation, without a word about joining',
    { ...closed, invite_id: 9 },
    {},
    ['acceptInvite', 'cancelInvite'],
  ],
  ['nobody who may not join', { ...closed, invite_id: 9 }, { can_join_group: false }, []],
  ['a member', { ...closed, is_member: true }, may, ['leave']],
])('%s offers what is possible', (_name, record, permissions, expected) => {
  const group = groupToViewModel(t, record);
  // `can_subscribed` is left out, so no subscribe button comes up and a member gets 'leave' alone.
  const buttons = groupActionButtons({ group, permissions });
  expect(buttons.map(({ label }) => label?.replace('group:', ''))).toEqual(expected);
});

test('the only organiser can’t leave', () => {
  const record = { ...open, is_member: true, is_admin: true, creator_id: 3 };
  // Asks the validation of the first button, which is 'leave' here, as the member can't join again
  // and nothing is offered to subscribe to.
  const isFree = (plural: string) => {
    const group = groupToViewModel(t, { ...record, plural_role: plural }, 3);
    return groupActionButtons({ group, permissions: may })[0]?.onPressValidation?.isValid?.(group);
  };
  // The singular role name stands for a single organiser and must block leaving; the plural means
  // that there are others.
  expect([isFree('Organizer'), isFree('Organizers')]).toEqual([false, true]);
});
