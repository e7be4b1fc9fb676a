import record from 'build-record';

import type { BuildConfig } from './types';

const given = record as unknown as BuildConfig;

/** The local site can have the browser's form pose as another customer's build. */
const posed = globalThis.document?.querySelector<HTMLMetaElement>('meta[name="build-record"]')?.content;

/**
 * This build's record, fixed when the build was made. Without an address (development in the browser) the
 * site is where the page comes from.
 */
export const buildConfig: BuildConfig = {
  ...given,
  ...(posed && (JSON.parse(posed) as Partial<BuildConfig>)),
  server_url: given.server_url || globalThis.location?.origin || '',
};

const onSite = (address: string) => (address.startsWith('/') ? buildConfig.server_url + address : address);

export const gifServiceUrl = onSite(buildConfig.gif_service_url || 'https://api.giphy.com/v1/gifs');

/** Where an outside service answers: at its own address, unless the build has one that stands for all. */
export const serviceUrl = (host: string): string =>
  buildConfig.outside_service_url ? `${onSite(buildConfig.outside_service_url)}/${host}` : `https://${host}`;
