/*
 * Keeps the tapped site as local state beside the site data of the store, and passes it on when it
 * is confirmed.
 */
import { useState } from 'react';

import type { SiteRecord } from '@/records/settings';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { changeMultiSiteSite } from '@/store/rebuild';

/**
 * One array for every render, so that effects that depend on the sites don't run again while there
 * are none.
 */
const none: readonly SiteRecord[] = [];

/** The site that a member has tapped, until the button makes the app move there. */
export function useSiteChoice() {
  const { getState } = useAppStore();
  const { selectedSite, sites, sitesLoading, sitesLoadingErrorCode } = useAppSelector(state => state.sites);
  // The selected site is only the starting value: a later change in the store doesn't move the
  // choice.
  const [choice, choose] = useState<SiteRecord | null>(selectedSite);
  const confirm = () => {
    // Read at the tap and not at the render, so that the newest state goes along.
    const { sites: sitesState, auth: authState } = getState();
    if (choice) changeMultiSiteSite({ sitesState, authState, selectedSite: choice });
  };
  // With neither a choice nor a selected site isCurrent is true, as undefined equals undefined,
  // and the button stays disabled.
  return {
    sites: sites ?? none,
    isLoading: sitesLoading,
    isLoaded: sites !== null,
    hasFailed: sites === null && !sitesLoading && sitesLoadingErrorCode !== null,
    choice,
    choose,
    confirm,
    isCurrent: choice?.blog_id === selectedSite?.blog_id,
  };
}
