import type { PusherDataRecord } from '@/api/records/messages';
import { type AnyAction, isAction } from '@/store/actions';
import type { RootState } from '@/store/state';

import { withResetForMember } from './resets';

/** What the site says about the member for the live events, as it last said it. */
type PusherSettingsState = Partial<PusherDataRecord>;

declare module '@/store/state' {
  interface RootState {
    pusherSettings: PusherSettingsState;
  }
}

export const pusherSettings = withResetForMember(
  (state: PusherSettingsState = {}, action: AnyAction): PusherSettingsState =>
    isAction(action, 'PUSHER_SETTINGS_SUCCESS') ? action.pusherSettings : state,
);

/** Live events name the member by it. */
export const getCurrentUserIdHash = ({ pusherSettings: state }: RootState): string | undefined =>
  state.alien_hash;

/** Sites write ids as texts, too. */
export const getCurrentUserGroupThreadIds = ({ pusherSettings: state }: RootState): number[] =>
  Object.values(state.group_thread_ids ?? {}).map(Number);

/** The site names the member's conversations, and this isn't one of them. */
export function isThreadGone({ pusherSettings: state }: RootState, id: number): boolean {
  const { pusher_thread_ids: ids } = state;
  return ids !== undefined && !Array.isArray(ids) && !Object.values(ids).some(known => Number(known) === id);
}
