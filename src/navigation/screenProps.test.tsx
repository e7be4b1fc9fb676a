/*
 * Checks which record `ScreenPropsProvider` hands to the screens below it, and which fields
 * `useScreenProps` picks from that record.
 */
import { render, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';

import { type ScreenProps, ScreenPropsProvider, useScreenProps } from './screenProps';

/**
 * Two fields are enough for these tests; the cast covers the rest.
 */
const record = (platform: 'ios' | 'android') => ({ platform, online: true }) as ScreenProps;

test('a provider keeps the record of its first drawing; an inner one hides it', () => {
  const Shown = () => <>{useScreenProps().platform} </>;
  const tree = (screenProps: ScreenProps) => (
    <ScreenPropsProvider screenProps={screenProps}>
      <Shown />
      <ScreenPropsProvider screenProps={record('ios')}>
        <Shown />
      </ScreenPropsProvider>
    </ScreenPropsProvider>
  );
  const { container, rerender } = render(tree(record('android')));
  // The outer provider is now given "ios" but keeps the "android" of its mount. The inner one had
  // "ios" from the start.
  rerender(tree(record('ios')));
  expect(container.textContent).toBe('android ios ');
});

// `auth` isn't in the record, yet it is expected as a key with the value undefined:
// `toStrictEqual` tells that from a missing key.
test.each<[string, (keyof ScreenProps)[], object]>([
  ['all', [], { platform: 'ios', online: true }],
  ['the named fields', ['online', 'auth'], { online: true, auth: undefined }],
])('screens read %s', (_case, fields, values) => {
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ScreenPropsProvider screenProps={record('ios')}>{children}</ScreenPropsProvider>
  );
  const { result } = renderHook(() => useScreenProps(fields), { wrapper });
  expect(result.current).toStrictEqual(values);
});
