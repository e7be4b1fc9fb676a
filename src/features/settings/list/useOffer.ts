/*
 * Gathers from the store what decides the main settings entries, as one flat record. Feedback and
 * bug reports also need their screens to be registered, so no entry leads to a missing one.
 */
import { shallowEqual } from 'react-redux';

import { hasScreen } from '@/navigation/screenRegistry';
import { device } from '@/platform/device';
import { useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings, isPlatformComponentEnabled } from '@/store/platformSettings';
import { Features, isFeatureEnabled } from '@/store/site/features';
import {
  isBugReportingEnabled,
  isFeedbackEnabled,
  isLinkHandlingSettingEnabled,
} from '@/store/site/settings';
import { isPlatformDisabled } from '@/store/site/settingsChange';
import type { RootState } from '@/store/state';

import { getAccountSettingsTabs } from '../account/accountSettingsSlice';
import type { Offer } from './settingsEntries';

/**
 * Builds a new object on each call, so it needs a comparison by content wherever it is used as a
 * selector.
 */
const readOffer = (state: RootState): Offer => ({
  tabs: getAccountSettingsTabs(state),
  hasSites: isFeatureEnabled(state)(Features.MULTISITE),
  hasPush: isFeatureEnabled(state)(Features.PUSH_NOTIFICATIONS),
  hasCommunity: !isPlatformDisabled(state.settings.settings),
  hasNotifications: isPlatformComponentEnabled(state)('notifications'),
  keepsLegacyEmails: Boolean(getPlatformSettings(state)[Settings.LEGACY_EMAIL_PREFERENCE_ENABLED]),
  asksWhereLinksOpen: isLinkHandlingSettingEnabled(state),
  takesFeedback: Boolean(isFeedbackEnabled(state)) && hasScreen('SendFeedbackScreen'),
  takesBugReports: Boolean(isBugReportingEnabled(state)) && hasScreen('ReportBugScreen'),
  isRated: Boolean(state.settings.settings.app_rating?.[device.os]?.enabled),
});

/**
 * Without shallowEqual each store change would render the settings anew. It compares tabs by
 * reference, so a rebuilt tabs record counts as a change even with equal names.
 */
export const useOffer = () => useAppSelector(readOffer, shallowEqual);
