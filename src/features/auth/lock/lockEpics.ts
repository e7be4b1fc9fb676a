import { catchError, concat, defer, EMPTY, filter, map, mergeMap, type Observable, of } from 'rxjs';

import {
  checkBiometricHardwareSupport,
  markHardwareSupportAsChecked,
  saveBiometricEnrollmentStatus,
  saveSupportedBiometricHardware,
} from '@/kits/session/lockSlice';
import { biometrics } from '@/platform/biometrics';
import { type AnyAction, isAction } from '@/store/actions';
import type { Epic } from '@/store/epic';

/** A question that the phone can't answer leaves what is known. */
const forMembers =
  (ask: () => Observable<AnyAction>): Epic =>
  (actions, store) =>
    actions.pipe(
      filter(
        action =>
          isAction(action, 'LOGIN_SUCCESS', 'SOCIALLOGIN_SUCCESS') ||
          (isAction(action, 'APP_INITIALISATION_FINISHED') && store.getState().auth.isLoggedIn),
      ),
      mergeMap(() => ask().pipe(catchError(() => EMPTY))),
    );

export const checkBiometricSupport = forMembers(() =>
  concat(
    defer(() => biometrics.hasHardware()).pipe(map(checkBiometricHardwareSupport)),
    // A phone newer than the app may begin with a kind that has no name here.
    defer(() => biometrics.types()).pipe(
      map(types => saveSupportedBiometricHardware(types[0] ? types : null)),
    ),
    of(markHardwareSupportAsChecked()),
  ),
);

export const checkBiometricEnrollmentStatus = forMembers(() =>
  defer(() => biometrics.isEnrolled()).pipe(map(saveBiometricEnrollmentStatus)),
);
