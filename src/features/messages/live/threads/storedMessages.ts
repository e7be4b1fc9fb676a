import { catchError, concat, EMPTY, filter, map, mergeMap, type Observable, of } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import { fromPhp, type Id, isSameId } from '@/common/records';
import { startOf, stripHTMLTags } from '@/common/text';
import { messagesCountUpdateForLiveMessage } from '@/kits/messages/messageActions';
import type { StoredLiveMessage, Thread } from '@/kits/messages/records';
import type { AfterAjaxRecord } from '@/records/live';
import type { ThreadRecord } from '@/records/messages';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { on } from '@/store/requests';
import { currentSiteId } from '@/store/site/sites';
import type { RootState } from '@/store/state';

import { threadLiveMessageAfterAjaxReceived } from '../../data/liveActions';
import { getIds, getMessageById, isBetweenTwo } from '../../data/messageSelectors';
import { isThreadShown } from '../../data/shownThread';
import { listRefresh } from '../reactions';
import { createTurns } from '../turns';
import { excerptLength } from './liveMessage';

type Message = StoredLiveMessage['message'];
type Api = ReturnType<Parameters<Epic>[2]['getApi']>;

type Attached = { id: Id };

/** The records that the site has of these; what it doesn't give shows with its addresses alone. */
const complete = <A extends Attached, R extends Attached>(
  list: readonly A[],
  load: (query: object) => Cancelable<{ data: R[] }>,
): Observable<(A | R)[]> =>
  asObservable(load({ include: list.map(({ id }) => id), order: 'asc' })).pipe(
    map(({ data }) => list.map(item => data.find(({ id }) => isSameId(id, item.id)) ?? item)),
  );

/** What is attached comes with little more than its addresses: the first kind is loaded in full. */
function withAttachments(message: Message, api: Api): Observable<Message> {
  const { media: photos, video: videos, document: documents } = message;
  if (photos?.length)
    return complete(photos, query => api.getPhotos(query)).pipe(map(media => ({ ...message, media })));
  if (videos?.length)
    return complete(videos, query => api.getVideos(query)).pipe(map(video => ({ ...message, video })));
  if (documents?.length)
    return complete(documents, query => api.fetchDocumentsFull(query)).pipe(
      map(document => ({ ...message, document })),
    );
  return of(message);
}

type Turns = ReturnType<typeof createTurns<ThreadRecord>>;
const turnsByThread = new Map<string, Turns>();

function newestOf(threadId: Id, api: Api): Observable<ThreadRecord> {
  const inTurns: Turns = turnsByThread.get(String(threadId)) ?? createTurns(500);
  turnsByThread.set(String(threadId), inTurns);
  return inTurns(() => asObservable(api.fetchThread(threadId, {}))).answer;
}

/** What the site itself has under the message's id; nothing when it has none. */
const confirmed = ({ id, sender_id: sender }: Message, threadId: Id, api: Api): Observable<Message> =>
  newestOf(threadId, api).pipe(
    mergeMap(({ messages }) =>
      messages.filter(message => message.id === id && isSameId(message.sender_id, sender)),
    ),
    map(message => {
      const { message: text, date_sent, bp_media_ids, bp_videos, bp_documents, media_gif } = message;
      const content = text.rendered ?? '';
      return {
        ...message,
        content,
        excerpt: startOf(stripHTMLTags(content).trim(), excerptLength),
        date: date_sent,
        media: bp_media_ids,
        video: bp_videos,
        document: bp_documents,
        gif: fromPhp(media_gif),
      };
    }),
    catchError(() => EMPTY), // it comes with the next load
  );

/** The site has a message: it shows in full, and counts as unread unless the member is reading there. */
export const loadStagedLiveMessageAfterAjax: Epic = (actions, { getState }, { getApi, navigationService }) =>
  actions.pipe(
    filter(on('LIVE_MESSAGE_RECEIVED_AFTER_AJAX_STAGE')),
    mergeMap(({ payload }) => {
      const { hash, message: told, thread_id: threadId }: AfterAjaxRecord = payload;
      const threadOf = (state: RootState) => getMessageById(state)(String(threadId));
      const isOwn = ({ sender_id: id }: Message) => isSameId(id, getState().user.userObject?.id);
      const thread = threadOf(getState());
      if (!thread) return of(listRefresh(getState()));
      const api = getApi(getState().config);
      const isUnread = (message: Message, { is_hidden: isHidden }: Thread) =>
        !isThreadShown(getState(), navigationService, threadId) && !isOwn(message) && !isHidden;
      const isSure = !isOwn(told) && isBetweenTwo(thread); // the other one speaks for nobody else
      const stored = isSure
        ? withAttachments(told, api).pipe(catchError(() => of(told)))
        : confirmed(told, threadId, api);
      // Before anything is asked: each answer of the site's tells the whole count, with this message in it.
      const counted =
        isSure && isUnread(told, thread)
          ? of(messagesCountUpdateForLiveMessage(1, currentSiteId(getState())))
          : EMPTY;
      const shown = stored.pipe(
        mergeMap(message => {
          const state = getState();
          const now = threadOf(state) ?? thread;
          const unread = Number(now.unread_count ?? 0) + Number(isUnread(message, now));
          const isListed = now.is_hidden || getIds(state, 'all').includes(Number(threadId));
          return [
            threadLiveMessageAfterAjaxReceived(threadId, {
              hash,
              message: { ...message, unread_count: unread },
            }),
            ...(isListed ? [] : [listRefresh(state)]), // it comes up from a page that isn't loaded
          ];
        }),
      );
      return concat(counted, shown);
    }),
  );
