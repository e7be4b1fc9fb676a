/*
 * Checks who sees a screen's own action in the header and what a press on it leads to. The whole
 * ScrollHeader is rendered with a modal context that writes to a list, and the action's handler
 * writes to the same list. Comparing that list shows whether the press reached the action or the
 * sign-in.
 */
import { act, fireEvent, screen } from '@testing-library/react';

import { initLanguage } from '@/config/languages/i18n';
import { ModalContext, ModalType } from '@/navigation/modalContext';
import type { RootState } from '@/store/state';
import { renderInApp } from '@/testing/renderInApp';

import { HeaderAction } from './HeaderAction';
import { ScrollHeader } from './ScrollHeader';

const nothing = () => undefined;

beforeAll(() => initLanguage());

/** The header of a screen that is no tab's first, with an action of its own. */
function openHeader(isLoggedIn: boolean, expended: boolean, floating_post_button = false) {
  // Both outcomes land here in order, so a press that set off the two of them would fail the
  // comparison as well.
  const pressed: string[] = [];
  const modal = {
    type: ModalType.auth,
    setModalComponents: nothing,
    showModal: () => pressed.push('sign-in'),
    hideModal: nothing,
    setGestureCloseEnabled: nothing,
    setModalStyle: nothing,
    setScrollViewProps: nothing,
    setModalCallbacks: nothing,
  };
  const headerAction = { key: HeaderAction.createPost, handler: () => pressed.push('post') };
  renderInApp(
    <ModalContext.Provider value={modal}>
      <ScrollHeader screenTitle="Harbour" expended={expended} headerProps={{ headerAction }} />
    </ModalContext.Provider>,
    {
      auth: { isLoggedIn } as RootState['auth'],
      settings: { settings: { app_menu: { android: { floating_post_button } } } } as RootState['settings'],
    },
  );
  return pressed;
}

test.each([
  { name: 'a member acts', isLoggedIn: true, expended: false, isFloating: false, opens: ['post'] },
  {
    name: 'a guest signs in first',
    isLoggedIn: false,
    expended: true,
    isFloating: false,
    opens: ['sign-in'],
  },
  { name: 'it may float', isLoggedIn: true, expended: false, isFloating: true, opens: ['post'] },
])('the action of a screen: $name', async ({ isLoggedIn, expended, isFloating, opens }) => {
  // findByRole also fails when several buttons match, so the floating case proves that the action
  // is not shown twice.
  const pressed = openHeader(isLoggedIn, expended, isFloating);
  const button = await screen.findByRole('button');
  expect(button.querySelector('path')).toBeTruthy(); // though the site has chosen no icon
  fireEvent.click(button);
  // The effect of a press may come after the click event, so it gets 50 ms.
  await act(() => new Promise(resolve => setTimeout(resolve, 50)));
  expect(pressed).toEqual(opens);
});

test('guests see no actions where the header has no large title', () => {
  openHeader(false, false);
  // Finding the title first proves that the header was rendered, so the missing button means
  // something.
  expect(screen.getByText('Harbour')).toBeTruthy();
  expect(screen.queryByRole('button')).toBeNull();
});
