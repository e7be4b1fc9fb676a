import { catchError, concat, EMPTY, filter, map, mergeMap, type Observable, of } from 'rxjs';

import type { Cancelable } from '@/api/cancelable';
import type { AfterAjaxRecord } from '@/api/records/live';
import { messagesCountUpdateForLiveMessage } from '@/kits/messages/messageActions';
import type { StoredLiveMessage } from '@/kits/messages/records';
import { asObservable } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { on } from '@/store/requests';
import { currentSiteId } from '@/store/site/sites';

import { threadLiveMessageAfterAjaxReceived } from '../../data/liveActions';
import { getIds, getMessageById } from '../../data/messageSelectors';
import { isThreadShown } from '../../data/shownThread';
import { listRefresh } from '../reactions';

type Message = StoredLiveMessage['message'];
type Api = ReturnType<Parameters<Epic>[2]['getApi']>;

type Attached = { id: number | string };

/** The records that the site has of these; what it doesn't give shows with its addresses alone. */
const complete = <A extends Attached, R extends Attached>(
  list: readonly A[],
  load: (query: object) => Cancelable<{ data: R[] }>,
): Observable<(A | R)[]> =>
  asObservable(load({ include: list.map(({ id }) => id), order: 'asc' })).pipe(
    map(({ data }) => list.map(item => data.find(({ id }) => String(id) === String(item.id)) ?? item)),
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

/** The site has a message: it shows in full, and counts as unread unless the member is reading there. */
export const loadStagedLiveMessageAfterAjax: Epic = (actions, { getState }, { getApi, navigationService }) =>
  actions.pipe(
    filter(on('LIVE_MESSAGE_RECEIVED_AFTER_AJAX_STAGE')),
    mergeMap(({ payload }) => {
      const state = getState();
      const { hash, message, thread_id: threadId }: AfterAjaxRecord = payload;
      const thread = getMessageById(state)(String(threadId));
      if (!thread) return of(listRefresh(state));
      const isUnread =
        !isThreadShown(state, navigationService, threadId) &&
        String(message.sender_id) !== String(state.user.userObject?.id) &&
        !thread.is_hidden;
      const counted = { ...message, unread_count: Number(thread.unread_count ?? 0) + Number(isUnread) };
      const stored = withAttachments(counted, getApi(state.config)).pipe(
        catchError(() => of(counted)),
        map(complete => threadLiveMessageAfterAjaxReceived(threadId, { hash, message: complete })),
      );
      const badge = messagesCountUpdateForLiveMessage(1, currentSiteId(state));
      const isListed = thread.is_hidden || getIds(state, 'all').includes(Number(threadId));
      return concat(
        isUnread ? of(badge) : EMPTY,
        stored,
        isListed ? EMPTY : of(listRefresh(state)), // it comes up from a page that isn't loaded
      );
    }),
  );
