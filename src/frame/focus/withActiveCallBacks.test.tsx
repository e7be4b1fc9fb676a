/*
 * Runs withActiveCallBacks inside a navigation container and a Redux store, and watches it from
 * within the screens. The screens made by screenNamed write their navigation object, number of
 * draws and refresh function into records kept by name, and their callbacks push to one list,
 * heard. A test moves with go, then reads and empties the list with since. The list outlives a
 * test, so what is left in it would show up in the next one. The group near the end draws a screen
 * alone, without a stack.
 */
import { NavigationContainer, useIsFocused } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { type ComponentType, useContext, useEffect } from 'react';
import { Provider, useDispatch, useSelector } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';

import { endSession } from '@/api/session';
import { staticConfig } from '@/config/build/staticConfig';
import { initI18n, t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { Screen } from '@/navigation/screenRegistry';
import { getNavigationService } from '@/navigation/service';
import { device } from '@/platform/device';
import { platformTest } from '@/platform/testing/observe';
import { transformState } from '@/store/hash';
import { RenewTimes } from '@/ui/renewTimes';

import { RouteStack } from '../root/navigators';
import {
  type ActiveNavigation,
  screensWithActiveCallBacks,
  withActiveCallBacks,
} from './withActiveCallBacks';

beforeAll(() => initI18n('en'));

const service = getNavigationService();
const heard: string[] = [];
/**
 * Holds the object of the latest draw, so comparing it before and after a step tells whether the
 * screen was given a new one.
 */
const navigation: Record<string, ActiveNavigation> = {};
const draws: Record<string, number> = {};
const refresh: Record<string, () => void> = {};

const count = (state = { count: 0 }, { type }: { type: string }) =>
  type === 'COUNT' ? { count: state.count + 1 } : state;

/** Registers its callbacks when it is first drawn, and shows a value of the store. */
const screenNamed =
  (name: string, skipsThisVisit?: boolean) =>
  (props: { navigation: ActiveNavigation; route: { params?: object } }) => {
    navigation[name] = props.navigation;
    draws[name] = (draws[name] ?? 0) + 1;
    refresh[name] = useContext(RenewTimes);
    useIsFocused(); // as lists do
    const { onStartCallback, onStopCallback } = props.navigation;
    // The callbacks belong to the screen's Visits and stay the same when the navigation object is
    // replaced, so this registers once for each mount.
    useEffect(() => {
      onStartCallback(() => heard.push(`${name} seen`), skipsThisVisit);
      onStopCallback(() => heard.push(`${name} left`));
    }, [onStartCallback, onStopCallback]);
    return (
      <p data-testid={name}>
        {useSelector((state: { count: number }) => `${state.count} ${JSON.stringify(props.route.params)}`)}
      </p>
    );
  };

const go = (name: 'BlogScreen' | 'GroupsScreen', params?: object) =>
  act(() => service.navigate({ name, params }));
/**
 * Returns what was heard since the last call and empties the list in place.
 */
const since = () => heard.splice(0);

/**
 * The first key of routes names the screen that is shown at the start.
 */
function start(routes: Record<string, Screen>) {
  const store = createStore(count);
  const entries = Object.entries(routes).map(([name, screen]) => [name, { screen }]);
  const view = render(
    <Provider store={store}>
      <NavigationContainer ref={navigator => service.setNavigator(navigator)}>
        <RouteStack
          routes={screensWithActiveCallBacks(Object.fromEntries(entries))}
          initialRouteName={Object.keys(routes)[0]}
        />
      </NavigationContainer>
    </Provider>,
  );
  return { ...view, store };
}

test('screens hear when they are seen and left, once each time, and rest in between', () => {
  const { store, getByTestId, unmount } = start({
    BlogScreen: screenNamed('blog'),
    GroupsScreen: screenNamed('groups'),
  });
  expect(since()).toEqual(['blog seen']);
  const first = draws.blog ?? 0;
  go('GroupsScreen');
  // Leaving costs the hidden screen one draw, in which it learns that it has lost the focus; after
  // that it rests.
  expect(draws.blog).toBe(first + 1);
  // Sorted, so that either order of the two screens passes.
  expect(since().sort()).toEqual(['blog left', 'groups seen']);
  expect([navigation.blog?.isActive, navigation.groups?.isActive]).toEqual([false, true]);

  const before = draws.blog;
  act(() => void store.dispatch({ type: 'COUNT' }));
  expect(getByTestId('groups').textContent).toContain('1');
  // The screen behind still shows 0 although the store has 1: its listener is only noted as having
  // missed something. A route without parameters prints as undefined.
  expect([draws.blog, getByTestId('blog').textContent]).toEqual([before, '0 undefined']);

  go('BlogScreen', { id: 3 });
  // Back in view, the screen catches up with the store and takes its new parameters in the same
  // go.
  expect(getByTestId('blog').textContent).toBe('1 {"id":3}');
  expect(since()).toContain('blog seen');
  unmount();
  // Going for good isn't leaving: no callback runs when the screens unmount.
  expect(since()).toEqual([]);
});

test('rows get another navigation only when times that they show may have grown old', () => {
  const clock = jest.spyOn(Date, 'now').mockReturnValue(0);
  start({ BlogScreen: screenNamed('blog'), GroupsScreen: screenNamed('groups') });
  const first = navigation.blog;
  // The age counts from the last drawing of times, not from the last visit. Drawn at 0, the visit
  // at 30,000 ms is within the 60,000 allowed and moves nothing; the one at 90,000 is past it,
  // brings a new object and sets the mark to 90,000.
  const visitAfter = (time: number) => {
    go('GroupsScreen');
    clock.mockReturnValue(time);
    go('BlogScreen');
    return navigation.blog;
  };
  expect(visitAfter(30_000)).toBe(first);
  expect(visitAfter(90_000)).not.toBe(first);
  expect(navigation.blog?.isActive).toBe(true);
  const away = (state: 'background' | 'active') => act(() => platformTest.raise('appState', state));
  // A return from the background counts as well: 120,000 is 30,000 after the mark and keeps the
  // object, 180,000 is 90,000 after it and replaces it.
  for (const [time, isNew] of [
    [120_000, false],
    [180_000, true],
  ] as const) {
    const before = navigation.blog;
    away('background');
    clock.mockReturnValue(time);
    away('active');
    expect(navigation.blog !== before).toBe(isNew);
  }
  const before = navigation.blog;
  clock.mockReturnValue(300_000);
  // A refresh inside the screen asks through RenewTimes. 300,000 is 120,000 after the last mark,
  // so it gets a new object without any change of focus.
  act(() => refresh.blog?.());
  expect(navigation.blog).not.toBe(before);
  clock.mockRestore();
  since();
});

test('a screen may skip the visit in which it registers', () => {
  start({ BlogScreen: screenNamed('blog', true), GroupsScreen: screenNamed('groups') });
  expect(since()).toEqual([]);
  go('GroupsScreen');
  // Drops what the change of screens has told, so that only the return is checked.
  since();
  go('BlogScreen');
  expect(since()).toContain('blog seen');
});

test('what a closed screen still does ends with the session', async () => {
  // Inside this test the name hides the reducer; start still builds its store with the reducer.
  let count = () => {};
  const { store, unmount } = start({
    BlogScreen: function Late() {
      const dispatch = useDispatch();
      useEffect(() => {
        count = () => void dispatch({ type: 'COUNT' });
        return count; // tidying up
      }, [dispatch]);
      return null;
    },
  });
  unmount();
  // The screen's dispatch is marked as closed in a microtask after the unmount, so that one has to
  // run first.
  await Promise.resolve();
  count();
  // One count comes from the cleanup during the unmount, the other from the call after it, which
  // goes through because the session is still on.
  expect(store.getState()).toEqual({ count: 2 });
  // With the screen closed and the session over, dispatch only hands the action back, and the
  // store stays at 2.
  endSession();
  count();
  expect(store.getState()).toEqual({ count: 2 });
});

describe('a screen by itself', () => {
  const standing = { isFocused: () => true, getState: () => ({ routes: [{}, {}] }) };
  const draw = (screen: Screen | undefined, route: object, user: object = {}) => {
    const Drawn = withActiveCallBacks(screen, true, 'red') as ComponentType<object>;
    const state = { config: transformState(staticConfig), user: { userObject: user }, auth: {} };
    return render(
      <Provider store={createStore(() => state)}>
        <NavigationContainer>
          <Drawn {...{ navigation: standing, route }} />
        </NavigationContainer>
      </Provider>,
    );
  };

  test.each([
    ['ios', 'ProfileScreen', '50px'],
    ['android', 'ProfileScreen', '0px'],
    ['ios', 'BlogScreenMoreMenu2', '0px'], // listed among those without tab bar
  ] as const)('%s leaves room for the tab bar below %s: %s', (os, name, room) => {
    jest.spyOn(device, 'os', 'get').mockReturnValue(os);
    // The list names BlogScreen, yet the row for BlogScreenMoreMenu2 expects no room: route names
    // are compared by their base.
    jest.replaceProperty(getExternalCodeSetup().navigationApi, 'screensWithoutTabBar', ['BlogScreen']);
    const { container } = draw(() => null, { name });
    expect((container.firstChild as HTMLElement).style.borderBottomWidth || '0px').toBe(room);
    jest.restoreAllMocks();
  });

  test('without a component tells that there is none, and site administrators why', () => {
    const route = { name: 'TabRoute0', params: { isMainNavigator: true } };
    const member = draw(undefined, route);
    member.getByRole('heading', { name: t('empty:contentUnavailableTitle') });
    expect(member.queryByText(/deep linking/)).toBeNull();
    expect(member.queryByRole('button')).toBeNull();
    // The queries search the whole document body, so the first drawing has to go before the second
    // is looked at.
    member.unmount();
    const administrator = draw(undefined, { name: 'GroupsScreen' }, { is_wp_admin: true });
    administrator.getByText(/don't support deep linking/);
    administrator.getByRole('button');
  });
});

test('a leave callback that comes late is told at once', () => {
  start({ BlogScreen: screenNamed('blog'), GroupsScreen: screenNamed('groups') });
  // Without a callback, blur returns early and doesn't mark the leaving as told, which leaves it
  // open for one that comes later.
  navigation.blog?.onStopCallback(undefined);
  go('GroupsScreen');
  since();
  navigation.blog?.onStopCallback(() => heard.push('late'));
  // The callback before has marked the leaving as told, so this one stays silent.
  navigation.blog?.onStopCallback(() => heard.push('later'));
  expect(since()).toEqual(['late']);
});
