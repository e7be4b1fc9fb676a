import { mayHaveDownloads } from './hasDownloads';
import type { startOffline } from './offline';

type Offline = Awaited<ReturnType<typeof startOffline>>;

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
