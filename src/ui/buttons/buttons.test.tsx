/*
 * Checks how the buttons deal with repeated, early and unwanted presses. Fake timers move the
 * clock that the debounces and the back button compare against, so the tests step through exact
 * times without waiting. Buttons are found by their accessible names, as a screen reader would
 * find them.
 */
import { fireEvent, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { initI18n } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { renderInApp } from '@/testing/renderInApp';

import { AppTouchableOpacity } from './AppTouchableOpacity';
import { AppTouchableWithoutFeedback } from './AppTouchableWithoutFeedback';
import { backButton, type BackButtonOptions } from './backButton';
import { IconButton } from './IconButton';

// Without a text the back button is named by a translation, and the tests look for the English
// "Back".
beforeAll(() => initI18n('en'));
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const wait = (time: number) => jest.advanceTimersByTime(time);

describe('the way back', () => {
  // Just the number of routes matters to backButton, so plain strings do.
  const stack = (...routes: string[]) => ({ dispatch: jest.fn(), getState: () => ({ routes }) });

  // The returned function gives two counts: steps back dispatched, and calls of afterAction.
  function draw(options: Partial<BackButtonOptions> = {}) {
    const navigation = stack('Groups', 'Group');
    const afterAction = jest.fn();
    renderInApp(backButton({ navigation, afterAction, ...options }));
    return { left: () => [navigation.dispatch.mock.calls.length, afterAction.mock.calls.length] };
  }

  // The first press goes back at 0 ms. The one at 300 falls within the 500 ms of calm and is
  // dropped without renewing them, so the one at 600 counts again.
  test('a double press goes back once', () => {
    const { left } = draw();
    press('Back');
    wait(300);
    press('Back');
    expect(left()).toEqual([1, 1]);
    wait(300);
    press('Back');
    expect(left()).toEqual([2, 2]);
  });

  // The first press sets a timer for 100 ms. At 99 nothing has happened yet and the second press
  // is dropped; at 149 the timer has run once.
  test('it may wait a moment', () => {
    const { left } = draw({ delay: true, text: 'Groups' });
    press('Groups');
    wait(99);
    press('Groups');
    expect(left()).toEqual([0, 0]);
    wait(50);
    expect(left()).toEqual([1, 1]);
  });

  test('a handler of the screen takes every press', () => {
    const handlePressParam = jest.fn();
    const { left } = draw({ handlePressParam });
    press('Back');
    press('Back');
    expect(handlePressParam).toHaveBeenCalledTimes(2);
    expect(left()).toEqual([0, 0]);
  });

  test('a customer’s own button takes its place, but not on the first screen', () => {
    const { screenHooksApi } = getExternalCodeSetup();
    screenHooksApi.BackButtonComponent = ({ text }) => <Text>Own {text}</Text>;
    renderInApp(backButton({ navigation: stack('Groups', 'Group'), text: 'Groups' }));
    screen.getByText('Own Groups');
    expect(backButton({ navigation: stack('Groups') })).toBeNull();
    // The setup object is shared, so the customer's button would otherwise show up in later tests.
    screenHooksApi.BackButtonComponent = null;
  });
});

test('presses that come too soon are dropped: by one button alone, or by all that share a guard', () => {
  const heard: string[] = [];
  const hear = (name: string) => () => void heard.push(name);
  renderInApp(
    <>
      <AppTouchableOpacity accessibilityLabel="calm" debounce={500} onPress={hear('calm')} />
      <AppTouchableOpacity accessibilityLabel="free" onPress={hear('free')} />
      <AppTouchableWithoutFeedback
        role="button"
        accessibilityLabel="one"
        debounce={500}
        onPress={hear('one')}
      />
      <AppTouchableWithoutFeedback role="button" accessibilityLabel="other" onPress={hear('other')} />
    </>,
  );
  // The second "calm" is dropped by its own 500 ms. "free" has no debounce and is heard twice.
  // "one" sets the guard shared by its kind for 500 ms, which silences "other" although that has
  // no debounce itself.
  for (const name of ['calm', 'calm', 'free', 'free', 'one', 'other']) press(name);
  // Just past 500 ms, both the single debounce and the shared guard have run out.
  wait(501);
  for (const name of ['calm', 'other']) press(name);
  expect(heard).toEqual(['calm', 'free', 'free', 'one', 'calm', 'other']);
});

test('an icon button takes no press while it loads or has nothing to do', () => {
  const pressHandler = jest.fn();
  renderInApp(
    <>
      <IconButton fontIconName="heart" accessibilityLabel="ready" pressHandler={pressHandler} />
      <IconButton fontIconName="heart" accessibilityLabel="busy" pressHandler={pressHandler} loading />
      <IconButton fontIconName="heart" accessibilityLabel="idle" />
    </>,
  );
  // "busy" has a handler but is loading, and "idle" has none, so the one call comes from "ready".
  for (const name of ['ready', 'busy', 'idle']) press(name);
  expect(pressHandler).toHaveBeenCalledTimes(1);
});
