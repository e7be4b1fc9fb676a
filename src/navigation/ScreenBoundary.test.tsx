/*
 * Tests that a failing screen or gate can be recovered from with the real navigators around it.
 * Each test draws a component that throws while a local flag is set, clears the flag, and presses
 * the retry button. The first also covers the fault listener and the way back.
 */
import {
  createNavigationContainerRef,
  NavigationContainer,
  type ParamListBase,
} from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { initI18n } from '@/config/languages/i18n';
import { renderInApp } from '@/testing/renderInApp';

import { setScreenFaultListener } from './ScreenBoundary';
import { screensWithActiveCallBacks } from './screens/focus/withActiveCallBacks';
import { RouteStack } from './screens/root/navigators';
import { RootSwitch } from './screens/root/RootSwitch';

// The buttons are found by their English names, so the texts must be loaded first.
beforeAll(() => initI18n('en'));

test('a screen with a fault takes no other with it: there is a way back, and a second try', () => {
  // React logs errors that a boundary catches; the mock keeps these expected ones out of the test
  // output.
  const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const faults: unknown[] = [];
  // The listener is module-wide and stays set after this test.
  setScreenFaultListener(error => faults.push(error));
  const fault = new Error('No such record');
  let isFaulty = true;
  const container = createNavigationContainerRef<ParamListBase>();
  const routes = screensWithActiveCallBacks({
    BlogScreen: { screen: () => <Text>News</Text> },
    GroupsScreen: {
      screen() {
        if (isFaulty) throw fault;
        return <Text>Rowers</Text>;
      },
    },
  });
  renderInApp(
    <NavigationContainer ref={container}>
      <RouteStack routes={routes} />
    </NavigationContainer>,
  );
  const open = () => act(() => container.navigate('GroupsScreen'));
  const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));

  open();
  // One entry means one failed try: a silent second try would have reported the fault again.
  expect(faults).toEqual([fault]);
  press('Back');
  expect(container.getCurrentRoute()?.name).toBe('BlogScreen');
  open();
  // Cleared only after the fault is on the screen again, so it is the press that brings the
  // content.
  isFaulty = false;
  press('Try again');
  // getByText throws when nothing matches, which makes this line the assertion.
  screen.getByText('Rowers');
  logged.mockRestore();
});

test('a gate with a fault can be tried again', () => {
  const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  let isFaulty = true;
  const Gate = () => {
    if (isFaulty) throw new Error('No such picture');
    return <Text>Back soon</Text>;
  };
  // The gate is the initial route, so it fails at the first drawing, with no screen before it to
  // go back to.
  renderInApp(
    <NavigationContainer>
      <RootSwitch
        routes={{ MaintenanceModeScreen: { screen: Gate } }}
        initialRouteName="MaintenanceModeScreen"
      />
    </NavigationContainer>,
  );
  isFaulty = false;
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  screen.getByText('Back soon');
  logged.mockRestore();
});
