import { NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { onNewPushLive } from '@/config/remoteUpdates';
import { orOwn, tellHookFault, UnsentRequest, wrongAnswer } from '@/hooks/faults';
import { getExternalCodeSetup } from '@/hooks/registry';

import { AxiosApi } from './AxiosApi';
import {
  type SiteHeaders,
  type TokenRenewal,
  buildHeaderDecorator,
  keepAliveDecorator,
} from './decorators/headers';
import { newestDecorator } from './decorators/newest';
import { PushLiveDecorator } from './decorators/pushLive';
import { RestNoRouteDecoratorBuilder } from './decorators/restNoRoute';
import { AuthRevokationDecoratorBuilder } from './decorators/signIn';
import { HeaderMessageDecoratorBuilder, HeaderNotificationDecoratorBuilder } from './decorators/unreadCounts';
import { type ViewCheck, ViewAsDecoratorBuilder } from './decorators/viewAs';
import type { ApiRequest, HeaderValues, RequestDecorator } from './request';

export { NO_INTERNET_ERROR_CODE };

type Listener<A extends unknown[] = []> = ((...args: A) => void) | null | undefined;
type CountListener = Listener<[count: number, url: string]>;

interface Slots {
  notificationCount?: CountListener;
  messageCount?: CountListener;
  expire?: Listener;
  maintenance?: Listener;
  maintenanceEnd?: Listener;
  viewAsSwitch?: Listener<[userId: string]>;
  restNoRoute?: Listener;
  error?: Listener<[error: unknown]>;
  viewedMember?: unknown;
  viewCheck?: ViewCheck | null;
  renewal?: TokenRenewal | null;
  custom: SiteHeaders;
}

// One set for the process: it outlives every client and every rebuild of the app.
const slots: Slots = { custom: { headers: {}, serverUrl: undefined } };

export const setOnNotificationChangeListener = (listener: CountListener) => {
  slots.notificationCount = listener;
};
export const setOnMessageChangeListener = (listener: CountListener) => {
  slots.messageCount = listener;
};
export const setOnExpireListener = (listener: Listener) => {
  slots.expire = listener;
};
export const setMaintenanceModeListener = (listener: Listener) => {
  slots.maintenance = listener;
};
export const setMaintenanceModeDisabledListener = (listener: Listener) => {
  slots.maintenanceEnd = listener;
};
export const setOnViewAsSwitchListener = (listener: Listener<[userId: string]>) => {
  slots.viewAsSwitch = listener;
};
export const setRestNoRouteListener = (listener: Listener) => {
  slots.restNoRoute = listener;
};
/** Hears of the other listeners' failures; meant for the crash reporter. */
export const setErrorListener = (listener: Listener<[error: unknown]>) => {
  slots.error = listener;
};
export const setIsViewingUserId = (userId: unknown) => {
  slots.viewedMember = userId;
};
export const setViewCheck = (check: ViewCheck | null) => {
  slots.viewCheck = check;
};
export const setTokenRenewal = (renewal: TokenRenewal | null) => {
  slots.renewal = renewal;
};
/** `serverUrl` is the site whose sign-in token is among the headers: the token goes nowhere else. */
export const setCustomHeaders = (headers: HeaderValues, serverUrl: string | null | undefined) => {
  slots.custom = { headers, serverUrl };
};

/** Whatever a listener does, the caller of the request gets its answer. */
const safely =
  <A extends unknown[]>(current: () => Listener<A>) =>
  (...args: A) => {
    try {
      current()?.(...args);
    } catch (error) {
      slots.error?.(error);
    }
  };

const signInDecorator = AuthRevokationDecoratorBuilder(
  safely(() => slots.expire),
  safely(() => slots.maintenance),
  safely(() => slots.maintenanceEnd),
);
const viewedMember = () => slots.viewedMember;
const viewAsDecorator = ViewAsDecoratorBuilder(
  viewedMember,
  () => slots.viewCheck,
  safely(() => slots.viewAsSwitch),
);
const headerDecorator = buildHeaderDecorator(
  () => slots.custom,
  () => slots.renewal,
);

/** After a guest's answer that didn't come through the client, as a file's: settles once the sign-in is good again. */
export async function renewSignIn() {
  safely(() => slots.expire)();
  await slots.renewal?.underWay();
}

/** Where the customer's decorator fails, and not the site, members read the app's usual words. */
const orWordless =
  (theirs: RequestDecorator): RequestDecorator =>
  next =>
  async request => {
    let refusal: unknown;
    const ask = (sent: ApiRequest) =>
      next(sent).catch((error: unknown) => {
        refusal = error;
        throw error;
      });
    try {
      const response = await theirs(ask)(request);
      if (response) return response;
      throw wrongAnswer(theirs);
    } catch (error) {
      if (error === refusal || !(error instanceof Error)) throw error; // a decorator may refuse as the site does
      tellHookFault(theirs, error);
      throw new UnsentRequest('', { cause: error });
    }
  };

function createClient(serverUrl: string) {
  const client = new AxiosApi(serverUrl);
  const { customRequestDecorator } = getExternalCodeSetup().axiosApi;
  // From the site outwards: each sees what the ones before it have made of an answer.
  const decorators = [
    newestDecorator,
    HeaderNotificationDecoratorBuilder(
      safely(() => slots.notificationCount),
      viewedMember,
    ),
    HeaderMessageDecoratorBuilder(
      safely(() => slots.messageCount),
      viewedMember,
    ),
    signInDecorator,
    viewAsDecorator,
    PushLiveDecorator(onNewPushLive),
    headerDecorator,
    RestNoRouteDecoratorBuilder(safely(() => slots.restNoRoute)),
    keepAliveDecorator,
    ...(customRequestDecorator ? [orWordless(orOwn(customRequestDecorator, () => next => next)())] : []),
  ];
  for (const decorator of decorators) client.addRequestDecorator(decorator);
  return client;
}

let held: AxiosApi | undefined;

/** The client of the site in use; another address gets a new one. */
export function getApi(config: { readonly server_url?: string | null }): AxiosApi {
  const serverUrl = config.server_url ?? '';
  if (held?.serverUrl_ !== serverUrl) held = createClient(serverUrl);
  return held;
}
