import { buildConfig } from '@/config/build/buildConfig';
import { FeatureManager } from '@/config/features';
import { StorageManager } from '@/config/storage';

import { parse, stringify } from './immutableJson';
import { transformOf } from './transforms';

/** Where the app's state is kept, and what of it. A customer's code may change or replace it. */
export interface PersistConfig {
  key: string; // with a new one, what was stored under an earlier one is ignored
  storage: Pick<typeof StorageManager, 'getItem' | 'setItem' | 'removeItem'>;
  whitelist: readonly string[];
  write(slice: string, state: unknown): string;
  read(slice: string, text: string): unknown;
}

const keptSlices = {
  platform: [
    'globalPhotos',
    'socialGroups',
    'members',
    'messages',
    'emailInvites',
    'messagesCache',
    'groupsCache',
    'forumsCache',
    'topicCache',
    'activities',
    'activitiesCache',
    'forums',
    'polls',
    'permissions',
    'activityTopics',
  ],
  learnDash: ['singleCourse', 'coursesCache', 'singleLesson', 'singleLearnTopic'],
  always: [
    'auth',
    'blog',
    'menuSettings',
    'user',
    'sites',
    'settings',
    'blockData',
    'blockLoadableDataCache',
    'urls',
    'bookmarks',
    'firebase',
    'localAuthentication',
    'inAppPurchases',
    'config',
    'blogCache',
    'usersCache',
    'notificationsCache',
  ],
};

/** These come back with immutable structures inside; the others rebuild theirs by themselves. */
const immutableSlices = new Set([
  'activities',
  'messages',
  'blog',
  'groups',
  'courses',
  'singleCourse',
  'singleLesson',
  'blockLoadableDataCache',
  'urls',
  'tutorLMS',
]);

export function getPersistDefaultConfig(): PersistConfig {
  const hasPlatform = buildConfig.is_platform_enabled || buildConfig.app_type === 'dev';
  return {
    key: 'v5',
    storage: StorageManager,
    whitelist: [
      ...(hasPlatform ? keptSlices.platform : []),
      ...(FeatureManager.getIsLearnDashEnabled() ? keptSlices.learnDash : []),
      ...(FeatureManager.getIsTutorLMSEnabled() ? ['tutorLMS'] : []),
      ...(FeatureManager.getIsMemberPressEnabled() ? ['mplms'] : []),
      ...keptSlices.always,
    ],
    write(slice, state) {
      const transform = transformOf(slice);
      const kept = transform ? transform.beforeWrite(state) : state;
      return immutableSlices.has(slice) ? stringify(kept) : JSON.stringify(kept);
    },
    read(slice, text) {
      const stored = immutableSlices.has(slice) ? parse(text) : (JSON.parse(text) as unknown);
      return transformOf(slice)?.afterRead(stored) ?? stored;
    },
  };
}

const markerKey = 'PERSIST_KEY';

/** Whether what is stored was written under this configuration's key. */
export async function verifyConfigKey(persistConfig: PersistConfig) {
  const stored = await persistConfig.storage.getItem(markerKey).catch(() => undefined);
  const valid = stored === persistConfig.key;
  if (!valid && stored !== undefined)
    void persistConfig.storage.setItem(markerKey, persistConfig.key).catch(() => undefined);
  return { valid, persistConfig };
}

export const sliceStorageKey = ({ key }: PersistConfig, slice: string) => `${key}/${slice}`;
