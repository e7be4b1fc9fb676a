import { StorageManager } from '@/config/storage';
import { tracks } from '@/platform/audio';
import { cookies } from '@/platform/cookies';
import { persistor } from '@/store/persistence/getPersistor';

/** Back to how the app was installed. Files that it can fetch again stay. */
export async function resetAppData(): Promise<void> {
  persistor?.pause(); // Else the state of this moment is written back.
  await StorageManager.clear();
  await cookies.clearAll();
  await tracks.reset().catch(() => undefined); // Fails when nothing was ever played.
}
