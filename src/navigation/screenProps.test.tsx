import { render, renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';

import { type ScreenProps, ScreenPropsProvider, useScreenProps, withScreenProps } from './screenProps';
import { withToUserBasedOnSettings } from './toUserBasedOnSettings';

const record = (platform: 'ios' | 'android') => ({ platform, online: true }) as ScreenProps;

test('a provider keeps the record of its first drawing; an inner one hides it', () => {
  const Shown = withScreenProps(({ screenProps }) => <>{screenProps.platform} </>);
  const tree = (screenProps: ScreenProps) => (
    <ScreenPropsProvider screenProps={screenProps}>
      <Shown />
      <ScreenPropsProvider screenProps={record('ios')}>
        <Shown />
      </ScreenPropsProvider>
    </ScreenPropsProvider>
  );
  const { container, rerender } = render(tree(record('android')));
  rerender(tree(record('ios')));
  expect(container.textContent).toBe('android ios ');
});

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

test("opens members' profiles from the screen's own navigation", () => {
  const actions: unknown[] = [];
  const store = createStore((state = null, action) => {
    actions.push(action);
    return state;
  });
  const navigation = { dispatch() {} };
  const Screen = withToUserBasedOnSettings(({ toUserBasedOnSettings }) => {
    toUserBasedOnSettings('groups', { id: 3 }, { screenTitle: 'Ada' });
    return null;
  });
  render(
    <Provider store={store}>
      <Screen navigation={navigation} />
    </Provider>,
  );
  expect(actions.at(-1)).toEqual({
    type: 'NAVIGATE_TO_PROFILE',
    navigation,
    selectedTabId: 'groups',
    user: { id: 3 },
    params: { screenTitle: 'Ada' },
    skipCache: false,
  });
});
