/*
 * Feeds small site menus to buildMenu and checks the tabs, header actions, More sections and
 * routes that come back. The helper build fills in a signed-in member and an empty menu, so a case
 * states just what differs, and tabsOf reduces the result to the tab keys. Items get their ids
 * from one counter shared by the module, so they stay distinct, and the tests compare items and
 * route names instead of ids. Route names are spelled out in full, which makes the numbering by
 * position part of what is checked.
 */
import type { RouteMap } from '@/hooks/apis/navigationApi';
import type { MenuItemRecord, MenuRecord } from '@/records/settings';

import type { Screen } from '../screenRegistry';
import { buildMenu } from './menuBuild';

const screen = (() => null) as Screen;
/**
 * Used by default for both `screens` and `routes`. MessagesScreen is absent because buildMenu
 * takes such screens from menuMap.
 */
const routes: RouteMap = Object.fromEntries(
  ['BlockScreen', 'PageScreen', 'MoreScreen', 'GroupsScreen'].map(name => [name, { screen }]),
);
const menuMap: RouteMap = {
  groups: { screen, routeName: 'GroupsScreen' },
  messages: { screen, routeName: 'MessagesScreen' },
  notifications: { screen, routeName: 'NotificationsScreen' },
  fx_logged_in_view: { screen, routeName: 'ProfileXprofile', params: { isOwnAccount: true } },
};

let id = 0;
const item = (object: string, more?: Partial<MenuItemRecord>): MenuItemRecord => ({
  id: ++id,
  label: object,
  type: 'core',
  object,
  ...more,
});
const more = item('more');

function build(menu: Partial<MenuRecord>, inputs: Partial<Parameters<typeof buildMenu>[0]> = {}) {
  return buildMenu({
    menu: { tabbar: [], more: [], headerbar: [], ...menu },
    initialItem: null,
    isLoggedIn: true,
    user: { id: 3 },
    screens: routes,
    routes,
    menuMap,
    showTabBarOnAllScreens: false,
    showMoreScreenInHeader: false,
    // Hands back the bare component, so that a tab's component can be compared with `screen`
    // directly.
    wrap: given => given ?? screen,
    screensInTabs: () => ({}),
    MoreScreen: screen,
    ...inputs,
  });
}

/**
 * Object keys keep their order of insertion, so the list also shows the order of the tabs.
 */
const tabsOf = (...args: Parameters<typeof build>) => Object.keys(build(...args).tabs);

test.each<[string, MenuItemRecord[], string[]]>([
  ['kinds of items', [item('groups'), item('app_page')], ['GroupsScreenTabRoute0', 'BlockScreenTabRoute1']],
  ['pages', [item('page', { type: 'page' }), item('x', { type: 'custom' })], ['TabRoute0', 'TabRoute1']],
  [
    'unknown items leave a gap',
    [item('other'), item('headerbar'), item('groups')],
    ['GroupsScreenTabRoute2'],
  ],
  ['the More screen', [item('groups'), more], ['GroupsScreenTabRoute0', 'MoreScreen']],
  ['nothing', [], []],
])('tabs: %s', (_name, tabbar, names) => expect(tabsOf({ tabbar })).toEqual(names));

test('a tab opens its own screen also where a customer’s code keeps that out of the other stacks', () => {
  const missing = (() => null) as Screen;
  const tabbar = [item('app_page'), item('page', { type: 'page' })];
  // With `routes` empty, a lookup there would give undefined and wrap would return `missing`.
  // Getting `screen` twice shows that both tabs look in `screens`.
  const { tabs } = build({ tabbar }, { routes: {}, wrap: given => given ?? missing });
  expect(Object.values(tabs).map(tab => tab.screen.component)).toEqual([screen, screen]);
});

test('guests see no tabs that only members can open', () => {
  const menu = { tabbar: [item('messages'), item('groups')], headerbar: [item('notifications')] };
  // Tabs are numbered after the filtering: groups moves from position 1 to 0 once messages is
  // gone. The header keeps notifications, as the filter covers the tab bar alone.
  expect(tabsOf(menu)).toEqual(['MessagesScreenTabRoute0', 'GroupsScreenTabRoute1']);
  expect(tabsOf(menu, { isLoggedIn: false })).toEqual(['GroupsScreenTabRoute0']);
  expect(build(menu, { isLoggedIn: false }).headerActions).toHaveLength(1);
});

test('the first tab shown is that of the initial item, if that has one', () => {
  const tabbar = [item('groups'), item('app_page'), item('other')];
  // Position 1 has a tab of its own. Position 2 holds an unknown kind without a tab, and 9 lies
  // beyond the list, so initialItem becomes null; both fall back to the first tab.
  const first = (at: number) => build({ tabbar }, { initialItem: tabbar[at] ?? null }).initialTab;
  expect([1, 2, 9].map(first)).toEqual([
    'BlockScreenTabRoute1',
    'GroupsScreenTabRoute0',
    'GroupsScreenTabRoute0',
  ]);
});

test('only the first tab has the logo, and none that shows a page of the site', () => {
  const titleIcon = { uri: 'logo.png' } as never;
  // Looks for the key itself, since the params have no titleIcon where none applies. A page takes
  // its params from targetOfTab, so it has no logo even at position 0.
  const icons = (...tabbar: MenuItemRecord[]) =>
    Object.values(build({ tabbar }, { titleIcon }).tabs).map(
      tab => 'titleIcon' in tab.screen.initialRouteParams,
    );
  expect(icons(item('groups'), item('groups'))).toEqual([true, false]);
  expect(icons(item('page', { type: 'page' }))).toEqual([false]);
});

const section = (label: string, ...items: MenuItemRecord[]) =>
  item('section', { type: 'section', label, section: items });

test('sections of the More screen; items of one kind share a route', () => {
  const one = item('app_page');
  const other = item('app_page');
  // More stands at index 1 of the tab bar, and its rows are numbered by that index, hence
  // MoreMenu1 for each of them. The section "Empty" holds just an unknown item and is left out.
  const menu = {
    tabbar: [item('groups'), more],
    more: [one, section('Learn &amp; read', item('groups'), other), section('Empty', item('x'))],
  };
  const built = build(menu);
  expect(built.moreSections.map(({ label, screens }) => [label, screens.map(row => row.routeName)])).toEqual([
    [undefined, ['BlockScreenMoreMenu1']],
    ['LEARN & READ', ['GroupsScreenMoreMenu1', 'BlockScreenMoreMenu1']],
  ]);
  // Both app pages lead to BlockScreenMoreMenu1, so the item in the row is what tells them apart.
  expect([built.moreSections[0]?.screens[0]?.item, built.moreSections[1]?.screens[1]?.item]).toEqual([
    one,
    other,
  ]);
  expect(Object.keys(built.routes)).toEqual(
    expect.arrayContaining(['BlockScreenMoreMenu1', 'GroupsScreenMoreMenu1']),
  );
});

test('the More screen is in the tab bar or in the header, never in both', () => {
  // The More list names itself here. With More in the header, following that entry would recurse
  // without end.
  const menu = { tabbar: [more], headerbar: [more], more: [item('groups'), more] };
  const inHeader = build(menu, { showMoreScreenInHeader: true });
  const inTabs = build(menu);
  const summary = ({ tabs, headerActions }: typeof inTabs) => [
    Object.keys(tabs),
    headerActions.map(a => a.routeName),
  ];
  expect(summary(inHeader)).toEqual([[], ['MoreScreen']]);
  expect(summary(inTabs)).toEqual([['MoreScreen'], []]);
  // Header items are built with position 0, and the rows of a More item in the header inherit it.
  expect(inHeader.moreSections[0]?.screens[0]?.routeName).toBe('GroupsScreenMoreMenu0');
});

test('every tab takes over the routes that exist when it is made', () => {
  const menu = {
    headerbar: [item('notifications')],
    tabbar: [item('groups'), more],
    more: [item('app_page')],
  };
  // The stub has to copy the map: buildMenu goes on adding to the same object, so without a copy
  // the groups tab would seem to have routes made after it.
  const { tabs } = build(menu, { showTabBarOnAllScreens: true, screensInTabs: all => ({ ...all }) });
  const has = (tab: string, route: string) => route in (tabs[tab]?.screen.moreScreens ?? {});
  expect(has('GroupsScreenTabRoute0', 'NotificationsScreenMoreMenu0')).toBe(true);
  expect(has('GroupsScreenTabRoute0', 'BlockScreenMoreMenu1')).toBe(false);
  expect(has('MoreScreen', 'BlockScreenMoreMenu1')).toBe(true);
});
