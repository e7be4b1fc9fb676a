import { device } from '@/platform/device';
import type { PlatformEnvelope, PlatformSettingsRecord, SettingsRecord } from '@/records/settings';

import { type PlatformComponents, Settings } from './platformSettingNames';
import type { RootState } from './state';

type Component = (typeof PlatformComponents)[keyof typeof PlatformComponents];

const noSettings: PlatformSettingsRecord = {};
const noComponents: readonly string[] = [];

/** For customers' code. */
export const getPlatform = () => device.os;

export const platformSettings = (
  settings: Partial<SettingsRecord> | null | undefined,
): PlatformEnvelope | undefined => settings?._embedded?.fx_settings?.[0];

/** As last loaded; after a restart without the site's settings, as last kept in the configuration. */
export const getPlatformSettings = (state: RootState): PlatformSettingsRecord =>
  platformSettings(state.settings.settings)?.platform ?? state.config.settings?.platform ?? noSettings;

export const isPlatformSettingEnabled = (state: RootState) => (key: string) =>
  state.config.settings?.platform?.[key];

export const getActivePlatformComponents = (state: RootState): readonly string[] =>
  getPlatformSettings(state)[Settings.ACTIVE_PLATFORM_COMPONENTS] ?? noComponents;

export const isPlatformComponentEnabled = (state: RootState) => (component: Component) =>
  getActivePlatformComponents(state).includes(component);

/** Sites too old to list their components still send the feed's own settings. */
export function isActivityComponentEnabled(state: RootState): boolean {
  const settings = getPlatformSettings(state);
  return (
    isPlatformComponentEnabled(state)('activity') ||
    Settings.ENABLE_ACTIVITY_TABS in settings ||
    Settings.ENABLE_ACTIVITY_LIKE in settings
  );
}
