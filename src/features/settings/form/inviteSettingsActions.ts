import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './inviteSettingsActions';

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {}
}

/** Who may invite the member to groups. The account settings keep the form. */
export const requestGroupInviteSettings = () => make('GROUP_INVITE_SETTINGS_FETCH_REQUEST', {});

export const updateGroupInviteSettings = (params: { fields: Readonly<Record<string, boolean>> }) =>
  make('GROUP_INVITE_SETTINGS_UPDATE_REQUEST', { params });
