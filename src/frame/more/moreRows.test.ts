/*
 * Checks the search filter, the choice of route and the resting positions of the list as plain
 * functions, mostly through tables of input and expected result.
 */
import type { MenuItemRecord } from '@/records/settings';

import { filterSections, routeToOpen, snapTarget } from './moreRows';

const row = (label: string) => ({
  item: { id: label, label, type: 'core', object: 'x' } as MenuItemRecord,
  routeName: label,
});
/**
 * The second section has no label. Searching for 'news' finds its row, while the rows under the
 * label 'NEWS' drop out.
 */
const sections = [{ label: 'NEWS', screens: [row('Members'), row('Photos')] }, { screens: [row('News')] }];

test.each([
  ['nothing typed', '', ['Members Photos', 'News']],
  ['capitals match', 'ME', ['Members']],
  ['several sections keep their order', 'e', ['Members', 'News']],
  ['the name of a section is no match', 'news', ['News']],
  ['no match', 'xyz', []],
])('search: %s', (_name, term, found) => {
  const shown = filterSections(sections, term).map(({ screens }) =>
    screens.map(({ item }) => item.label).join(' '),
  );
  expect(shown).toEqual(found);
});

/**
 * The order counts, as each replacement works on the result of the one before: 'ActivitiesScreen'
 * becomes 'Own', and then 'Own' becomes 'Other'.
 */
const replaced = [
  { originalRoute: 'ActivitiesScreen', replaceWith: 'Own' },
  { originalRoute: 'Own', replaceWith: 'Other' },
];
test.each([
  ['ActivityScreenMoreMenu2', false, [], 'ActivityScreenMoreMenu2'],
  ['ActivityScreenMoreMenu2', true, [], 'ActivitiesScreen'],
  ['GroupsScreenMoreMenu0', true, replaced, 'GroupsScreen'],
  ['ActivityScreenMoreMenu2', true, replaced, 'Other'],
  ['Own', false, replaced, 'Other'],
])(
  '%s, original names: %s, replacements: %j',
  (name, useOriginalRouteNames, replaceMenuItemRoutes, opened) => {
    expect(routeToOpen(name, { useOriginalRouteNames, replaceMenuItemRoutes })).toBe(opened);
  },
);

// An iPhone without a notch: the list rests at -79, its status bar is 20 high.
test.each([
  [-116, undefined],
  [-115, undefined],
  [-114, -115],
  [-97, -115],
  [-96, -79],
  [-69, -79],
  [-59, -79],
  [-58, -10],
  [-10, -10],
  [-9, undefined],
])('at rest at %d the list settles at %p', (y, target) => {
  // With these numbers the limits are -79 - 36 = -115, -79 - 18 = -97 and -79 + 20 = -59, and the
  // hidden position is 20 - 30 = -10. The rows above try both sides of each.
  expect(snapTarget(y, -79, 20)).toBe(target);
});

test('Android: an offset is never below 0, and nothing moves', () => {
  // A bar height of 0 puts the upper limit at -30, which each of these offsets exceeds.
  expect([0, 1, 300].map(y => snapTarget(y, -71, 0))).toEqual([undefined, undefined, undefined]);
});
