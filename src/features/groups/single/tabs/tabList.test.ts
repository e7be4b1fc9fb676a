/*
 * Checks which tabs a group lists and in what order, and whether a chip shows a count or its
 * icons.
 */
import type { NavTabRecord } from '@/records/common';

import { chipDetails, listedTabs } from './tabList';

/**
 * The title defaults to the id, which is enough as the lists are compared by id.
 */
const tab = (id: string, more: Partial<NavTabRecord> = {}): NavTabRecord => ({ id, title: id, ...more });
const link = 'https://site.test/';

test.each([
  ['posts have no tab', [tab('activity'), tab('members')], ['members']],
  ['the site’s choice first', [tab('photos'), tab('members', { default: true })], ['members', 'photos']],
  ['forums by their own name', [tab('talk')], ['forum']],
  ['own pages with an address', [tab('map', { link }), tab('lost')], ['map']],
  ['no own page without access', [tab('map', { link, user_has_access: false })], []],
  ['known ones all the same', [tab('photos', { user_has_access: false })], ['photos']],
  [
    'only what isn’t hidden',
    [tab('photos', { hide_in_app: true }), tab('videos', { hide_in_app: false })],
    ['videos'],
  ],
])('lists %s', (_, tabs, ids) => {
  // 'talk' is passed as the site's forum slug, so the tab of that id comes out as 'forum'.
  expect(listedTabs(tabs, 'talk').map(({ id }) => id)).toEqual(ids);
});

test.each([
  [12, { count: 12 }],
  ['1,234', { count: '1,234' }],
  [0, { leftIcon: 'grid-large' }],
  ['many', { leftIcon: 'grid-large' }],
])('a tab with a count of %p shows %p', (count, shown) => {
  // A count that parses to 0, or to no number, gives way to the icon; '1,234' parses but is shown
  // as it was written.
  const { filters } = chipDetails([{ label: 'All', count, leftIcon: 'grid-large' }]);
  expect(filters?.All).toEqual(shown);
});
