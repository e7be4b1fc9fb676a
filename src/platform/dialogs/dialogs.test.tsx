/*
 * Drives the dialogs through the real host, as a user would: by buttons, taps beside the card and
 * a raised back key. Requests are made inside `act`, so that the card is drawn before the next
 * step looks for it. Callbacks leave their words in `said`, and promises give the answers of
 * choices and prompts.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { platformTest } from '../testing/observe';
import { dialogs, PlatformRoot } from './index';
import type { DialogButton } from './types';

beforeEach(() => {
  render(
    <PlatformRoot>
      <Text>The app</Text>
    </PlatformRoot>,
  );
});

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
const tapBeside = () => fireEvent.click(screen.getByTestId('beside'));
const isOpen = () => screen.queryByText('Title') !== null;

/**
 * Shared by all the buttons here, so each round empties it before it opens an alert.
 */
const said: string[] = [];
const button = (text: string, style?: DialogButton['style']): DialogButton => ({
  text,
  style,
  onPress: () => said.push(text),
});
const onDismiss = () => said.push('dismissed');

test.each<{
  what: string;
  buttons?: DialogButton[];
  cancelable?: boolean;
  back: string | null; // what the back key leads to; null: the alert stays
  beside: string | null;
}>([
  { what: 'a bare notice', back: '', beside: null },
  { what: 'one button with work to do', buttons: [button('Restart')], back: null, beside: null },
  {
    what: 'a question with a way out',
    buttons: [button('No', 'cancel'), button('Yes')],
    back: 'No',
    beside: null,
  },
  { what: 'a question without one', buttons: [button('A'), button('B')], back: null, beside: null },
  {
    what: 'one that may be dismissed',
    buttons: [button('No', 'cancel'), button('Yes')],
    cancelable: true,
    back: 'dismissed',
    beside: 'dismissed',
  },
])('back key and taps beside an alert: $what', ({ buttons, cancelable, back, beside }) => {
  // Opens the alert, tries one way out and compares both the screen and the callbacks.
  const leads = (leave: () => void, to: string | null) => {
    said.length = 0;
    act(() => dialogs.alert('Title', 'Text', buttons, { cancelable, onDismiss }));
    act(leave);
    // null expects an open alert and silence, '' a closed one and silence, and 'No' a closed one
    // whose "No" button ran.
    expect([isOpen(), said.join()]).toEqual([to === null, to ?? '']);
    // An alert that stayed is closed by its last button, so the next round starts with none open.
    if (isOpen()) press(buttons?.at(-1)?.text ?? 'OK');
    expect(isOpen()).toBe(false);
  };
  leads(() => platformTest.raise('back', null), back);
  leads(tapBeside, beside);
});

test('a choice gives the index, dismissed the one of cancel, wherever it lies', async () => {
  const choose = (leave: () => void, cancelIndex?: number) => {
    // The first value only satisfies the compiler. No expectation below is 0, so a choice that was
    // never made can't pass.
    let answer = Promise.resolve(0);
    act(() => {
      answer = dialogs.choose({ title: 'Title', options: ['One', 'Two'], cancelIndex });
    });
    act(leave);
    return answer;
  };
  expect(await choose(() => press('Two'))).toBe(1);
  // The options have the indexes 0 and 1, so 2 lies outside the list and must still come back
  // unchanged.
  expect(await choose(tapBeside, 2)).toBe(2);
  // Without a `cancelIndex` a dismissed choice gives -1.
  expect(await choose(() => platformTest.raise('back', null))).toBe(-1);
});

test('a prompt gives the text, or null when cancelled', async () => {
  const ask = () => {
    let answer: Promise<string | null> = Promise.resolve(null);
    act(() => {
      answer = dialogs.prompt({ title: 'Title', initial: 'Summer', ok: 'Save', cancel: 'Cancel' });
    });
    return answer;
  };
  const first = ask();
  // The field is found by the title, which serves as its label. 'Winter' replaces the initial
  // 'Summer', so the answer proves that typed text is used.
  fireEvent.change(screen.getByRole('textbox', { name: 'Title' }), { target: { value: 'Winter' } });
  press('Save');
  expect(await first).toBe('Winter');
  const second = ask();
  press('Cancel');
  // Cancelling gives null and not the untouched 'Summer', so callers can tell it from saving
  // without a change.
  expect(await second).toBeNull();
});

test('an alert that opens another one: they lie above each other, the back key meets the upper one', () => {
  act(() => dialogs.alert('Title', null, [{ text: 'More', onPress: () => dialogs.alert('Second') }]));
  act(() => dialogs.alert('Above'));
  // Closes only 'Above'. The alert below has one button with work to do, so the back key wouldn't
  // close it anyway; the next line checks that it is still there.
  act(() => platformTest.raise('back', null));
  expect([screen.queryByText('Above'), isOpen()]).toEqual([null, true]);
  // The press closes the first alert and opens 'Second' from its callback, so the new request must
  // survive the closing of the old one.
  press('More');
  expect(screen.getByRole('alertdialog', { name: 'Second' })).toBeTruthy();
  press('OK');
});

test('toasts show one after the other', () => {
  // Comes before the first toast, so that its timer is already a fake one.
  jest.useFakeTimers();
  act(() => {
    dialogs.toast('Saved');
    dialogs.toast('Sent');
  });
  const text = () => screen.getByRole('status').textContent;
  expect(text()).toBe('Saved');
  // 3000 ms outlasts the 2500 ms of one toast. The second starts its own 2500 ms when it is shown,
  // so it is still there now and gone after the next step.
  act(() => jest.advanceTimersByTime(3000));
  expect(text()).toBe('Sent');
  act(() => jest.advanceTimersByTime(3000));
  expect(text()).toBe('');
  jest.useRealTimers();
});
