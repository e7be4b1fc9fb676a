import { FeatureManager } from '@/config/features';
import { StorageManager } from '@/config/storage';

import { slicesThat } from '../sliceKeys';
import { immutableSerialiser } from './immutableSerialiser';
import { sliceTransforms } from './transforms';

/** How slices change on their way to the storage and back. */
export interface PersistTransform {
  beforeWrite(state: unknown, slice: string): unknown;
  afterRead(stored: unknown, slice: string): unknown;
}

/** Where the app's state is kept, and what of it. A customer's code may change or replace it. */
export interface PersistConfig {
  key: string; // with a new one, what was stored under the earlier one is dropped
  storage: Pick<typeof StorageManager, 'getItem' | 'setItem' | 'removeItem'> &
    Partial<Pick<typeof StorageManager, 'keys' | 'secureItem' | 'onLack'>>;
  whitelist: readonly string[];
  transforms: readonly PersistTransform[]; // in the order of writing
}

/** Whether slices are kept that only some builds have. */
const isKept = {
  platform: () => FeatureManager.getIsPlatformEnabled(),
  learnDash: () => FeatureManager.getIsLearnDashEnabled(),
  tutor: () => FeatureManager.getIsTutorLMSEnabled(),
  memberPress: () => FeatureManager.getIsMemberPressEnabled(),
  always: () => true,
};

const keptSlices = (): string[] =>
  Object.entries(isKept)
    .filter(([, isInBuild]) => isInBuild())
    .flatMap(([build]) => slicesThat(({ kept }) => kept === build));

export const getPersistDefaultConfig = (): PersistConfig => ({
  key: 'v5',
  storage: StorageManager,
  whitelist: keptSlices(),
  transforms: [sliceTransforms, immutableSerialiser],
});

const markerKey = 'PERSIST_KEY';

/** Whether there was room for it: without it the next start takes nothing of what is stored. */
export const keepMarker = ({ storage, key }: PersistConfig): Promise<boolean> =>
  storage.setItem(markerKey, key).then(
    () => true,
    () => storage.secureItem?.(markerKey, key) ?? false,
  );

/** Whether what is stored was written under this configuration's key, and else under which one. */
export async function verifyConfigKey(persistConfig: PersistConfig) {
  const { storage, key } = persistConfig;
  const stored = await storage.getItem(markerKey).catch(() => undefined);
  const isMarked = stored === undefined || stored === key || (await keepMarker(persistConfig));
  return { valid: stored === key, isMarked, persistConfig, storedKey: stored ?? key };
}

export const sliceStorageKey = ({ key }: PersistConfig, slice: string) => `${key}/${slice}`;

export const toText = ({ transforms }: PersistConfig, slice: string, state: unknown): string =>
  JSON.stringify(transforms.reduce((value, transform) => transform.beforeWrite(value, slice), state));

export const fromText = ({ transforms }: PersistConfig, slice: string, text: string): unknown =>
  transforms.reduceRight<unknown>((value, transform) => transform.afterRead(value, slice), JSON.parse(text));
