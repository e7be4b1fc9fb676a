/*
 * Follows texts that were begun but not sent through what can happen to them: a page that closes,
 * a sign-out, a session cut off, another member's eyes, an app that fails, and forgetting on
 * purpose. Small `Page` components drive the hooks as a screen would, while `useUnsent.get`
 * reaches places straight from a state. Calling `createUnsent` again with the same name plays a
 * restart: its maps are empty, so it finds only what the phone holds.
 */
import { act } from '@testing-library/react';

import { endSession } from '@/api/session';
import { registerReducers } from '@/store/reducerMap';
import type { RootState } from '@/store/state';
import { forgetGuestsTexts, forgetPersonalTexts } from '@/store/storedTexts';
import { renderInApp } from '@/testing/renderInApp';

import { createUnsent, useKeptOnLeaving } from './createUnsent';

registerReducers({
  auth: (state: object | undefined, action) => (action.type === 'LOGOUT' ? {} : (state ?? {})),
});

const signedIn = (userId: number) => ({ auth: { user: { user_id: userId } } as RootState['auth'] });

test('what a page holds when its member is signed out stays that member’s', () => {
  const useUnsent = createUnsent<string>();
  const found: unknown[] = [];
  function Page({ text }: { text?: string }) {
    const unsent = useUnsent('letter');
    found.push(unsent.read());
    useKeptOnLeaving(unsent, () => text);
    return null;
  }
  const open = (userId: number, text?: string) => {
    found.length = 0;
    return renderInApp(<Page text={text} />, signedIn(userId));
  };
  // Signed out before it closes: the text has to land with member 3, whose place the page opened
  // with, though `auth` has no user by then.
  const first = open(3, 'Dear Ben');
  act(() => void first.store.dispatch({ type: 'LOGOUT' }));
  first.unmount();
  open(4).unmount();
  expect(found).toEqual([undefined]);
  // This page shows no text, so its closing reads `undefined` and forgets the place; the next
  // opening finds nothing.
  open(3).unmount();
  expect(found).toEqual(['Dear Ben']);
  open(3).unmount();
  expect(found).toEqual([undefined]); // it was done with
});

test('what was on its way when the session ended is there again, whatever the page shows since', () => {
  const useUnsent = createUnsent<string>();
  function Page({ text }: { text?: string }) {
    useKeptOnLeaving(useUnsent('letter'), isCutOff => (isCutOff ? text : undefined));
    return null;
  }
  const { store, rerender, unmount } = renderInApp(<Page text="Dear Ben" />, signedIn(3));
  // The text is still shown here, so `read(true)` returns it and it is kept. `isCutOff` then makes
  // the empty drawing and the closing leave it alone.
  endSession();
  rerender(<Page />);
  unmount();
  expect(useUnsent.get(store.getState(), 'letter').read()).toBe('Dear Ben');
});

test('what a moderator begins in another member’s name is found in that name alone, and by nobody else', () => {
  const useUnsent = createUnsent<string>();
  // `at(1, 4)` is member 1 writing as member 4: a place apart from both `at(1)` and `at(4)`.
  const at = (userId: number, isViewingAsUserId: number | null = null) =>
    useUnsent.get({ config: {}, ...signedIn(userId), user: { isViewingAsUserId } } as RootState, 'letter');
  at(1).keep('Dear members');
  at(1, 4).keep('Dear Maya');
  expect([at(1), at(1, 4), at(4)].map(({ read }) => read())).toEqual([
    'Dear members',
    'Dear Maya',
    undefined,
  ]);
});

test('an app that fails while somebody writes has kept nearly all of it', () => {
  jest.useFakeTimers();
  const create = () => createUnsent<string>({ name: 'letters', lasting: text => text });
  const useUnsent = create();
  function Page({ text }: { text?: string }) {
    useKeptOnLeaving(useUnsent('letter'), () => text);
    return null;
  }
  const { store, rerender } = renderInApp(<Page text="Dear" />, signedIn(3));
  const read = (useText: typeof useUnsent) => useText.get(store.getState(), 'letter').read();
  const write = (text?: string) => {
    rerender(<Page text={text} />);
    // Longer than the 3000 ms between two savings, so at least one falls after each drawing.
    jest.advanceTimersByTime(5000);
    return [read(create()), read(useUnsent)]; // after a restart; on a page that opens beside this one
  };
  expect(write('Dear Ben')).toEqual(['Dear Ben', undefined]);
  const above = renderInApp(<Page />, signedIn(3)); // of the same place, and empty
  // Covers the empty page's savings at 3 and 6 seconds. It has secured nothing itself, so
  // `secure(undefined)` returns early and spares the other page's text.
  for (let second = 0; second < 7; second++) {
    jest.advanceTimersByTime(1000);
    expect(read(create())).toBe('Dear Ben');
  }
  above.unmount();
  // Closing the empty page has forgotten the place, on the phone too. The writing page's next
  // saving sees that `secured` lacks the key and stores the same text again.
  expect(write('Dear Ben')[0]).toBe('Dear Ben');
  expect(write()).toEqual([undefined, undefined]);
  jest.useRealTimers();
});

test('of a page that is still open, too, the phone keeps nothing that has arrived', () => {
  const begin = () => createUnsent<string>({ name: 'letters', lasting: text => text }); // with each start of the app
  const letter = (useUnsent: ReturnType<typeof begin>) =>
    useUnsent.get({ config: {}, ...signedIn(1), user: {} } as RootState, 'letter');
  const useUnsent = begin();
  letter(useUnsent).secure('Dear Ben');
  expect(letter(begin()).read()).toBe('Dear Ben');
  // Nothing was kept, only secured, so the text is found by reading the phone for each key in
  // `secured`.
  useUnsent.forgetWhere(text => text === 'Dear Ben');
  expect(letter(begin()).read()).toBeUndefined();
});

test('after a session nobody finds what a guest had begun before it, nor its member what was between members', () => {
  const [useForm, useLetter, usePost] = [true, true, false].map((isPersonal, at) =>
    createUnsent<string>({ name: `text ${at}`, isPersonal, lasting: text => text }),
  );
  const config = { server_url: 'https://site.example' };
  const guest = { config, auth: {}, user: {} } as RootState;
  const maya = { config, ...signedIn(3), user: {} } as RootState;
  const places = [
    useForm?.get(guest, ''),
    usePost?.get(guest, ''),
    useLetter?.get(maya, ''),
    usePost?.get(maya, ''),
  ];
  const left = () => places.map(place => place?.read());
  for (const place of places) place?.keep('Maya');
  forgetGuestsTexts(maya);
  // The guest's texts go whether personal or not; the member's both stay.
  expect(left()).toEqual([undefined, undefined, 'Maya', 'Maya']);
  forgetPersonalTexts(maya);
  // Now `isPersonal` decides: the letter goes, the post stays.
  expect(left()).toEqual([undefined, undefined, undefined, 'Maya']);
});
