import {
  catchError,
  concat,
  concatMap,
  EMPTY,
  filter,
  from,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
  withLatestFrom,
} from 'rxjs';

import { orDone } from '@/api/orGone';
import { errorToAction, isOutOfSight, isRefusal } from '@/common/errors';
import { isSameId, type Id } from '@/common/records';
import { attachedTo } from '@/kits/composer/frame/attachments';
import { isLiveMessagingEnabled } from '@/kits/messages/featureStatus';
import {
  actionThreadFail,
  actionThreadLoading,
  actionThreadRequested,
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
} from '@/kits/messages/messageActions';
import type { Thread } from '@/kits/messages/records';
import type { MessageParams, ThreadActionName } from '@/kits/messages/records';
import type { GroupMessageBody, MessageBody, ThreadRecord } from '@/records/messages';
import { type AnyAction, isAction } from '@/store/actions';
import { asObservable } from '@/store/createEpic';
import type { Dependencies, Epic } from '@/store/epic';
import { pageAfter } from '@/store/listState';
import { orFailure } from '@/store/orFailure';
import { getOwnId } from '@/store/ownId';
import { on } from '@/store/requests';
import { holdsSame, type Made } from '@/store/sending/matching';
import { sendOnce } from '@/store/sendOnce';
import type { RootState } from '@/store/state';
import { tell } from '@/ui/toasts/tell';

import { isAmong } from '../composer/audience';
import { sendFailure, sendLiveMessage } from '../live/threads/sending';
import { askAnew, noteSent, withJustSent, forgetDeleted } from './justSent';
import { liveMeanwhile } from './liveMeanwhile';
import { missedOf } from './liveMerge';
import { messageBodyOf, sentOf } from './messageBody';
import { getMessageById } from './messageSelectors';
import { isEmptied } from './messagesSlice';
import { fetchOlder, fetchSince } from './olderMessages';
import { noteReply } from './replyNotes';
import { inTurn } from './replyTurns';
import { isThreadShown, leaveThread } from './shownThread';

type Api = ReturnType<Dependencies['getApi']>;

const isUnread = (thread: Pick<ThreadRecord, 'unread_count'> | undefined) => Number(thread?.unread_count) > 0;

interface Answered {
  response: Partial<ThreadRecord>;
  refresh: boolean;
  heldCount: number; // messages that were there before
  isByMember: boolean; // who asked knew the other member, not the conversation
  isMarked: boolean; // as read, by the page that has opened it
}

/** Put into the archive, or taken out of it, on another device: the lists follow as if it had happened here. */
function movedElsewhere(response: Partial<Thread>, state: RootState): AnyAction[] {
  const { id, is_hidden: isHidden } = response;
  const known = getMessageById(state)(String(id))?.is_hidden;
  const isMoved = isHidden !== undefined && known !== undefined && isHidden !== known;
  return isMoved ? [actionThreadSuccess(response as Thread, 'hide_thread', isHidden ? 1 : 0)] : [];
}

function afterLoading(
  { response, refresh, heldCount, isByMember, isMarked }: Answered,
  state: RootState,
  { navigationService }: Dependencies,
): AnyAction[] {
  const { id = -1, messages = [], messages_count: count, messages_per_page: perPage = 10 } = response;
  const isWhole = count === (refresh ? messages.length : heldCount);
  const isShown = isThreadShown(state, navigationService, id);
  const loaded = threadSuccess(
    isShown ? { ...response, unread_count: 0 } : response, // the site may not know yet that the member reads there
    isWhole || perPage > messages.length,
    response.next_messages_timestamp,
    refresh,
    isLiveMessagingEnabled(state),
  );
  // Meanwhile the member may have opened another conversation.
  if (isByMember && state.thread.currentId === null)
    return [messagesSetThread(response.id ?? null, isUnread(response)), loaded];
  const isNews = isShown && isUnread(response) && !isMarked;
  return [
    loaded,
    ...(refresh ? movedElsewhere(response, state) : []),
    ...(isNews ? [actionThreadRequested(id, 'unread', 0)] : []),
  ];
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
        : refresh
          ? api.fetchThread(id, {})
          : fetchOlder(api, id, thread.currentMessages);
      const isMarked = isUnread(getMessageById(getState())(String(threadId)));
      const isNewest = refresh || isByMember;
      const answer = asObservable(request).pipe(
        concatMap(async response => {
          if (isNewest) await forgetDeleted(api, response);
          return response;
        }),
        withLatestFrom(liveMeanwhile(actions, place => isSameId(place, threadId))),
        mergeMap(([response, added]) => {
          const { threadId: openId, lastLoadedTimestamp: last } = getState().thread.currentMessages;
          const isPassed = isSameId(openId, id) && last !== lastLoadedTimestamp;
          if (!refresh && isPassed) return EMPTY; // a refresh has come in between: this page would leave a gap
          const newest = isNewest ? withJustSent(response, getState()) : response;
          const answered = { response: newest, refresh, heldCount: data.size, isByMember, isMarked };
          return from([...afterLoading(answered, getState(), dependencies), ...added]);
        }),
        orFailure(error => threadFail(error, threadId)),
      );
      const begin = isByMember ? messagesSetThread(null, false) : { type: 'NOTHING' };
      return concat(of(threadLoading(refresh, threadId), begin), answer);
    }),
  );

export const deleteThread: Epic = (actions, store, dependencies) =>
  actions.pipe(
    filter(on('DELETE_THREAD_REQUESTED')),
    mergeMap(({ id }) => {
      const state = store.getState();
      const api = dependencies.getApi(state.config);
      const known = getMessageById(state)(String(id));
      const request = orDone<Thread>(
        api.deleteThread(id).then(({ previous }) => previous),
        () =>
          askAnew(api, id).promise.then(
            () => undefined,
            (error: unknown) => (isOutOfSight(error) ? known : undefined),
          ),
      );
      const answer = asObservable(request).pipe(
        map(thread => {
          leaveThread(store.getState(), dependencies.navigationService, id);
          return deleteThreadSuccess(thread);
        }),
        orFailure(deleteThreadFail),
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
          const isOpen = isSameId(store.getState().thread.currentId, id);
          // Others may have written where nobody told of it: a live message would stand right below older ones.
          const isReloaded =
            (name === 'delete_messages' && Number(response.message_id) > 0) ||
            missedOf(response.messages ?? [], store.getState().thread.currentMessages.data).length > 0;
          return isOpen && isReloaded ? of(done, threadRequested(id)) : of(done);
        }),
        orFailure(actionThreadFail),
      );
      return concat(of(actionThreadLoading(id, name)), answer);
    }),
  );

/** What was written last in conversations that are one place to their members. */
const writtenIn = (place: unknown, threads: readonly ThreadRecord[]): Made<ThreadRecord>[] =>
  threads.flatMap(record =>
    (record.messages ?? []).map((written, at, all) => ({
      author: written.sender_id,
      place,
      files: attachedTo(written),
      text: written.message.raw ?? written.message.rendered,
      date: written.date_sent,
      record: { ...record, messages: all.slice(0, at + 1) },
    })),
  );

/** A "Yes" is no second try of one that the member has seen arrive, or that came before a question read since. */
function writtenAndRead({ thread: { currentMessages } }: RootState, thread: ThreadRecord) {
  const isShown = isSameId(currentMessages.threadId, thread.id);
  const read = new Set(isShown ? currentMessages.data.map(({ id }) => id) : []);
  const lastRead = (thread.messages ?? []).findLastIndex(({ id }) => read.has(id));
  return writtenIn(thread.id, [thread]).map(made => ({
    ...made,
    isSeen: (made.record.messages ?? []).length - 1 <= lastRead,
  }));
}

const listed = 10;

/** Members of a group are written to together, or each in a conversation of their own. */
function toGroup(
  threads: readonly ThreadRecord[],
  { group_id: group, type, users_list: chosen, message = '' }: MessageParams,
  me: Id | undefined,
) {
  if (type !== 'private')
    return threads.filter(
      thread => isSameId(thread.is_group, group) && (!chosen || isAmong(thread, chosen, me)),
    );
  const reached = threads.filter(
    thread =>
      !thread.is_group &&
      (!chosen || chosen.some(id => isAmong(thread, [id], me))) &&
      thread.messages?.some(
        ({ sender_id: sender, message: { raw, rendered } }) =>
          isSameId(sender, me) && holdsSame(raw ?? rendered, message),
      ),
  );
  // One of them stands for all, as they were sent by one request.
  return reached.length >= Math.min(chosen?.length ?? 2, listed) ? reached.slice(0, 1) : [];
}

/** Neither a conversation nor a reply begins a second time because the answer to the first try was lost. */
function sendMessage(
  api: Api,
  state: RootState,
  params: MessageParams,
  body: MessageBody & GroupMessageBody,
  isAgain: boolean | undefined,
  onLeave: () => void,
) {
  const me = getOwnId(state);
  const { id, group_id: group, recipients = [] } = params;
  const sent = sentOf(state, params);
  return sendOnce({
    ...sent,
    send: () =>
      params.group_id ? api.newGroupMessage(body).then(({ data }) => data[0]) : api.newMessage(body, onLeave),
    look(since) {
      if (id !== undefined && !group)
        return fetchSince(api, id, since).then(thread =>
          isAgain ? writtenIn(thread.id, [thread]) : writtenAndRead(state, thread),
        );
      const isWanted = (thread: ThreadRecord) => !thread.is_group && isAmong(thread, recipients, me);
      return api
        .fetchMessages({ per_page: listed, page: 1, is_hidden: 0 })
        .then(threads =>
          writtenIn(sent.place, group ? toGroup(threads, params, me) : threads.filter(isWanted)),
        );
    },
  });
}

const composerPages: readonly unknown[] = ['MessagesCreatePostScreen', 'GroupMessageCreatePostScreen'];

/** Every message runs to its end, whatever the member does meanwhile. */
export const newMessage: Epic = (actions, { getState }, { getApi, navigationService, t }) =>
  actions.pipe(
    filter(on('MESSAGE_NEW_REQUESTED')),
    mergeMap(message => {
      const { params, hash, isNewMessage, loading: isAgain } = message;
      const state = getState();
      const isLive = isLiveMessagingEnabled(state);
      let isTold = false;
      /** Not earlier: what is never sent, because the session ends first, would stay with the others. */
      const tellOthers = () => {
        if (!isTold) sendLiveMessage(state, message);
        isTold = true;
      };
      const isReply = params.id !== undefined && !params.group_id;
      if (isReply) noteReply(state, hash, params);
      const body = messageBodyOf({ params, hash, isLive, senderId: state.user.userObject?.id, isAgain });
      const api = getApi(state.config);
      const send = () => sendMessage(api, state, params, body, isAgain, tellOthers);
      const request = isReply ? inTurn(String(params.id), send) : send();
      const answer = asObservable(request).pipe(
        map(thread => {
          tellOthers(); // the first try may have arrived
          if (isReply) noteReply(getState(), hash);
          if (thread) noteSent(thread);
          return newMessageSuccess(thread, isNewMessage, isLive, hash);
        }),
        catchError((error: unknown) => {
          if (isTold) sendFailure(getState(), message);
          // A reply waits in its conversation, and the page of a new one tells by itself.
          if (isNewMessage && !composerPages.includes(navigationService.getCurrentRoute()?.name))
            tell(t('messages:createError'), 'error');
          const failed = errorToAction(error, text =>
            newMessageFail(text, params.id, hash, params, isNewMessage),
          );
          // Why nobody may write there any more stands in the conversation itself.
          const isClosed = isReply && isRefusal(error) && isSameId(getState().thread.currentId, params.id);
          return isClosed ? of(failed, threadRequested(params.id ?? '')) : of(failed);
        }),
      );
      return concat(of(newMessageLoading(hash, isNewMessage)), answer);
    }),
  );

export const loadThreadRecipients: Epic = (actions, { getState }, { getApi }) =>
  actions.pipe(
    filter(
      on('THREAD_RECIPIENTS_REQUESTED', ({ refresh }) => {
        const { loadingState, isLastPage } = getState().thread.currentRecipients;
        return refresh === true || (loadingState === 'idle' && !isLastPage);
      }),
    ),
    // One list at a time shows the members of a conversation.
    switchMap(({ threadId, refresh, filter: kind }) => {
      const { config, thread } = getState();
      const page = refresh ? 1 : pageAfter(thread.currentRecipients);
      const query = { recipients_pagination: true, recipients_page: page };
      const answer = asObservable(getApi(config).fetchThread(threadId, query)).pipe(
        map(response => {
          const { recipients_total_pages: pages, recipients_per_page: perPage = 0, recipients } = response;
          const isLastPage = page === pages || Object.keys(recipients ?? {}).length < perPage;
          return threadRecipientsSuccess(response, isLastPage, page, refresh, kind);
        }),
        orFailure(threadRecipientsFailure),
      );
      return concat(of(threadRecipientsLoading(refresh)), answer);
    }),
  );
