/*
 * Hands the course kit its download parts while keeping their code out of the start: the
 * indicator, the offline start and the file lookup are each imported on demand. Where there can be
 * no downloads, the offline start isn't scheduled and images get null at once.
 */
import { createElement, lazy, Suspense } from 'react';

import { registerDownloadParts } from '@/kits/courses/downloads';
import { files } from '@/platform/files';
import { setLocalAssetFinder } from '@/ui/images/localAssets';

import { mayHaveDownloads } from './hasDownloads';
import { loadOffline } from './loadOffline';
import { useDownloadedCourses, useIsDownloaded } from './useDownloads';

type Parts = Parameters<typeof registerDownloadParts>[0];

const Indicator = lazy(async () => ({
  default: (await import('./components/DownloadStatusIndicator')).DownloadStatusIndicator,
}));
/**
 * The null fallback shows nothing in the indicator's place until its code has arrived.
 */
const DownloadStatusIndicator: Parts['DownloadStatusIndicator'] = props =>
  createElement(Suspense, null, createElement(Indicator, props));

const restOfStart = 5000; // ms until the first screen has what it needs

export function register() {
  registerDownloadParts({ DownloadStatusIndicator, useIsDownloaded, useDownloadedCourses });
  if (mayHaveDownloads()) setTimeout(() => void loadOffline(), restOfStart);
  setLocalAssetFinder(async url => {
    if (!mayHaveDownloads()) return null;
    const { findFile } = await import('@/content/files/keptFiles');
    const path = await findFile(url);
    return path === undefined ? null : files.toUri(path);
  });
}
