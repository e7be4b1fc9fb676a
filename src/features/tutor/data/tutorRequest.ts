import type { Cancelable } from '@/api/cancelable';
import { errorToAction } from '@/common/errors';
import type { Id } from '@/common/records';
import { type ActionOf, type ActionPayloads, type AnyAction, isAction } from '@/store/actions';
import { createRequestEpic, outcomeOf } from '@/store/createEpic';
import type { Dependencies, Epic } from '@/store/epic';
import type { RootState } from '@/store/state';

import { getTutorHeaders } from './tutorHeaders';

export type Api = ReturnType<Dependencies['getApi']>;
export type Headers = ReturnType<typeof getTutorHeaders>;

/** What becomes of a request. */
export const answered = <R>(
  request: Cancelable<R>,
  success: (answer: R) => AnyAction,
  failure: (message: string) => AnyAction,
) => outcomeOf({ request, success, failure: error => errorToAction(error, failure) });

interface Spec<A, R> {
  call(api: Api, action: A, headers: Headers, state: RootState): Cancelable<R>;
  loading(action: A): AnyAction;
  success(action: A, answer: R, state: RootState): AnyAction;
  failure(action: A, message: string): AnyAction;
}

/** A request to the course plugin for every action of the types. They run side by side. */
export const createTutorEpic = <T extends keyof ActionPayloads, R>(
  types: readonly T[],
  spec: Spec<ActionOf<T>, R>,
): Epic =>
  createRequestEpic<ActionOf<T>, R>({
    trigger: action => isAction(action, ...types),
    ask: (action, state, _store, { getApi }) => ({
      loading: spec.loading(action),
      request: spec.call(getApi(state.config), action, getTutorHeaders(state), state),
      success: answer => spec.success(action, answer, state),
      failure: error => errorToAction(error, message => spec.failure(action, message)),
    }),
  });

type TypeWithId = {
  [T in keyof ActionPayloads]: ActionPayloads[T] extends { id: Id } ? T : never;
}[keyof ActionPayloads];

type Ask<R> = (id: Id, headers: Headers) => Cancelable<R>;
/** What the site can be asked with an id alone. */
type IdMethod = { [M in keyof Api]: Api[M] extends Ask<unknown> ? M : never }[keyof Api];
type AnswerOf<M extends IdMethod> = Api[M] extends Ask<infer R> ? R : never;

/** The same where the thing's id says it all. */
export const createIdEpic = <M extends IdMethod>(
  types: readonly TypeWithId[],
  method: M,
  loading: (id: Id) => AnyAction,
  success: (id: Id, answer: AnswerOf<M>) => AnyAction,
  failure: (id: Id, message: string) => AnyAction,
): Epic =>
  createTutorEpic(types, {
    call: (api, action, headers) => (api[method] as Ask<AnswerOf<M>>)(idOf(action), headers),
    loading: action => loading(idOf(action)),
    success: (action, answer) => success(idOf(action), answer),
    failure: (action, message) => failure(idOf(action), message),
  });

const idOf = (action: object) => (action as { id: Id }).id;
