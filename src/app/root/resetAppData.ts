import { buildConfig } from '@/config/build/buildConfig';
import { StorageManager } from '@/config/storage';
import { isPushOn } from '@/features/notifications/push/pushGate';
import { tracks } from '@/platform/audio';
import { cookies } from '@/platform/cookies';
import { files } from '@/platform/files';
import { quietly } from '@/platform/kit';
import { notifications } from '@/platform/messaging';
import { persistor } from '@/store/persistence/getPersistor';

/** What others have written to the member whose phone it was, and the address under which the site would go on with it. */
function forgetMessages() {
  notifications.clearAll();
  notifications.setBadge(0);
  quietly('Renewing the push token', async () => {
    const { renewToken } = await import('@/features/notifications/push/pushTokens');
    await renewToken();
  });
}

/** Back to how the app was installed. Files that it can fetch again stay, unless a customer's code says otherwise. */
export async function resetAppData({ keepFileCache } = { keepFileCache: true }): Promise<void> {
  persistor?.pause(); // Else the state of this moment is written back.
  await StorageManager.clear();
  await cookies.clearAll();
  if (!keepFileCache) {
    const names = await files.list(files.cache);
    await Promise.all(names.map(name => files.remove(`${files.cache}/${name}`)));
  }
  if (isPushOn(buildConfig)) forgetMessages();
  await tracks.reset().catch(() => undefined); // Fails when nothing was ever played.
}
