import type { PusherDataRecord } from '@/records/messages';
import { type AnyAction, isAction } from '@/store/actions';
import type { RootState } from '@/store/state';

/** What the site says about the member for the live events, as it last said it. */
type PusherSettingsState = Partial<PusherDataRecord>;

declare module '@/store/state' {
  interface RootState {
    pusherSettings: PusherSettingsState;
  }
}

export const pusherSettings = (state: PusherSettingsState = {}, action: AnyAction): PusherSettingsState =>
  isAction(action, 'PUSHER_SETTINGS_SUCCESS') ? action.pusherSettings : state;

/** Live events name the member by it. */
export const getCurrentUserIdHash = ({ pusherSettings: state }: RootState): string | undefined =>
  state.alien_hash;

/** Sites write ids as texts, too. */
export const getCurrentUserGroupThreadIds = ({ pusherSettings: state }: RootState): number[] =>
  Object.values(state.group_thread_ids ?? {}).map(Number);

/** Whether the site names the conversation among the member's; `undefined` when it names none. */
function isThreadNamed({ pusherSettings: state }: RootState, id: number): boolean | undefined {
  const { pusher_thread_ids: ids } = state;
  if (ids === undefined || Array.isArray(ids)) return undefined;
  return Object.values(ids).some(known => Number(known) === id);
}

export const isThreadGone = (state: RootState, id: number) => isThreadNamed(state, id) === false;
/** Whether the site no longer names it among the conversations of the member's groups. */
export const isGroupThreadGone = (state: RootState, id: number) =>
  isThreadGone(state, id) ||
  (state.pusherSettings.group_thread_ids !== undefined && !getCurrentUserGroupThreadIds(state).includes(id));
export const isThreadKept = (state: RootState, id: number) => isThreadNamed(state, id) === true;
