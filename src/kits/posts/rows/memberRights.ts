import type { Map } from 'immutable';

import type { MemberRecord } from '@/records/members';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { getGamipressBadgesSettings } from '@/store/site/settings';
import type { RootState } from '@/store/state';

/** Slices of the members' feature, which a build may lack. */
interface MemberSlices {
  permissions?: { data?: Readonly<Record<string, unknown>>; error?: string | null };
  usersCache?: { byId?: Map<string, Partial<MemberRecord>> };
}

const permissionOf = (state: RootState, key: string) => (state as MemberSlices).permissions?.data?.[key];

export const mayPost = (state: RootState): boolean => Boolean(permissionOf(state, 'can_create_activity'));

/** Just signed in, before the site has said what the member may do. */
export function isPostingUnsettled(state: RootState): boolean {
  const { data, error } = (state as MemberSlices).permissions ?? {};
  return state.auth.isLoggedIn && !error && data !== undefined && Object.keys(data).length === 0;
}

export function mayPostPhotos(state: RootState): boolean {
  const own = permissionOf(state, 'can_create_media');
  return typeof own === 'boolean'
    ? own
    : Boolean(getPlatformSettings(state)[Settings.ENABLE_PROFILE_PHOTO_UPLOADS]);
}

/** Whose badges stand in posts; nobody, where posts show none. */
export const badgeHolders = (state: RootState) =>
  Object.values(getGamipressBadgesSettings(state).activity).some(Boolean)
    ? (state as MemberSlices).usersCache?.byId
    : undefined;
