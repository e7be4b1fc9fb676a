/*
 * Follows the orientation the platform reports, and hands a screen callbacks to hold it upright
 * and to let it turn again.
 */
import { useCallback, useEffect, useState } from 'react';

import { isInPortraitMode } from '@/common/orientation';
import { device } from '@/platform/device';
import { screen } from '@/platform/screen';
import type { Orientation } from '@/platform/screen/types';

export function useOrientation(isInitiallyPortrait?: boolean | null) {
  // The argument wins over the measured mode, which `null` and `undefined` fall back to. Landscape
  // counts as left until an event says otherwise.
  const [orientation, setOrientation] = useState<Orientation>(() =>
    (isInitiallyPortrait ?? isInPortraitMode()) ? 'portrait' : 'landscape-left',
  );
  useEffect(() => screen.onOrientation(setOrientation), []);
  const lockToPortraitOrientation = useCallback(() => screen.lockPortrait(), []);
  const unlockAllOrientations = useCallback(async () => {
    // On Android the member's own setting stands.
    if (device.os === 'ios' || (await screen.autoRotate())) screen.unlock();
  }, []);
  return { orientation, lockToPortraitOrientation, unlockAllOrientations };
}
