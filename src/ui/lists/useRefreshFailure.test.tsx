import { renderHook } from '@testing-library/react';
import type { ReactNode } from 'react';

import { ToastContext } from '../toasts/ToastProvider';
import { useRefreshFailure } from './useRefreshFailure';

test('only a refresh that fails over rows is told, and once', () => {
  const showToast = jest.fn<void, [string]>();
  const wrapper = ({ children }: { children: ReactNode }) => (
    <ToastContext value={{ showToast }}>{children}</ToastContext>
  );
  const { rerender } = renderHook(
    (list: { isRefreshing: boolean; hasFailed: boolean }) =>
      useRefreshFailure(list.isRefreshing, list.hasFailed),
    { wrapper, initialProps: { isRefreshing: false, hasFailed: true } }, // the next page had failed
  );
  const told = (isRefreshing: boolean, hasFailed: boolean) => {
    rerender({ isRefreshing, hasFailed });
    return showToast.mock.calls.length;
  };
  expect([
    told(true, false),
    told(false, false),
    told(true, false),
    told(false, true),
    told(false, true),
  ]).toEqual([0, 0, 0, 1, 1]);
});
