/*
 * Turns each accepted request for replies into the load of one page and reports its course:
 * loading first, then success together with a look-up of the links in the texts, or failure. The
 * page is counted from the bounds that the singleTopic state holds, and its loading states hold
 * back a second request at the same end. A load is dropped once its list has ended. After a new
 * reply in the open discussion, a second epic asks for the page that holds it.
 */
import { concat, filter, map, mergeMap, of, takeUntil } from 'rxjs';

import { parseIntSafe, isSameId } from '@/common/records';
import { bulkRecourcesByUrlRequest } from '@/navigation/links/siteLinkActions';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { orFailure } from '@/store/orFailure';
import { on } from '@/store/requests';

import { repliesQuery } from '../lists/listQuery';
import { isLoadingAllowed, type SingleTopicState } from './singleTopic';
import * as actionsOf from './singleTopicActions';

type Request = ActionOf<'REPLIES_REQUESTED'> | ActionOf<'REPLIES_REFRESH_REQUEST'>;

/** The page by its number, or the one that holds a reply. */
function pageWanted(action: Request, state: SingleTopicState): { page: number } | { reply_jump: unknown } {
  if (isAction(action, 'REPLIES_REFRESH_REQUEST')) return { page: 1 };
  // A known page number wins over the reply's id; a number of 0 counts as unknown.
  const known = parseIntSafe(action.replyPageNumber);
  if (known) return { page: known };
  if (action.pendingReplyId) return { reply_jump: action.pendingReplyId };
  // With pages 3 to 5 loaded, the top asks for 2 and the bottom for 6. Before the first load the
  // bounds are 0, so the bottom asks for 1.
  return {
    page: action.direction === 'top' ? state.topLastLoadedReplyPage - 1 : state.lastLoadedReplyPage + 1,
  };
}

const pageOfAnswer = (headers: object) =>
  parseIntSafe((headers as Readonly<Record<string, unknown>>)['x-wp-page']);

/** The screen was left, shows another discussion, this one has gone into another, or its list begins anew. */
const ends = (action: AnyAction, topicId: number): boolean => {
  // A further request for the same discussion lets the running load go on.
  if (isAction(action, 'REPLIES_REQUESTED', 'REPLIES_REFRESH_REQUEST'))
    return !isSameId(action.currentTopic.id, topicId);
  return (
    isAction(action, 'SINGLE_TOPIC_CLEAR', 'SINGLE_TOPIC_EXIT', 'NEW_REPLY_SUCCESS') ||
    (isAction(action, 'TOPIC_MERGE_SUCCESS') && action.topicId === topicId)
  );
};

export const loadRepliesForTopic: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    filter(
      (action): action is Request & AnyAction =>
        isAction(action, 'REPLIES_REFRESH_REQUEST') ||
        (isAction(action, 'REPLIES_REQUESTED') && isLoadingAllowed(getState().singleTopic, action.direction)),
    ),
    mergeMap(action => {
      // Loads aren't queued or switched, so one at the top and one at the bottom can run side by
      // side.
      const state = getState();
      const isRefresh = isAction(action, 'REPLIES_REFRESH_REQUEST');
      const direction = isRefresh ? 'bottom' : action.direction;
      const pendingReplyId = isRefresh ? undefined : action.pendingReplyId;
      const topicId = action.currentTopic.id;
      const wanted = pageWanted(action, state.singleTopic);
      const query = repliesQuery(state, topicId, wanted);
      const answer = asObservable(getApi(state.config).fetchRepliesFull(query)).pipe(
        mergeMap(({ data, headers }) => {
          // If the page was asked for by a reply, its number is known from the answer's header
          // alone, and the reducer needs it as a bound.
          const page = 'page' in wanted ? wanted.page : pageOfAnswer(headers);
          // With 20 to a page, 13 replies mark the end; exactly 20 don't, so one more request may
          // follow and bring nothing.
          const isLastPage = data.length < query.per_page;
          const texts = data.map(({ content }) => content?.rendered ?? '').join('');
          return [
            actionsOf.repliesLoadingSuccess(data, isLastPage, page, direction, pendingReplyId, isRefresh),
            ...(texts ? [bulkRecourcesByUrlRequest(texts)] : []),
          ];
        }),
        orFailure(code => actionsOf.repliesLoadingFailure(code, direction, isRefresh)),
      );
      return concat(of(actionsOf.repliesLoading(direction, isRefresh, pendingReplyId)), answer).pipe(
        takeUntil(actions.pipe(filter(other => ends(other, topicId)))),
      );
    }),
  );

/**
 * The list of the open discussion starts anew at what was written, which in a long one isn't its first page. One that
 * is opened later begins at its beginning.
 */
export const refreshRepliesForTopic: Epic = (actions, { getState }) =>
  actions.pipe(
    filter(on('NEW_REPLY_SUCCESS')),
    filter(({ args }) => getState().singleTopic.topicId === String(args.topicId)),
    map(({ reply, args }) => actionsOf.repliesRequestedWithPendingReply({ id: args.topicId }, reply.id)),
  );
