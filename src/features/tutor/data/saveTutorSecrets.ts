import { EMPTY, filter, mergeMap, of } from 'rxjs';

import type { TokenRecord } from '@/records/auth';
import { isAction, makeAction } from '@/store/actions';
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

/**
 * Comes with the start of the app: the first request for courses needs the keys. They are kept at once, as the sign-in
 * is: the phone may end the app before the courses' own state is there.
 */
export const saveTutorSecrets: Epic = (actions, store) =>
  actions.pipe(
    filter(action => isAction(action, 'LOGIN_SUCCESS', 'LOGOUT_SUCCESS', 'CHANGE_URL')),
    mergeMap(action => {
      if (!isAction(action, 'LOGIN_SUCCESS')) {
        keepKeys(nobody);
        return EMPTY;
      }
      const record = action.response?.data as TokenRecord | undefined;
      const isOn = isFeatureEnabled(store.getState())(Features.TUTOR_LMS);
      const data = isOn && record?.tutor_lms_auth ? readyForHeader(record.tutor_lms_auth) : undefined;
      if (!data) return EMPTY;
      keepKeys(data);
      return of(makeAction('SAVE_TUTOR_COURSES_SECRETS', { data }));
    }),
  );
