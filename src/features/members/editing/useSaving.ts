import { useEffect, useRef } from 'react';

import { useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { FieldErrors } from './editValues';

/** Tells the end of a save, whichever of the screens has begun it: true, or what is wrong by field. */
export function useSaved(onSaved: (outcome: true | FieldErrors) => void): void {
  const outcome = useAppSelector(state => state.xProfile.editSuccess);
  const before = useRef(outcome);
  const latest = useLatest(onSaved);
  useEffect(() => {
    const isNew = !before.current && outcome;
    before.current = outcome;
    if (isNew) latest.current(outcome);
  }, [outcome, latest]);
}
