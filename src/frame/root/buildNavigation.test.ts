/*
 * Checks the tree of navigators that is built from a menu, and where a guest's place lands in the
 * tree of a member. Most tests go through one helper, which fills a store, builds from the
 * selected values and records the routes handed to the customer's filter. Some then replace parts
 * of the customer's setup, which all tests share, so each change has to be undone before the next
 * test. The last group passes hand-written navigation states to placeIn and compares what comes
 * back.
 */
import { NavigationContainer, type NavigationState, type PartialState } from '@react-navigation/native';
import { type ComponentType, createElement } from 'react';

import type { RouteMap } from '@/hooks/apis/navigationApi';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { MenuItemRecord } from '@/records/settings';
import { createSimpleStore } from '@/store/configureStore';
import { menuSettingsLoadingSuccess } from '@/store/site/menu';
import type { RootState } from '@/store/state';
import { renderInApp } from '@/testing/renderInApp';

import { register } from '../register';
import { buildNavigation } from './buildNavigation';
import { selectContainerValues } from './containerValues';
import { placeIn } from './placeIn';

// Has to stand before the tests: the last group calls build while Jest is still collecting them.
register();

type State = PartialState<NavigationState>;
type NavigationApi = ReturnType<typeof getExternalCodeSetup>['navigationApi'];

const tab: MenuItemRecord = { id: 1, label: 'News', type: 'core', object: 'blog' };

/**
 * Builds for a signed-in user with the given tabs. It returns the build, the names of the routes
 * above the tabs and the display name of Main.
 */
function build(tabbar: MenuItemRecord[], changes?: Partial<ReturnType<typeof selectContainerValues>>) {
  const store = createSimpleStore({ auth: { isLoggedIn: true }, user: {} } as Partial<RootState>);
  store.dispatch(menuSettingsLoadingSuccess({ tabbar, more: [], headerbar: [] }));
  let above: RouteMap = {};
  // The spy changes nothing: the assignment also gives the routes back, so buildNavigation goes on
  // with what it passed in.
  jest
    .spyOn(getExternalCodeSetup().navigationApi, 'filterAfterAuthRoutes')
    .mockImplementation(routes => (above = routes));
  // The changes come last and so win over the values from the store.
  const built = buildNavigation({ ...selectContainerValues(store.getState()), ...changes });
  return { built, above: Object.keys(above), main: above.Main?.screen.displayName };
}

// Undoes the spies and the replaced properties alike, but not what a test assigns by hand.
afterEach(() => jest.restoreAllMocks());

test("the app's big states, and the screens above the tabs", () => {
  const { built, above, main } = build([tab]);
  // Compares the order too. The pages beside the access page are missing here because access isn't
  // restricted.
  expect(Object.keys(built.routes)).toEqual([
    'Auth',
    'noAuth',
    'AppLockScreen',
    'ResetPasswordScreen',
    'AuthSiteSelectionScreen',
    'VersionControlScreen',
    'MaintenanceModeScreen',
  ]);
  expect([built.initialRouteName, main]).toEqual(['noAuth', 'Main']);
  // Links name some screens otherwise than the app.
  expect(above).toEqual(
    expect.arrayContaining([
      'BlogScreen',
      'EmailPreferencesScreen',
      'ProfileBadgeos_points',
      'ProfileBadgeos_ranks',
    ]),
  );
});

// The customer's icon only takes the place of a logo: in the last case the empty logo leaves the
// title without an icon, though the customer has one.
test.each([
  ['the site’s logo', 'https://site.test/logo.png', null, 'https://site.test/logo.png'],
  ['a customer’s in its place', 'https://site.test/logo.png', { url: 'ours.svg' }, { url: 'ours.svg' }],
  ['none without the site’s', '', { url: 'ours.svg' }, undefined],
])('over the first tab stands %s', (_name, logo, homePageTitleIcon, shown) => {
  jest.replaceProperty(getExternalCodeSetup().appPagesHooksApi, 'homePageTitleIcon', homePageTitleIcon);
  const { config } = selectContainerValues(createSimpleStore({}).getState());
  const { built } = build([tab], { config: { ...config, home_screen_logo_v1: logo } });
  expect(Object.values(built.menu.tabs)[0]?.screen.initialRouteParams.titleIcon).toEqual(shown);
});

test('with the tab bar on all screens, screens open inside the tabs', () => {
  // Screens that would otherwise lie above the tabs are handed to each tab, so only the lock and
  // Main remain.
  const { built, above } = build([tab], { showTabBarOnAllScreens: true });
  expect(above).toEqual(['AppLockScreen', 'Main']);
  expect(Object.keys(Object.values(built.menu.tabs)[0]?.screen.moreScreens ?? {})).toContain(
    'BlogSingleScreen',
  );
});

test("a customer's code leaves routes out, and a menu without tabs has a screen of its own", () => {
  jest.replaceProperty(getExternalCodeSetup().navigationApi, 'screensWithoutTabBar', ['BlogScreen']);
  const { above, main } = build([]);
  expect(above).not.toContain('BlogScreen');
  // Only the Main that is made of tabs gets a display name; its absence shows that the screen for
  // an empty menu stands there.
  expect(main).toBeUndefined();
});

const fail = () => {
  throw new Error('No such tide');
};

// Each case breaks one hook. The app must fall back to its own choice and report the fault once.
test.each<[string, (api: NavigationApi) => void]>([
  ['names no screen to begin with', api => api.setInitialAfterAuthRoute(() => 'Shop')],
  [
    'names no big state to begin with',
    api =>
      api.setAnimatedSwitchNavigator((routes, options) => ({
        routes,
        options: { ...options, initialRouteName: 'Shop' },
      })),
  ],
  ['fails to name one', api => api.setInitialAfterAuthRoute(() => fail())],
  ['leaves no tab', api => api.setFilterBottomTabsRoutes(() => ({}))],
  ['fails to choose the tabs', api => api.setFilterBottomTabsRoutes(() => fail())],
  ['fails to choose the big states', api => api.setAnimatedSwitchNavigator(() => fail())],
])('a customer’s code that %s leaves the app as it is', (_what, set) => {
  // Keeps the expected fault out of the output and counts it. Errors that React logs while drawing
  // count as well, so a broken tree fails the test too.
  const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const { navigationApi } = getExternalCodeSetup();
  // The setters write to the shared object, which restoreAllMocks knows nothing of, hence the
  // copy.
  const before = { ...navigationApi };
  set(navigationApi);
  const { built } = build([tab]);
  // Put back before anything can fail below, so that a broken hook doesn't reach the next case.
  Object.assign(navigationApi, before);
  // Building draws nothing yet. Only drawing the stack hands its route names to React Navigation,
  // which throws over an unknown first one.
  const inside = createElement(built.routes.noAuth?.screen as ComponentType);
  renderInApp(createElement(NavigationContainer, null, inside));
  expect(built.initialRouteName).toBe('noAuth');
  expect(logged).toHaveBeenCalledTimes(1);
});

describe('where a guest goes on as member', () => {
  const messages: MenuItemRecord = { id: 2, label: 'Messages', type: 'core', object: 'messages' };
  const post = { name: 'BlogSingleScreen', params: { blogId: 7 } };
  const { menu } = build([messages, tab]).built; // guests don't see the first tab
  // The second key, since the messages tab comes first for members. The guest's state calls the
  // same tab News0.
  const [, newsTab = ''] = Object.keys(menu.tabs);
  const atGuests = (state: State, name = 'noAuth'): State => ({
    routes: [{ name: 'Auth' }, { name, state }],
  });
  // The root screen of the tab carries its menu item, the only thing that differs when the tab has
  // id 3 below.
  const inTab = (item: MenuItemRecord, ...above: State['routes']): State => ({
    routes: [{ name: 'FXAppTabs/News0', state: { routes: [{ name: 'News0', params: { item } }, ...above] } }],
  });

  test('on the same screen of the same tab, whatever place the tab has now', () => {
    const aMenuScreen = { name: 'GroupsScreenMoreMenu1', params: {} };
    const state = atGuests({ routes: [{ name: 'Main', state: inTab(tab, post) }, aMenuScreen] });
    // Auth is gone, the screen from the guest's menu has its plain name, and the tab's first
    // screen has lost its old params. The post above it is unchanged.
    expect(placeIn(state, menu)).toEqual({
      routes: [
        {
          name: 'noAuth',
          state: {
            routes: [
              {
                name: 'Main',
                state: {
                  routes: [{ name: `FXAppTabs/${newsTab}`, state: { routes: [{ name: newsTab }, post] } }],
                },
              },
              { name: 'GroupsScreen', params: {} },
            ],
          },
        },
      ],
    });
  });

  test.each([
    ['they signed in before looking around', atGuests({ routes: [{ name: 'LoginScreen' }] }, 'Auth')],
    ['members have no such tab', atGuests({ routes: [{ name: 'Main', state: inTab({ ...tab, id: 3 }) }] })],
  ])('at the start: %s', (_why, state) => {
    expect(placeIn(state, menu)).toBeUndefined();
  });
});
