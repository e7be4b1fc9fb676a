import { StorageManager } from '@/config/storage';
import { tracks } from '@/platform/audio';
import { cookies } from '@/platform/cookies';
import { files } from '@/platform/files';
import { persistor } from '@/store/persistence/getPersistor';

/** Back to how the app was installed. Files that it can fetch again stay, unless a customer's code says otherwise. */
export async function resetAppData({ keepFileCache } = { keepFileCache: true }): Promise<void> {
  persistor?.pause(); // Else the state of this moment is written back.
  await StorageManager.clear();
  await cookies.clearAll();
  if (!keepFileCache) {
    const names = await files.list(files.cache);
    await Promise.all(names.map(name => files.remove(`${files.cache}/${name}`)));
  }
  await tracks.reset().catch(() => undefined); // Fails when nothing was ever played.
}
