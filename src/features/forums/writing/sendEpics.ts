import { catchError, concat, filter, map, merge, mergeMap, of, take, takeUntil } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import { errorToAction } from '@/common/errors';
import type { ActionPayloads, AnyAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic } from '@/store/epic';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

import * as topicActions from '../forum/newTopicActions';
import * as replyActions from '../topic/singleTopicActions';

type Api = ReturnType<Dependencies['getApi']>;

interface Sending<A, R> {
  request: keyof ActionPayloads;
  exit: keyof ActionPayloads;
  stopped: string;
  isSending(state: RootState): boolean;
  send(api: Api, args: A): Cancelable<R>;
  loading(): AnyAction;
  success(record: R, args: A): AnyAction;
  failure(errorCode: string): AnyAction;
}

/** What a composer sends. Whoever leaves it before the answer comes hears no more of it. */
const createSendEpic =
  <A, R>(sending: Sending<A, R>): Epic =>
  (actions, { getState }, { getApi }) =>
    actions.pipe(
      filter(on(sending.request, () => !sending.isSending(getState()))),
      mergeMap(action => {
        const { args } = action as unknown as { args: A };
        const answer = asObservable(sending.send(getApi(getState().config), args)).pipe(
          map(record => sending.success(record, args)),
          catchError((error: unknown) => of(errorToAction(error, sending.failure))),
        );
        const exit = actions.pipe(filter(on(sending.exit)), take(1));
        return concat(
          of(sending.loading()),
          merge(answer.pipe(takeUntil(exit)), exit.pipe(map(() => ({ type: sending.stopped })))).pipe(
            take(1),
          ),
        );
      }),
    );

export const newReply = createSendEpic({
  request: 'NEW_REPLY_REQUESTED',
  exit: 'NEW_REPLY_EXIT',
  stopped: 'NEW_REPLY_LOADING_STOPPED',
  isSending: ({ singleTopic }) => singleTopic.newReplyLoading,
  send: (api, args: replyActions.WrittenReply) =>
    args.edit ? api.updateReply({ ...args, edit_reply_id: args.edit_reply_id ?? 0 }) : api.newReply(args),
  loading: replyActions.newReplyLoading,
  success: replyActions.newReplySuccess,
  failure: replyActions.newReplyFailure,
});

export const newTopicEpic = createSendEpic({
  request: 'NEW_TOPIC_REQUESTED',
  exit: 'NEW_TOPIC_EXIT',
  stopped: 'NEW_TOPIC_LOADING_STOPPED',
  isSending: ({ singleForum }) => singleForum.newTopicLoading,
  send: (api, args: topicActions.WrittenTopic) =>
    args.action === 'edit' ? api.updateTopic(args) : api.newTopic(args),
  loading: topicActions.newTopicLoading,
  success: topicActions.newTopicSuccess,
  failure: topicActions.newTopicFailure,
});
