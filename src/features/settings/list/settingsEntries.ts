/*
 * Turns an Offer into the ordered entries of the main settings list. It reads no store and draws
 * nothing: the caller passes the facts, the two actions and the icon for the rating row. Each
 * entry carries its own shouldRender, worked out from the offer and, for entries with a route,
 * from whether that screen is left out.
 */
import type { ReactNode } from 'react';

import { t } from '@/config/languages/i18n';
import type { SettingsEntry } from '@/hooks/apis/settingsScreenApi';
import type { PlainRoute } from '@/navigation/routes';
import { isLeftOut } from '@/navigation/screenRegistry';
import { glyph } from '@/ui/icons/glyph';

import { AccountSettingsTabs } from '../account/accountSettingsSlice';

/** What decides which settings a member finds. */
export interface Offer {
  /**
   * A slug that is missing, or whose name is empty, counts as a tab that the site doesn't have.
   */
  tabs: Readonly<Record<string, string>>; // the site's account settings: names by slug
  hasSites: boolean;
  hasPush: boolean;
  hasCommunity: boolean; // the site's community plugin
  hasNotifications: boolean; // of the community
  keepsLegacyEmails: boolean; // the older form, for emails only
  asksWhereLinksOpen: boolean;
  takesFeedback: boolean;
  takesBugReports: boolean;
  isRated: boolean;
}

/**
 * Also serves as the key of the preferences entry. The empty one belongs to an entry that is
 * hidden.
 */
type Preferences = '' | 'email only' | 'web + push + email';

/**
 * The community comes first: without it there are no preferences at all. With it, the older form
 * wins over notifications, so hasNotifications and keepsLegacyEmails both true give 'email only'.
 */
function preferencesOf({ hasCommunity, keepsLegacyEmails, hasNotifications }: Offer): Preferences {
  if (!hasCommunity) return '';
  return hasNotifications && !keepsLegacyEmails ? 'web + push + email' : 'email only';
}

/** The main list, in its order. Entries that aren't offered stay in it for a customer's code to see. */
export function settingsEntries(
  offer: Offer,
  { open, rate, outside }: { open(route: PlainRoute): void; rate(): void; outside: ReactNode },
): SettingsEntry[] {
  const { tabs } = offer;
  const preferences = preferencesOf(offer);
  // Shared by all entries that open a screen. The rating entry is written out by hand, since it
  // runs rate instead of opening a route and brings its own arrow.
  const entry = (
    key: string,
    icon: SettingsEntry['icon'],
    title: string,
    shouldRender: boolean,
    route: PlainRoute,
  ): SettingsEntry => ({
    key,
    icon,
    title,
    shouldRender: shouldRender && !isLeftOut(route),
    action: () => open(route),
  });
  const hasTab = (name: keyof typeof AccountSettingsTabs) => Boolean(tabs[AccountSettingsTabs[name]]);
  // The exact opposite of 'web + push + email'. With community and notifications on and no older
  // form this is false, as push is then chosen in the combined preferences. If any of the three
  // differs, push gets an entry of its own, provided that hasPush holds.
  const hasPushPage = !offer.hasCommunity || offer.keepsLegacyEmails || !offer.hasNotifications;
  return [
    entry('switch', glyph('exchange', 500), t('settings:sites'), offer.hasSites, 'SiteSelectionScreen'),
    entry('login', glyph('user-card'), t('settings:loginInfo'), hasTab('loginInfo'), 'LoginInfoScreen'),
    entry(
      preferences,
      glyph(preferences === 'email only' ? 'envelope' : 'bell'),
      preferences === 'web + push + email'
        ? t('settings:notificationPreferences')
        : t('settings:emailPreferences'),
      preferences !== '' && hasTab('notificationPreferences'),
      'NotificationPreferencesScreen',
    ),
    entry(
      'push only',
      glyph('comment-notification'),
      t('settings:pushNotifications'),
      offer.hasPush && hasPushPage,
      'SettingsPushScreen',
    ),
    entry(
      'privacy',
      glyph('lock'),
      t('settings:privacySettings'),
      hasTab('privacy'),
      'PrivacySettingsScreen',
    ),
    entry('block', glyph('cancel'), t('settings:blockedUsers'), hasTab('blockedUsers'), 'BlockedUsers'),
    entry(
      'group',
      glyph('user-friends-plus'),
      t('settings:groupInviteSettings'),
      hasTab('groupInvite'),
      'GroupInviteSettingsScreen',
    ),
    entry(
      'link_handling',
      glyph('globe-alt'),
      t('settings:link_handling'),
      offer.asksWhereLinksOpen,
      'SettingsLinkHandlingScreen',
    ),
    entry(
      'export',
      glyph('cloud-download'),
      t('settings:exportData'),
      hasTab('exportData'),
      'ExportDataScreen',
    ),
    entry('about', glyph('info'), t('settings:about'), true, 'SettingsAboutScreen'),
    entry(
      'feedback',
      glyph('thumbs-up'),
      t('settings:sendFeedback'),
      offer.takesFeedback,
      'SendFeedbackScreen',
    ),
    entry('bug', glyph('bug'), t('settings:report'), offer.takesBugReports, 'ReportBugScreen'),
    {
      key: 'rating',
      icon: glyph('star'),
      title: t('settings:rate'),
      shouldRender: offer.isRated,
      action: rate,
      arrowIcon: outside,
    },
  ];
}
