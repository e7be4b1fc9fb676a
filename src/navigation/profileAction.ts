/*
 * Makes the store action that opens a member's profile and declares its payload. The declaration
 * is merged into `ActionPayloads`, so the payload's type stands beside the one function here that
 * fills it.
 */
import type { ProfileMember } from '@/records/members';
import { makeAction } from '@/store/actions';

import type { NavigationTarget } from './types';

/** Opens a member's profile on a tab; without a tab its main screen. */
export type ProfileOpener = (
  tab: string | undefined,
  member: ProfileMember,
  params?: object,
  skipCache?: boolean,
) => void;

declare module '@/store/actions' {
  interface ActionPayloads {
    NAVIGATE_TO_PROFILE: {
      navigation?: NavigationTarget;
      selectedTabId?: string;
      user: ProfileMember;
      params?: object;
      skipCache?: boolean;
    };
  }
}

/**
 * `skipCache` is false unless given; a missing target or tab is passed on as undefined.
 */
export const navigateToProfile = (
  navigation: NavigationTarget | undefined,
  selectedTabId: string | undefined,
  user: ProfileMember,
  params?: object,
  skipCache = false,
) => makeAction('NAVIGATE_TO_PROFILE', { navigation, selectedTabId, user, params, skipCache });
