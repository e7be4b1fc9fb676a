import { useMemo } from 'react';

import type { Id } from '@/common/records';
import { useAppSelector, useAppStore } from '@/store/hooks';

import type { SoldCourse } from './courses';
import type { ProductPair } from './products';
import { productIdsOfCourse, selectStoreProductPairs } from './purchaseSelectors';

/** The pairs of these products; the same list until the products or their listings change. */
export function useProductPairs(ids: readonly Id[] | null | undefined): readonly ProductPair[] | undefined {
  const { getState } = useAppStore();
  const products = useAppSelector(state => state.inAppPurchases.inAppNorvelProducts);
  const listings = useAppSelector(state => state.inAppPurchases.inAppStoreProducts);
  const key = ids?.join();
  // oxlint-disable-next-line react/exhaustive-deps -- the caches are what the selector reads, the key stands for the ids
  return useMemo(() => selectStoreProductPairs(ids)(getState()), [key, products, listings, getState]);
}

export const useCourseProductPairs = (course: SoldCourse | null | undefined) =>
  useProductPairs(productIdsOfCourse(course));
