import { createElement, lazy, Suspense } from 'react';

import { registerDownloadParts } from '@/kits/courses/downloads';
import { globalStore } from '@/store/rebuild';
import { setLocalAssetFinder } from '@/ui/images/localAssets';

import { loadOffline, mayHaveDownloads } from './loadOffline';
import { useDownloadedCourses, useIsDownloaded } from './useDownloads';

type Parts = Parameters<typeof registerDownloadParts>[0];

const Indicator = lazy(async () => ({
  default: (await import('./components/DownloadStatusIndicator')).DownloadStatusIndicator,
}));
const DownloadStatusIndicator: Parts['DownloadStatusIndicator'] = props =>
  createElement(Suspense, null, createElement(Indicator, props));

const restOfStart = 5000; // ms until the first screen has what it needs

export function register() {
  registerDownloadParts({ DownloadStatusIndicator, useIsDownloaded, useDownloadedCourses });
  if (mayHaveDownloads()) setTimeout(() => void loadOffline(), restOfStart);
  let isReady = false;
  setLocalAssetFinder(async url => {
    if (!mayHaveDownloads()) return null;
    // A start with a connection doesn't wait for the tables: the pictures come from the site.
    if (!isReady && globalStore?.getState().network.online) return null;
    const { downloads } = await loadOffline();
    isReady = true;
    return downloads.findLocalCopy(url);
  });
}
