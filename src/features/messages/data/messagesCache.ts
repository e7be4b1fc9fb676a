import { Map } from 'immutable';

import { isSameId } from '@/common/records';
import type { Thread } from '@/kits/messages/records';
import type { GroupRecord } from '@/records/groups';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { storeRecords, withResetStateWithSettings } from '@/store/reducerHelpers';

import { withLiveMessage } from './liveMerge';
import { isEmptied } from './messagesSlice';

type ThreadsById = Map<string, Thread>;

/** The latest copy of every conversation that the app has met, by the id as text. */
interface MessagesCacheState {
  byId: ThreadsById;
}

declare module '@/store/state' {
  interface RootState {
    messagesCache: MessagesCacheState;
  }
}

const put = (byId: ThreadsById, thread: Thread) => storeRecords(byId, { [thread.id]: thread });

function afterAction(byId: ThreadsById, action: ActionOf<'ACTION_THREAD_SUCCESS'>): ThreadsById {
  const { response } = action;
  if (isEmptied(action)) return byId.delete(String(response.id));
  return put(byId, action.action === 'delete_messages' ? { ...response, deletedMyMessages: true } : response);
}

/** The live connection may have told of the message, and of newer ones, before the site's answer came. */
function afterSending(byId: ThreadsById, { response }: ActionOf<'MESSAGE_NEW_SUCCESS'>): ThreadsById {
  if (!response?.id) return byId;
  const sent = response.messages?.at(-1)?.id ?? 0;
  const known = byId.get(String(response.id))?.messages ?? [];
  const isOlder = Number(known[0]?.id) > sent; // found again from an earlier try
  return isOlder || known.some(({ id }) => id === sent) ? byId : put(byId, response);
}

/** Who opens a group, or has renamed it, sees its conversations under the same name. */
const withGroup = (byId: ThreadsById, { id, name, avatar_urls: pictures }: GroupRecord): ThreadsById =>
  storeRecords(
    byId,
    byId
      .filter(thread => thread.is_group_thread && isSameId(thread.is_group, id))
      .map(thread => ({
        ...thread,
        group_name: name ?? thread.group_name,
        avatar: pictures ? [{ thumb: pictures.thumb, full: pictures.full }] : thread.avatar,
      }))
      .toObject(),
  );

function reduceById(byId: ThreadsById, action: AnyAction): ThreadsById {
  if (isAction(action, 'MESSAGES_ADD_TO_CACHE', 'MESSAGES_FETCH_SUCCESS'))
    return storeRecords(byId, action.response.entities.messages);
  if (isAction(action, 'ACTION_THREAD_SUCCESS')) return afterAction(byId, action);
  if (isAction(action, 'MESSAGE_NEW_SUCCESS')) return afterSending(byId, action);
  if (isAction(action, 'THREAD_SUCCESS')) {
    const { response, refresh } = action;
    return refresh && response.id ? put(byId, response as Thread) : byId;
  }
  if (isAction(action, 'LIVE_MESSAGE_RECEIVED_AFTER_AJAX')) {
    const known = byId.get(String(action.threadId));
    return known ? put(byId, withLiveMessage(known, action.afterAjaxResponse)) : byId;
  }
  if (isAction(action, 'SOCIAL_GROUP_REQUEST_SUCCESS')) return withGroup(byId, action.group);
  if (isAction(action, 'DELETE_THREAD_SUCCESS')) return byId.delete(String(action.response.id));
  return isAction(action, 'REPORT_CONTENT_SUCCESS') ? Map() : byId;
}

function reduce(state: MessagesCacheState = { byId: Map() }, action: AnyAction): MessagesCacheState {
  const byId = reduceById(state.byId, action);
  return byId === state.byId ? state : { byId };
}

export const messagesCache = withResetStateWithSettings(reduce);
