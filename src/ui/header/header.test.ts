/*
 * Checks the arithmetic and ordering behind the header without rendering anything: which actions
 * appear and in what order, how far the bar collapses at a given scroll, and when its border
 * shows.
 */
import type { MenuItemRecord } from '@/records/settings';

import { HeaderAction, headerActionEntries } from './HeaderAction';
import { borderOpacityAt, collapseAt, overCollapse } from './scrollMotion';

/**
 * Without a place, menu_order is undefined, and the entry is expected behind all that have one.
 */
const entry = (object: string, place?: number) => ({
  item: { id: object, object, label: object, type: 'core', menu_order: place } as MenuItemRecord,
  routeName: `${object}Screen`,
});
/**
 * The screen's own action shares place 2 with search and is expected before it. The entries are
 * out of order, so a missing sort would show.
 */
const given = {
  headerAction: { key: HeaderAction.addNew, handler: () => undefined },
  headerActions: [entry('unplaced'), entry('messages', 3), entry('profile', 1), entry('search', 2)],
  actionIcons: {},
  actionOrder: 2,
  isMainScreen: true,
  hasFloatingButton: false,
};

// With a floating button the entries are expected just as they were given, unsorted.
test.each([
  { name: 'by place', change: {}, keys: ['profile', 'own', 'search', 'messages', 'unplaced'] },
  { name: 'a screen above shows its own only', change: { isMainScreen: false }, keys: ['own'] },
  {
    name: 'a floating button stands for the own one',
    change: { hasFloatingButton: true },
    keys: ['unplaced', 'messages', 'profile', 'search'],
  },
  {
    name: 'a screen above has none then',
    change: { hasFloatingButton: true, isMainScreen: false },
    keys: [],
  },
])('header actions: $name', ({ change, keys }) => {
  const entries = headerActionEntries({ ...given, ...change });
  expect(entries.map(({ item }) => ('handler' in item ? 'own' : item.object))).toEqual(keys);
});

// At a scroll of 20 the size is 32 - 12 * 20 / 40 = 26. With a leaving distance the collapse runs
// on to -96, but the size stops at 20 from -40 on. A negative scroll, a list pulled beyond its
// top, changes nothing.
test.each([
  { scroll: -50, collapse: 0, size: 32 },
  { scroll: 0, collapse: 0, size: 32 },
  { scroll: 20, collapse: -20, size: 26 },
  { scroll: 400, collapse: -40, size: 20 },
  { scroll: 60, leaving: 96, collapse: -60, size: 20 },
  { scroll: 400, leaving: 96, collapse: -96, size: 20 },
])('$scroll points of scroll: $collapse, leaving $leaving', ({ scroll, leaving, collapse, size }) => {
  expect(collapseAt(scroll, leaving)).toBeCloseTo(collapse);
  expect(overCollapse(collapse, 32, 20)).toBeCloseTo(size);
});

// The whole change lies between 69 and 70, so the border switches on rather than fading in.
test('a border that follows the scroll appears at 70 points', () =>
  expect([0, 69, 70, 90].map(scroll => borderOpacityAt(scroll, false))).toEqual([0, 0, 1, 1]));
