import { onOpeningFromOutside } from '@/navigation/fromOutside';
import { backKey } from '@/platform/backKey';
import type { Unsubscribe } from '@/platform/types';

/** For what lies over the screens: it closes by the back key, and makes room for what is opened from outside. */
export function onDismissal(close: () => void): Unsubscribe {
  const stopKey = backKey.subscribe(() => {
    close();
    return true;
  });
  const stopOpenings = onOpeningFromOutside(close);
  return () => {
    stopKey();
    stopOpenings();
  };
}
