/*
 * Draws ActionButtonList in the app and presses what it shows, to check how buttons are shared out
 * between the row and the sheet behind its last place, and that a question holds an action back.
 * The buttons write their label into the shared list done, which each test empties before its
 * first press.
 */
import { act, fireEvent, screen } from '@testing-library/react';

import { initI18n, t } from '@/config/languages/i18n';
import { renderInApp } from '@/testing/renderInApp';

import { ActionBottomSheetProvider } from './ActionBottomSheet';
import { ActionButtonList } from './ActionButtonList';
import type { ActionButtonSpec } from './actionButtonSpec';

beforeAll(() => initI18n('en'));

const done: string[] = [];
const button = (label: string): ActionButtonSpec<object> => ({
  label,
  icon: { fontIconName: 'star' },
  useDispatch: false,
  // The void drops the new length that push returns, so that the function has no result.
  doFunction: () => void done.push(label),
});
const names = ['common:save', 'common:delete', 'common:share', 'common:cancel', 'common:close'];

// Four buttons fill four places. With five, three stand for themselves and the fourth place goes
// to "More", so there are four buttons on the screen in both cases.
test.each([
  [4, 4, 'all in the row'],
  [5, 3, 'the fourth and fifth behind the last place'],
])('of %i buttons in four places %i stand for themselves: %s', async (count, shown) => {
  renderInApp(
    <ActionBottomSheetProvider>
      <ActionButtonList
        object={{}}
        actionButtons={names.slice(0, count).map(button)}
        maxButtons={4}
        withLabel
        t={t}
      />
    </ActionBottomSheetProvider>,
  );
  const buttons = screen.getAllByRole('button');
  expect(buttons).toHaveLength(4);
  done.length = 0;
  // The slice leaves out "More". Each button is clicked twice at once, and the second click must
  // add nothing to done.
  for (const each of buttons.slice(0, shown)) {
    fireEvent.click(each);
    fireEvent.click(each); // still at work
  }
  expect(done).toEqual(names.slice(0, shown));
  // With four buttons there is no "More" to open.
  if (shown === count) return;
  fireEvent.click(screen.getByRole('button', { name: 'More' }));
  // The timers are real here, so the sheet gets 100 ms to open, within act so that its updates are
  // drawn.
  await act(() => new Promise(resolve => setTimeout(resolve, 100)));
  expect(screen.getByText(t('common:close'))).toBeTruthy();
});

test('a round button with a question acts once that is answered', async () => {
  const asking = { ...button('common:delete'), confirmationTitle: 'Leave the crew?' };
  renderInApp(<ActionButtonList object={{}} actionButtons={[asking]} t={t} />);
  done.length = 0;
  // The order counts: done isn't emptied between the rounds, so after "Confirm" exactly one entry
  // shows that "Cancel" added none.
  for (const [answer, acted] of [
    ['Cancel', []],
    ['Confirm', ['common:delete']],
  ] as const) {
    fireEvent.click(screen.getByRole('button', { name: 'Delete' }));
    expect(await screen.findByText('Leave the crew?')).toBeTruthy();
    await act(async () => void fireEvent.click(screen.getByRole('button', { name: answer })));
    expect(done).toEqual(acted);
  }
});
