import { close, countArrivals, firstTryOf, isAnyOpen, noteArrival } from './journal';
import { beginningsOf, printOf, type Sent, timeOf } from './matching';

/** What the member has made, as a list shows it. */
export interface Seen {
  place: unknown;
  text: string;
  files?: unknown; // ids, in the order of sending
  date: string | undefined;
}

/**
 * The member sees what they have made. What was tried without a clear end has arrived when it stands there: whoever says it
 * once more means it. Gives back what turned out to be there.
 */
export function noteSeen({ state, kind }: Pick<Sent, 'state' | 'kind'>, made: readonly Seen[]): Seen[] {
  if (!isAnyOpen()) return [];
  return made.filter(({ place, text, files }) => {
    const sent = { state, kind, place, text };
    const print = printOf(sent);
    const whole = printOf({ ...sent, files });
    if (whole !== print && firstTryOf(whole) !== undefined) {
      close(whole); // a file goes out once: nothing else can be meant
    } else {
      const begun = firstTryOf(print);
      if (begun === undefined) return false;
      const since = beginningsOf(begun);
      const same = made.filter(
        other =>
          timeOf(other) > since.onSite &&
          printOf({ ...sent, place: other.place, text: other.text }) === print,
      );
      if (same.length <= countArrivals(sent, since.here)) return false;
    }
    close(print);
    noteArrival(sent);
    return true;
  });
}
