import { EMPTY, filter, mergeMap, of } from 'rxjs';

import type { TokenRecord } from '@/api/records/auth';
import { type AnyAction, makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import type { Epic } from '@/store/epic';
import { Features, isFeatureEnabled } from '@/store/site/features';

import { keepKeys, nobody } from './tutorKeys';

type Keys = NonNullable<TokenRecord['tutor_lms_auth']>;

/** Ready for the header; undefined when there is a sign in it that can't be sent there. */
function readyForHeader({ key, secret, ...rest }: Keys) {
  try {
    return { ...rest, key, secret: btoa(`${key}:${secret}`) };
  } catch {
    return undefined;
  }
}

const ends: readonly string[] = [ActionTypes.LOGOUT_SUCCESS, ActionTypes.CHANGE_URL];

/**
 * Comes with the start of the app: the first request for courses needs the keys. They are kept at once, as the sign-in
 * is: the phone may end the app before the courses' own state is there.
 */
export const saveTutorSecrets: Epic = (actions, store) =>
  actions.pipe(
    filter(({ type }) => type === ActionTypes.LOGIN_SUCCESS || ends.includes(type)),
    mergeMap((action: AnyAction) => {
      if (action.type !== ActionTypes.LOGIN_SUCCESS) {
        keepKeys(nobody);
        return EMPTY;
      }
      const record = (action.response as { data?: TokenRecord } | undefined)?.data;
      const isOn = isFeatureEnabled(store.getState())(Features.TUTOR_LMS);
      const data = isOn && record?.tutor_lms_auth ? readyForHeader(record.tutor_lms_auth) : undefined;
      if (!data) return EMPTY;
      keepKeys(data);
      return of(makeAction('SAVE_TUTOR_COURSES_SECRETS', { data }));
    }),
  );
