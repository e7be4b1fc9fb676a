import { CommonActions } from '@react-navigation/native';
import { catchError, concat, filter, map, mergeMap, type Observable, of, takeUntil } from 'rxjs';

import { errorToAction } from '@/common/errors';
import { type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic, StoreAccess } from '@/store/epic';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';

import { isLiveMessagingEnabled } from './liveMessaging';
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

const failing =
  (creator: (message: string) => AnyAction) =>
  <E>(answer: Observable<E>) =>
    answer.pipe(catchError((error: unknown) => of(errorToAction(error, creator))));
const isSame = (one: unknown, other: unknown) => String(one) === String(other);

const isShown = ({ thread }: RootState, { navigationService }: Dependencies, id: Id) =>
  navigationService.getCurrentRoute()?.name === 'MessagesCreatePostScreen' && isSame(thread.currentId, id);

/** The conversation is gone: its page closes, unless the member has left it already. */
function leaveThread({ getState }: StoreAccess, dependencies: Dependencies, id: Id) {
  if (isShown(getState(), dependencies, id)) dependencies.navigationService.dispatch(CommonActions.goBack());
}

export const loadThread: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    filter(on('THREAD_REQUESTED')),
    mergeMap(({ id, by, refresh }) => {
      const { config, thread } = getState();
      const { lastLoadedTimestamp, data } = thread.currentMessages;
      const api = getApi(config);
      const isByMember = by === 'recipientId';
      const request = isByMember
        ? api.searchThread(id)
        : api.fetchThread(id, refresh ? {} : { before: lastLoadedTimestamp });
      const answer = asObservable(request).pipe(
        mergeMap(response => {
          const {
            id: found = null,
            messages = [],
            messages_count: count,
            next_messages_timestamp,
          } = response;
          const isWhole = count === (refresh ? messages.length : data.size);
          const isLast = isWhole || (response.messages_per_page ?? 10) > messages.length;
          const isLive = isLiveMessagingEnabled(getState());
          const loaded = threadSuccess(response, isLast, next_messages_timestamp, refresh, isLive);
          // Meanwhile the member may have opened another conversation.
          const opens = isByMember && getState().thread.currentId === null;
          return opens ? of(messagesSetThread(found, Number(response.unread_count) > 0), loaded) : of(loaded);
        }),
        failing(threadFail),
      );
      const begin = isByMember ? messagesSetThread(null, false) : { type: 'NOTHING' };
      return concat(of(threadLoading(refresh), begin), answer);
    }),
  );

export const deleteThread: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('DELETE_THREAD_REQUESTED')),
    mergeMap(({ id }) => {
      const request = dependencies.getApi(store.getState().config).deleteThread(id);
      const answer = asObservable(request).pipe(
        map(({ previous }) => {
          leaveThread(store, dependencies, id);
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
  return isAction(action, 'LIVE_MESSAGE_RECEIVED_AFTER_AJAX') && isShown(state, dependencies, action.threadId)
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
          if (isEmptied(done)) leaveThread(store, dependencies, id);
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
    mergeMap(({ params, hash, isNewMessage }) => {
      const state = getState();
      const isLive = isLiveMessagingEnabled(state);
      const body = messageBodyOf({ params, hash, isLive, senderId: state.user.userObject?.id });
      const api = getApi(state.config);
      const request = params.group_id
        ? api.newGroupMessage(body).then(({ data }) => data[0])
        : api.newMessage(body);
      const answer = asObservable(request).pipe(
        map(thread => newMessageSuccess(thread, isNewMessage, isLive, hash)),
        failing(message => newMessageFail(message, params.id, hash, params, isNewMessage)),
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
