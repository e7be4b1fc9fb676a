import { ActionTypes } from './actionTypes';

const endings = new Set<string>([
  ActionTypes.LOGOUT_SUCCESS,
  ActionTypes.CHANGE_URL,
  ActionTypes.VIEW_AS_SWITCH_SUCCESS,
  ActionTypes.VIEW_AS_RESTORE_SUCCESS,
]);

let session = 0;

/** The store tells of every action, before side effects see it. */
export function noteAction(type: string) {
  if (endings.has(type)) session += 1;
}

/**
 * An answer asked for under a sign-in that has ended since belongs to nobody: whoever waits for it waits on,
 * and nothing of it reaches the store. The lists that were loading have been reset by the same ending.
 */
export function ofThisSession<T>(answer: Promise<T>): Promise<T> {
  const asked = session;
  return new Promise((resolve, reject) => {
    answer.then(
      value => asked === session && resolve(value),
      (error: unknown) => {
        if (asked === session) reject(error as Error);
      },
    );
  });
}
