/*
 * Decides which feature families are on and keeps changes to them. The first question about a
 * family reads its stored flag, with the build record as fallback, and puts the answer in a table
 * in memory that later questions use. A setter writes that table first and storage second, so the
 * change holds at once and, if storing succeeds, after the next start. The platform answer uses
 * neither the table nor storage.
 */
import { buildConfig } from './build/buildConfig';
import { isTestApp } from './build/predicates';
import { StorageManager } from './storage';

const stored = {
  core: { key: 'isCoreEnabled', usual: true },
  learnDash: { key: 'isLearnDashEnabled', usual: buildConfig.is_learndash_app ?? false },
  tutor: { key: 'isTutorLMSEnabled', usual: buildConfig.is_tutor_app ?? false },
  memberPress: { key: 'isMemberPressEnabled', usual: buildConfig.is_memberpress_app ?? false },
} as const;

type Family = keyof typeof stored;

/** A stored flag beats the build record. Read at once, since the store's tables are made from the flags. */
function readFlag(family: Family): boolean {
  const { key, usual } = stored[family];
  try {
    const text = StorageManager.storage.get(key);
    return text === null ? usual : (JSON.parse(text) as boolean);
  } catch {
    return usual;
  }
}

const flags: Partial<Record<Family, boolean>> = {};
/**
 * A false is kept as well, since ??= reads again only for null or undefined.
 */
const flag = (family: Family) => (flags[family] ??= readFlag(family));
const setFlag = (family: Family) => (isOn: boolean) => {
  flags[family] = isOn;
  // A failed write is swallowed: the caller's promise still resolves, and the flag then lasts only
  // until the app ends.
  return StorageManager.setItem(stored[family].key, JSON.stringify(isOn)).catch(() => undefined);
};

const hasPlatform = () => isTestApp() || (buildConfig.is_platform_enabled ?? false);

/** Which families of features this build carries: community, LearnDash, Tutor LMS, MemberPress. */
export const FeatureManager = {
  getIsCoreEnabled: () => flag('core'),
  getIsLearnDashEnabled: () => flag('learnDash'),
  getIsTutorLMSEnabled: () => flag('tutor'),
  getIsMemberPressEnabled: () => flag('memberPress'),
  getIsPlatformEnabled: hasPlatform,
  getIsPlatformEnabledDefault: hasPlatform,
  setIsCoreEnabled: setFlag('core'),
  setIsLearnDashEnabled: setFlag('learnDash'),
  setIsTutorLMSEnabled: setFlag('tutor'),
  setIsMemberPressEnabled: setFlag('memberPress'),
};

// The same answers without the manager, for customers' code.
export const isCoreEnabled = FeatureManager.getIsCoreEnabled;
/**
 * These are references taken at load, so replacing a method on FeatureManager later doesn't change
 * them.
 */
export const isPlatformEnabled = FeatureManager.getIsPlatformEnabled;
export const isPlatformEnabledDefault = FeatureManager.getIsPlatformEnabledDefault;
export const isLearnDashEnabled = FeatureManager.getIsLearnDashEnabled;
export const isTutorLMSEnabled = FeatureManager.getIsTutorLMSEnabled;
export const isMemberPressEnabled = FeatureManager.getIsMemberPressEnabled;
