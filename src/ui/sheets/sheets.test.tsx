/*
 * Takes a PortalScrollableModal through opening, closing and reopening on a fake clock, and checks
 * which events it reports and what is on the screen. drawSheet renders it and returns `call` for
 * its handle and `since` for the events heard; `pass` moves the clock on between calls.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { createRef, useState } from 'react';
import { Text } from 'react-native';

import { initI18n } from '@/config/languages/i18n';
import { platformTest } from '@/platform/testing/observe';
import { renderInApp } from '@/testing/renderInApp';

import type { SheetHandle } from './BottomSheet';
import { PortalScrollableModal } from './PortalScrollableModal';

beforeAll(() => initI18n('en'));
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** What a timer changes is drawn before the next one runs. */
async function pass(time: number) {
  for (let passed = 0; passed < time; passed += 10) await act(() => jest.advanceTimersByTimeAsync(10));
}

/**
 * The count lives in the component, so "pressed 0" after a reopening proves that the content was
 * mounted anew.
 */
function Counter() {
  const [count, setCount] = useState(0);
  return <Text onPress={() => setCount(count + 1)}>{`pressed ${count}`}</Text>;
}

function drawSheet() {
  const sheet = createRef<SheetHandle>();
  const heard: string[] = [];
  const hear = (event: string) => () => void heard.push(event);
  renderInApp(
    <PortalScrollableModal
      ref={sheet}
      onOpen={hear('opens')}
      onOpened={hear('open')}
      onClose={hear('closes')}
      onClosed={hear('closed')}
    >
      <Counter />
    </PortalScrollableModal>,
  );
  const call = (name: keyof SheetHandle) => act(() => sheet.current?.[name]());
  // splice empties the list as it returns it, so an expectation sees just the events since the
  // last one.
  return { call, since: () => heard.splice(0) };
}

test('a sheet opens afresh each time and tells how far it is', async () => {
  const { call, since } = drawSheet();
  call('open');
  call('open');
  await pass(600);
  expect(since()).toEqual(['opens', 'open']);
  fireEvent.click(screen.getByText('pressed 0'));
  screen.getByText('pressed 1');

  act(() => platformTest.raise('back', null));
  // The slide out takes 350 ms: after 300 it is still under way, after 500 it has ended.
  await pass(300);
  expect(since()).toEqual(['closes']);
  await pass(200);
  expect(since()).toEqual(['closed']);
  expect(screen.queryByRole('dialog')).toBeNull();

  call('open');
  await pass(600);
  screen.getByText('pressed 0');
});

test('closed before it opened it stays closed; opened while it closes it stays open', async () => {
  const { call, since } = drawSheet();
  call('open');
  // Still within the 50 ms before the sheet is told to open, so close can cancel that.
  await pass(30);
  call('close');
  await pass(600);
  expect(since()).toEqual([]);
  expect(screen.queryByRole('dialog')).toBeNull();

  call('open');
  await pass(600);
  call('close');
  // Reopened in the middle of closing, the old sheet gives way to a new one, so no "closed" comes
  // between.
  await pass(100);
  call('open');
  await pass(900);
  expect(since()).toEqual(['opens', 'open', 'closes', 'opens', 'open']);
  screen.getByRole('dialog');
});
