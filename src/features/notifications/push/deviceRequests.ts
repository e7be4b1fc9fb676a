import { catchError, defer, EMPTY, from, mergeMap, type Observable, retry } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import { getApi } from '@/api/getApi';
import { getErrorCode, isFinalRefusal, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { buildConfig } from '@/config/build/buildConfig';
import { isIntercomEnabled } from '@/config/build/predicates';
import { device } from '@/platform/device';
import { intercom } from '@/platform/intercom';
import { messaging } from '@/platform/messaging';
import { asObservable } from '@/store/createEpic';
import { getOwnId } from '@/store/ownId';
import type { RootState } from '@/store/state';

type Client = ReturnType<typeof getApi>;
type Signed = readonly [appId: string, appVersion: string, deviceId: string, deviceModel: string];
type State = () => RootState;

const delay = 1500; // ms before a new try

/** Each try reads the state anew; when the last one fails there is nothing, and nobody is told. */
const request = <T>(
  getState: State,
  retries: number,
  send: (api: Client, state: RootState, signed: Signed) => Cancelable<T>,
  onFailure: (error: unknown) => Observable<T> = () => EMPTY,
): Observable<T> =>
  defer(() => from(device.id().catch(() => ''))).pipe(
    mergeMap(deviceId => {
      const state = getState();
      const { app_id: appId, app_version: appVersion } = state.config;
      const signed = [appId ?? '', appVersion ?? '', deviceId, device.model] as const;
      return asObservable(send(getApi(state.config), state, signed));
    }),
    retry({ count: retries, delay }),
    catchError(onFailure),
  );

/** On iPhones its messages come by Apple's own service, which has a token of its own. */
async function tellIntercom(pushToken: string) {
  if (!isIntercomEnabled(buildConfig)) return;
  const token = device.os === 'ios' ? await messaging.apnsToken().catch(() => null) : pushToken;
  if (token) intercom.sendToken(token);
}

/** The site writes to the member under this token. */
export const registerPushToken = (getState: State, pushToken: string) =>
  request(getState, 5, (api, state, signed) => {
    void tellIntercom(pushToken);
    return api.registerPushToken(state.auth.token, { userId: getOwnId(state), pushToken }, ...signed);
  });

/** The phone becomes known to the site: as the member's, or as a guest's. */
export const registerDevice = (getState: State, pushToken: string) =>
  request(getState, 5, (api, state, signed) => {
    void tellIntercom(pushToken);
    return api.registerDevice(state.auth.token, { userId: getOwnId(state), pushToken }, ...signed);
  });

const known = ({ firebase: { uuid, secretKey } }: RootState) => ({
  uuid: uuid ?? '',
  secretKey: secretKey ?? '',
});

/** A site that no longer knows the phone refuses; then it registers anew. */
export const updateDevice = (getState: State, pushToken: string) =>
  request(
    getState,
    1,
    (api, state, signed) =>
      api.updateDevice(state.auth.token, { ...known(state), userId: getOwnId(state), pushToken }, ...signed),
    error => (getErrorCode(error) === NO_INTERNET_ERROR_CODE ? EMPTY : registerDevice(getState, pushToken)),
  );

/** A site that refuses knows no such phone any more: then there is nothing to give up. */
export const deleteDevice = (getState: State) =>
  request<unknown>(getState, 5, (api, state, [appId, appVersion]) =>
    api.deleteDevice(state.auth.token, known(state), appId, appVersion).catch((error: unknown) => {
      if (!isFinalRefusal(error)) throw error;
    }),
  );
