import type { Map } from 'immutable';

import { isRecordOf } from '@/records/readRecord';

import type { AppStore } from './configureStore';
import type { Reducer } from './reducerMap';

const type = 'DAMAGED_RECORDS_DROPPED';

/** Of what each cache holds records. */
const recordTypes = {
  blogCache: 'PostRecord',
  usersCache: 'MemberRecord',
  notificationsCache: 'NotificationRecord',
  messagesCache: 'ThreadRecord',
  groupsCache: 'GroupRecord',
  forumsCache: 'ForumRecord',
  topicCache: 'TopicRecord',
  activitiesCache: 'ActivityRecord',
  coursesCache: 'CourseRecord',
};

type Caches = Readonly<Record<string, { byId?: Map<string, unknown> } | undefined>>;

/**
 * What the phone has kept may be damaged, or of an earlier version. To look at all of it would hold up every start: so it
 * is done once a screen can't be drawn. Tells whether anything was found.
 */
export function dropDamagedRecords({ getState, dispatch }: Pick<AppStore, 'getState' | 'dispatch'>): boolean {
  const caches = getState() as unknown as Caches;
  const mended = Object.entries(recordTypes).flatMap(([slice, shape]) => {
    const cache = caches[slice];
    const sound = cache?.byId?.filter(record => isRecordOf(shape, record));
    return sound && sound.size !== cache?.byId?.size ? [[slice, { ...cache, byId: sound }] as const] : [];
  });
  if (mended.length > 0) dispatch({ type, mended: Object.fromEntries(mended) });
  return mended.length > 0;
}

export const withoutDamagedRecords =
  <S>(reducer: Reducer<S>): Reducer<S> =>
  (state, action) =>
    action.type === type ? { ...(state as S), ...(action.mended as Partial<S>) } : reducer(state, action);
