/**
 * @jest-environment ./site/testing/environment.ts
 */

import { formatDate } from '@/common/dates';
import { getDirectoryList } from '@/kits/blocks/data/directoryState';
import { pageRequested } from '@/kits/blocks/data/pageActions';
import { getAppPage } from '@/kits/blocks/data/pageSelectors';
import { addNewBookmark } from '@/kits/blog/bookmarkActions';
import type { DirectoryItemRecord } from '@/records/pages';
import { createMemberStore } from '@/testing/memberStore';

import { register as registerBlog } from '../../blog/register';
import { register } from '../register';
import { fetchDirectoryFilterRequest, fetchDirectoryListRequest } from './directoryActions';
import { isSearchable, taxonomyLabels, toSubFilters } from './directorySettings';
import { getMetaData } from './metaText';

// Must run before a store is made, since register() hands over the blockData reducer and the
// directory epics that these tests depend on.
registerBlog();
register();

/**
 * The list is looked up under the page id as a string, so the tests hold only while getBlockId
 * yields that same value for the directory's block.
 */
const trades = 3_150_004;
const key = String(trades);

/**
 * The page is loaded first because a directory request carries the whole block, and the block is
 * taken from the page's content in the store. The list function reads the state anew at each call,
 * so it can be used after every step.
 */
async function openDirectory() {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  await ask(pageRequested(trades, true, true), 'BLOCK_DATA_REQUEST_SUCCESS');
  const block = getAppPage(store.getState(), trades)!.content[0]!;
  const request = (refresh: boolean, searchTerm = '', filter = {}) =>
    fetchDirectoryListRequest(block, trades, filter, refresh, searchTerm);
  const list = () => getDirectoryList(store.getState(), key);
  return { store, ask, block, request, list };
}

test('a directory comes page by page, and as the member narrows it down', async () => {
  const { store, ask, block, request, list } = await openDirectory();
  await ask(request(true), 'DIRECTORY_BLOCK_SUCCESS');
  // Ten items come per page, so 13 arrive as 10 and 3. The first page is full and thus not the
  // last; the second, with 3, is.
  expect(list()).toMatchObject({ count: 13, isLastPage: false, lastLoadedPage: 1 });
  await ask(request(false), 'DIRECTORY_BLOCK_SUCCESS');
  expect(list()).toMatchObject({ isLastPage: true, lastLoadedPage: 2 });
  // A set drops duplicates, so 13 here proves that the second page was added without repeating or
  // losing an id.
  expect(new Set(list().ids).size).toBe(13);
  // A refresh replaces the 13 ids instead of adding to them, which leaves the two that match both
  // terms.
  await ask(request(true, '', { kind: 'food', quay: 'south' }), 'DIRECTORY_BLOCK_SUCCESS');
  expect(list().ids.size).toBe(2);

  await ask(fetchDirectoryFilterRequest(block), 'DIRECTORY_BLOCK_FILTER_SUCCESS');
  const { directory } = store.getState().blockData;
  const filters = toSubFilters(directory.filters.get(key), taxonomyLabels(block));
  expect(Object.keys(filters)).toEqual(['kind', 'quay']);
  expect(filters.quay?.map(({ label }) => label)).toEqual([
    'Place: all',
    'North quay',
    'South quay',
    'Old town',
  ]);

  const [first = 0] = list().ids;
  await ask(addNewBookmark('trade', first), 'BOOKMARK_NEW_SUCCESS');
  const { byId } = store.getState().blockData.directory;
  // The bookmark must show up in byId, since that is where each row reads its record.
  expect(byId.get(String(first))?.app_bookmark?.is_bookmarked).toBe(true);
});

test('a word entered while the list loads is searched for in its place', async () => {
  const { store, ask, request, list } = await openDirectory();
  // Nothing is awaited between these requests, so each new word arrives while the former question
  // is still loading. The first success to come must already be the one for "bread"; an answer to
  // an earlier question would put other names in the list.
  store.dispatch(request(true));
  store.dispatch(request(true, 'br'));
  await ask(request(true, 'bread'), 'DIRECTORY_BLOCK_SUCCESS');
  const names = list().ids.map(
    id => store.getState().blockData.directory.byId.get(String(id))?.meta_1?.value,
  );
  expect(names.toArray()).toEqual(['<h3>Harbour Bakery</h3>']);
});

// In the heading case the div tags vanish and each h2 tag becomes a space, which is where the
// spaces around Tides come from. The date lies half an hour before midnight, so a shift to a later
// time zone would show as Mar 6.
test.each<[string, DirectoryItemRecord['meta_1'], string]>([
  ['nothing', { type: 'text', value: '' }, ''],
  ['a heading', { type: 'text', value: '<div><h2 class="a">Tides</h2></div>' }, '<p> Tides </p>'],
  ['the first paragraph', { type: 'text', value: '<p class="a">One</p><p>Two</p>' }, '<p>One</p>'],
  ['a quotation', { type: 'text', value: '<blockquote>Said</blockquote>' }, '<p>Said</p>'],
  ['a date', { type: 'date', value: '2024-03-05T23:30:00' }, '<p>Mar 5, 2024</p>'],
  ['a list', { type: 'array', value: [1, 2] }, '<p>[1,2]</p>'],
  ['no pictures', { type: 'text', value: 'A<img src="x" onerror="y()">B' }, '<p>AB</p>'],
])('of a field is shown: %s', (_what, meta, text) =>
  expect(getMetaData(meta, formatDate('en', false, 'll'))).toBe(text),
);

// A boolean is taken as it is, while of the strings only the exact label switches the bar on. The
// cast lets a string through that the type doesn't allow.
test.each([
  [true, true],
  ['Show Search Bar' as const, true],
  ['Hide it' as 'Show Search Bar', false],
  [undefined, false],
])('the search bar set to %s', (show_search, isShown) =>
  expect(isSearchable({ type: 'fxapp/directory', data: { directory_settings: { show_search } } })).toBe(
    isShown,
  ),
);
