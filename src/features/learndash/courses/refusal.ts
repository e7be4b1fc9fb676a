import { StackActions, useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useLatest } from '@/ui/sharedHooks/useLatest';

/** Back to the course; without one in the stack, to its first screen. */
export function popToCourse(navigation: ScreenNavigation) {
  const { routes = [], index = 0 } = navigation.getState?.() ?? {};
  const course = routes.findIndex(({ name }) => name.startsWith('CoursesSingleScreen'));
  navigation.dispatch(StackActions.pop(course < 0 ? Math.max(routes.length, 1) : index - course));
}

/** Tells once why the member can't go on here, and leads back; not over another screen that was opened meanwhile. */
export function useRefusalAlert(isRefused: boolean, reason: string | undefined, leave: () => void) {
  const latest = useLatest({ reason, leave });
  const isTold = useRef(false);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isRefused || !isFocused || isTold.current) return undefined;
    const frame = requestAnimationFrame(() => {
      isTold.current = true;
      dialogs.alert(
        latest.current.reason || t('common:errorAlertTitle'),
        null,
        [{ text: t('common:ok'), onPress: () => latest.current.leave() }],
        { cancelable: false },
      );
    });
    return () => cancelAnimationFrame(frame);
  }, [isRefused, isFocused, latest]);
}
