import { contained, createEmitter } from '../emitter';
import type { Unsubscribe } from '../types';
import type { Motion } from './types';

const longest = 1000; // ms after which a transition that nobody ended counts as over

/** Counts the transitions under way: the toolkit no longer tells when one begins or ends. */
export function createBusyCounter(): Pick<Motion, 'begin' | 'onBusy' | 'afterInteractions'> {
  let running = 0;
  const changes = createEmitter<[boolean]>();
  const waiting = new Set<() => void>();

  const runWaiting = () => {
    if (running > 0) return;
    const tasks = [...waiting];
    waiting.clear();
    for (const task of tasks) contained(task)();
  };

  return {
    begin(): Unsubscribe {
      running += 1;
      if (running === 1) changes.emit(true);
      let isOver = false;
      const end = () => {
        if (isOver) return;
        isOver = true;
        clearTimeout(timer);
        running -= 1;
        if (running > 0) return;
        changes.emit(false);
        runWaiting();
      };
      const timer = setTimeout(end, longest);
      return end;
    },
    onBusy: changes.add,
    afterInteractions(task) {
      waiting.add(task);
      setTimeout(runWaiting, 0);
      return () => {
        waiting.delete(task);
      };
    },
  };
}
