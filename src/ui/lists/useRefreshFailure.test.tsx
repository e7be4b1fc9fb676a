/*
 * Walks the hook through two refreshes, one that succeeds and one that fails, and counts the error
 * toasts after each drawing.
 */
import { renderHook } from '@testing-library/react';

import { platformTest } from '@/platform/testing/observe';

import { useRefreshFailure } from './useRefreshFailure';

test('only a refresh that fails over rows is told, and once', () => {
  const { rerender } = renderHook(
    (list: { isRefreshing: boolean; hasFailed: boolean }) =>
      useRefreshFailure(list.isRefreshing, list.hasFailed),
    { initialProps: { isRefreshing: false, hasFailed: true } }, // the next page had failed
  );
  // The count is cumulative, so the last 1 means that drawing the same failure again added no
  // second toast.
  const told = (isRefreshing: boolean, hasFailed: boolean) => {
    rerender({ isRefreshing, hasFailed });
    return platformTest.calls('dialogs', 'toast').length;
  };
  expect([
    told(true, false),
    told(false, false),
    told(true, false),
    told(false, true),
    told(false, true),
  ]).toEqual([0, 0, 0, 1, 1]);
});
