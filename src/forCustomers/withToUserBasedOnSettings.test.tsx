/*
 * Checks which action `withToUserBasedOnSettings` sends when a wrapped screen calls the function
 * it is given.
 */
import { render } from '@testing-library/react';
import { Provider } from 'react-redux';
import { legacy_createStore as createStore } from 'redux';

import { withToUserBasedOnSettings } from './withToUserBasedOnSettings';

test("opens members' profiles from the screen's own navigation", () => {
  const actions: unknown[] = [];
  // The reducer only records. Redux sends an action of its own on creation, hence the look at the
  // last entry below.
  const store = createStore((state = null, action) => {
    actions.push(action);
    return state;
  });
  // Does nothing itself; the test wants this object inside the recorded action.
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
  // `skipCache` wasn't passed by the screen, so false is the value it gets by default.
  expect(actions.at(-1)).toEqual({
    type: 'NAVIGATE_TO_PROFILE',
    navigation,
    selectedTabId: 'groups',
    user: { id: 3 },
    params: { screenTitle: 'Ada' },
    skipCache: false,
  });
});
