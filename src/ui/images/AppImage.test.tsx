import { act, fireEvent, screen } from '@testing-library/react';
import { Text } from 'react-native';

import { changeNetworkStatus } from '@/store/site/network';
import type { RootState } from '@/store/state';
import { renderInApp } from '@/testing/renderInApp';

import { AppImage } from './AppImage';

const standIn = { uri: '/assets/nobody.png', width: 10, height: 10 };
const picture = (uri: string) => (
  <AppImage source={{ uri }} standIn={standIn} accessibilityLabel="Portrait" />
);
const shown = () => screen.getByAltText('Portrait').getAttribute('src');

test('a picture that can’t be loaded has a stand-in, until there is another one', () => {
  const { rerender } = renderInApp(picture('https://pictures.test/old.png'));
  for (const address of ['https://pictures.test/old.png', 'https://pictures.test/old.png', standIn.uri]) {
    expect(shown()).toBe(address);
    fireEvent.error(screen.getByAltText('Portrait'));
  }
  // Failures count for one address only, so a new one starts without any.
  rerender(picture('https://pictures.test/new.png'));
  expect(shown()).toBe('https://pictures.test/new.png');
  rerender(picture('https://pictures.test/drawing.svg')); // a member's: the kit for drawings could end the app
  expect(shown()).toBe('https://pictures.test/drawing.svg');
});

test('the ground is that of waiting until each picture has come', () => {
  const grounds = { waitingColor: 'rgb(30, 30, 30)', style: { backgroundColor: 'rgb(255, 255, 255)' } };
  const portrait = (name: string) => (
    <AppImage source={{ uri: `https://pictures.test/${name}` }} accessibilityLabel="Portrait" {...grounds} />
  );
  const ground = () => getComputedStyle(screen.getByAltText('Portrait').parentElement!).backgroundColor;
  const { rerender } = renderInApp(portrait('ben.png'));
  // The second round meets ida.png, which was put in after ben.png had loaded: its ground has to
  // be the waiting one again.
  for (const next of ['ida.png', 'ida.png']) {
    expect(ground()).toBe(grounds.waitingColor);
    fireEvent.load(screen.getByAltText('Portrait'));
    expect(ground()).toBe(grounds.style.backgroundColor);
    rerender(portrait(next));
  }
});

test('a picture that failed without a connection is loaded once there is one', () => {
  const { store } = renderInApp(picture('https://pictures.test/old.png'));
  // Wrapped in act, so that the components have drawn the new state before the next line looks.
  const connect = (isOnline: boolean) => act(() => void store.dispatch(changeNetworkStatus(isOnline)));
  // Has to come before the errors, because a failure records whether there was a connection at
  // that moment.
  connect(false);
  fireEvent.error(screen.getByAltText('Portrait'));
  fireEvent.error(screen.getByAltText('Portrait'));
  expect(shown()).toBe(standIn.uri);
  connect(true);
  expect(shown()).toBe('https://pictures.test/old.png');
});

test('the stand-in can be a drawing of its own', () => {
  renderInApp(
    <AppImage
      accessibilityLabel="Portrait"
      source={{ uri: 'https://pictures.test/gone.png' }}
      standIn={<Text>Gone</Text>}
    />,
  );
  fireEvent.error(screen.getByAltText('Portrait'));
  fireEvent.error(screen.getByAltText('Portrait'));
  expect(screen.getByText('Gone')).toBeTruthy();
});

test('a renewed session loads only what was refused before', async () => {
  const asked: string[] = [];
  // Notes each request as the last part of its address and the token it carried, such as 'open.png
  // old'. Only private.png with the old token is refused.
  window.fetch = (async (address: string, init?: { headers?: Record<string, string> }) => {
    const token = init?.headers?.accessToken ?? '';
    asked.push(`${address.replace(/.*\//, '')} ${token}`);
    const isRefused = address.endsWith('private.png') && token === 'old';
    return { ok: !isRefused, status: isRefused ? 403 : 200, blob: async () => new Blob(['x']) };
  }) as typeof fetch;
  URL.createObjectURL = () => `blob:${asked.length}`;
  const config = { server_url: 'https://club.test' } as RootState['config'];
  const auth = { token: 'old', user: { user_id: 7 } } as RootState['auth'];
  const pictures = (
    <>
      <AppImage source={{ uri: 'https://club.test/open.png' }} />
      <AppImage source={{ uri: 'https://club.test/private.png' }} />
    </>
  );
  // An action with a token renews the session; all others leave the state as it is, including the
  // one that replaceReducer sends by itself.
  const reducer = (state: RootState | undefined, { token }: { token?: string }) =>
    ({ ...state, ...(token && { auth: { ...auth, token } }) }) as RootState;
  const { store } = renderInApp(pictures, { config, auth });
  // Lets the effects and the promises of the requests settle before the list is read.
  await act(async () => undefined);
  expect(asked).toEqual(['open.png old', 'private.png old']);
  store.replaceReducer(reducer as never);
  await act(async () => void store.dispatch({ type: 'RENEWED', token: 'new' } as never));
  // open.png came with the old token, so the new one is no reason to ask for it again.
  expect(asked).toEqual(['open.png old', 'private.png old', 'private.png new']);
});
