import type { Clock } from './clock';
import type { Faults } from './faults';
import type { Live } from './live';
import type { Log } from './log';
import type { Site } from './types';

/** A started site: its community, and what tests set around it. */
export type Running = {
  site: Site;
  clock: Clock;
  faults: Faults;
  log: Log;
  live: Live;
};
