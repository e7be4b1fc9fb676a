import { lazy, Suspense } from 'react';

import { getExternalCodeSetup } from '@/hooks/registry';
import { useAppSelector } from '@/store/hooks';

const Bar = lazy(async () => ({ default: (await import('./TrackPlayerBar')).TrackPlayerBar }));

/** Stands at the bottom of many screens, and shows itself when a customer's player has something to play. */
export function TrackPlayerControllerMini() {
  const isVisible = useAppSelector(({ trackPlayer }) => trackPlayer.miniControllerVisible);
  if (!isVisible || !getExternalCodeSetup().trackPlayerApi.showAcrossScreens) return null;
  return (
    <Suspense>
      <Bar />
    </Suspense>
  );
}
