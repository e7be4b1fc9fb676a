/*
 * Checks which buttons a visitor finds in the group's header, by the names a screen reader would
 * give them. Each case turns a few record fields into a view model, renders the default buttons
 * for someone logged in and compares the names in order. Handlers do nothing, as no button is
 * pressed.
 */
import { screen } from '@testing-library/react';

import type { Translate } from '@/common/text';
import { globalStyle } from '@/config/theme/globalStyle';
import type { GroupRecord } from '@/records/groups';
import { createSimpleStore } from '@/store/configureStore';
import { noNavigation } from '@/testing/navigation';
import { renderInApp } from '@/testing/renderInApp';

import { extendGroupViewModel } from '../groupModel';
import { DefaultGroupHeaderButton } from './GroupHeaderButtons';

const { global, colors } = globalStyle(createSimpleStore({}).getState().config.styles);
/**
 * Gives back the key itself, so the expected names are keys and do not depend on a language.
 */
const t = ((key: string) => key) as Translate;
const nothing = () => {};
/**
 * One action is enough to get past the short form of the header, which shows nothing but the way
 * to the about screen.
 */
const leave = [{ label: 'group:leave', doFunction: nothing }];
/**
 * The selected profile type lets its members join a private group directly, without a request.
 */
const byType = { types: ['cook-type'], member_type_join: [{ name: 'cook-profile-type', selected: true }] };

// Each case has a name, the record's fields, the props that differ from the defaults, and the
// expected buttons without the last one.
test.each<
  [string, Partial<GroupRecord>, { canJoin?: boolean; canInvite?: boolean; actions?: typeof leave }, string[]]
>([
  ['a member', { is_member: true, role: 'Member' }, { actions: leave }, ['Member, common:options']],
  [
    'one who may invite',
    { is_member: true, role: 'Member' },
    { actions: leave, canInvite: true },
    ['Member, common:options', 'group:invite'],
  ],
  ['whoever may join', {}, { canJoin: true }, ['group:join']],
  ['a stranger to a private group', { status: 'private' }, { actions: leave }, ['group:requestMembership']],
  [
    'one who has asked',
    { status: 'private', request_id: 5 },
    { actions: leave },
    ['group:cancelMembershipRequest'],
  ],
  [
    'one who is invited',
    { status: 'private', invite_id: 5 },
    { actions: leave },
    ['group:requestMembership'],
  ],
  ['one of an admitted type', { status: 'private', group_type: byType }, { actions: leave }, ['group:join']],
  ['whoever can do nothing', {}, {}, []],
])('what %s sees', (_, record, { canJoin = false, canInvite = false, actions = [] }, names) => {
  const group = extendGroupViewModel(
    { id: 1, name: 'Choir', ...record },
    { subscribe: nothing, navigateToForum: nothing },
  );
  renderInApp(
    <DefaultGroupHeaderButton
      group={group}
      filteredActions={actions}
      canJoin={canJoin}
      canInvite={canInvite}
      joinGroup={nothing}
      joinGroupLoading={false}
      deleteJoinRequest={nothing}
      deleteJoinLoading={false}
      navigation={noNavigation}
      global={global}
      colors={colors}
      t={t}
    />,
    { auth: { isLoggedIn: true } } as never,
  );
  // Buttons with an icon alone, and the role with its options, are named by their aria-label; the
  // others by their text.
  const shown = screen
    .getAllByRole('button')
    .map(button => button.getAttribute('aria-label') ?? button.textContent);
  // The way to the about screen is expected last in each case, so the table leaves it out.
  expect(shown).toEqual([...names, 'groups:infoTitle']);
});
