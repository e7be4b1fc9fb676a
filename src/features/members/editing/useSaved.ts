import { useEffect, useRef } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';

import type { FieldErrors } from './editValues';

/** Tells the end of a save, whichever of the screens has begun it: true, or what is wrong by field. */
export function useSaved(onSaved: (outcome: true | FieldErrors) => void): void {
  const outcome = useAppSelector(state => state.xProfile.editSuccess);
  const saves = useAppSelector(state => state.xProfile.saves);
  const before = useRef(saves);
  const tell = useEffectEvent(onSaved);
  useEffect(() => {
    const isNew = before.current !== saves;
    before.current = saves;
    if (isNew && outcome) tell(outcome);
  }, [saves, outcome]);
}
