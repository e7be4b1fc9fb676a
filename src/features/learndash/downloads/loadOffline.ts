import { StorageManager } from '@/config/storage';

import type { startOffline } from './offline';

type Offline = Awaited<ReturnType<typeof startOffline>>;

const keptKey = 'HAS_DOWNLOADS';

/** Who has never downloaded a course needs nothing of all this at a start. */
export const mayHaveDownloads = (): boolean => StorageManager.storage.get(keptKey) !== null;
export const noteDownloads = (): void => StorageManager.storage.set(keptKey, 'true');

let offline: Promise<Offline> | undefined;
let announce: (offline: Offline) => void;
const started = new Promise<Offline>(resolve => {
  announce = resolve;
});

/** Opens the tables and lets downloads and waiting requests go on. */
export function loadOffline(): Promise<Offline> {
  offline ??= import('./offline')
    .then(module => module.startOffline())
    .then(
      value => {
        announce(value);
        return value;
      },
      (error: unknown) => {
        offline = undefined;
        throw error;
      },
    );
  return offline;
}

/** For those who only watch: as soon as there is something to see. */
export const whenOffline = (): Promise<Offline> => (mayHaveDownloads() ? loadOffline() : started);
