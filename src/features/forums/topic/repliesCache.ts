/*
 * Keeps reply records by id, gathered from loaded pages, members' profiles, reports and
 * moderators' actions. An action goes through a plain function from map to map, and the reducer
 * makes a new state only if another map comes out.
 */
import { Map } from 'immutable';

import type { ReplyRecord } from '@/records/forums';
import { type AnyAction, isAction } from '@/store/actions';
import { storeRecords } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';

import { withReport } from '../lists/reported';

type RepliesById = Map<string, ReplyRecord>;

interface RepliesCacheState {
  byId: RepliesById;
}

declare module '@/store/state' {
  interface RootState {
    repliesCache: RepliesCacheState;
  }
}

const changed: readonly string[] = ['REPLY_SPAM_SUCCESS', 'REPLY_UNSPAM_SUCCESS', 'REPLY_TRASH_SUCCESS'];

function reduce(byId: RepliesById, action: AnyAction): RepliesById {
  if (isAction(action, 'REPLIES_LOADING_SUCCESS'))
    return storeRecords(byId, action.response.entities.replies);
  if (isAction(action, 'PROFILE_REPLIES_REQUEST_SUCCESS'))
    return storeRecords(byId, action.response.entities.replies);
  if (isAction(action, 'REPORT_CONTENT_SUCCESS'))
    return withReport(byId, action.response, 'forum_reply', 'reply');
  // Actions of no concern give back the same map, by which the reducer knows that nothing changed.
  if (!changed.includes(action.type)) return byId;
  const reply = action.reply as ReplyRecord;
  // The key is text, since an Immutable Map tells 5 from '5'. Fields that the answer leaves out
  // survive from the old record.
  return byId.update(String(reply.id), old => ({ ...old, ...reply }));
}

/** Every reply that the app has seen, by its id as text. */
export const repliesCache = (
  state: RepliesCacheState = { byId: Map() },
  action: AnyAction,
): RepliesCacheState => {
  const byId = reduce(state.byId, action);
  return byId === state.byId ? state : { byId };
};

export const getRepliesCache = ({ repliesCache: { byId } }: RootState) => byId;
