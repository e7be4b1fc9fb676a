import type { ActionOf, ActionPayloads, AnyAction } from './actions';

/** What the actions of these types make of a state. Each is given its own action: a renamed field doesn't compile. */
export type Changes<S> = { readonly [T in keyof ActionPayloads]?: (state: S, action: ActionOf<T>) => S };

/** The state after an action; the same one where the table doesn't name it. */
export function changedBy<S>(changes: Changes<S>, state: S, action: AnyAction): S {
  const change = (changes as Readonly<Record<string, (before: S, given: AnyAction) => S>>)[action.type];
  return change ? change(state, action) : state;
}
