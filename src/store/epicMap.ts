import { EMPTY } from 'rxjs';

import { FeatureManager } from '@/config/features';

import type { Epic } from './epic';
import { epicKeys } from './epicKeys';

export type EpicRecord = Readonly<Record<string, Epic>>;

const registered = new Map<string, Epic>();
let assembled: EpicRecord | undefined;

/** Stands for the side effects of a feature that isn't built. */
export const silentEpic: Epic = () => EMPTY;

const knownKeys = new Set<string>(Object.values(epicKeys).flat());

/** A feature hands over its side effects, before the first store is made. */
export function registerEpics(epics: EpicRecord) {
  for (const [key, epic] of Object.entries(epics)) {
    if (!knownKeys.has(key)) throw new Error(`No epic "${key}" in store/epicKeys.ts.`);
    if (assembled) throw new Error(`The epic "${key}" was registered after the store was made.`);
    if (registered.has(key)) throw new Error(`Two features register the epic "${key}".`);
    registered.set(key, epic);
  }
}

/** Side effects by name, settled with the first store. */
export function defaultEpics(): EpicRecord {
  if (!assembled) {
    const keys = [
      ...epicKeys.core,
      ...(FeatureManager.getIsPlatformEnabled() ? epicKeys.platform : []),
      ...(FeatureManager.getIsLearnDashEnabled() ? epicKeys.learnDash : []),
      ...(FeatureManager.getIsTutorLMSEnabled() ? epicKeys.tutor : []),
      ...(FeatureManager.getIsMemberPressEnabled() ? epicKeys.memberPress : []),
    ];
    assembled = Object.fromEntries(keys.map(key => [key, registered.get(key) ?? silentEpic]));
  }
  return assembled;
}
