import record from 'build-record';

import type { BuildConfig } from './types';

const given = record as unknown as BuildConfig;

/**
 * This build's record, fixed when the build was made. Without an address (development in the browser) the
 * site is where the page comes from.
 */
export const buildConfig: BuildConfig = {
  ...given,
  server_url: given.server_url || globalThis.location?.origin || '',
};

const gifService = buildConfig.gif_service_url || 'https://api.giphy.com/v1/gifs';

export const gifServiceUrl = gifService.startsWith('/') ? buildConfig.server_url + gifService : gifService;
