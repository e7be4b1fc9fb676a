import { defer, finalize, mergeMap, type Observable, share, timer } from 'rxjs';

/**
 * Members can send events without an end, and each makes the app ask the site. So it asks at most once per `calm` ms,
 * and all that come before the next question share its answer. Tells whether the caller is the first of them.
 */
export function createTurns<T>(calm: number) {
  let lastAsked = 0;
  let next: Observable<T> | undefined;
  return (ask: () => Observable<T>): { isFirst: boolean; answer: Observable<T> } => {
    if (next) return { isFirst: false, answer: next };
    const pause = Math.min(calm, Math.max(0, lastAsked + calm - Date.now())); // clocks can be set back
    const end = () => {
      if (next === question) next = undefined;
    };
    const question: Observable<T> = timer(pause).pipe(
      mergeMap(() => {
        end();
        lastAsked = Date.now();
        return defer(ask);
      }),
      finalize(end),
      share(),
    );
    next = question;
    return { isFirst: true, answer: question };
  };
}
