/*
 * Draws AuthWrapper with a chosen sign-in state and a modal that merely notes being opened. Each
 * drawing returns a list to which the modal, the given handler and the wrapped control add their
 * names when called. One test goes through what is visible for each action and state, the other
 * through three ways of pressing.
 */
import { cleanup, fireEvent, screen } from '@testing-library/react';
import { Pressable, Text } from 'react-native';

import { initI18n } from '@/config/languages/i18n';
import { ModalContext, type ModalRecord, ModalType } from '@/navigation/modalContext';
import type { RootState } from '@/store/state';
import { renderInApp } from '@/testing/renderInApp';

import { AuthWrapper, type GuestAction } from './AuthWrapper';

beforeAll(() => initI18n('en'));

function draw(isLoggedIn: boolean | undefined, actionOnGuestLogin?: GuestAction) {
  const heard: string[] = [];
  const hear = (name: string) => () => void heard.push(name);
  const modal = { type: ModalType.auth, showModal: hear('sign-in') } as ModalRecord;
  renderInApp(
    <ModalContext value={modal}>
      <AuthWrapper actionOnGuestLogin={actionOnGuestLogin} handledOnPressHandler={hear('handled')}>
        <Pressable role="button" onPress={hear('like')}>
          <Text>Like</Text>
        </Pressable>
      </AuthWrapper>
    </ModalContext>,
    { auth: { isLoggedIn } as RootState['auth'] },
  );
  return heard;
}

/**
 * The text is looked for first, because the wrapped control is a button too; a button without it
 * is the one that replaces the children.
 */
const shown = () =>
  screen.queryByText('Like') ? 'children' : screen.queryByRole('button') ? 'button' : 'nothing';

test.each([
  [undefined, 'children', 'children', 'children'],
  ['showUserIconPressAuthScreen', 'button', 'children', 'children'],
  ['handled', 'children', 'children', 'children'],
  ['hide', 'nothing', 'children', 'children'],
  ['unhide', 'children', 'nothing', 'children'],
  ['showAlways', 'children', 'children', 'children'],
  [null, 'children', 'children', 'children'],
] as const)('%s: guests see %s, members %s', (action, ...expected) => {
  // The order matches the columns: guest, member, state unknown. Without the cleanup an earlier
  // drawing would stay in the document and be found again.
  const seen = [false, true, undefined].map(isLoggedIn => {
    draw(isLoggedIn, action);
    const what = shown();
    cleanup();
    return what;
  });
  expect(seen).toEqual(expected);
});

test('whatever a guest presses asks to sign in and never reaches the control', async () => {
  const heard = draw(false);
  const control = screen.getByRole('button', { name: 'Like' });
  const presses = [
    () => fireEvent.click(control.parentElement?.parentElement as Element), // where a finger's press ends up
    () => fireEvent.click(control),
    () => fireEvent.keyDown(control, { key: 'Enter' }),
  ];
  for (const press of presses) {
    press();
    // Leaves a frame for calls that come late, so that they are counted too.
    await new Promise(requestAnimationFrame);
    // Emptying the list lets each press be judged alone: a 'like' or a second 'sign-in' would
    // fail.
    expect(heard.splice(0)).toEqual(['sign-in']);
  }
});
