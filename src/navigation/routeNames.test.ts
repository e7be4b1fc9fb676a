/*
 * Checks that route names are built from a base and a position and cut back to that base, and that
 * reading a parameter copes with missing parameters or a missing route.
 */
import { baseRouteName, constructMoreMenuRouteName, constructTabRouteName, getParam } from './routeNames';

test('names of menu routes and the way back to their base', () => {
  expect(constructTabRouteName('', 0)).toBe('TabRoute0');
  expect(constructMoreMenuRouteName('ProfileScreen', 12)).toBe('ProfileScreenMoreMenu12');
  expect(baseRouteName('ProfileScreenMoreMenu12')).toBe('ProfileScreen');
  expect(baseRouteName('ProfileScreen')).toBe('ProfileScreen');
  expect([getParam('id', { params: { id: 3 } }), getParam('id', {}), getParam('id', undefined)]).toEqual([
    3,
    undefined,
    undefined,
  ]);
});
