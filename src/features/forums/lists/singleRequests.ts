/*
 * Asks the site for one forum, topic or reply, with the token and app details taken from the
 * state. The two functions that return observables turn a failure into an action, so an epic that
 * uses them keeps running after an error. `askForTopic` and `askForReply` hand back the api's own
 * answer, and there a failure is left to the caller. A reply is looked up in the page of replies
 * that holds it and comes out undefined when that page lacks its id.
 */
import { catchError, map, type Observable, of } from 'rxjs';

import { errorToAction, isOutOfSight } from '@/common/errors';
import type { Id } from '@/common/records';
import type { ActionOf } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, StoreAccess } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import type { RootState } from '@/store/state';

import { singleForumLoadingFailure, singleForumLoadingSuccess } from './forumActions';
import { repliesQuery } from './listQuery';
import { topicRequestFailure, topicRequestSuccess } from './topicActions';

/** One forum, as the action that brings it into the store. */
export function singleForumRequestObservable(
  { getState }: StoreAccess,
  { getApi }: Dependencies,
  forumId: Id,
): Observable<ActionOf<'SINGLE_FORUM_LOADING_SUCCESS'> | ActionOf<'SINGLE_FORUM_LOADING_FAILURE'>> {
  // The state is read and the request goes out as soon as this function is called, not when
  // somebody subscribes. Call it only when the answer is wanted.
  const { config, auth } = getState();
  const params = { forumId, _embed: true };
  return asObservable(
    getApi(config).fetchForum(auth.token, params, config.app_id ?? '', config.app_version ?? ''),
  ).pipe(
    map(forum => singleForumLoadingSuccess(forum)),
    orFailure(message => singleForumLoadingFailure(message, forumId)),
  );
}

/** One discussion, as the site has it now. */
export const askForTopic = (
  api: ReturnType<Dependencies['getApi']>,
  { config, auth }: Pick<RootState, 'config' | 'auth'>,
  topicId: Id,
) => api.fetchTopic(auth.token, { topicId, _embed: true }, config.app_id ?? '', config.app_version ?? '');

/** One reply, as the site has it now, which has no address for it. */
export const askForReply = (
  api: ReturnType<Dependencies['getApi']>,
  state: RootState,
  topicId: Id,
  replyId: number,
) =>
  api
    .fetchReplies(repliesQuery(state, topicId, { reply_jump: replyId }))
    .then(replies => replies.find(({ id }) => id === replyId));

/** One discussion, as the action that brings it into the store. */
export function singleTopicRequestObservable(
  { getState }: StoreAccess,
  { getApi }: Dependencies,
  topicId: Id,
): Observable<ActionOf<'SINGLE_TOPIC_REQUEST_SUCCESS'> | ActionOf<'SINGLE_TOPIC_REQUEST_FAILURE'>> {
  // One reading of the state serves both the api's configuration and the token, so the two match.
  // On failure, `isOutOfSight` decides the `isGone` flag, by which the topic cache drops or keeps
  // its copy.
  const state = getState();
  return asObservable(askForTopic(getApi(state.config), state, topicId)).pipe(
    map(topic => topicRequestSuccess(topic)),
    catchError((error: unknown) =>
      of(errorToAction(error, message => topicRequestFailure(message, topicId, isOutOfSight(error)))),
    ),
  );
}
