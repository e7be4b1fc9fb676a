import { EMPTY, filter, mergeMap, of } from 'rxjs';

import type { TokenRecord } from '@/api/records/auth';
import { type AnyAction, makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import type { Epic } from '@/store/epic';
import { Features, isFeatureEnabled } from '@/store/site/features';

type Keys = NonNullable<TokenRecord['tutor_lms_auth']>;

/** Ready for the header; undefined when there is a sign in it that can't be sent there. */
function readyForHeader({ key, secret, ...rest }: Keys) {
  try {
    return { ...rest, key, secret: btoa(`${key}:${secret}`) };
  } catch {
    return undefined;
  }
}

/** Comes with the start of the app: the first request for courses needs the keys. */
export const saveTutorSecrets: Epic = (actions, store) =>
  actions.pipe(
    filter(({ type }) => type === ActionTypes.LOGIN_SUCCESS),
    mergeMap((action: AnyAction) => {
      const record = (action.response as { data?: TokenRecord } | undefined)?.data;
      const isOn = isFeatureEnabled(store.getState())(Features.TUTOR_LMS);
      const data = isOn && record?.tutor_lms_auth ? readyForHeader(record.tutor_lms_auth) : undefined;
      return data ? of(makeAction('SAVE_TUTOR_COURSES_SECRETS', { data })) : EMPTY;
    }),
  );
