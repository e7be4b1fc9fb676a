import { writeFileSync } from 'node:fs';

import { registerFeatures } from '@/app/features';
import { activitiesSuccess, activityFavoriteLoading } from '@/kits/posts/actions';
import type { ActivityRecord } from '@/records/activity';
import { createTestStore } from '@/testing/createTestStore';

const records = 10_000;
const updates = 500;

/** In the app's whole store, side effects included. */
test('one changed post among many', async () => {
  registerFeatures();
  const store = await createTestStore('http://127.0.0.1');
  const posts = Array.from(
    { length: records },
    (_, at) =>
      ({ id: at + 1, user_id: 1, content_stripped: `Post ${at}`, favorite_count: 0 }) as ActivityRecord,
  );
  store.dispatch(activitiesSuccess(posts, 'all', 1, false, true, records, ''));
  const times = Array.from({ length: updates }, (_, at) => {
    const began = performance.now();
    store.dispatch(activityFavoriteLoading(at * 7 + 1, 'favorite'));
    return performance.now() - began;
  }).toSorted((a, b) => a - b);
  const milliseconds = times[updates / 2];
  if (process.env.BENCH_REPORT) writeFileSync(process.env.BENCH_REPORT, JSON.stringify({ milliseconds }));
  expect(milliseconds).toBeLessThan(1);
});
