import { useRef } from 'react';

import type { Id } from '@/common/records';
import { onObjectClick } from '@/kits/courses/PrevNext';
import { answerTo } from '@/kits/courses/useAskedFirst';
import type { LinkNavigation, ScreenNavigation } from '@/navigation/types';
import { useAppStore } from '@/store/hooks';

import { courseDetailsRequested } from './data/courseActions';
import { getPreNext } from './data/courseTree';
import type { useStepClicks } from './useStepClicks';

const screenOf = ({ getState }: LinkNavigation) => {
  const { routes = [], index = 0 } = getState?.() ?? {};
  return routes[index]?.key;
};

/**
 * The way on from a step whose next one is closed by the plan on the phone: another device may have opened it, so the
 * site is asked first. Nothing happens to those who have gone elsewhere by then.
 */
export function useLockedNext(
  navigation: ScreenNavigation,
  { courseId, itemId }: { courseId: Id; itemId: Id },
  clicks: ReturnType<typeof useStepClicks>,
  tell: () => void,
) {
  const store = useAppStore();
  const isAsking = useRef(false);
  return async () => {
    if (isAsking.current) return;
    isAsking.current = true;
    const screen = screenOf(navigation);
    await answerTo(store, {
      request: courseDetailsRequested({ id: courseId }),
      isUnderWay: ({ singleCourse }) => singleCourse?.loadingDetails.has(String(courseId)) ?? false,
    });
    isAsking.current = false;
    if (screenOf(navigation) !== screen) return;
    const { nextObject } = getPreNext(store.getState(), { courseId, itemId });
    if (nextObject === 'disabled') tell();
    else onObjectClick(nextObject, clicks);
  };
}
