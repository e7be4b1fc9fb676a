/*
 * Checks how faults thrown while rendering are contained, on two levels. The first test runs a
 * real navigation container with one sound and one failing screen, and follows the ways out: back,
 * and a second try. The second test uses `LayerBoundary` alone, first without and then with
 * `onFault`, because the two recover differently. Both silence `console.error` while they run, as
 * React reports caught render errors there.
 */
import {
  createNavigationContainerRef,
  NavigationContainer,
  type ParamListBase,
} from '@react-navigation/native';
import { act, fireEvent, screen } from '@testing-library/react';
import { useEffect } from 'react';
import { Text } from 'react-native';

import { initI18n } from '@/config/languages/i18n';
import { LayerBoundary, setScreenFaultListener } from '@/navigation/ScreenBoundary';
import { platformTest } from '@/platform/testing/observe';
import { renderInApp } from '@/testing/renderInApp';

import { screensWithActiveCallBacks } from './focus/withActiveCallBacks';
import { RouteStack } from './root/navigators';

beforeAll(() => initI18n('en'));

test('a screen with a fault takes no other with it: there is a way back, and a second try', () => {
  const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const faults: unknown[] = [];
  setScreenFaultListener(error => faults.push(error));
  const fault = new Error('No such record');
  // A plain variable, not state: changing it draws nothing by itself, so only "Try again" can
  // bring the screen back.
  let isFaulty = true;
  // Counts how often `News` is mounted, as its effect has no dependencies.
  const begun = jest.fn();
  const News = () => {
    useEffect(begun, []);
    return <Text>News</Text>;
  };
  const container = createNavigationContainerRef<ParamListBase>();
  const routes = screensWithActiveCallBacks({
    BlogScreen: { screen: News },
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
  // The listener gets the thrown object itself, and once, even if React renders a failing
  // component more than once.
  expect(faults).toEqual([fault]);
  press('Back');
  expect(container.getCurrentRoute()?.name).toBe('BlogScreen');
  open();
  // Must change before the press, or the second try would throw again.
  isFaulty = false;
  press('Try again');
  screen.getByText('Rowers');
  // Still one: `News` stayed mounted through both failures of the screen above it.
  expect(begun).toHaveBeenCalledTimes(1);
  act(() => container.goBack());
  expect(begun).toHaveBeenCalledTimes(2); // what it had drawn was dropped meanwhile
  logged.mockRestore();
});

test('what lies above the screens goes when it fails, is told of once, and is drawn when it is whole', () => {
  const logged = jest.spyOn(console, 'error').mockImplementation(() => undefined);
  const Sheet = ({ text }: { text?: string }) => {
    if (!text) throw new Error('No such sheet');
    return <Text>{text}</Text>;
  };
  const screenWith = (text?: string) => (
    <>
      <Text>Feed</Text>
      <LayerBoundary>
        <Sheet text={text} />
      </LayerBoundary>
    </>
  );
  const { rerender } = renderInApp(screenWith());
  // Fails a second time with the same fault, so that the single toast expected below proves that
  // repeats aren't announced.
  rerender(screenWith());
  screen.getByText('Feed');
  expect(platformTest.calls('dialogs', 'toast')).toHaveLength(1);
  // Without `onFault`, new sound children are drawn at once, with no press needed.
  rerender(screenWith('Options'));
  screen.getByText('Options');

  const told = jest.fn();
  const rootWith = (text?: string) => (
    <LayerBoundary onFault={told}>
      <Sheet text={text} />
    </LayerBoundary>
  );
  // With `onFault`, sound children alone don't end the fault, as the last two expectations show.
  rerender(rootWith());
  rerender(rootWith('The app'));
  expect(told).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('The app')).toBeNull(); // it waits for "Try again"
  logged.mockRestore();
});
