import type { Middleware } from 'redux';
import { catchError, defer, throwError } from 'rxjs';

import type { Epic } from '@/store/epic';
import type { Reducer } from '@/store/reducerMap';

import { hasFailed, orOwn, tellHookFault, wrongAnswer } from './faults';

const keep: Reducer = state => state;

/** The app can't read a slice of its own that has no state. */
const answering =
  (theirs: Reducer): Reducer =>
  (state, action) => {
    const next = theirs(state, action);
    if (next === undefined) throw wrongAnswer(theirs);
    return next;
  };

/**
 * A customer's reducer that fails costs the other slices nothing: the app's own answers in place of its wrapper, and the
 * state of an added one stays. One without a first state is refused.
 */
export function guardReducer(theirs: Reducer, own: Reducer | undefined, isAdded: boolean): Reducer {
  const reduce = own ? answering(theirs) : theirs;
  reduce(undefined, { type: '@@FIRST_STATE' });
  return orOwn(reduce, own && !isAdded ? own : keep, 'anything');
}

/**
 * From when on a customer's wrapper fails, the app's own side effect does the work. An added one starts anew like any
 * other; `hasFailed` then tells that its fault is known.
 */
export function guardEpic(theirs: Epic, own: Epic | undefined, isAdded: boolean): Epic {
  const instead = isAdded ? undefined : own;
  const epic: Epic = (...given) => {
    if (instead && hasFailed(theirs)) return instead(...given);
    return defer(() => theirs(...given)).pipe(
      catchError((error: unknown) => {
        tellHookFault(instead ? theirs : epic, error);
        return instead ? instead(...given) : throwError(() => error);
      }),
    );
  };
  return epic;
}

/** An action on its way through a middleware. */
interface Way {
  isPassedOn?: boolean;
  answer?: unknown;
  fault?: unknown; // of what comes after the middleware
}

/** A customer's middleware is left out for the actions that it fails over; what it has passed on isn't done twice. */
export const guardMiddleware =
  (theirs: Middleware): Middleware =>
  api =>
  next => {
    let current: Way = {};
    const passOn = (action: unknown) => {
      const way = current;
      way.isPassedOn = true;
      try {
        way.answer = next(action);
        return way.answer;
      } catch (error) {
        way.fault = error;
        throw error;
      }
    };
    const handle = orOwn(
      () => theirs(api)(passOn),
      () => next,
    )();
    return action => {
      const outer = current; // it may dispatch others meanwhile
      const way: Way = {};
      current = way;
      try {
        return handle(action);
      } catch (error) {
        if (way.isPassedOn && error === way.fault) throw error;
        tellHookFault(theirs, error);
        return way.isPassedOn ? way.answer : next(action);
      } finally {
        current = outer;
      }
    };
  };
