import { Observable } from 'rxjs';

import type { Id } from '@/common/records';
import { StorageManager } from '@/config/storage';

import { getListState, getNestedListState, type KeyIn } from './listState';

type ListGetters = Pick<ReturnType<typeof getNestedListState>, 'getLoadingState' | 'getIsLastPage'>;
type ListAction = { filter?: unknown; refresh?: unknown };

const mayLoad = (list: ListGetters, { filter: name, refresh }: ListAction) =>
  refresh === true ||
  (list.getLoadingState(name as string) === 'idle' && !list.getIsLastPage(name as string));

/**
 * Whether a list may ask for a page: when it is at rest and has more, or for a refresh. The state is the app's, or a
 * slice that is made of such lists.
 */
export const listRequestFilter = <S extends object>(
  getState: () => S,
  slice: KeyIn<S>,
  action: ListAction,
): boolean => mayLoad(getListState(getState(), slice), action);

export const nestedListRequestFilter = <S extends object>(
  getState: () => S,
  slice: KeyIn<S>,
  owner: Id,
  action: ListAction,
): boolean => mayLoad(getNestedListState(getState(), slice, owner), action);

/** A stream fed by calls, for the progress of uploads. It never ends by itself. For customers' code. */
export function createCallbackObserver<T>() {
  const subscribers = new Set<(value: T) => void>();
  return {
    callbackObservable: new Observable<T>(subscriber => {
      subscribers.add(value => subscriber.next(value));
    }),
    callback(value: T) {
      for (const tell of subscribers) tell(value);
    },
  };
}

export async function getAsyncStorageItem<T extends object>(key: string): Promise<T> {
  const text = await StorageManager.getItem(key);
  return (JSON.parse(text || '{}') || {}) as T;
}

/** For a few words: a full phone has room for them, too. */
export async function saveAsyncStorageItem(key: string, value: unknown): Promise<void> {
  StorageManager.secureItem(key, JSON.stringify(value));
}

/** The site puts a pinned post first. */
export const getPinnedPostFromActivities = <A extends { is_pinned?: unknown }>(
  activities: readonly A[],
): A | undefined => (activities[0]?.is_pinned ? activities[0] : undefined);
