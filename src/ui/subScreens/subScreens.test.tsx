/*
 * Checks the two builders that turn a screen's props into those of a member's or a group's
 * sub-screen. Each builder takes its options first and then the screen's props, and the tests read
 * the title, the group and the header's left side from the result. `screen` makes the props, and
 * `textOf` draws a node within the app to get at its text.
 */
import type { ReactNode } from 'react';

import type { Translate } from '@/common/text';
import { globalStyle } from '@/config/theme/globalStyle';
import { createSimpleStore } from '@/store/configureStore';
import { renderInApp } from '@/testing/renderInApp';

import { buildGroupSubscreenProps } from './buildGroupSubscreenProps';
import { buildProfileSubscreenProps } from './buildProfileSubscreenProps';
import type { SubScreenProps } from './subScreenProps';

const { global } = globalStyle(createSimpleStore({}).getState().config.styles);
const t = ((key: string) => key) as Translate;
/**
 * The history has two entries, and both actions do nothing: the tests read what is drawn and press
 * no button.
 */
const navigation = { dispatch() {}, goBack() {}, getState: () => ({ routes: [1, 2] }) };

/**
 * `more` is spread last, so a test can add props or replace the ones given here.
 */
const screen = (params: SubScreenProps['route']['params'], more: Partial<SubScreenProps> = {}) => ({
  navigation,
  screenProps: { global, t },
  route: { params },
  ...more,
});

const textOf = (node: ReactNode) => renderInApp(node).container.textContent;

const maya = { profile_name: 'Maya' };
const rowers = { id: 3, name: 'Rowers' };

// Each row holds a name, the route's params, further props and the expected text. An empty text
// fits both a button without a label and no button at all. The first two rows differ only in
// `fromDeepLinking`, so it is that flag which takes the member's name away.
test.each([
  ['a member’s tab', { fromProfile: true, user: maya }, {}, 'Maya'],
  ['one that a link opened', { fromProfile: true, fromDeepLinking: true, user: maya }, {}, ''],
  ['one from elsewhere', { user: maya }, {}, 'common:back'],
  ['one without', { user: maya }, { hideBackButton: true }, ''],
  ['a bottom tab', { isMainNavigator: true }, {}, ''],
])('the way back from %s', (_, params, more, label) => {
  const { headerProps } = buildProfileSubscreenProps({})(screen(params, more));
  expect(textOf(headerProps.getHeaderLeft())).toBe(label);
});

test('a group from a link is made readable, and named by the way back', () => {
  const params = { group: rowers, isDeeplinkNavigation: true };
  const { group, headerProps } = buildGroupSubscreenProps({})(screen(params));
  expect(group).toMatchObject({ id: 3, title: 'Rowers' });
  expect(textOf(headerProps.getHeaderLeft())).toBe('Rowers');
  // With the same params, a label from the options goes before the group's name.
  const labelled = buildGroupSubscreenProps({ backLabel: 'common:back' })(screen(params));
  expect(textOf(labelled.headerProps.getHeaderLeft())).toBe('common:back');
});

// `named` has a title in both places, `untitled` only in its route. For members the option wins,
// then the route, even over the screen's own prop; for groups that prop wins, and an option still
// goes before the route. `showTitle: false` empties the title though the route has one.
test('members’ tabs are named by the options, groups’ by the screen', () => {
  const named = screen({ screenTitle: 'Route' }, { screenTitle: 'Screen' });
  const untitled = screen({ screenTitle: 'Route' });
  expect(buildProfileSubscreenProps({ screenTitle: 'Option' })(named).screenTitle).toBe('Option');
  expect(buildProfileSubscreenProps({})(named).screenTitle).toBe('Route');
  expect(buildGroupSubscreenProps({})(named).screenTitle).toBe('Screen');
  expect(buildGroupSubscreenProps({ screenTitle: 'Option' })(untitled).screenTitle).toBe('Option');
  expect(buildGroupSubscreenProps({ showTitle: false })(untitled).screenTitle).toBe('');
});
