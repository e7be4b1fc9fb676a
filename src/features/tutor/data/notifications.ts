/*
 * Holds the member's notifications as one list, which each load replaces. Marks change here only
 * after the site has accepted them, so a failed request to mark leaves the list as it was.
 */
import { type Id, isSameId } from '@/common/records';
import type { TutorNotificationRecord } from '@/records/tutor';
import { combineSlices } from '@/store/combineSlices';
import type { LoadingState } from '@/store/listState';

import { createMemberReducer } from './tableReducer';

/** The site sends them all at once. */
export interface NotificationList {
  list: readonly TutorNotificationRecord[];
  loadingState: LoadingState;
  isLastPage: boolean;
  lastPageLoaded: boolean;
  lastLoadedPage: number;
  errorMessage: string;
}

const initial: NotificationList = {
  list: [],
  loadingState: 'idle',
  isLastPage: false,
  lastPageLoaded: false,
  lastLoadedPage: 0,
  errorMessage: '',
};

/**
 * With an id only that notification changes, without one all do. `status` and `read` say the same
 * thing twice and must be set together: 'UNREAD' makes `read` false.
 */
const marked = (
  list: NotificationList['list'],
  status: TutorNotificationRecord['status'],
  id?: Id,
): NotificationList['list'] =>
  list.map(update =>
    id && !isSameId(update.ID, id) ? update : { ...update, status, read: status === 'READ' },
  );

const ids = createMemberReducer<NotificationList>(initial, {
  TUTOR_COURSE_NOTIFICATIONS_LOADING: () => ({ errorMessage: '', loadingState: 'loading' }),
  // One answer is the complete list, so the paging fields are set as if page 1 were the last.
  TUTOR_COURSE_NOTIFICATIONS_SUCCESS: ({ data }) => ({
    list: data,
    loadingState: 'idle',
    isLastPage: true,
    lastPageLoaded: true,
    lastLoadedPage: 1,
  }),
  // The notifications loaded earlier stay next to the message.
  TUTOR_COURSE_NOTIFICATIONS_FAILURE: ({ errorMessage }) => ({ loadingState: 'idle', errorMessage }),
  TUTOR_COURSE_NOTIFICATIONS_MARK_READ_SUCCESS: ({ id }, { list }) => ({ list: marked(list, 'READ', id) }),
  TUTOR_COURSE_NOTIFICATIONS_MARK_ALL_UNREAD_SUCCESS: (_action, { list }) => ({
    list: marked(list, 'UNREAD'),
  }),
});

/**
 * The list sits one level down, so readers find it under `ids`.
 */
export const notifications = combineSlices<{ ids: NotificationList }>({ ids });
