/*
 * Gathers from the app's store what filterReleaseProducts needs to know and keeps its result until
 * one of those values or the pairs change.
 */
import { useMemo } from 'react';

import { useAppSelector } from '@/store/hooks';
import { getIapSettings, iapTestModeEnabled } from '@/store/site/settings';

import type { ProductPair } from '../data/products';
import { filterReleaseProducts } from '../pricing/filterReleaseProducts';

/**
 * One shared array: the filter may hand back its very argument, and a new empty list each time
 * would look like a change.
 */
const none: readonly ProductPair[] = [];

/** Those of the pairs that are on sale for this member in this app. */
export function useShownPairs(pairs: readonly ProductPair[] | null | undefined): readonly ProductPair[] {
  const user = useAppSelector(state => state.user.userObject);
  const testMode = useAppSelector(iapTestModeEnabled);
  const version = useAppSelector(state => state.config.app_version);
  const { review_version: reviewVersion } = useAppSelector(getIapSettings);
  return useMemo(
    () => filterReleaseProducts(pairs ?? none, user, testMode, version, reviewVersion),
    [pairs, user, testMode, version, reviewVersion],
  );
}
