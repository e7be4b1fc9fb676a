import { useEffect, useRef } from 'react';

import { useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

/** Tells a screen that one of its products has been bought, also when that began before the last start of the app. */
export function useBought(products: readonly (number | undefined)[], onBought: () => void): void {
  const { purchasingResult: result, boughtId } = useAppSelector(state => state.inAppPurchases.purchasing);
  const known = useRef(result);
  const latest = useLatest({ products, onBought });
  useEffect(() => {
    const isNew = result !== null && result !== known.current;
    known.current = result;
    if (isNew && boughtId !== null && latest.current.products.includes(boughtId)) latest.current.onBought();
  }, [result, boughtId, latest]);
}
