/*
 * Checks the helpers offered to customers' code, partly by tables that pair a result with what is
 * expected. Where a row holds the result itself, it is computed while the file loads, before any
 * test runs, so a helper that throws there fails the whole file. The other tests cover what
 * depends on state or order, such as stored flags, purchases, lists and the tables of screens and
 * icons.
 */
import { List } from 'immutable';

import { isTutorLMSEnabled } from '@/config/features';
import { createNavigationApi } from '@/hooks/apis/navigationApi';
import type { ExternalCodeSetup } from '@/hooks/registry';
import type { Purchases } from '@/platform/purchases/types';
import { noNavigation } from '@/testing/navigation';

import { buildGroupInvitesProps } from './buildGroupInvitesProps';
import { calculateCourseProgress } from './calculateCourseProgress';
import { calcImageDimensions } from './dimensions';
import { initializeFeatureFlags, loadFeatureFlag, saveFeatureFlag } from './featureFlags';
import { findBuyId, replaceInListById } from './lists';
import { loadTransactionReceiptFromHistory } from './loadTransactionReceiptFromHistory';
import { isScrollViewCloseToBottom } from './scroll';
import { configureIconsMap, configureProfileTabs, getScreenComponent, mergeTranslations } from './tables';
import { extractPage } from './texts';
import { isImageExceedingCountLimit, isImageExceedingSizeLimit } from './uploadLimits';
import { getVideoObject, getVimeoId, videoType } from './videos';
import { commentsToViewModel, photoToMoveViewModel } from './viewModels';

const titled = buildGroupInvitesProps({ moreProps: { screenTitle: 'More' } });
/**
 * Both the route and the options carry a title, so the first two rows below show which one wins.
 */
const screen = { navigation: noNavigation, route: { params: { screenTitle: 'Route' } } };

// A megabyte counts as 1,000,000 bytes and the limit itself is still allowed. In the progress row
// one of three topics and the one quiz are done: 2 of 4 steps, 50 percent.
test.each<[string, unknown, unknown]>([
  ['title of the options', titled(screen).screenTitle, 'More'],
  ['title of the screen', titled({ ...screen, screenTitle: 'Screen' }).screenTitle, 'Screen'],
  ['5 MB of 5', isImageExceedingSizeLimit(5_000_000, 5), false],
  ['a byte more', isImageExceedingSizeLimit(5_000_001, '5'), true],
  ['no limit', isImageExceedingSizeLimit(5_000_001, undefined), false],
  ['too many', isImageExceedingCountLimit(11, 10), true],
  ['bought product', findBuyId([{ ID: '5', post_title: 'Gold' }], 5), 'Gold'],
  ['nothing bought', findBuyId(null, 5), ''],
  ['progress without steps', calculateCourseProgress([{}], []), 0],
  [
    'progress of topics and quizzes',
    calculateCourseProgress([{ topics: [{ completed: true }, {}, {}] }], [{ completed: true }]),
    50,
  ],
  [
    'picture of a card',
    calcImageDimensions(),
    { calcWidth: 163, calcHeight: expect.closeTo(119.968) as number },
  ],
  ['page of a path', extractPage('/news/page/12/'), '12'],
  ['no page', extractPage('/news/page/12'), undefined],
  ['private video', getVimeoId('https://vimeo.com/76979871/ab12cd?share=copy'), '76979871/ab12cd'],
  ['public video', getVimeoId('https://vimeo.com/76979871/'), '76979871'],
  ['type', videoType('https://youtu.be/x'), 'youtube'],
  ['type at the start', videoType('youtube.com/x'), 'unknown'],
  [
    'YouTube object',
    getVideoObject('https://www.youtube.com/embed/dQw4w9WgXcQ?rel=0'),
    { src: 'dQw4w9WgXcQ', type: 'youtube' },
  ],
  ['Vimeo object without id', getVideoObject('https://vimeo.com/about'), { src: false, type: 'vimeo' }],
])('%s', (_what, result, expected) => expect(result).toEqual(expected));

test('a flag that a customer stores counts once the flags are read anew', async () => {
  // Nothing is stored yet, so the default true comes back, while the running app's flag is false.
  expect([await loadFeatureFlag('isTutorLMSEnabled', true), isTutorLMSEnabled()]).toEqual([true, false]);
  await saveFeatureFlag('isTutorLMSEnabled', true);
  // The stored true now wins over the default false, but the running flag hasn't changed: storing
  // alone doesn't switch it.
  expect([await loadFeatureFlag('isTutorLMSEnabled', false), isTutorLMSEnabled()]).toEqual([true, false]);
  await initializeFeatureFlags();
  expect(isTutorLMSEnabled()).toBe(true);
});

test('the newest purchase that the store holds; subscriptions while they renew', async () => {
  const held = (productId: string, transactionDate: number, isAutoRenewing?: boolean) => ({
    productId,
    transactionDate,
    isAutoRenewing,
    transactionReceipt: '',
  });
  // For the subscription the newer purchase, 2, doesn't renew, so 1 is found. For the other
  // product renewal doesn't matter and the newest, 4, is taken.
  const owned = [held('pass', 1, true), held('pass', 2, false), held('key', 3), held('key', 4)];
  const find = async (id: string, type: string) => {
    const found = await loadTransactionReceiptFromHistory(
      { owned: async () => owned } as Purchases,
      id,
      type,
    );
    return found?.transactionDate;
  };
  expect([await find('pass', 'subs'), await find('key', 'inapp'), await find('door', 'inapp')]).toEqual([
    1,
    4,
    undefined,
  ]);
});

// An album_id that is present decides, even as undefined: that photo is in no album, and its
// parent 3 is ignored. Where the key is missing, as for an album, parent counts.
test.each<[string, object, object]>([
  ['photo in an album', photoToMoveViewModel({ id: 1, album_id: 4 }), { parent: 4 }],
  [
    'photo out of all albums',
    photoToMoveViewModel({ id: 1, album_id: undefined, parent: 3 }),
    { parent: undefined },
  ],
  ['album', photoToMoveViewModel({ id: 1, parent: 3 }), { parent: 3 }],
])('%s to move', (_what, result, expected) => expect(result).toMatchObject(expected));

test.each([
  [480, true],
  [479, false],
])('offset %d of 1000 is at the end: %s', (y, isAtEnd) => {
  // The end begins 20 before the bottom: 480 + 500 = 980 leaves 20 of 1000, while 479 leaves 21.
  const event = { layoutMeasurement: { height: 500 }, contentOffset: { y }, contentSize: { height: 1000 } };
  expect(isScrollViewCloseToBottom(event)).toBe(isAtEnd);
});

test('a list changes only when it holds the id', () => {
  const list = List([
    { id: 1, name: 'a' },
    { id: 2, name: 'b' },
  ]);
  // Keeps the id of the old entry, so the number 2 stays although the record came with '2'.
  const rename = (old: { id: number; name: string }, next: { name: string }) => ({ ...old, name: next.name });
  expect(replaceInListById(list, { id: '2', name: 'c' }, rename).toJS()).toEqual([
    { id: 1, name: 'a' },
    { id: 2, name: 'c' },
  ]);
  // toBe asks for the same object, not an equal one: whoever compares lists by identity sees no
  // change.
  expect(replaceInListById(list, { id: 3, name: 'c' }, rename)).toBe(list);
});

test('what comments need to know of a lesson', () => {
  expect(commentsToViewModel({ id: 12, title: { rendered: 'Tea' }, link: 'l' })).toEqual({
    id: '12',
    title: 'Tea',
    link: 'l',
  });
  // toEqual passes over properties that are undefined, so a link may be there without a value.
  expect(commentsToViewModel({})).toEqual({ id: '', title: '' });
});

test("tables of customers' own screens", () => {
  const app = { navigationApi: createNavigationApi() } as ExternalCodeSetup;
  const [First, Second, Fallback] = [() => null, () => null, () => null];
  app.navigationApi.addCustomIcons({ home: 'house', cart: 'basket' });
  expect(configureIconsMap({ home: 'home', back: 'arrow' }, app)).toEqual({
    home: 'house',
    back: 'arrow',
    cart: 'basket',
  });
  app.navigationApi.addNavigationRoute('One', 'Shop', First, 'All');
  app.navigationApi.addNavigationRoute('Two', 'Shop', Second, 'All');
  // Two screens were added for the same place; the one added first is used.
  expect(getScreenComponent(app)('Shop', 'All', Fallback)).toBe(First);
  expect(getScreenComponent(app)('Shop', 'Auth', Fallback)).toBe(Fallback);
  const tabs = ['about'];
  // Nothing has been registered for the tabs, so the very same array comes back.
  expect(configureProfileTabs(app)(tabs)).toBe(tabs);
  expect(mergeTranslations({ common: { ok: 'OK', no: 'No' } }, { common: { ok: 'Fine' }, shop: {} })).toEqual(
    {
      common: { ok: 'Fine', no: 'No' },
      shop: {},
    },
  );
});
