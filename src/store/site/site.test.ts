/*
 * Drives the site's slices of the state with real actions and checks what reducers and selectors
 * make of them. Many tests go through after(), which gives a list of actions to a new store and
 * returns the state at the end, so no state is carried from one call to the next. What a restart
 * keeps is tried without storage: a slice goes through its transform's beforeWrite and then
 * afterRead. Reducers must be registered before the first store is made.
 */
import { buildConfig } from '@/config/build/buildConfig';
import { staticConfig } from '@/config/build/staticConfig';
import type { ConfigRecord } from '@/config/build/types';
import { getExternalCodeSetup } from '@/hooks/registry';
import { platformTest } from '@/platform/testing/observe';
import type { MenuItemRecord, MenuRecord, SettingsRecord, SiteRecord } from '@/records/settings';

import type { AnyAction } from '../actions';
import { createSimpleStore } from '../configureStore';
import { transformState } from '../hash';
import {
  getPlatformSettings,
  isActivityComponentEnabled,
  isPlatformComponentEnabled,
  isPlatformSettingEnabled,
} from '../platformSettings';
import type { RootState } from '../state';
import { getCombinedConfig, getCombinedTranslations } from './combinedConfig';
import { changeUrl, configChanged, configItemChanged, persistorTransform as configTransform } from './config';
import { Features, featureStatusesChanged, isFeatureEnabled, shouldFeatureBeEnabled } from './features';
import {
  hasValidData,
  menuSettingsLoadingSuccess,
  normalizeMenuForComparison,
  persistorTransform as menuTransform,
} from './menu';
import { isDeviceOffline } from './network';
import { register } from './register';
import * as read from './settings';
import {
  currentSiteId,
  getSiteId,
  persistorTransform as sitesTransform,
  sitesLoading,
  sitesLoadingSuccess,
} from './sites';

beforeAll(register);
afterEach(() => platformTest.reset());

const settingsOf = (record: object) => ({ languages: {}, ...record }) as SettingsRecord;
const loaded = (record: object) => read.settingsLoadingSuccess(settingsOf(record));
const platform = (entry: object) => ({ _embedded: { fx_settings: [entry] } });

/** The app's state after these actions. */
function after(...actions: AnyAction[]): RootState {
  // Actions run in the order given. Without any, the result is the initial state, which tests use
  // as the yardstick for a slice that has begun anew.
  const store = createSimpleStore({});
  for (const action of actions) store.dispatch(action);
  return store.getState();
}

describe('configuration', () => {
  const site = configChanged({ server_url: 'https://a.org', root_server_url: 'https://network.org' });

  // Only the named fields are compared. An empty address changes nothing, and a community's
  // settings once seen stay in the configuration: after { a: 1 }, neither an answer with a code
  // nor one without any community takes them away.
  test.each<[what: string, actions: AnyAction[], fields: object]>([
    ['another address', [changeUrl('https://b.org')], { server_url: 'https://b.org' }],
    ['no address', [site, changeUrl('')], { server_url: 'https://a.org' }],
    ['signing out on a network', [site, { type: 'LOGOUT_SUCCESS' }], { server_url: 'https://network.org' }],
    [
      'one colour',
      [configItemChanged('styles.colors.bodyBg', '#000')],
      { styles: { colors: { bodyBg: '#000' } } },
    ],
    ['the site’s settings', [loaded(platform({ platform: { a: 1 } }))], { settings: { platform: { a: 1 } } }],
    [
      'a site whose community went off',
      [loaded(platform({ platform: { a: 1 } })), loaded(platform({ code: 'off' })), loaded({})],
      { settings: { platform: { a: 1 } } },
    ],
  ])('%s', (_what, actions, fields) => expect(after(...actions).config).toMatchObject(fields));

  test('its hash follows the content, and what changes nothing leaves it the same record', () => {
    const store = createSimpleStore({});
    store.dispatch(site);
    const { config } = store.getState();
    expect(config.hash).toBe(transformState<ConfigRecord>(config).hash);
    // The same content a second time must give back the very object, since toBe compares by
    // identity. A copy with equal fields would look like a change to whatever compares by
    // reference.
    store.dispatch(site);
    expect(store.getState().config).toBe(config);
    store.dispatch(configItemChanged('language', 'de_DE'));
    expect(store.getState().config.hash).not.toBe(config.hash);
  });

  test('only the site’s settings are kept', () => {
    const { config } = after(site, loaded(platform({ platform: { a: 1 } })));
    // The address set by the first action is not kept: after reading, everything but
    // settings.platform is again as in a new store.
    const stored = configTransform.beforeWrite(config);
    expect(configTransform.afterRead(stored)).toEqual({
      ...after().config,
      settings: { platform: { a: 1 } },
    });
  });
});

describe('branding over the configuration', () => {
  const build: ConfigRecord = {
    ...staticConfig,
    login_logo: 'https://build.org/logo.png',
    splash_spinner_color: 'red',
  };
  const combined = (branding?: object) => getCombinedConfig(build, settingsOf({ branding }));

  test('without any the build’s own stays', () => {
    const { splash_spinner_color: _color, ...rest } = build;
    expect(combined()).toEqual({ ...rest, splash_show_spinner: false });
  });

  // The member's language sits under config, where setAppLanguage also puts it. The first row
  // gives both, so 'fr' has to win over the site's 'de'; with neither, the build's is left.
  test.each([
    ['the member’s', { language: 'de', config: { language: 'fr' } }, 'fr'],
    ['the site’s', { language: 'de' }, 'de'],
    ['the build’s', {}, build.language],
  ])('dates in %s language', (_whose, record, language) =>
    expect(getCombinedConfig(build, settingsOf(record)).language).toBe(language),
  );

  test('value by value, what makes no sense is left out', () => {
    // Each value is judged alone, so a bad one costs only itself. The number 7 and the text '5'
    // are no colours and the build's stay, while 'green' is taken. The bodyText entry, with a
    // scale but no family, drops out; appMenus has both and is taken.
    const { colors, typography, authStyle } = combined({
      styles: {
        colors: { primaryColor: 7, bodyBg: '5', linkColor: 'green' },
        typography: { bodyText: { scale: 120 }, appMenus: { family: 'Lato', scale: 120 } },
        authStyle: 'pink',
      },
    }).styles;
    expect(colors).toEqual({ ...build.styles.colors, linkColor: 'green' });
    expect(typography).toEqual({ ...build.styles.typography, appMenus: { family: 'Lato', scale: 120 } });
    expect(authStyle).toBeUndefined();
    expect(combined({ login_logo: 'logo.png' }).login_logo).toBe('https://build.org/logo.png');
    expect(combined({ login_logo: 'https://site.org/l.png' }).login_logo).toBe('https://site.org/l.png');
  });

  test('texts language by language', () => {
    const builtIn = { en_US: { 'common:ok': 'OK', 'common:back': 'Back' }, de: { 'common:ok': 'Gut' } };
    expect(
      getCombinedTranslations(builtIn, { en_US: { 'common:ok': 'Aye' }, fr: { 'common:ok': 'Oui' } }),
    ).toEqual({
      en_US: { 'common:ok': 'Aye', 'common:back': 'Back' },
      de: { 'common:ok': 'Gut' },
      fr: { 'common:ok': 'Oui' },
    });
  });
});

describe('what the site’s settings allow', () => {
  const menu = (options: object) => ({ app_menu: { android: options, ios: {} } });
  const sites = (type: string) => ({
    connected_sites: [
      { url: 'https://one.org', type: 'primary' },
      { url: 'https://two.org/path', type },
    ],
  });

  // Several rows pin down what a missing value means. lock_app alone doesn't lock: has_access must
  // be given as false too. Without access_controls canAccessApp says false, yet the tab bar still
  // shows; can_access: false takes it away. In the post sharing rows the iOS switch has no say on
  // Android.
  test.each<[selector: (state: RootState) => unknown, record: object, result: unknown]>([
    [read.shouldLockApp, { iap: { lock_app: true, has_access: false } }, true],
    [read.shouldLockApp, { iap: { lock_app: true } }, false],
    [read.whenToBuyOnRegister, { iap: { register_show_products: 'on_registration' } }, undefined],
    [read.showTabBarOnAllScreens, menu({ show_tabbar_on_all_screens: true }), true],
    [
      read.showTabBarOnAllScreens,
      { ...menu({ show_tabbar_on_all_screens: true }), access_controls: { app: { can_access: false } } },
      false,
    ],
    [read.showMoreScreenInHeader, menu({ more_menu_position: 'headerbar' }), true],
    [read.canAccessApp, {}, false],
    [read.getLoginMethod, {}, ''],
    [read.isSecondarySite, sites('secondary'), true],
    [read.isSecondarySite, sites('primary'), false],
    [read.isBlogPostsShareEnabled, { features: { post_sharing: { is_enabled_ios: true } } }, false],
    [read.isBlogPostsShareEnabled, { features: { post_sharing: { is_enabled_android: true } } }, true],
    [
      read.isCodeVerificationEnabled,
      { app_auth: { enable_inapp_account_verification: true, signup_form: 'fenwix_registration' } },
      true,
    ],
  ])('%o of %j', (selector, record, result) =>
    expect(selector(after(configChanged({ server_url: 'https://two.org' }), loaded(record)))).toBe(result),
  );

  test('a customer’s word on verification beats the site’s', () => {
    const { configApi } = getExternalCodeSetup();
    configApi.codeVerificationEnabled = true;
    expect(read.isCodeVerificationEnabled(after())).toBe(true);
    // This object is shared with the code under test and outlives the test. Left at true, the flag
    // would go on overruling the site in tests that follow.
    configApi.codeVerificationEnabled = null;
  });

  test('where badges show', () => {
    const badges = loaded({ badges: { points_placement: ['top'] } });
    const state = after(badges, featureStatusesChanged([[Features.GAMIPRESS, true]]));
    const [yes, no] = [true, false].map(showPoints => ({
      showPoints,
      showRanks: false,
      showAchievements: false,
    }));
    expect(read.getGamipressBadgesSettings(state)).toEqual({
      activity: no,
      membersList: no,
      profile: yes,
      forum: yes,
    });
    expect(read.getGamipressBadgesSettings(after(badges)).profile).toEqual({});
  });
});

test('the member’s language outlives the site’s settings', () => {
  // The member's choice comes before the site's answer, whose own config says 'fr'. The two are
  // merged field by field: language stays 'de_DE', and other: 1 comes in.
  const first = after(
    read.setAppLanguage('de_DE'),
    loaded({ config: { language: 'fr', other: 1 } }),
  ).settings;
  expect(first.settings.config).toEqual({ language: 'de_DE', other: 1 });
  const failed = after(loaded({ language: 'fr' }), read.settingsLoadingFailure('gone')).settings;
  expect(failed).toMatchObject({ settings: { language: 'fr' }, errorCode: 'gone', loading: 'idle' });
});

test('features of the site, for this kind of phone', () => {
  const state = after(
    loaded({
      features: {
        gamipress: { is_enabled_ios: false, is_enabled_android: true },
        'learndash.offline': { is_enabled_android: true },
        learndash: { author_visible: { is_enabled_android: true } },
      },
    }),
  );
  // toEqual also checks the order, which is that of the Features values. 'learndash' isn't in the
  // result: its record has a nested author_visible but no switch of its own.
  const on = Object.values(Features).filter(feature => shouldFeatureBeEnabled(feature, state));
  expect(on).toEqual(['learndash.offline', 'gamipress']);
  expect(isFeatureEnabled(state)('gamipress')).toBe(false); // until the start has ended
  expect(isFeatureEnabled(after(featureStatusesChanged([['gamipress', true]])))('gamipress')).toBe(true);
});

describe('the community’s settings', () => {
  const components = { platform: { 'bp-active-components': ['groups'], bp_enable_activity_like: false } };

  test('as loaded, else as last kept', () => {
    const state = after(loaded(platform(components)), changeUrl('https://b.org'));
    expect(getPlatformSettings(state)).toEqual(components.platform);
    expect(isPlatformSettingEnabled(state)('bp_enable_activity_like')).toBe(false);
    expect(isPlatformComponentEnabled(state)('groups')).toBe(true);
    expect(isActivityComponentEnabled(state)).toBe(true); // a site too old to list the feed
  });

  test('of a site without it', () => {
    expect(getPlatformSettings(after())).toEqual({});
    expect(isPlatformComponentEnabled(after())('groups')).toBe(false);
    // No community is told apart from an old one: the feed counts as enabled when there is a list
    // that doesn't name it, but not when there are no settings at all.
    expect(isActivityComponentEnabled(after())).toBe(false);
  });
});

describe('the menu', () => {
  const item = { id: 1, label: 'News', type: 'core', object: 'activity' } as MenuItemRecord;
  const menu: MenuRecord = { tabbar: [item], more: [], headerbar: [] };
  const icons = { message: { icon: { id: 'bell' } } };
  const withActions = { ...menu, 'headerbar-action-items': { icons, order: 2 } } as unknown as MenuRecord;

  test('survives another language, not another site', () => {
    const load = menuSettingsLoadingSuccess(withActions);
    const { menuSettings } = after(load, read.setAppLanguage('de_DE'));
    expect(menuSettings).toMatchObject({ menu: withActions, actionIcons: icons, actionOrder: 2 });
    expect(after(load, changeUrl('https://b.org')).menuSettings).toEqual(after().menuSettings);
    // A restart gives back the slice as it was, apart from restoredState, which marks it as read
    // from the phone and not loaded.
    const restored = menuTransform.afterRead(menuTransform.beforeWrite(menuSettings));
    expect(restored).toEqual({ ...menuSettings, restoredState: true });
  });

  test.each<[what: string, menu: object, isValid: boolean]>([
    ['tabs and more', menu, true],
    ['no tabs', { ...menu, tabbar: [] }, false],
    ['no more', { tabbar: [item] }, false],
    ['an odd more', { ...menu, more: {} }, false],
  ])('with %s', (_what, given, isValid) => expect(hasValidData({ menu: given as MenuRecord })).toBe(isValid));

  test.each<[what: string, other: object, isSame: boolean]>([
    ['a label', { ...menu, tabbar: [{ ...item, label: 'Feed' }] }, false],
    ['a field of no concern', { ...menu, tabbar: [{ ...item, section: [item] }] }, true],
    ['the header’s icons', withActions, true],
  ])('another one only in %s', (_what, other, isSame) => {
    // Texts are compared in the end, so normalizing has to take out the fields of no concern; if
    // section were left in, two menus that count as the same would differ.
    const [one, two] = [menu, other as MenuRecord].map(normalizeMenuForComparison);
    expect(JSON.stringify(one) === JSON.stringify(two)).toBe(isSame);
  });
});

describe('the sites of a network', () => {
  const harbour = { blog_id: 4, siteurl: 'https://a.org/harbour' } as SiteRecord;
  const list = sitesLoadingSuccess([harbour]);

  test('one of them is updated; signing out forgets all', () => {
    const update = (blog_id: number) => ({ type: 'SITE_UPDATE', item: { blog_id, blogname: 'Harbour' } });
    // The update for site 4 is merged into its record, which keeps its siteurl. Number 5 isn't in
    // the list, so the reducer returns its state untouched and adds no record.
    expect(after(list, update(4), update(5)).sites.sites).toEqual([{ ...harbour, blogname: 'Harbour' }]);
    expect(after(update(4)).sites.sites).toBeNull();
    expect(after(list, { type: 'LOGOUT_SUCCESS' }).sites).toEqual(after().sites);
  });

  // The switch drops the answer under way, so neither success nor failure will come to clear
  // sitesLoading. The reducer has to clear it itself, or the list would seem to load for ever.
  test('nobody waits for an answer to another member', () =>
    expect(after(sitesLoading(), { type: 'VIEW_AS_SWITCH_SUCCESS' }).sites.sitesLoading).toBe(false));

  test('a change of server doesn’t go on after a restart', () => {
    const { sites } = after(list, { type: 'CHANGE_SITE_LOADING' });
    const restored = sitesTransform.afterRead(sitesTransform.beforeWrite(sites));
    expect(restored).toMatchObject({ sites: [harbour], newSiteConfig: {}, restoredState: true });
  });

  test('which one counts', () => {
    // No action sets selectedSite, so it is laid into the state by hand, as is the feature's
    // status further down. While the network feature is off, currentSiteId stays at the text '1',
    // whereas getSiteId already gives the number 4. With no chosen site they still differ in type:
    // '1' against 1.
    const state = { ...after(), sites: { ...after().sites, selectedSite: harbour } };
    expect([currentSiteId(state), getSiteId(state)]).toEqual(['1', 4]);
    const { featureStatuses } = after(featureStatusesChanged([[Features.MULTISITE, true]]));
    expect(currentSiteId({ ...state, featureStatuses })).toBe(4);
    expect([currentSiteId(after()), getSiteId(after())]).toEqual(['1', 1]);
  });
});

// An older build is turned away: 24 is too old for 30, but not for 24. Compared as texts, '24'
// would come before '3', and a build that is new enough would be blocked. A site that asks for
// nothing blocks nobody.
test.each([
  ['24', '3', false], // by number, not by text
  ['24', 30, true],
  ['24', 24, false],
  ['24', undefined, false],
])('build %s where the site asks for %s', (app_version_number, android, isTooOld) => {
  jest.replaceProperty(buildConfig, 'app_type', 'live');
  const { settings } = after(loaded({ min_supported_version: { android } }));
  expect(read.shouldEnforceVersionControl({ config: { app_version_number }, settings })).toBe(isTooOld);
  jest.restoreAllMocks();
});

test('a connection that the phone can’t tell counts as none', async () => {
  // Nothing is awaited between the rounds: each call starts before the next answer is set, and the
  // promises are awaited together at the end. isDeviceOffline therefore has to ask the phone at
  // once, not after a wait.
  const answers = [true, false, undefined].map(connected => {
    platformTest.answer('network', 'state', { connected } as never);
    return isDeviceOffline();
  });
  expect(await Promise.all(answers)).toEqual([false, true, true]);
});
