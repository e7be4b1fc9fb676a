/*
 * Runs callbacks later under one owner, so that a single `end` silences them, and offers the
 * renderer a scheduler built on such a delay. Timers of the script and of the host go through
 * `start`, share one table and hand what they throw to `report`.
 */
import type { Call } from './engine';

/** Timers that end with the app. */
export function makeTimers(report: (error: unknown) => void) {
  const running = new Map<number, NodeJS.Timeout>();
  let lastId = 0;
  let hasEnded = false;
  const start = (work: Call, milliseconds: unknown, args: unknown[], isRepeated: boolean) => {
    if (hasEnded) return 0;
    const id = ++lastId;
    const run = () => {
      if (hasEnded) return;
      // Leaves the table before the work runs, so that a single timer is listed only while it can
      // still fire.
      if (!isRepeated) running.delete(id);
      try {
        work(...args);
      } catch (error) {
        report(error);
      }
    };
    const delay = Number(milliseconds) || 0;
    running.set(id, isRepeated ? setInterval(run, delay) : setTimeout(run, delay));
    return id;
  };
  const stop = (id: number) => {
    // Node's `clearTimeout` ends intervals too and ignores undefined, so an unknown or spent id
    // does nothing.
    clearTimeout(running.get(id));
    running.delete(id);
  };
  return {
    later: (work: () => void, milliseconds = 0) => void start(work, milliseconds, [], false),
    forScript: {
      setTimeout: (work: Call, milliseconds?: number, ...args: unknown[]) =>
        start(work, milliseconds, args, false),
      setInterval: (work: Call, milliseconds?: number, ...args: unknown[]) =>
        start(work, milliseconds, args, true),
      setImmediate: (work: Call, ...args: unknown[]) => start(work, 0, args, false),
      clearTimeout: stop,
      clearInterval: stop,
      clearImmediate: stop,
      requestAnimationFrame: (draw: Call) => start(() => draw(performance.now()), 16, [], false),
      cancelAnimationFrame: stop,
    },
    end() {
      hasEnded = true;
      for (const timer of running.values()) clearTimeout(timer);
      running.clear();
    },
  };
}

/** How the toolkit's renderer shares the script's time. */
export const makeScheduler = (later: (work: () => void) => void) => ({
  unstable_scheduleCallback: (_priority: number, callback: Call) => {
    const task = { isCanceled: false };
    later(() => {
      let next: unknown = callback;
      // A callback may return a function to go on with. It is called at once, until something else
      // comes back or the task is canceled; `false` says that its time has not run out.
      while (typeof next === 'function' && !task.isCanceled) next = (next as Call)(false);
    });
    return task;
  },
  unstable_cancelCallback: (task: { isCanceled: boolean }) => {
    task.isCanceled = true;
  },
  unstable_shouldYield: () => false,
  unstable_requestPaint() {},
  unstable_now: () => performance.now(),
  unstable_getCurrentPriorityLevel: () => 3,
  unstable_ImmediatePriority: 1,
  unstable_UserBlockingPriority: 2,
  unstable_NormalPriority: 3,
  unstable_LowPriority: 4,
  unstable_IdlePriority: 5,
});
