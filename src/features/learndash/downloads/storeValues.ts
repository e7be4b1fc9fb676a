import { getModeratorId } from '@/store/ownId';
import { followGlobalStore, globalStore } from '@/store/rebuild';
import { getSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

/** What downloads and waiting requests go by. Nothing without a signed-in member. */
export interface StoreValues {
  siteId: number;
  userId: number;
  moderatorId?: number; // while somebody looks through the member's eyes
  serverUrl: string;
  online: boolean;
  connectionType?: string;
  token?: string | null;
}

function read(state: RootState): StoreValues | undefined {
  const userId = Number(state.user.userObject?.id ?? 0);
  const { online, connectionType } = state.network;
  const { server_url: serverUrl } = state.config;
  if (!userId || !serverUrl) return undefined;
  const { token } = state.auth;
  const moderatorId = getModeratorId(state);
  return { siteId: Number(getSiteId(state)), userId, moderatorId, serverUrl, online, connectionType, token };
}

/** Whether two readings are of the same member at the same site. */
export const isSameOwner = (
  one: Pick<StoreValues, 'siteId' | 'userId'> | undefined,
  other: Pick<StoreValues, 'siteId' | 'userId'> | undefined,
): boolean => one?.siteId === other?.siteId && one?.userId === other?.userId;

type ActingMember = Pick<StoreValues, 'siteId' | 'userId' | 'moderatorId'>;

/** Whether one may send what the other has done. */
export const isSameActingMember = (one: ActingMember | undefined, other: ActingMember | undefined): boolean =>
  isSameOwner(one, other) && one?.moderatorId === other?.moderatorId;

/** Tells of the live store's values now and whenever one has changed, also when the store is another one. */
export function followStoreValues(
  listener: (now: StoreValues | undefined, before: StoreValues | undefined) => void,
): void {
  let values: StoreValues | undefined;
  let stop: (() => void) | undefined;
  const look = () => {
    const before = values;
    const now = globalStore ? read(globalStore.getState()) : undefined;
    const names = Object.keys(now ?? before ?? {}) as (keyof StoreValues)[];
    if (names.every(name => now?.[name] === before?.[name])) return;
    values = now;
    listener(now, before);
  };
  followGlobalStore(() => {
    stop?.();
    stop = globalStore?.subscribe(look);
    look();
  });
}
