import { useRef } from 'react';

import type { Id } from '@/common/records';
import { onObjectClick } from '@/kits/courses/PrevNext';
import type { LinkNavigation, ScreenNavigation } from '@/navigation/types';
import type { SimpleStore } from '@/store/configureStore';
import { useAppStore } from '@/store/hooks';

import { courseDetailsRequested } from './data/courseActions';
import { getPreNext } from './data/courseTree';
import type { useStepClicks } from './useStepClicks';

const patience = 1500; // ms; whoever presses again after a slow answer finds it there

/** Ends when the plan is the site's newest, or when that takes too long. */
function askForPlan(store: SimpleStore, courseId: Id): Promise<void> {
  const id = String(courseId);
  const read = () => store.getState().singleCourse;
  return new Promise(resolve => {
    let hasBegun = false;
    const end = () => {
      clearTimeout(timer);
      stop();
      resolve();
    };
    const timer = setTimeout(end, patience);
    const stop = store.subscribe(() => {
      const isLoading = read()?.loadingDetails.has(id) ?? false;
      if (hasBegun && !isLoading) end();
      hasBegun = isLoading;
    });
    store.dispatch(courseDetailsRequested({ id: courseId }));
  });
}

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
    await askForPlan(store, courseId);
    isAsking.current = false;
    if (screenOf(navigation) !== screen) return;
    const { nextObject } = getPreNext(store.getState(), { courseId, itemId });
    if (nextObject === 'disabled') tell();
    else onObjectClick(nextObject, clicks);
  };
}
