/*
 * Keeps a map from feature key to on or off and answers whether a feature is on. The reducer
 * merges incoming flags over those it holds, so a key missing from an action keeps its last value.
 * `shouldFeatureBeEnabled` reads another source, the settings record, and leaves this slice alone:
 * its answer counts for `isFeatureEnabled` only once it has been dispatched in one of the two
 * actions.
 */
import { createSelector } from 'reselect';

import { deepMerge } from '@/common/records';
import { isEnabledForPlatform } from '@/config/build/predicates';

import { type AnyAction, isAction, makeAction } from '../actions';
import type { RootState } from '../state';

/** Features that the site switches. A dot belongs to the key. */
export const Features = {
  MULTISITE: 'multisite_network',
  IN_APP_PURCHASES: 'in_app_purchases',
  SOCIAL_LOGIN: 'social_login',
  APPLE_LOGIN: 'apple_login',
  FACEBOOK_LOGIN: 'facebook_login',
  GOOGLE_LOGIN: 'google_login',
  TWITTER_LOGIN: 'twitter_login',
  FENWIX_MEDIA: 'fenwix_media',
  INTERCOM: 'intercom',
  OFFLINE_SUPPORT: 'learndash.offline',
  COURSE_AUTHOR_VISIBLE: 'learndash.author_visible',
  COURSE_DATE_VISIBLE: 'learndash.date_visible',
  READER_APP: 'learndash.reader_app_compatibility',
  GAMIPRESS: 'gamipress',
  PUSH_NOTIFICATIONS: 'push_notifications',
  PRIVATE_APP: 'private_app',
  SHAREAPPLINK: 'share_app_link',
  LEARNDASH: 'learndash',
  DEV_ACCESS: 'developer_access',
  TUTOR_LMS: 'tutor_lms_app',
} as const;

type Flags = Readonly<Record<string, boolean>>;

/** Settled at the end of every initialisation; until the first one every feature is off. */
export interface FeatureStatusesState {
  features: Flags;
}

declare module '../state' {
  interface RootState {
    featureStatuses: FeatureStatusesState;
  }
}

declare module '../actions' {
  interface ActionPayloads {
    FEATURES_STATUS_CHANGED: { features: readonly (readonly [feature: string, isEnabled: boolean])[] };
    FEATURE_STATUS_CHANGED: { featureName: string; isEnabled: boolean };
  }
}

export const featureStatusesChanged = (features: readonly (readonly [string, boolean])[]) =>
  makeAction('FEATURES_STATUS_CHANGED', { features });

const initialState: FeatureStatusesState = { features: {} };

/**
 * The comparison relies on `deepMerge` handing back its first argument when no flag differs. The
 * slice then keeps its identity, and `isFeatureEnabled` keeps the function it has already made.
 */
function withFlags(state: FeatureStatusesState, flags: Flags): FeatureStatusesState {
  const features = deepMerge(state.features, flags);
  return features === state.features ? state : { features };
}

export function featureStatuses(
  state: FeatureStatusesState = initialState,
  action: AnyAction,
): FeatureStatusesState {
  if (isAction(action, 'FEATURE_STATUS_CHANGED'))
    return withFlags(state, { [action.featureName]: action.isEnabled });
  // The pairs are turned into a record first, so when a feature is listed twice the later pair
  // wins.
  if (isAction(action, 'FEATURES_STATUS_CHANGED'))
    return withFlags(state, Object.fromEntries(action.features));
  return state;
}

/** Gives the same test as long as no feature changes. */
export const isFeatureEnabled = createSelector(
  [(state: RootState) => state.featureStatuses.features],
  features =>
    (feature: string): boolean =>
      features[feature] ?? false,
);

/** What the site's settings say for this kind of phone. */
export function shouldFeatureBeEnabled(feature: string, state: RootState): boolean {
  // Before the first load the settings are an empty record, so the predicate is given undefined
  // rather than a feature's entry.
  const features = state.settings.settings.features as Record<string, object> | undefined;
  return isEnabledForPlatform(features?.[feature]);
}
