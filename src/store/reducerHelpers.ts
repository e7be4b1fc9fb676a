import { List, type Map } from 'immutable';

import { isEqual, unsafeNames, type Id } from '@/common/records';
import type { AvatarUrls } from '@/records/common';
import type { MemberRecord } from '@/records/members';

import { type AnyAction, isAction } from './actions';
import { personChanges } from './people';

type Reducer<S> = (state: S | undefined, action: AnyAction) => S;
type Reducers = Readonly<Record<string, (state: never, action: AnyAction) => unknown>>;
type IdLists<T extends Id> = Map<string, List<T>>;

/** Actions after which every list starts anew. */
export const defaultResetActions: readonly string[] = [...personChanges, 'CHANGE_URL', 'SET_APP_LANGUAGE'];

/** The reducer starts afresh and then applies the very action that reset it. */
const withReset =
  <S>(isReset: (action: AnyAction) => boolean, reducer: Reducer<S>, resetState?: S): Reducer<S> =>
  (state, action) =>
    reducer(isReset(action) ? resetState : state, action);

const isLogout = (action: AnyAction) => isAction(action, 'LOGOUT_SUCCESS');
const isNewSite = (action: AnyAction) =>
  isAction(action, 'SETTINGS_LOADING_SUCCESS') && action.shouldResetState === true;

export const withResetStateOnLogout = <S>(reducer: Reducer<S>, resetState?: S) =>
  withReset(isLogout, reducer, resetState);

export const withResetStateWithSettings = <S>(reducer: Reducer<S>, resetState?: S) =>
  withReset(isNewSite, reducer, resetState);

/** For what belongs to one member of one site. */
export const withResets = <S>(reducer: Reducer<S>): Reducer<S> =>
  withResetStateOnLogout(withResetStateWithSettings(reducer));

export const withResetStateOnActionsProvided = <S>(
  types: readonly string[],
  reducer: Reducer<S>,
  resetState?: S,
) => withReset(({ type }) => types.includes(type), reducer, resetState);

const wrapAll =
  (wrap: <S>(reducer: Reducer<S>) => Reducer<S>) =>
  <R extends Reducers>(reducers: R): R => {
    const wrapped = Object.entries(reducers).map(([key, reducer]) => [
      key,
      wrap(reducer as Reducer<unknown>),
    ]);
    return { ...reducers, ...Object.fromEntries(wrapped) };
  };

export const reducersWithResetStateOnLogout = wrapAll(reducer => withResetStateOnLogout(reducer));
export const reducersWithResetStateWithSettings = wrapAll(reducer => withResetStateWithSettings(reducer));
export const reducersWithResetStateOnActionsProvided = (...types: string[]) =>
  wrapAll(reducer => withResetStateOnActionsProvided(types, reducer));

/** Applies the functions from the last to the first. For customers' code. */
export const composeFns =
  <T>(...functions: readonly ((value: T) => T)[]) =>
  (value: T): T =>
    functions.reduceRight((result, apply) => apply(result), value);

/**
 * Puts records in, by their id as text. One that comes again unchanged stays the same object, so that nobody draws it
 * anew: most of what a refresh brings is known. `join` says what is kept of the record from before.
 */
export const storeRecords = <R>(
  byId: Map<string, R>,
  records: Readonly<Record<string, R>> = {},
  join: (sent: R, known: R | undefined) => R = sent => sent,
): Map<string, R> =>
  byId.withMutations(all => {
    for (const [id, sent] of Object.entries(records)) {
      const known = all.get(id);
      const record = join(sent, known);
      if (!isEqual(known, record)) all.set(id, record);
    }
  });

/** The cached records of the ids, in their order; ids that aren't cached are skipped. */
export const entitiesFromCache = <T>(ids: Iterable<Id>, cache: Map<string, T>): T[] =>
  [...ids].flatMap(id => {
    const record = cache.get(String(id));
    return record === undefined ? [] : [record];
  });

export const hasId = <T extends Id>(lists: IdLists<T>, key: Id, id: T): boolean =>
  lists.get(String(key))?.includes(id) ?? false;

export const removeUpdater =
  <T>(id: T) =>
  (list: List<T>): List<T> =>
    list.filter(other => other !== id);

export const removeListUpdater =
  <T>(ids: Iterable<T>) =>
  (list: List<T>): List<T> => {
    const gone = new Set(ids);
    return list.filter(id => !gone.has(id));
  };

export const removeId = <T extends Id>(lists: IdLists<T>, key: Id, id: T): IdLists<T> =>
  hasId(lists, key, id) ? lists.update(String(key), List(), removeUpdater(id)) : lists;

/** For customers' code. */
export const removeIds = <T extends Id>(lists: IdLists<T>, key: Id, ids: Iterable<T>): IdLists<T> =>
  lists.update(String(key), List(), removeListUpdater(ids));

export const updateUserAvatars = <M extends Partial<MemberRecord>>(member: M, avatars: AvatarUrls) => ({
  ...member,
  avatar_urls: avatars,
});

export const updateUserCover = <M extends Partial<MemberRecord>>(
  member: M,
  url: string | undefined,
  isDefault: boolean,
) => ({ ...member, cover_url: url, cover_is_default: isDefault });

/** A copy with the value at a dotted path; missing records on the way are made. */
export function getUpdatedObject<R extends object>(record: R, path: string, value: unknown): R {
  const names = path.split('.');
  if (names.some(name => unsafeNames.has(name))) return record;
  const set = (target: unknown, [name = '', ...rest]: string[]): unknown => ({
    ...(target as object),
    [name]: rest.length > 0 ? set((target as Record<string, unknown> | undefined)?.[name], rest) : value,
  });
  return set(record, names) as R;
}
