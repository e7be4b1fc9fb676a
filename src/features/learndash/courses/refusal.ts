import { StackActions, useIsFocused } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';

/** Back to the course; without one in the stack, to its first screen. */
export function popToCourse(navigation: ScreenNavigation) {
  const { routes = [], index = 0 } = navigation.getState?.() ?? {};
  const course = routes.findIndex(({ name }) => name.startsWith('CoursesSingleScreen'));
  navigation.dispatch(StackActions.pop(course < 0 ? Math.max(routes.length, 1) : index - course));
}

/** Tells once why the member can't go on here, and leads back; not over another screen that was opened meanwhile. */
export function useRefusalAlert(isRefused: boolean, reason: string | undefined, leave: () => void) {
  const tell = useEffectEvent(() =>
    dialogs.alert(reason || t('common:errorAlertTitle'), null, [{ text: t('common:ok'), onPress: leave }], {
      cancelable: false,
    }),
  );
  const isTold = useRef(false);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isRefused || !isFocused || isTold.current) return undefined;
    const frame = requestAnimationFrame(() => {
      isTold.current = true;
      tell();
    });
    return () => cancelAnimationFrame(frame);
  }, [isRefused, isFocused]);
}
