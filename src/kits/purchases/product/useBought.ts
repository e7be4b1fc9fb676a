import { useEffect, useRef } from 'react';

import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppSelector } from '@/store/hooks';

/** Tells a screen that one of its products has been bought, also when that began before the last start of the app. */
export function useBought(products: readonly (number | undefined)[], onBought: () => void): void {
  const { purchasingResult: result, boughtId } = useAppSelector(state => state.inAppPurchases.purchasing);
  const known = useRef(result);
  const look = useEffectEvent((id: number) => {
    if (products.includes(id)) onBought();
  });
  useEffect(() => {
    const isNew = result !== null && result !== known.current;
    known.current = result;
    if (isNew && boughtId !== null) look(boughtId);
  }, [result, boughtId]);
}
