/*
 * Checks a single ActionButton row, from the press to the closing of its sheet, and then the one
 * sheet that several ActionSheetButtons share. Time is faked, and pass moves it on in small steps,
 * so that delays can be checked just before and just after they end. Most presses find their
 * button by its spoken name, which is why the English texts are loaded first. The prompt's answer
 * and the keyboard come from platformTest.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { contrastOf, TEXT_CONTRAST } from '@/common/colors';
import { initI18n, t } from '@/config/languages/i18n';
import { globalStyle } from '@/config/theme/globalStyle';
import { platformTest } from '@/platform/testing/observe';
import { createSimpleStore } from '@/store/configureStore';
import { renderInApp } from '@/testing/renderInApp';

import { ActionBottomSheetProvider } from './ActionBottomSheet';
import { ActionButton } from './ActionButton';
import type { ActionButtonSpec } from './actionButtonSpec';
import { ActionSheetButton } from './ActionSheetButton';

beforeAll(() => initI18n('en'));
// Faked time also covers Date.now, on which the guard against double presses in useButtonPress
// relies.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * The look that an empty store gives, built once, as the tests only read it.
 */
const { global, colors } = globalStyle(createSimpleStore({}).getState().config.styles);
const look = { global, colors, t };

const press = (name: string) => fireEvent.click(screen.getByRole('button', { name }));
/** What a timer changes is drawn before the next one runs. */
async function pass(time: number) {
  // One long jump could run a later timer before React has drawn what an earlier one changed.
  // pass(690) makes 69 steps; a time that is no multiple of ten is rounded up, so 25 becomes 30.
  for (let passed = 0; passed < time; passed += 10) await act(() => jest.advanceTimersByTimeAsync(10));
}

describe('a row', () => {
  // Draws one row for the item with id 7. The test's button is spread over the defaults, so it can
  // replace the label or the function. The returned change draws the same row again with other
  // props, which keeps its state, such as a running spinner.
  function draw(button: ActionButtonSpec<{ id: number }>) {
    const doFunction = jest.fn();
    const closeBottomSheet = jest.fn();
    const row = (changes: object = {}) => (
      <ActionButton
        button={{ label: 'common:delete', doFunction, useDispatch: false, ...button }}
        object={{ id: 7 }}
        closeBottomSheet={closeBottomSheet}
        {...look}
        {...changes}
      />
    );
    const { rerender } = renderInApp(row());
    // Looks the button up anew at each call, so it tells the present state. The pattern accepts
    // any name that isn't empty.
    const isBusy = () => screen.getByRole('button', { name: /./ }).getAttribute('aria-busy') === 'true';
    return { doFunction, closeBottomSheet, isBusy, change: (changes: object) => rerender(row(changes)) };
  }

  test('warns in a colour that can be read on the ground of its words', () => {
    const ground = '#00d1b2';
    const { change } = draw({ danger: true });
    // The ground changes after the first drawing, so the warning colour has to follow the new one.
    change({ textStyle: { backgroundColor: ground } });
    const { color } = getComputedStyle(screen.getByText('Delete'));
    expect(contrastOf(color, ground)).toBeGreaterThanOrEqual(TEXT_CONTRAST);
  });

  test('runs once for a double press, spins until an error comes, and closes its sheet', async () => {
    const { doFunction, closeBottomSheet, isBusy, change } = draw({});
    press('Delete');
    press('Delete');
    // One call for two presses. The second argument is undefined because no text was asked for.
    expect(doFunction.mock.calls).toEqual([[{ id: 7 }, undefined]]);
    expect(isBusy()).toBe(true);
    // The sheet closes 700 ms after a run: it must still be there at 690 and be gone by 710.
    await pass(690);
    expect(closeBottomSheet).not.toHaveBeenCalled();
    await pass(20);
    expect(closeBottomSheet).toHaveBeenCalledTimes(1);
    // After 710 ms the time guard of useButtonPress no longer stops a press, so the row has to
    // refuse this one because it is still busy.
    press('Delete');
    expect(doFunction).toHaveBeenCalledTimes(1);
    change({ error: 'refused' });
    expect(isBusy()).toBe(false);
    press('Delete');
    expect(doFunction).toHaveBeenCalledTimes(2);
  });

  test('asks first, and does nothing when the member thinks better of it', async () => {
    const { doFunction } = draw({ confirmMessage: 'common:back' });
    press('Delete');
    // Gives the question time to appear before it is answered.
    await pass(100);
    press('Cancel');
    // Longer than any delay after a press, so a late run would be noticed.
    await pass(1000);
    expect(doFunction).not.toHaveBeenCalled();
    press('Delete');
    await pass(100);
    press('Confirm');
    expect(doFunction).toHaveBeenCalledTimes(1);
  });

  test('hands on the line that the member writes', async () => {
    platformTest.answer('dialogs', 'prompt', ({ initial }) => Promise.resolve(`${initial} and the sea`));
    const { doFunction } = draw({
      promptMessage: 'common:edit',
      // For id 7 this gives "Boat 7", which reaches the prompt as initial. The answer above adds
      // its words, and the whole line arrives as the second argument of doFunction.
      promptDefaultValue: ({ id }) => `Boat ${id}`,
    });
    press('Delete');
    await pass(10);
    expect(doFunction).toHaveBeenCalledWith({ id: 7 }, 'Boat 7 and the sea');
    platformTest.reset();
  });

  // isValid says no in both cases, so the message alone decides: with a text the press ends in an
  // alert, with an empty one it goes on to run.
  test.each([
    ['refuses what isn’t allowed, with a reason', 'Two hours are over', 0],
    ['goes on when there is no reason to tell', '', 1],
  ])('%s', (_, errorMessage, runs) => {
    const { doFunction } = draw({
      onPressValidation: { isValid: () => false, errorTitle: 'No', errorMessage },
    });
    press('Delete');
    expect(doFunction).toHaveBeenCalledTimes(runs);
  });

  test('first shows what it will do when it has a hint', () => {
    // The hint is the button's name until the first press, which only takes it away. The second
    // press finds the label and acts.
    const { doFunction } = draw({ secondaryLabel: () => <Text>Liked by 3</Text> });
    press('Liked by 3');
    expect(doFunction).not.toHaveBeenCalled();
    press('Delete');
    expect(doFunction).toHaveBeenCalledTimes(1);
  });

  // A secondaryLabel that returns null must not cost the member a press that does nothing visible.
  test('acts at once when it has no hint to give for the item', () => {
    const { doFunction } = draw({ secondaryLabel: () => null });
    press('Delete');
    expect(doFunction).toHaveBeenCalledTimes(1);
  });
});

describe('the one sheet', () => {
  // The key ties an item to its id, so a later drawing with other labels updates the same button
  // instead of making a new one.
  const item = (id: number, ...labels: string[]) => (
    <ActionSheetButton
      key={id}
      object={{ id }}
      accessibilityLabel={`Item ${id}`}
      actionButtons={labels.map(label => ({ label }))}
      {...look}
    />
  );
  const screenOf = (...items: React.ReactNode[]) => (
    <ActionBottomSheetProvider>{items}</ActionBottomSheetProvider>
  );
  // The texts of the buttons in the open sheet, in their order. Buttons without text are left out,
  // and without a sheet the list is empty.
  const rows = () =>
    [...(screen.queryByRole('dialog')?.querySelectorAll('[role="button"]') ?? [])]
      .map(row => row.textContent)
      .filter(Boolean);

  test('shows the item that opened it, whatever happens to others', async () => {
    const { rerender } = renderInApp(screenOf(item(1, 'common:edit'), item(2, 'common:delete')));
    press('Item 1');
    await pass(600);
    expect(rows()).toEqual(['Edit']);
    press('Item 2');
    await pass(600);
    expect(rows()).toEqual(['Delete']);

    // Item 1 changes while the sheet belongs to item 2, so nothing may change in it. Then item 1
    // goes and item 2 gets a new label, which the sheet must follow. When item 2 goes too, the
    // sheet has no owner left and closes.
    rerender(screenOf(item(1, 'common:close'), item(2, 'common:delete')));
    await pass(50);
    expect(rows()).toEqual(['Delete']);
    rerender(screenOf(item(2, 'common:done')));
    await pass(600);
    expect(rows()).toEqual(['Done']);
    rerender(screenOf());
    await pass(600);
    expect(screen.queryByRole('dialog')).toBeNull();
  });

  test('stays for the item opened next when a row of the one before closes it', async () => {
    // A row with onPress closes its sheet 300 ms later. Item 2 is pressed within that time, so the
    // late closing, meant for item 1, must not take the new sheet away.
    const edit = { label: 'common:edit', onPress: () => undefined };
    renderInApp(
      screenOf(
        <ActionSheetButton key={1} object={{ id: 1 }} accessibilityLabel="Item 1" actionButtons={[edit]} />,
        item(2, 'common:delete'),
      ),
    );
    press('Item 1');
    await pass(600);
    press('Edit');
    press('Item 2');
    await pass(1000);
    expect(rows()).toEqual(['Delete']);
  });

  test('leaves when a keyboard comes', async () => {
    renderInApp(screenOf(item(1, 'common:edit')));
    press('Item 1');
    await pass(600);
    // The keyboard's event comes from outside React, so act is needed for its effects to be drawn.
    act(() => platformTest.raise('keyboard', 300));
    await pass(600);
    expect(screen.queryByRole('dialog')).toBeNull();
  });
});
