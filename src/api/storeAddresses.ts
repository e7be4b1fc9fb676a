/*
 * Builds the link to the app's store page, from the site's settings on iOS and from the build
 * configuration elsewhere.
 */
import { buildConfig } from '@/config/build/buildConfig';
import { device } from '@/platform/device';
import type { SettingsRecord } from '@/records/settings';

export function buildAppStoreUrl(settings: Partial<SettingsRecord> | null | undefined): string {
  // Settings missing at any level end in {}, so id is undefined and no link is built.
  const { store_app_id: id, store_app_locale: locale = '' } = settings?.app_rating?.ios ?? {};
  return id ? `itms-apps://apps.apple.com/${locale}/app/apple-store/${id}?mt=8` : '';
}

export const buildPlayStoreUrl = () =>
  buildConfig.package_name ? `market://details?id=${buildConfig.package_name}` : '';

export const buildStoreUrl = (settings: Partial<SettingsRecord> | null | undefined) =>
  device.os === 'ios' ? buildAppStoreUrl(settings) : buildPlayStoreUrl();
