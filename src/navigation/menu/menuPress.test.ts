/*
 * Presses menu items through defaultNavigateTo and records in one list what comes of it: a
 * dispatched route, a deep link, the browser, sharing or a sign-in. The links and sharing modules
 * are spied on, and the other effects arrive through stubs in MenuPress. Expecting a list of
 * exactly one entry also shows that no further branch ran after the one that fitted.
 */
import { links } from '@/platform/links';
import { sharing } from '@/platform/sharing';
import type { MenuItemRecord } from '@/records/settings';

import { defaultNavigateTo, type MenuPress } from './menuPress';

/**
 * Has neither a link nor a deep link target, so unchanged it falls through to its own route.
 */
const item = (more: Partial<MenuItemRecord>): MenuItemRecord => ({
  id: 1,
  label: 'Item',
  type: 'core',
  object: 'members',
  data: { id: 5 },
  ...more,
});
/**
 * The type 'custom' makes isPage true. `more` is spread last, so a `data` in it replaces the link
 * as a whole.
 */
const page = (more?: Partial<MenuItemRecord>, link = 'https://site.test/a') =>
  item({ type: 'custom', object: 'custom', data: { link }, ...more });
const denied = { fx_access: { can_access: false } };
const share = { label: 'Our app', link: 'https://site.test/app' };

/** What the press has led to, in words. */
async function pressed(menuItem: MenuItemRecord, more: Partial<MenuPress> = {}, canOpen = true) {
  const seen: unknown[] = [];
  jest.spyOn(links, 'canOpen').mockResolvedValue(canOpen);
  jest.spyOn(links, 'open').mockImplementation(async url => void seen.push(`outside ${url}`));
  jest.spyOn(sharing, 'link').mockImplementation(async ({ url }) => void seen.push(`share ${url}`));
  defaultNavigateTo({
    navigation: {
      dispatch: action => {
        const { name, params } = action.payload as {
          name: string;
          params?: { item_id?: unknown; routeName?: string };
        };
        // For a members item this records MembersScreenMoreMenu4, MembersScreen and 5; for More,
        // which is sent without params, just the name.
        seen.push(params ? [name, params.routeName, params.item_id] : [name]);
      },
    },
    routeName: 'MembersScreenMoreMenu4',
    menuItem,
    userId: 3,
    toUserBasedOnSettings: () => seen.push('profile'),
    isFeatureEnabled: () => false,
    attemptDeepLink: (_event, url) => seen.push(`inside ${url}`),
    // push returns the new length, at least 1, so the comparison is true: the stub records the
    // sign-in and reports that it was needed. Other addresses give false and leave no record.
    urlRequiresLogin: url => url.includes('fxapp/profile') && seen.push('sign in') > 0,
    userLinkHandlingPreference: '',
    authModal: { showModal: () => seen.push('sign in'), hideModal: () => undefined },
    isLoggedIn: true,
    shareAppEnabled: true,
    appSharing: share,
    ...more,
  });
  // defaultNavigateTo doesn't hand out the promise of opening a page. A timer fires after the
  // pending promise callbacks, so the mocked steps are done by then.
  await new Promise(resolve => setTimeout(resolve, 0));
  return seen;
}

afterEach(() => jest.restoreAllMocks());

const external = { userLinkHandlingPreference: 'external_browser' };
const guest = { isLoggedIn: false };
/**
 * The stub asks for no sign-in at 'x', so the guest's case passes only if the item's own link is
 * checked in preference to this url.
 */
const toProfile = { deeplink_data: { url: 'x', action: 'open_groups', item_id: 4 } };

// Some rows fit several branches and so fix their order: the sign-in comes before the share link,
// and the share link before opening a page.
test.each<[string, MenuItemRecord, Partial<MenuPress>, unknown]>([
  ['a screen of the app', item({}), {}, ['MembersScreenMoreMenu4', 'MembersScreen', 5]],
  ['the More screen', item({ object: 'more' }), { routeName: 'MoreScreen' }, ['MoreScreen']],
  ['closed, for a guest, though it is the share link', page(denied, share.link), guest, 'sign in'],
  ['closed, for a member', item(denied), {}, ['MembersScreenMoreMenu4', 'MembersScreen', 5]],
  ['the bell, for a guest', item({ object: 'notifications' }), guest, 'sign in'],
  ['the share link', page({}, share.link), {}, `share ${share.link}`],
  [
    'the share link while sharing is off',
    page({}, share.link),
    { shareAppEnabled: false },
    `inside ${share.link}`,
  ],
  ['a page', page(), {}, 'inside https://site.test/a'],
  ['a page, for a member who likes browsers', page(), external, 'outside https://site.test/a'],
  [
    'a page of another kind, for the same member',
    page({ type: 'page', object: 'x' }),
    external,
    'inside https://site.test/a',
  ],
  [
    'a page that the site wants outside',
    page({ data: { link: 'https://b.test', open_external: true } }),
    {},
    'outside https://b.test',
  ],
  [
    'a page without an address',
    page({ data: {} }),
    {},
    ['MembersScreenMoreMenu4', 'MembersScreen', undefined],
  ],
  [
    'a profile, for a guest',
    item({ ...toProfile, data: { link: 'https://site.test/fxapp/profile' } }),
    guest,
    'sign in',
  ],
])('%s', async (_name, menuItem, more, result) => {
  expect(await pressed(menuItem, more)).toEqual([result]);
});

test('what no app of the phone opens is opened inside', async () => {
  // With canOpen false, openOutside reports failure without calling links.open, and openPage falls
  // back to attemptDeepLink.
  expect(await pressed(page(), external, false)).toEqual(['inside https://site.test/a']);
});
