import { NavigationContainer } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { Text } from 'react-native';

import type { RouteMap } from '@/hooks/apis/navigationApi';
import { getExternalCodeSetup } from '@/hooks/registry';
import { siteRoute } from '@/navigation/navigateAction';
import { NavigationService } from '@/navigation/service';
import type { RouteRequest } from '@/navigation/types';

import { useNavigator } from './AppWithNavigationState';
import { RouteStack } from './navigators';

const Page = () => <Text>A page</Text>;
const routes: RouteMap = Object.fromEntries(
  [
    'Main',
    'BlogScreen',
    'ActivitySingleScreen',
    'ProfileScreen',
    'GroupsSingleScreen',
    'GroupMembers',
    'GroupRequests',
  ].map(name => [name, { screen: Page }]),
);

const post = (id: number) => ({ name: 'ActivitySingleScreen', params: { id } }) as const;
const group = (id: number) => ({ name: 'GroupsSingleScreen', params: { group: { id } } }) as const;
let taps = 0;
const profile = (id: number) => siteRoute('ProfileScreen', { user: { id, points: taps } }, `tap ${++taps}`);
const tab = (name: 'GroupMembers' | 'GroupRequests') => ({ name, params: { groupId: 1 }, key: 'GroupTab-1' });

function App({ service, build }: { service: NavigationService; build: number }) {
  return (
    <NavigationContainer key={build} {...useNavigator(service, build)}>
      <RouteStack routes={routes} />
    </NavigationContainer>
  );
}

test('what was asked for before there were screens opens with them, and every build has a navigator', () => {
  const created = jest.fn();
  getExternalCodeSetup().navigationApi.addNavigatorCreatedCallback(created);
  const service = new NavigationService();
  service.navigate({ name: 'BlogScreen', waitForNavigator: true });
  const { rerender, unmount } = render(<App service={service} build={1} />);
  expect(service.getCurrentRoute()?.name).toBe('BlogScreen');

  rerender(<App service={service} build={2} />);
  expect(service.getCurrentRoute()?.name).toBe('Main');
  act(() => service.navigate({ name: 'BlogScreen' }));
  expect(service.getCurrentRoute()?.name).toBe('BlogScreen');
  expect(created.mock.calls).toEqual([[expect.anything()], [expect.anything()]]);
  unmount();
  expect(service.getNavigator()).toBeNull();
});

test.each<[what: string, first: RouteRequest, second: RouteRequest, depth: number]>([
  ['another post', post(1), post(2), 3],
  ['the same post', post(1), { ...post(1), params: { id: 1, autoFocus: true } }, 2],
  ['another group', group(1), group(2), 3],
  ['a group’s next tab under the same key', tab('GroupMembers'), tab('GroupRequests'), 3],
  ['another member’s profile', profile(1), profile(2), 3],
  ['the profile that a first tap has opened', profile(1), profile(1), 2],
  ['a list', { name: 'BlogScreen' }, { name: 'BlogScreen', params: { item: { id: 4 } } }, 2],
])('over an open screen, %s', (_, first, second, depth) => {
  const service = new NavigationService();
  render(<App service={service} build={1} />);
  act(() => service.navigate(first));
  act(() => service.navigate(second));
  expect(service.getCurrentRoute()).toMatchObject({ name: second.name, params: second.params });
  expect(service.getNavigator()?.getRootState()?.routes).toHaveLength(depth);
});

test('a customer’s form may open its next step over itself, under another key', () => {
  const service = new NavigationService();
  render(<App service={service} build={1} />);
  act(() => service.navigate({ name: 'BlogScreen', key: 'step 1' }));
  const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3000);
  act(() => service.navigate({ name: 'BlogScreen', key: 'step 2' }));
  now.mockRestore();
  expect(service.getCurrentRoute()?.key).toBe('step 2');
});
