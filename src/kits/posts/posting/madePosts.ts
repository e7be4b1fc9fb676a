import { isSameId } from '@/common/records';
import { attachedTo } from '@/kits/composer/frame/attachments';
import type { ActivityBody, ActivityRecord } from '@/records/activity';
import { getOwnId } from '@/store/ownId';
import type { Made } from '@/store/sending/matching';
import { noteSeen } from '@/store/sending/seen';
import type { RootState } from '@/store/state';

import type { CachedActivity } from '../records';
import { getActivitiesCache } from '../selectors';
import { ActivityStatus } from '../vocabulary';

export const wordsOf = (title = '', content = '') => `${title} ${content}`;

type Placed = Partial<Pick<ActivityRecord, 'primary_item_id' | 'activity_status'>>;

/** Its group, and whether it waits for its time. */
export const placeOf = ({
  primary_item_id: group,
  activity_status: status,
}: Placed | Partial<ActivityBody>) => [group, status === ActivityStatus.scheduled];

export const madeOf = <R extends ActivityRecord | CachedActivity>(
  records: readonly R[],
  whereOf: (record: R) => unknown,
): (Made<R> & { text: string })[] =>
  records.map(record => ({
    author: record.user_id,
    place: whereOf(record),
    files: attachedTo(record),
    text: wordsOf(record.post_title, record.content?.raw ?? record.content?.rendered),
    date: record.date,
    record,
  }));

/** The member has seen their posts in the feed, and begins another one: it may say the same. */
export function noteSeenPosts(state: RootState) {
  const own = [...getActivitiesCache(state).values()].filter(
    ({ user_id: author, activity_status: status }) =>
      isSameId(author, getOwnId(state)) && status !== ActivityStatus.scheduled,
  );
  noteSeen({ state, kind: 'post' }, madeOf(own, placeOf));
}
