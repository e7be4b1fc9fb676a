import { NavigationContainer } from '@react-navigation/native';
import { act, render } from '@testing-library/react';
import { Text } from 'react-native';

import type { RouteMap } from '@/hooks/apis/navigationApi';
import { getExternalCodeSetup } from '@/hooks/registry';

import { NavigationService } from '../../service';
import { useNavigator } from './AppWithNavigationState';
import { RouteStack } from './navigators';

const Page = () => <Text>A page</Text>;
const routes: RouteMap = { Main: { screen: Page }, BlogScreen: { screen: Page } };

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
