import { FeatureManager } from '@/config/features';
import { StorageManager } from '@/config/storage';

/** The stored flag; the default where nothing readable is stored. */
export async function loadFeatureFlag(key: string, usual: boolean): Promise<boolean> {
  try {
    return JSON.parse((await StorageManager.getItem(key)) ?? String(usual)) as boolean;
  } catch {
    return usual;
  }
}

/** Counts from the next start on, or from `initializeFeatureFlags`. */
export const saveFeatureFlag = (key: string, value: boolean): Promise<void> =>
  StorageManager.setItem(key, JSON.stringify(value)).catch(() => undefined);

const families = ['Core', 'LearnDash', 'TutorLMS', 'MemberPress'] as const;

/** Lets stored flags count that have changed since the start, where the app itself reads them. */
export async function initializeFeatureFlags(): Promise<void> {
  for (const family of families) {
    const now = FeatureManager[`getIs${family}Enabled`]();
    const stored = await loadFeatureFlag(`is${family}Enabled`, now);
    if (stored !== now) await FeatureManager[`setIs${family}Enabled`](stored);
  }
}
