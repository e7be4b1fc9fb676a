import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState } from 'react';

import { backKey } from '@/platform/backKey';
import { useEffectEvent } from '@/platform/useEffectEvent';

import type { StudyNavigation } from '../useCourseItem';

/** Where to, once the member is sure. */
type Leave = () => void;

interface Leaving {
  isFree: boolean; // nobody has to be asked
  goFreely(): void;
  abandon(): void;
  toCourse: Leave; // also by the phone's own button
}

/** Whoever leaves an attempt gives it up, and is asked before. */
export function useLeaving(navigation: StudyNavigation, { isFree, goFreely, abandon, toCourse }: Leaving) {
  const [leave, setLeave] = useState<{ go: Leave }>();
  const ask = (go: Leave) => {
    if (!isFree) {
      setLeave({ go });
      return;
    }
    goFreely();
    go();
  };
  const confirm = () => {
    setLeave(undefined);
    abandon();
    leave?.go();
  };
  useEffect(() => navigation.setOptions({ gestureEnabled: false }), [navigation]);

  const backToCourse = () => ask(toCourse);
  const pressBack = useEffectEvent(backToCourse);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    return backKey.subscribe(() => {
      pressBack();
      return true;
    });
  }, [isFocused]);
  return { ask, backToCourse, confirm, stay: () => setLeave(undefined), isAsking: leave !== undefined };
}
