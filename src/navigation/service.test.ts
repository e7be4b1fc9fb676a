/*
 * Checks the service against fake navigators: which early request is kept, when it is given up,
 * what the service answers without a navigator, and how the focused route is found in nested
 * states.
 */
import type { NavigationAction } from '@react-navigation/native';

import { getCurrentRoute, NavigationService } from './service';

/**
 * Records each action instead of performing it. isFocused gives false to differ from the true that
 * the service answers without a navigator.
 */
const navigator = (state?: object) => {
  const dispatched: NavigationAction[] = [];
  return {
    dispatched,
    dispatch: (action: NavigationAction) => void dispatched.push(action),
    getRootState: () => state as never,
    isFocused: () => false,
  };
};

test('of the requests made too early the newest that waits is performed, with its key', () => {
  const service = new NavigationService();
  service.navigate({ name: 'BlogScreen', waitForNavigator: true });
  service.navigate({
    name: 'ProfileScreen',
    params: { user: { id: 3 } },
    key: 'profile-3',
    merge: true,
    waitForNavigator: true,
  });
  // This one does not ask to wait, so it is dropped and leaves the held ProfileScreen in place.
  service.navigate({ name: 'GroupsScreen' });
  const first = navigator();
  service.setNavigator(first);
  // merge is absent because the service holds just name, params and key.
  expect(first.dispatched).toEqual([
    { type: 'NAVIGATE', payload: { name: 'ProfileScreen', params: { user: { id: 3 } }, key: 'profile-3' } },
  ]);
  const second = navigator();
  service.setNavigator(second);
  expect(second.dispatched).toEqual([]);
});

test('a navigator that goes takes the waiting request with it', () => {
  const service = new NavigationService();
  service.navigate({ name: 'BlogScreen', waitForNavigator: true });
  service.setNavigator(null);
  const late = navigator();
  service.setNavigator(late);
  expect(late.dispatched).toEqual([]);
});

test('without a navigator nothing happens and the app counts as focused', () => {
  const service = new NavigationService();
  service.resetToRoute('Main');
  service.switchNavigator('Auth');
  service.dispatch({ type: 'GO_BACK' });
  expect([service.isFocused(), service.getCurrentRoute(), service.getNavigator()]).toEqual([
    true,
    undefined,
    null,
  ]);
  service.setNavigator(navigator());
  expect(service.isFocused()).toBe(false);
});

const leaf = { name: 'BlogSingleScreen', key: 'b' };
const stack = { index: 1, routes: [{ name: 'BlogScreen', key: 'a' }, leaf] };

// A state without routes comes back itself. In the last row the search goes from the tab through
// its state to index 1 of the stack.
test.each([
  ['nothing', null, null],
  ['a route', leaf, leaf],
  ['an empty state', { index: 0, routes: [] }, { index: 0, routes: [] }],
  ['a stack', stack, leaf],
  ['a stack in a tab', { index: 0, routes: [{ name: 'Tab', key: 't', state: stack }] }, leaf],
])('the route in focus of %s', (_case, state, route) => {
  expect(getCurrentRoute(state as never)).toEqual(route);
});
