/*
 * Checks which pages the stack lets go and which address and headers pageSource makes for a page.
 * The stack test is one running story, so each step builds on the state left by those before it.
 */
import { act, renderHook } from '@testing-library/react';

import { pageSource } from './pageSource';
import { usePageStack } from './usePageStack';

test('a page leaves only while it lies on top, and the first one never', () => {
  const { result } = renderHook(() => usePageStack(['a']));
  const shown = () =>
    result.current.pages.map(({ url, isLeaving }) => (isLeaving ? `(${url})` : url)).join(' ');
  // Ids count up from 0: the first a is 0, b is 1 and the second a is 2, so equal addresses stay
  // apart.
  act(() => result.current.open('b'));
  act(() => result.current.open('a'));
  act(() => result.current.leave(1)); // a download of the second page has ended late
  expect(shown()).toBe('a b a');
  act(() => result.current.leave(2));
  // The second call changes nothing: page 2 is already leaving, so the one on top is now page 1.
  act(() => result.current.leave(2));
  expect(shown()).toBe('a b (a)');
  act(() => result.current.remove(2));
  act(() => result.current.leave(1));
  act(() => result.current.remove(1));
  act(() => result.current.leave(0));
  expect(shown()).toBe('a');
});

const serverUrl = 'https://harbour.example';
const signedIn = { accessToken: 'secret', pagemode: 'template' };

test.each([
  [
    'https://harbour.example/about?a=1#b',
    { uri: 'https://harbour.example/about?a=1&mobile-page-mode=1#b', headers: signedIn },
  ],
  [
    'http://harbour.example/about',
    { uri: 'https://harbour.example/about?mobile-page-mode=1', headers: signedIn },
  ],
  ['http://harbour.example:8080/', { uri: 'http://harbour.example:8080/?mobile-page-mode=1' }],
  ['https://harbour.example.evil.example/', { uri: 'https://harbour.example.evil.example/' }],
  [
    'https://harbour.example/a.pdf',
    { uri: expect.stringContaining('url=https%3A%2F%2Fharbour.example%2Fa.pdf&') },
  ],
])('%s is loaded as it should', (url, source) => {
  // toEqual also fails on headers that a row doesn't name, so the rows without them prove that no
  // token is sent.
  expect(pageSource(url, { serverUrl, token: 'secret', isViewingAs: false })).toEqual(source);
});
