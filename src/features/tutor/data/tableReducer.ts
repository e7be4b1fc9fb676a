import { type ActionOf, type ActionPayloads, type AnyAction, isAction } from '@/store/actions';

type Changes<S> = {
  readonly [T in keyof ActionPayloads]?: (action: ActionOf<T>, state: S) => Partial<S>;
};

/** A state that belongs to the member; beside each kind of action stands what it changes. */
export const createMemberReducer =
  <S extends object>(initial: S, changes: Changes<S>) =>
  (state: S = initial, action: AnyAction): S => {
    if (isAction(action, 'LOGOUT_SUCCESS')) return initial;
    const change = (changes as Record<string, ((action: AnyAction, state: S) => Partial<S>) | undefined>)[
      action.type
    ];
    return change ? { ...state, ...change(action, state) } : state;
  };
