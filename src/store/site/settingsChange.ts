import { device } from '@/platform/device';
import type { SettingsRecord } from '@/records/settings';

import { platformSettings } from '../platformSettings';

type Settings = Partial<SettingsRecord> | null | undefined;

/** Nothing when the site doesn't tell. */
export function isPlatformDisabled(settings: Settings): boolean | undefined {
  const envelope = platformSettings(settings);
  return envelope && Boolean(envelope.code);
}

export function learnDashEnabled(settings: Settings): boolean | undefined {
  const features = settings?.features as Record<string, Record<string, unknown>> | undefined;
  const flag = features?.learndash?.[device.os === 'android' ? 'is_enabled_android' : 'is_enabled_ios'];
  return typeof flag === 'boolean' ? flag : undefined;
}

const hasAccess = (settings: Settings) => settings?.access_controls?.app?.can_access === true;

/** Both sides must be known: settings that come for the first time switch nothing. */
const isToggling =
  (read: (settings: Settings) => boolean | undefined) =>
  (before: Settings, after: Settings): boolean => {
    const [one, other] = [read(before), read(after)];
    return one !== undefined && other !== undefined && one !== other;
  };

export const isPlatformToggling = isToggling(isPlatformDisabled);
export const isLearnDashToggling = isToggling(learnDashEnabled);
export const isAccessControlToggling = isToggling(hasAccess);

/** Whether new settings switch so much on or off that what is loaded no longer fits. */
export const shouldSettingsResetState = (before: Settings, after: Settings): boolean =>
  isPlatformToggling(before, after) ||
  isLearnDashToggling(before, after) ||
  isAccessControlToggling(before, after);
