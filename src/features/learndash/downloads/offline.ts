/*
 * Gets the courses on the phone ready for use: migrations come first, then late changes, then the
 * downloads and the queue of requests. A migration or an init that fails is logged, and the steps
 * after it still run.
 */
import { room } from '@/platform/storage/holding';

import { getDownloadManager } from './manager/DownloadManager';
import { getQueuedRequestManager } from './manager/QueuedRequestManager';
import { makeLateChanges } from './tables/lateChanges';
import { MigrationManager } from './tables/MigrationManager';
import { getSqliteQuery } from './tables/SqliteQuery';

/** A full disk or a damaged file costs the courses on the phone, never the app. */
const rest = (error: unknown) => console.error('Courses on the phone rest until the next start.', error);

export async function startOffline() {
  const downloads = getDownloadManager();
  const queue = getQueuedRequestManager();
  const query = getSqliteQuery();
  await new MigrationManager().run().catch(rest);
  await makeLateChanges(query);
  // Late changes get another try whenever this tells that there is room.
  room.add(isThere => {
    if (isThere) void makeLateChanges(query);
  });
  await downloads.init().catch(rest);
  await queue.init().catch(rest);
  return { downloads, queue, query };
}
