import type { PostRecord } from '@/records/blog';

import { confirmed, withLocalBookmark } from './bookmarks/localBookmarks';
import { initialSubFilterOf } from './list/BlogScreen';
import { areFiltersHidden } from './list/filterVisibility';
import { isFound, mapBlogSubfilters } from './posts/postQuery';
import { coverHeight } from './single/usePostCover';

interface Asked {
  categories?: number;
  after?: string;
  before?: string | Date;
}

test.each<[object, Asked]>([
  [{ categories: 5 }, { categories: 5 }],
  [{ year: '2024' }, { after: '2024-01-01T00:00:00Z', before: '2024-12-31T23:59:59Z' }],
  [
    { month: '12', year: 2023 },
    { after: '2023-12-01T00:00:00Z', before: new Date(2024, 0, 1) },
  ],
  [{ month: '05' }, { after: '2021-05-01T00:00:00Z', before: new Date(2021, 5, 1) }],
])('%j asks for %j', (chosen, { before, ...query }) => {
  const end = before instanceof Date ? `${before.toISOString().slice(0, 19)}Z` : before;
  expect(mapBlogSubfilters({ ...chosen }, 2021)).toEqual(end ? { ...query, before: end } : query);
});

const post: PostRecord = {
  id: 12,
  date: '2024-05-01T10:00:00',
  categories: [5, 7],
  search_content: 'a (boat)',
};

test.each([
  [{ searchTerm: 'A (B' }, true],
  [{ searchTerm: 'ship' }, false],
  [{ categories: '7', year: '2024' }, true],
  [{ categories: 8 }, false],
  [{ year: 2023 }, false],
])('of the posts that are shown %j finds this one: %s', (wanted, isIn) => {
  expect(isFound(wanted)(post)).toBe(isIn);
});

const own = { type: 'post', item_id: 12 };

test.each([
  ['a guest', { synced: true }, false, true],
  ['a guest who removed it', { synced: true, is_deleted: true as const }, false, false],
  ['a member whose change is on its way', { synced: false }, true, true],
  ['a member whose site knows', { synced: true }, true, undefined],
])('%s sees the phone’s bookmark, or the site’s', (_who, state, isSignedIn, isMarked) => {
  const shown = withLocalBookmark(post, { 12: { ...own, ...state } }, isSignedIn);
  expect(shown.app_bookmark?.is_bookmarked).toBe(isMarked);
});

test('an answer confirms only what was sent', () => {
  const removed = { ...own, synced: false, is_deleted: true as const };
  expect(confirmed([{ item_id: 12 }])({ 12: removed })).toEqual({ 12: removed });
  expect(confirmed([removed])({ 12: removed })).toEqual({ 12: { ...removed, synced: true } });
});

test.each([
  [{}, undefined],
  [{ categories: [5] }, undefined],
  [{ categories: '', categoriesList: ['Boats'] }, undefined],
  [
    { categories: [5, 7], categoriesList: ['Boats', 'Music'] },
    { value: '5,7', label: 'Boats & 1 more' },
  ],
  [
    { categories: 5, categoriesList: { 5: 'Boats' } },
    { value: 5, label: 'Boats' },
  ],
])('a list opened with %j begins with %j', (params, categories) => {
  expect(initialSubFilterOf(params)).toEqual(categories && { categories });
});

const list = { activeCount: 0, choices: 2, isEmpty: true, isLoaded: true };

test.each([
  ['an empty blog', {}, true],
  ['an empty result of a filter', { activeCount: 1 }, false],
  ['a blog on its way', { isLoaded: false }, false],
  ['failed choices', { isEmpty: false, isFailed: true, choices: 0 }, true],
  ['posts', { isEmpty: false }, false],
])('the filters above %s are hidden: %s', (_name, situation, isHidden) => {
  expect(areFiltersHidden({ ...list, ...situation })).toBe(isHidden);
});

test.each([
  [{ width: 1200, height: 800 }, 250],
  [{ width: 2000, height: 3000 }, 335],
  [{ width: 0, height: 0 }, 0],
])('a picture of %j is %s points high', (size, height) => {
  expect(coverHeight(size, 375)).toBe(height);
});
