/*
 * Checks the rules behind the filter lists without drawing anything: how choices are made, changed
 * and taken back, how they become request parameters, and how the site's data decides which
 * options and which kind of bar appear. Most cases are tables whose first column or name says what
 * is expected.
 */
import { initLanguage } from '@/config/languages/i18n';

import { pickCategory, removeExtraComma } from './categories';
import { barKind, chipLabel, isMainFilterDisabled, mainFilterOptions } from './filterRules';
import {
  activeSubFiltersToRequestParams,
  getInitialActiveSubFilters,
  groupTypesToSubFilters,
  mapDefaultSubFilters,
  pickSubFilter,
  removeEmptySubFilters,
  type SubFilterOption,
  updateActiveSubFilters,
} from './subFilters';

// Expected labels such as 'Running +1' and 'Sort by' are translated texts, so the language has to
// be ready first.
beforeAll(() => initLanguage());

test.each<[string, Record<string, SubFilterOption | undefined>, object]>([
  ['a title sorts upwards', { orderby: { value: 'title' } }, { orderby: 'title', order: 'asc' }],
  ['an unknown order is by date', { orderby: { value: 'mood' } }, { orderby: 'date', order: 'desc' }],
  [
    'no value asks for nothing',
    { member_type: { value: '' }, type: { isDefault: true }, year: undefined },
    {},
  ],
  ['others go as they are', { type: { value: 'active' }, page: { value: 0 } }, { type: 'active', page: 0 }],
])('request: %s', (_name, active, params) => expect(activeSubFiltersToRequestParams(active)).toEqual(params));

/**
 * Values are numbers here but text in a joined choice, so the cases below also cover the
 * comparison between the two.
 */
const options = [
  { value: '', label: 'All' },
  { value: 5, label: 'Running' },
  { value: 7, label: 'Pottery' },
];

// For 'another', 7 is added to '5', giving '5,7'; the label takes the first id's name and counts
// one more. In 'an id within another', removing 2 must leave 12 whole, and the label is undefined
// because no option has the value 12. An undefined result means that the tap changes nothing.
test.each([
  { name: 'first pick', selected: '', value: 5, left: { value: '5', label: 'Running' } },
  { name: 'another', selected: '5', value: 7, left: { value: '5,7', label: 'Running +1' } },
  { name: 'one of two again', selected: '5,7', value: 5, left: { value: '7', label: 'Pottery' } },
  { name: 'an id within another', selected: '12,2', value: 2, left: { value: '12', label: undefined } },
  { name: 'the only one again', selected: '5', value: 5, left: undefined },
  { name: 'all', selected: '5,7', value: '', left: options[0] },
  { name: 'all again', selected: undefined, value: '', left: undefined },
])('categories: $name', ({ selected, value, left }) => {
  // The value 2 isn't among the options, so a bare option stands in for it.
  const option = options.find(each => each.value === value) ?? { value };
  expect(pickCategory(selected, option, options)).toEqual(left);
});

// Runs of commas shrink first, to ',3,4,', and then the one at each end goes.
test('commas too many', () => expect(removeExtraComma(',,3,,4,')).toBe('3,4'));

test('a second pick takes the choice back, except for one without a value', () => {
  // Shared by all four expectations: if the first pick changed it in place, the second would find
  // 'b' and fail.
  const active = { type: { value: 'a' }, year: { value: '' }, categories: { value: '5' } };
  expect(pickSubFilter(active, 'type', { value: 'b' }).type).toEqual({ value: 'b' });
  expect(pickSubFilter(active, 'type', { value: 'a' })).not.toHaveProperty('type');
  expect(pickSubFilter(active, 'year', { value: '' })).toHaveProperty('year');
  // Categories differ from year above: picking the empty value removes the key.
  expect(pickSubFilter(active, 'categories', { value: '' })).not.toHaveProperty('categories');
});

// The new type list has no 'b', yet the earlier choice stays. Year has no marked option, so its
// first one is taken.
test('choices start with the marked option; later ones are added to them', () => {
  const type = [{ value: 'a' }, { value: 'b', isInitialValue: true }];
  const active = getInitialActiveSubFilters({ type });
  expect(active).toEqual({ type: { value: 'b', isInitialValue: true } });
  expect(
    updateActiveSubFilters(active, { type: [{ value: 'c' }], year: [{ value: 1 }, { value: 2 }] }),
  ).toEqual({
    ...active,
    year: { value: 1 },
  });
});

// Flags arrive as numbers or as text, and '0' must count as off although it is a truthy string. A
// type without enable_remove, such as 'crew', is kept.
test('options from what the site sends', () => {
  const type = (name: string, flags: object) => ({ name, labels: { name: name.toUpperCase() }, ...flags });
  const types = [
    type('club', { enable_filter: 1, enable_remove: '0' }),
    type('hidden', { enable_filter: '0', enable_remove: 0 }),
    type('removed', { enable_filter: '1', enable_remove: '1' }),
    type('crew', { enable_filter: '1' }),
  ];
  // The leading '' is an option added to the site's types; without types it isn't added either.
  expect(groupTypesToSubFilters(types).map(({ value }) => value)).toEqual(['', 'club', 'crew']);
  expect(groupTypesToSubFilters(undefined)).toEqual([]);
  expect(removeEmptySubFilters({ group_type: [], orderby: mapDefaultSubFilters(['default'], 'x') })).toEqual({
    orderby: [{ isDefault: true }],
  });
});

// The second and third rows differ only in disableInlineFilter, which goes before the counts.
test.each([
  { isMainDisabled: true, subFilterCount: 0, kind: 'mainRow' },
  { isMainDisabled: true, subFilterCount: 1, kind: 'optionRow' },
  { isMainDisabled: true, subFilterCount: 1, disableInlineFilter: true, kind: 'chips' },
  { isMainDisabled: false, subFilterCount: 1, kind: 'chips' },
  { isMainDisabled: true, subFilterCount: 2, kind: 'chips' },
])('bar: $kind', ({ kind, ...given }) => expect(barKind(given)).toBe(kind));

test('the site decides number and order of the main filters', () => {
  const details = { filters: { mine: {}, other: {}, all: {} } };
  // Only 'all' is known to both sides, and one filter is no choice.
  expect(isMainFilterDisabled(['all', 'mine'], { filters: { all: {} } })).toBe(true);
  expect(isMainFilterDisabled(['all'], details)).toBe(true); // the others are unknown here
  // 'mine' comes first as in the site's details, and 'other' is dropped because the app doesn't
  // list it.
  expect(mainFilterOptions(['all', 'mine'], details, value => value).map(({ value }) => value)).toEqual([
    'mine',
    'all',
  ]);
});

// With no options to look in, the chip falls back on the label of the choice itself. A single
// option with forceToShow is enough to show the kind instead, even though the choice has the label
// 'x'.
test.each([
  { name: 'the choice', active: { value: 'a', label: 'Newest' }, options: [], label: 'Newest' },
  { name: 'the kind, for the default', active: { isDefault: true }, options: [], label: 'Sort by' },
  {
    name: 'the kind, where asked',
    active: { label: 'x' },
    options: [{ forceToShow: true }],
    label: 'Sort by',
  },
])('a chip shows $name', ({ active, options: all, label }) =>
  expect(chipLabel('type', all, active)).toBe(label),
);
