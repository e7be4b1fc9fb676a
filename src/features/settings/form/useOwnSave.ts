import { useEffect, useRef } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';

/** The end of a save that this screen began; those of earlier visits have been told. */
export function useOwnSave(isSaving: boolean, onEnd: () => void) {
  const isOwn = useRef(false);
  const wasSaving = useRef(false);
  const end = useEffectEvent(onEnd);
  useEffect(() => {
    if (wasSaving.current && !isSaving && isOwn.current) {
      isOwn.current = false;
      end();
    }
    wasSaving.current = isSaving;
  }, [isSaving]);
  return {
    begin() {
      isOwn.current = true;
    },
  };
}
