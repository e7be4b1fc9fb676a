/*
 * Loads what belongs to the signed-in member and, on Android, asks for the right to send files.
 * After APP_INITIALISATION_FINISHED or LOGIN_SUCCESS, getLoggendinRequests lists the requests and
 * loadSignedInData sends them as one batch, then turns each answer into its own action. A newer
 * start or sign-in drops the outcome of a batch under way, and the sign-in is checked again after
 * the wait for afterFirstRows. SOCIALLOGIN_SUCCESS, purchases and enrolments ask for the
 * permissions alone, in a request of their own.
 */
import {
  catchError,
  concat,
  defer,
  EMPTY,
  filter,
  from,
  ignoreElements,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
} from 'rxjs';

import { getErrorStatus, messageToStore, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import type { UserAnswer } from '@/features/auth/memberRecord';
import {
  notificationSubscriptionsFailed,
  notificationSubscriptionsLoaded,
} from '@/features/settings/notifications/push/pushSettingsActions';
import { getUserFailure, getUserSuccess } from '@/kits/session/userActions';
import { device } from '@/platform/device';
import { requestFileUploadPermission } from '@/platform/permissions/requests';
import type { MemberPermissionsRecord } from '@/records/members';
import type { PushSettingsRecord } from '@/records/notifications';
import { type AnyAction, makeAction, isAction } from '@/store/actions';
import type { Dependencies, Epic, StoreAccess } from '@/store/epic';
import { Features, isFeatureEnabled } from '@/store/site/features';
import { isPlatformDisabled } from '@/store/site/settingsChange';
import type { RootState } from '@/store/state';

import { afterFirstRows } from './atRest';

declare module '@/store/actions' {
  interface ActionPayloads {
    PERMISSIONS_REQUEST: Record<never, never>;
    PERMISSIONS_REQUEST_SUCCESS: { permissions: MemberPermissionsRecord };
    PERMISSIONS_REQUEST_FAILURE: { error: string };
  }
}

export const permissionsRequestLoading = () => makeAction('PERMISSIONS_REQUEST', {});
export const permissionsRequestSuccess = (permissions: MemberPermissionsRecord) =>
  makeAction('PERMISSIONS_REQUEST_SUCCESS', { permissions });
export const permissionsRequestFailure = (error: string) =>
  makeAction('PERMISSIONS_REQUEST_FAILURE', { error });

/** A site that is out of order has no say in what the member may do: that is no refusal, but no answer. */
const permissionsFailed = (error: unknown): AnyAction =>
  permissionsRequestFailure(getErrorStatus(error) >= 500 ? NO_INTERNET_ERROR_CODE : messageToStore(error));

/**
 * One entry of the batch: the action that marks its start, what is sent, and how its answer or
 * error becomes an action. laodingAction is emitted as a bare type, without a payload.
 */
interface SignedInRequest {
  laodingAction: AnyAction['type'];
  path: { method: 'GET'; path: string };
  onSuccess(body: unknown): AnyAction;
  onError(error: unknown): AnyAction;
}

const get = (path: string) => ({ method: 'GET', path }) as const;

const userPath = (memberId: number | undefined): SignedInRequest => ({
  laodingAction: 'GET_USER_IN_PROCESS',
  path: get(`/wp/v2/users/${memberId}`),
  onSuccess(body) {
    const { platform_user: ofCommunity, ...user } = body as UserAnswer;
    // The fields of platform_user lie on top and win: { name: 'a', platform_user: { name: 'b' } }
    // is passed on as { name: 'b' }. Without platform_user the user stays as it is.
    return getUserSuccess({ ...user, ...ofCommunity });
  },
  onError: error => getUserFailure(messageToStore(error)),
});

const memberPermissions: SignedInRequest = {
  laodingAction: 'PERMISSIONS_REQUEST',
  path: get('/fenwix/v1/members/me/permissions'),
  onSuccess: body => permissionsRequestSuccess(body as MemberPermissionsRecord),
  onError: permissionsFailed,
};

const notificationSubscriptions: SignedInRequest = {
  laodingAction: 'NOTIFICATION_SUBSCRIPTIONS_IN_PROGRESS',
  path: get('/fenwix-app/core/v1/notification/settings'),
  onSuccess: body => notificationSubscriptionsLoaded(body as PushSettingsRecord[]),
  onError: error => notificationSubscriptionsFailed(messageToStore(error)),
};

/**
 * Gives two or three entries. The push settings are asked for only with the feature on, a member
 * signed in and appInitialisation.isLoaded set. The order counts, as answers are matched by
 * position.
 */
export function getLoggendinRequests(state: RootState): SignedInRequest[] {
  const { auth, appInitialisation } = state;
  const hasPushes = isFeatureEnabled(state)(Features.PUSH_NOTIFICATIONS);
  return [
    userPath(auth.user?.user_id),
    memberPermissions,
    ...(hasPushes && auth.isLoggedIn && appInitialisation.isLoaded ? [notificationSubscriptions] : []),
  ];
}

function loadSignedInData(store: StoreAccess, getApi: Dependencies['getApi']): Observable<AnyAction> {
  const state = store.getState();
  // Made once, so that the paths sent, the loading actions and the answers share one order even if
  // the state changes meanwhile.
  const requests = getLoggendinRequests(state);
  const answer = getApi(state.config).batchRequest({ requests: requests.map(({ path }) => path) });
  // If the batch fails, or reading an answer throws, each entry gets its own failure action from
  // the same error.
  const outcome = from(answer.promise).pipe(
    map(({ responses }) =>
      requests.map(({ onSuccess, onError }, at) => {
        // A missing answer counts as status 0 and fails. Each entry stands alone: statuses 200,
        // 403, 200 give success, failure, success. Only exactly 200 passes, so 204 is a failure
        // too.
        const { status, body } = responses[at] ?? { status: 0, body: null };
        return status === 200 ? onSuccess(body) : onError(body);
      }),
    ),
    catchError((error: unknown) => of(requests.map(({ onError }) => onError(error)))),
  );
  return concat(
    from(requests.map(({ laodingAction: type }): AnyAction => ({ type }))),
    outcome.pipe(mergeMap(emitted => emitted)),
  );
}

/** Member, permissions and push choices in one request, after every start and sign-in. */
export const loadLoggendinByBatchRequest: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(action => isAction(action, 'APP_INITIALISATION_FINISHED', 'LOGIN_SUCCESS')),
    filter(() => store.getState().auth.isLoggedIn),
    switchMap(() =>
      concat(
        afterFirstRows,
        defer(() => (store.getState().auth.isLoggedIn ? loadSignedInData(store, getApi) : EMPTY)),
      ),
    ),
  );

/**
 * These count only while a member is signed in; SOCIALLOGIN_SUCCESS isn't checked for that.
 */
const afterEnrolment = new Set<string>(['PURCHASE_SUCCESS', 'SINGLE_COURSE_ENROLL_SUCCESS']);

/** A purchase or a course can open more of the community. */
export const loadMemberPermissions: Epic = (actions, store, { getApi }) =>
  actions.pipe(
    filter(
      action =>
        isAction(action, 'SOCIALLOGIN_SUCCESS') ||
        (afterEnrolment.has(action.type) && store.getState().auth.isLoggedIn),
    ),
    mergeMap(() => {
      const { settings, config } = store.getState();
      // Ends before the loading action, so the store isn't told of a request that never goes out.
      if (isPlatformDisabled(settings.settings)) return EMPTY;
      // The error is caught inside the inner stream, so the epic goes on listening after a failed
      // request.
      const answer = defer(() => getApi(config).getMemberPermissions().promise).pipe(
        map(permissionsRequestSuccess),
        catchError((error: unknown) => of(permissionsFailed(error))),
      );
      return concat(of(permissionsRequestLoading()), answer);
    }),
  );

const signIns = new Set<string>(['LOGIN_SUCCESS', 'SOCIALLOGIN_SUCCESS']);

async function askForUploads() {
  // The module is imported only when a sign-in gets this far, and a throw here is swallowed by the
  // epic.
  const { supportsFileUpload } = await import('@/platform/webView');
  if (await supportsFileUpload()) await requestFileUploadPermission();
}

/**
 * Pages inside the app can send files and photos; on Android only when the phone has allowed it to the app. Its question,
 * and the kits that ask it, come after what the member has signed in for.
 */
export const askFileUploadPermissions: Epic = (actions, store) =>
  actions.pipe(
    filter(({ type }) => signIns.has(type) && device.os === 'android'),
    filter(() => store.getState().settings.settings.access_controls?.app?.can_access !== false),
    mergeMap(() => concat(afterFirstRows, defer(askForUploads).pipe(catchError(() => EMPTY)))),
    ignoreElements(),
  );
