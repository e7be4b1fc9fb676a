import { StorageManager } from '@/config/storage';

/** An app that can be previewed, as its QR code describes it. */
export interface AppSwitchEntry {
  app_id: string;
  site_url: string; // tells one from another
  site_name: string;
}

const storageKey = 'RECENT_APP_SWITCH_KEYS';

const isText = (value: unknown) => typeof value === 'string' || typeof value === 'number';

/** Anybody can write a code, and what it says is drawn at each start. */
export const isComplete = (entry: Partial<AppSwitchEntry> | null): entry is AppSwitchEntry =>
  [entry?.app_id, entry?.site_url, entry?.site_name].every(value => isText(value) && Boolean(value));

export const putFirst = (entry: AppSwitchEntry, list: readonly AppSwitchEntry[]) => [
  entry,
  ...list.filter(({ site_url }) => site_url !== entry.site_url),
];

/** The last scanned app first. A list that can't be read counts as none. */
export async function readRecentApps(): Promise<readonly AppSwitchEntry[]> {
  try {
    const stored: unknown = JSON.parse((await StorageManager.getItem(storageKey)) ?? '[]');
    return Array.isArray(stored) ? (stored as (AppSwitchEntry | null)[]).filter(isComplete) : [];
  } catch {
    return [];
  }
}

export const saveAppSwitch = async (entry: AppSwitchEntry) =>
  StorageManager.setItem(storageKey, JSON.stringify(putFirst(entry, await readRecentApps())));
