/*
 * Bundles the requests for settings, menu, features and pages into one batch call and turns the
 * answers into a stream of actions. requestsOf builds the list from the state, and each response
 * goes to the onResponse of the request at the same place in it. The call leaves when the function
 * is called and not when the stream is run, so the two may lie apart. An error in the stream ends
 * it with a single appInitialisationFailed.
 */
import {
  catchError,
  concat,
  concatMap,
  defer,
  EMPTY,
  firstValueFrom,
  from,
  type Observable,
  of,
  retry,
} from 'rxjs';

import {
  errorTypes,
  getErrorStatus,
  messageToStore,
  type ErrorType,
  type StartupErrorRecord,
} from '@/common/errors';
import type { PageRecord } from '@/records/blog';
import type { MenuRecord, SettingsRecord } from '@/records/settings';
import { makeAction } from '@/store/actions';
import type { Dependencies, Emission, StoreAccess } from '@/store/epic';
import { getPlatformSettings } from '@/store/platformSettings';
import { appInitialisationFailed } from '@/store/site/appInitialisation';
import type { StartRequest } from '@/store/site/startRequest';
import type { RootState } from '@/store/state';

import { isCacheValid } from './cache';
import { onMenuAnswer } from './menuAnswer';
import { onPagesAnswer } from './pagesAnswer';
import { loadSettingsOnResponse } from './settingsAnswer';

type RequestOf = (state: RootState) => StartRequest | undefined;

/**
 * Shared by all batches. The functions are asked anew for each batch, so one that is added later
 * joins the next, and one may return undefined to sit a batch out.
 */
const added: RequestOf[] = [];
/** A feature asks for its own data with the start's one request. */
export const addStartRequest = (requestOf: RequestOf) => {
  added.push(requestOf);
};

const get = (path: string) => ({ method: 'GET', path }) as const;

const settingsRequest = ({ config }: RootState): StartRequest => ({
  path: get(`/fenwix-app/core/v1/settings/${config.app_id}?_embed=true`),
  onResponse: (settings: SettingsRecord, ...context) => loadSettingsOnResponse(settings, ...context),
  isNeeded: true,
});

const menuRequest = ({ config }: RootState): StartRequest => ({
  path: get(`/fenwix-app/core/v1/menu/${config.app_id}`),
  onResponse: (menu: MenuRecord, _api, store) => onMenuAnswer(menu, store),
  isNeeded: true,
});

/**
 * A page that isn't set is left out, and without any the request is too. wp_page_privacy steps in
 * for an unset bp_page_privacy: with terms 12, bp_page_privacy 0 and wp_page_privacy 7 the query
 * is include[]=12&include[]=7.
 */
function pagesRequest(state: RootState): StartRequest | undefined {
  const settings = getPlatformSettings(state);
  const terms = settings.bp_page_terms;
  const privacy = settings.bp_page_privacy || settings.wp_page_privacy;
  const ids = [terms, privacy].filter(Boolean);
  if (ids.length === 0) return undefined;
  return {
    path: get(`/wp/v2/pages?${ids.map(id => `include[]=${id}`).join('&')}`),
    onResponse: (pages: PageRecord[]) => onPagesAnswer(pages, terms, privacy),
  };
}

/**
 * The order here is the order in which the answers are handled. Undefined entries have to go
 * before the paths are taken, or requests and responses would no longer match by position.
 */
const requestsOf = (state: RootState, skipSettingsAndMenu: boolean) =>
  [
    ...(skipSettingsAndMenu ? [] : [settingsRequest(state), menuRequest(state)]),
    ...added.map(requestOf => requestOf(state)),
    pagesRequest(state),
  ].filter(request => request !== undefined);

/** What is wrong where trying again doesn't help. */
const kinds: Readonly<Record<string, ErrorType>> = {
  401: errorTypes.refused,
  403: errorTypes.refused,
  404: errorTypes.notFound,
};

/**
 * A 401, 403 or 404 becomes a record with its type; any other error, such as a 500, stays a plain
 * text.
 */
function toFailure(error: unknown) {
  const errorType = kinds[String(getErrorStatus(error))];
  const text = messageToStore(error);
  return errorType ? ({ errorPlace: 'initialisation', errorType, error: text } as StartupErrorRecord) : text;
}

/** One request for all that a start reads. It leaves at once; its answers are worked off in their order. */
export function appInitialisationBatchRequest(
  store: StoreAccess,
  dependencies: Dependencies,
  fromCache: boolean,
  skipSettingsAndMenu = false,
): Observable<Emission> {
  const api = dependencies.getApi(store.getState().config);
  const requests = requestsOf(store.getState(), skipSettingsAndMenu);
  // firstValueFrom subscribes at once, which sends the call. defer makes a new call for each try:
  // at most three, with 500 ms before each repeat.
  const answer = firstValueFrom(
    defer(() => api.batchRequest({ requests: requests.map(({ path }) => path) }).promise).pipe(
      retry({ count: 2, delay: 500 }),
    ),
  );
  answer.catch(() => undefined); // Whoever runs the stream hears of it.

  const handle = ({ onResponse, isNeeded }: StartRequest, response: { status: number; body: unknown }) => {
    if (response.status === 200) return onResponse(response.body as never, api, store, dependencies);
    // An optional request that fails is passed over. A needed one stops the start only if there is
    // no valid cache, judged when its answer is handled and not when it was sent.
    if (isNeeded && !isCacheValid(store.getState())) throw response.body;
    return EMPTY;
  };
  // defer holds each handler back until the one before has completed, so the menu's runs after the
  // one for the settings. If one throws, those after it don't run.
  const handled = from(answer).pipe(
    concatMap(({ responses }) =>
      concat(...responses.map((response, at) => defer(() => handle(requests[at] as StartRequest, response)))),
    ),
  );
  // A start from the cache has already announced its kept data, so its stream just ends. Otherwise
  // this comes after the last answer, and not at all after an error.
  const end = fromCache ? EMPTY : of(makeAction('APP_INITIALISATION_DATA_LOADED', {}));
  return concat(handled, end).pipe(
    catchError((error: unknown) => of(appInitialisationFailed(toFailure(error)))),
  );
}
