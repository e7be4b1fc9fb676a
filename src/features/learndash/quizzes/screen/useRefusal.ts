/*
 * Alerts a refused member once loading has settled, and on confirmation pops the stack back to the
 * course.
 */
import { StackActions } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { QuizPlace } from './useQuizPlace';

/** Back to the course; without one in the stack, to its first screen. */
export function popToCourse(navigation: ScreenNavigation) {
  const { routes = [], index = 0 } = navigation.getState?.() ?? {};
  const course = routes.findIndex(({ name }) => name.startsWith('CoursesSingleScreen'));
  // With the course at index 1 and the quiz at 3, two screens are popped. Without a course the
  // count is the whole stack, and at least 1 when the state can't be read.
  navigation.dispatch(StackActions.pop(course < 0 ? Math.max(routes.length, 1) : index - course));
}

/** Tells once why the member can't take the quiz, and leads back. */
export function useRefusal(place: QuizPlace, navigation: ScreenNavigation) {
  const { isRefused, loading, contentAccessError } = place;
  const latest = useLatest({ contentAccessError, navigation });
  const isTold = useRef(false);
  const isSettled = isRefused && !loading;
  useEffect(() => {
    if (!isSettled || isTold.current) return undefined;
    // The mark is set inside the frame: if the effect is cleaned up before that, the alert isn't
    // lost and a later run can still show it.
    const frame = requestAnimationFrame(() => {
      isTold.current = true;
      dialogs.alert(
        latest.current.contentAccessError || t('common:errorAlertTitle'),
        null,
        [{ text: t('common:ok'), onPress: () => popToCourse(latest.current.navigation) }],
        { cancelable: false },
      );
    });
    return () => cancelAnimationFrame(frame);
  }, [isSettled, latest]);
}
