/*
 * Checks which manage buttons an organiser is offered for members of different standing, and that
 * others are offered none.
 */
import { memberToViewModel } from '@/store/viewModels/members';

import { groupMemberManageActionButtons } from './memberActionButtons';

const ordinary = { isAdmin: false, isMod: false, isBanned: false };

test.each([
  ['a member', {}, ['ban', 'promote_admin', 'promote_mod', 'remove']],
  ['a banned one', { isBanned: true }, ['unban', 'remove']],
  ['a moderator', { isMod: true }, ['ban', 'promote_admin', 'demote_member', 'remove']],
  ['another organiser', { isAdmin: true }, ['demote_member']],
  ['a banned organiser', { isAdmin: true, isBanned: true }, ['unban']],
])('what an organiser can do with %s', (_, role, actions) => {
  // The later spreads win: each case starts with all flags false and raises its own.
  const member = { ...memberToViewModel({ id: 4 }, undefined, false), ...ordinary, ...role };
  const labels = (isOrganiser: boolean) =>
    groupMemberManageActionButtons({ groupId: 1, group: { is_admin: isOrganiser }, member }).map(
      ({ label }) => label,
    );
  // toEqual compares the order too, so moving an entry in the icons table breaks these cases.
  expect(labels(true)).toEqual(actions.map(action => `group:${action}`));
  // The same member gives no buttons once the viewer isn't an organiser.
  expect(labels(false)).toEqual([]);
});
