/*
 * Holds the header heights and search shifts to fixed numbers, so that a changed dimension or rule
 * shows up here.
 */
import { headerHeightOf, searchTopSpaceOf } from './listHeights';

/**
 * Gives 182. A profile adds 66 for the search instead of 65 and disregards a hidden navigation
 * header, hence 183 in both of its cases.
 */
const pushed = { isMainScreen: false, showSearch: true, hasFilterBar: true };

test.each([
  ['a pushed screen', pushed, 182],
  ['a list in a profile', { ...pushed, isProfileList: true }, 183],
  ['a tab', { ...pushed, isMainScreen: true }, 222],
  ['no header of the screen', { ...pushed, hideNavigationHeader: true }, 152],
  ['the same in a profile', { ...pushed, isProfileList: true, hideNavigationHeader: true }, 183],
  ['a height of its own', { ...pushed, headerHeight: 0, headerExtraHeight: 9 }, 0],
])('the header of %s', (_, shape, height) => expect(headerHeightOf(shape)).toBe(height));

test.each([
  ['a tab', { isMainScreen: true }, 96],
  ['a profile', { isMainScreen: false, isProfileList: true }, 46],
  ['a header of its own height', { isMainScreen: false, headerHeight: 100 }, 95],
])('a search moves the list of %s up', (_, shape, space) => expect(searchTopSpaceOf(shape)).toBe(space));
