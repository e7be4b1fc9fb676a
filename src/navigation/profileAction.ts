import type { MemberRecord } from '@/api/records/members';
import { makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';

import type { NavigationTarget } from './types';

/** A member of whom perhaps only the id is known yet. */
export type ProfileMember = Partial<MemberRecord> & Pick<MemberRecord, 'id'>;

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

export const navigateToProfile = (
  navigation: NavigationTarget | undefined,
  selectedTabId: string | undefined,
  user: ProfileMember,
  params?: object,
  skipCache = false,
) => makeAction(ActionTypes.NAVIGATE_TO_PROFILE, { navigation, selectedTabId, user, params, skipCache });
