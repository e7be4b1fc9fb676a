import type { Middleware } from 'redux';

import type { Reducer } from './reducerMap';

let isRethrown = false;

/**
 * Hands a contained exception to the global handler, outside the dispatch that met it. Only the first of the
 * process: a broken slice would report with every action.
 */
export function throwErrorInNextJsFrame(error: unknown = 'critical error') {
  if (isRethrown) return;
  isRethrown = true;
  setTimeout(() => {
    throw new Error(String(error));
  }, 0);
}

export const catchErrorMiddleware: Middleware = () => next => action => {
  try {
    return next(action);
  } catch (error) {
    throwErrorInNextJsFrame(error);
    return undefined;
  }
};

/** A reducer that throws costs its action, not the state. */
export const catchErrorReducerWrapper =
  <S>(reducer: Reducer<S>): Reducer<S> =>
  (state, action) => {
    try {
      return reducer(state, action);
    } catch (error) {
      throwErrorInNextJsFrame(error);
      return state as S;
    }
  };
