import {
  catchError,
  concat,
  EMPTY,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  scan,
  startWith,
  takeUntil,
  withLatestFrom,
} from 'rxjs';

import type { ThreadRecord } from '@/api/records/messages';
import { errorToAction } from '@/common/errors';
import { type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic } from '@/store/epic';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

import { isLiveMessagingEnabled } from '../../live/featureStatus';
import { sendFailure, sendLiveMessage } from '../../live/threads/sending';
import {
  actionThreadFail,
  actionThreadLoading,
  actionThreadSuccess,
  deleteThreadFail,
  deleteThreadLoading,
  deleteThreadSuccess,
  messagesSetThread,
  newMessageFail,
  newMessageLoading,
  newMessageSuccess,
  threadFail,
  threadLoading,
  threadRecipientsFailure,
  threadRecipientsLoading,
  threadRecipientsSuccess,
  threadRequested,
  threadSuccess,
} from './messageActions';
import { messageBodyOf } from './messageBody';
import { isEmptied } from './messagesSlice';
import type { Id, ThreadActionName } from './records';
import { isThreadShown, leaveThread } from './shownThread';

const failing =
  (creator: (message: string) => AnyAction) =>
  <E>(answer: Observable<E>) =>
    answer.pipe(catchError((error: unknown) => of(errorToAction(error, creator))));
const isSame = (one: unknown, other: unknown) => String(one) === String(other);

interface Answered {
  response: Partial<ThreadRecord>;
  refresh: boolean;
  heldCount: number; // messages that were there before
}

function loadedThread(
  { response, refresh, heldCount }: Answered,
  state: RootState,
  { navigationService }: Dependencies,
) {
  const { id = -1, messages = [], messages_count: count, messages_per_page: perPage = 10 } = response;
  const isWhole = count === (refresh ? messages.length : heldCount);
  // The site may have answered before it heard that the member reads there.
  const thread = isThreadShown(state, navigationService, id) ? { ...response, unread_count: 0 } : response;
  return threadSuccess(
    thread,
    isWhole || perPage > messages.length,
    response.next_messages_timestamp,
    refresh,
    isLiveMessagingEnabled(state),
  );
}

export const loadThread: Epic = (actions, { getState }, dependencies) =>
  actions.pipe(
    filter(on('THREAD_REQUESTED')),
    mergeMap(({ id, by, refresh }) => {
      const { config, thread } = getState();
      const { lastLoadedTimestamp, data } = thread.currentMessages;
      const threadId = by === 'threadId' ? id : undefined;
      const api = dependencies.getApi(config);
      const isByMember = by === 'recipientId';
      const request = isByMember
        ? api.searchThread(id)
        : api.fetchThread(id, refresh ? {} : { before: lastLoadedTimestamp });
      // What comes live while the site answers may be missing in the answer.
      const meanwhile = actions.pipe(
        filter(on('LIVE_MESSAGE_RECEIVED_AFTER_AJAX', ({ threadId }) => isSame(threadId, id))),
        scan((all: readonly AnyAction[], action) => [...all, action], []),
        startWith([]),
      );
      const answer = asObservable(request).pipe(
        withLatestFrom(meanwhile),
        mergeMap(([response, added]) => {
          const { threadId: openId, lastLoadedTimestamp: last } = getState().thread.currentMessages;
          const isPassed = isSame(openId, id) && last !== lastLoadedTimestamp;
          if (!refresh && isPassed) return EMPTY; // a refresh has come in between: this page would leave a gap
          const loaded = loadedThread({ response, refresh, heldCount: data.size }, getState(), dependencies);
          // Meanwhile the member may have opened another conversation.
          const opens = isByMember && getState().thread.currentId === null;
          return opens
            ? of(messagesSetThread(response.id ?? null, Number(response.unread_count) > 0), loaded)
            : of(loaded, ...added);
        }),
        failing(error => threadFail(error, threadId)),
      );
      const begin = isByMember ? messagesSetThread(null, false) : { type: 'NOTHING' };
      return concat(of(threadLoading(refresh, threadId), begin), answer);
    }),
  );

export const deleteThread: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('DELETE_THREAD_REQUESTED')),
    mergeMap(({ id }) => {
      const request = dependencies.getApi(store.getState().config).deleteThread(id);
      const answer = asObservable(request).pipe(
        map(({ previous }) => {
          leaveThread(store.getState(), dependencies.navigationService, id);
          return deleteThreadSuccess(previous);
        }),
        failing(deleteThreadFail),
      );
      return concat(of(deleteThreadLoading()), answer);
    }),
  );

interface ThreadAction {
  id: Id;
  name: ThreadActionName;
  value: number;
}

/** What is to be done to a conversation: asked for, or marking the one that the member reads. */
function actionOf(action: AnyAction, state: RootState, dependencies: Dependencies): ThreadAction[] {
  if (isAction(action, 'ACTION_THREAD_REQUESTED'))
    return action.action ? [{ id: action.id, name: action.action, value: action.value ?? 1 }] : [];
  if (isAction(action, 'MESSAGE_SET_THREAD'))
    return action.id && action.isUnread === true ? [{ id: action.id, name: 'unread', value: 0 }] : [];
  return isAction(action, 'LIVE_MESSAGE_RECEIVED_AFTER_AJAX') &&
    isThreadShown(state, dependencies.navigationService, action.threadId)
    ? [{ id: action.threadId, name: 'unread', value: 0 }]
    : [];
}

export const actionThread: Epic = (actions, store, dependencies) =>
  actions.pipe(
    mergeMap(action => actionOf(action, store.getState(), dependencies)),
    mergeMap(({ id, name, value }) => {
      const request = dependencies.getApi(store.getState().config).threadAction(id, name, value);
      const answer = asObservable(request).pipe(
        mergeMap((response): Observable<AnyAction> => {
          const done = actionThreadSuccess(response, name, value);
          if (isEmptied(done)) leaveThread(store.getState(), dependencies.navigationService, id);
          const isOpen = isSame(store.getState().thread.currentId, id);
          const isReloaded = isOpen && name === 'delete_messages' && Number(response.message_id) > 0;
          return isReloaded ? of(done, threadRequested(id)) : of(done);
        }),
        failing(actionThreadFail),
      );
      return concat(of(actionThreadLoading(id, name)), answer);
    }),
  );

/** Every message runs to its end, whatever the member does meanwhile. */
export const newMessage: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    filter(on('MESSAGE_NEW_REQUESTED')),
    mergeMap(message => {
      const { params, hash, isNewMessage } = message;
      const state = getState();
      const isLive = isLiveMessagingEnabled(state);
      sendLiveMessage(state, message);
      const body = messageBodyOf({ params, hash, isLive, senderId: state.user.userObject?.id });
      const api = getApi(state.config);
      const request = params.group_id
        ? api.newGroupMessage(body).then(({ data }) => data[0])
        : api.newMessage(body);
      const answer = asObservable(request).pipe(
        map(thread => newMessageSuccess(thread, isNewMessage, isLive, hash)),
        failing(error => {
          sendFailure(getState(), message);
          return newMessageFail(error, params.id, hash, params, isNewMessage);
        }),
      );
      return concat(of(newMessageLoading(hash, isNewMessage)), answer);
    }),
  );

/** One list at a time shows the members of a conversation: its first page replaces what another one waits for. */
export const loadThreadRecipients: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    filter(
      on('THREAD_RECIPIENTS_REQUESTED', ({ refresh }) => {
        const { loadingState, isLastPage } = getState().thread.currentRecipients;
        return refresh === true || (loadingState === 'idle' && !isLastPage);
      }),
    ),
    mergeMap(({ threadId, refresh, filter: kind }) => {
      const { config, thread } = getState();
      const page = refresh ? 1 : thread.currentRecipients.lastLoadedPage + 1;
      const query = { recipients_pagination: true, recipients_page: page };
      const answer = asObservable(getApi(config).fetchThread(threadId, query)).pipe(
        map(response => {
          const { recipients_total_pages: pages, recipients_per_page: perPage = 0, recipients } = response;
          const isLastPage = page === pages || Object.keys(recipients ?? {}).length < perPage;
          return threadRecipientsSuccess(response, isLastPage, page, refresh, kind);
        }),
        failing(threadRecipientsFailure),
      );
      const newer = actions.pipe(filter(on('THREAD_RECIPIENTS_REQUESTED', next => next.refresh === true)));
      return concat(of(threadRecipientsLoading(refresh)), answer).pipe(takeUntil(newer));
    }),
  );
