/*
 * Covers two rules of the list's reducer: a list read back from storage accepts only a refresh,
 * and the answer to a join keeps the embedded data.
 */
import type { GroupRecord } from '@/records/groups';

import { groupsLoadingSuccess, joinGroupSuccess } from './olderActions';
import { groups, persistorTransform } from './olderGroups';

const record = (id: number, more: Partial<GroupRecord> = {}): GroupRecord => ({ id, name: `${id}`, ...more });
/**
 * With a page size of 2, two records make a full page and one record makes the last.
 */
const page = (number: number, records: GroupRecord[], refresh = false) =>
  groupsLoadingSuccess({ page: number, per_page: 2 }, records, refresh);

test('a restored list takes nothing but a refresh', () => {
  const first = groups(undefined, page(1, [record(1), record(2)]));
  expect(first.isLastPage).toBe(false);
  // A round trip through the stored form is what marks the list as restored.
  const restored = persistorTransform.afterRead(persistorTransform.beforeWrite(first));
  expect(() => groups(restored, page(2, [record(3)]))).toThrow('Only refreshing is allowed');
  // The refresh drops groups 1 and 2 instead of appending to them.
  const fresh = groups(restored, page(1, [record(4)], true));
  expect(fresh).toMatchObject({ restoredState: false, isLastPage: true });
  expect(fresh.cache.map(({ id }) => id).toArray()).toEqual([4]);
});

test('a joined group keeps what the list knew of it', () => {
  const embedded = { forum: [{ id: 7 }] } as unknown as GroupRecord['_embedded'];
  const before = groups(undefined, page(1, [record(1, { _embedded: embedded })]));
  // The answer has no embedded data, so the forum found afterwards must come from the old record.
  const after = groups(before, joinGroupSuccess(record(1, { is_member: true })));
  expect(after.cache.first()).toMatchObject({ is_member: true, _embedded: embedded });
});
