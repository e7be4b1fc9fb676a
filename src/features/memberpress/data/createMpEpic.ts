import { errorToAction, getSiteStatus } from '@/common/errors';
import type { Translate } from '@/common/text';
import { type ActionOf, type ActionPayloads, type AnyAction, isAction } from '@/store/actions';
import { createRequestEpic, type Exchange } from '@/store/createEpic';
import type { Dependencies, Epic, Thunk } from '@/store/epic';
import { getOwnId } from '@/store/ownId';
import type { RootState } from '@/store/state';

import { mpDevToolError } from './listActions';

export interface MpContext {
  state: RootState;
  api: ReturnType<Dependencies['getApi']>;
  headers: Readonly<Record<string, string>>;
  member: { user_id: number | undefined }; // a guest has none
  t: Translate;
}

/** What one action leads to. Its page and its like are worked out once, before the site is asked. */
interface MpExchange<R> extends Pick<Exchange<R>, 'loading' | 'request' | 'success'> {
  failure(message: string, error: unknown): AnyAction | Thunk;
}

/** Visitors are let in by the site's own key, members by their token. */
export const getMpHeaders = ({ auth, settings }: RootState): Readonly<Record<string, string>> => {
  const key = settings.settings.mp_api_auth_key;
  return auth.isLoggedIn || !key ? {} : { 'MEMBERPRESS-API-KEY': key };
};

/**
 * The requests of all MemberPress courses: every action that may ask gets an answer of its own, but of those that
 * `newestOf` calls the same only the newest.
 */
export const createMpEpic = <T extends keyof ActionPayloads, R>(
  types: T | readonly T[],
  ask: (action: ActionOf<T>, context: MpContext) => MpExchange<R> | undefined,
  {
    newestOf: thingOf,
    mayAsk = () => true,
  }: {
    newestOf?(action: ActionOf<T>): unknown;
    mayAsk?(action: ActionOf<T>, state: RootState): boolean;
  } = {},
): Epic =>
  createRequestEpic<ActionOf<T>, R>({
    trigger: (action, state) => isAction(action, ...([types].flat() as T[])) && mayAsk(action, state),
    newestOf: thingOf,
    ask(action, state, _store, { getApi, t }) {
      const member = { user_id: getOwnId(state) };
      const headers = getMpHeaders(state);
      const exchange = ask(action, { state, api: getApi(state.config), headers, member, t });
      return (
        exchange && {
          ...exchange,
          failure: error => errorToAction(error, message => exchange.failure(message, error)),
        }
      );
    },
  });

/** A site without these routes lacks a plugin: that is told beside the failure itself. */
export const tellingOfMissingPlugin =
  (t: Translate, failure: AnyAction, error: unknown): Thunk =>
  dispatch => {
    dispatch(failure);
    if (getSiteStatus(error) === 404) dispatch(mpDevToolError(t('toasts:apiNotFound')));
  };
