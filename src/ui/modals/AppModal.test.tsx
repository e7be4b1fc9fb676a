/*
 * Plays an owner that ignores the first request to close and follows the second. This shows that
 * the back key alone hides nothing, and that `onClose` comes after both requests.
 */
import { act, screen } from '@testing-library/react';
import { useState } from 'react';
import { Text } from 'react-native';

import { initI18n } from '@/config/languages/i18n';
import { platformTest } from '@/platform/testing/observe';
import { renderInApp } from '@/testing/renderInApp';

import { AppModal } from './AppModal';

beforeAll(() => initI18n('en'));
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('the back key asks the owner to close; the end is told once the window has gone', async () => {
  const heard: string[] = [];
  function Owner() {
    const [isOpen, setOpen] = useState(true);
    const ask = () => {
      heard.push('asked');
      // Counted after the push: the first press makes the length 1 and leaves the window open, the
      // second makes it 2.
      if (heard.length > 1) setOpen(false);
    };
    return (
      <AppModal disableSwipe visible={isOpen} onRequestClose={ask} onClose={() => heard.push('closed')}>
        <Text>Words</Text>
      </AppModal>
    );
  }
  renderInApp(<Owner />);
  const goBack = async () => {
    act(() => platformTest.raise('back', null));
    // Forty steps of 10 ms outlast the fade of 250 ms, and React can render between them.
    for (let passed = 0; passed < 400; passed += 10) await act(() => jest.advanceTimersByTimeAsync(10));
  };
  await goBack();
  screen.getByText('Words');
  await goBack();
  expect(screen.queryByText('Words')).toBeNull();
  expect(heard).toEqual(['asked', 'asked', 'closed']);
});
