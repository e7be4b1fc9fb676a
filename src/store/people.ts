import { type AnyAction, isAction } from './actions';
import { allSlices } from './sliceKeys';
import type { SliceKey } from './state';

type Reducer<S> = (state: S | undefined, action: AnyAction) => S;

/** Somebody signs out, or a moderator begins or ends a look through another member's eyes. */
export const personChanges = ['LOGOUT_SUCCESS', 'VIEW_AS_SWITCH_SUCCESS', 'VIEW_AS_RESTORE_SUCCESS'] as const;

export const isAnotherPerson = (action: unknown): boolean => isAction(action, ...personChanges);

/** A slice that belongs to one person begins anew with the next. */
export const ofOnePerson = <S>(slice: string, reducer: Reducer<S>): Reducer<S> =>
  allSlices[slice as SliceKey]?.isShared
    ? reducer
    : (state, action) => reducer(isAnotherPerson(action) ? undefined : state, action);
