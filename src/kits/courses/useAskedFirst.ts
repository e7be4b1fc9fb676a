import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';

import type { AnyAction } from '@/store/actions';
import type { SimpleStore } from '@/store/configureStore';
import { useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { useEndOf } from '@/ui/sharedHooks/useEndOf';

const patience = 1500; // ms; whoever presses again after a slow answer finds it there

export interface Question {
  request: AnyAction;
  isUnderWay(state: RootState): boolean;
}

/** Ends when the site has answered, or when that takes too long. */
export function answerTo(store: SimpleStore, { request, isUnderWay }: Question): Promise<void> {
  return new Promise(resolve => {
    let hasBegun = false;
    const end = () => {
      clearTimeout(timer);
      stop();
      resolve();
    };
    const timer = setTimeout(end, patience);
    const stop = store.subscribe(() => {
      const isOn = isUnderWay(store.getState());
      if (hasBegun && !isOn) end();
      hasBegun = isOn;
    });
    store.dispatch(request);
  });
}

interface Press {
  isHeldUp: boolean; // by something that is unfinished, as far as the phone knows
  isDone: boolean; // what the press is to complete
  ask(): Question;
  act(): void; // completes, or tells what is unfinished
}

/**
 * What holds a member up may have been finished on another device: the site is asked before they hear of it. Nothing
 * happens to those who have gone elsewhere by then.
 */
export function useAskedFirst({ isHeldUp, isDone, ask, act }: Press) {
  const store = useAppStore();
  const isFocused = useIsFocused();
  const [isAsking, setAsking] = useState(false);
  useEndOf(isAsking, () => {
    if (isFocused && !isDone) act();
  });
  const press = () => {
    if (isAsking) return;
    if (!isHeldUp) {
      act();
      return;
    }
    setAsking(true);
    void answerTo(store, ask()).then(() => setAsking(false));
  };
  return { isAsking, press };
}
