import type { Cancelable } from '@/api/cancelable';
import { getSiteClock } from '@/api/siteClock';
import { isFinalRefusal, isRefusal } from '@/common/errors';
import { lettersOf } from '@/common/sameLetters';

import { getOwnId } from './ownId';
import { tellArrival } from './sending/arrivals';
import { naming } from './sending/filesInUse';
import { countArrivals, entryOf, longest, noteArrival } from './sending/journal';
import { beginningsOf, earliestOf, filesIn, type Made, madeBy, type Sent, timeOf } from './sending/matching';

interface Sending<R> extends Sent {
  send(): Cancelable<R>;
  /** What was made there last, `since` the first try. Whether it is that one's is decided here, for all alike. */
  look(since: number): Cancelable<readonly Made<R>[]>;
  /** Gives what the first try has made the rest of what the member wants by now, such as another audience. */
  adapt?(record: R): Cancelable<R> | undefined;
}

/** How many of the same the site has from before, since then. */
type CountEarlier = (since: number) => number;

/** What the first try has made, if it stands among what the site has. */
function findMade<R>(sending: Sent, begun: number, made: readonly Made<R>[], countEarlier: CountEarlier) {
  const letters = lettersOf(sending.text);
  const same = madeBy(sending, begun, made).filter(each => lettersOf(each.text) === letters);
  const isRepeatable = filesIn(sending.files).length === 0; // a file goes out once
  const seen = isRepeatable ? same.filter(({ isSeen }) => isSeen).length : 0;
  const earlier = countEarlier(beginningsOf(begun, sending.isDatedHere).here);
  if (same.length <= Math.max(earlier, seen)) return undefined;
  const [newest] = [...same].sort(
    (one, other) =>
      Number(one.isSeen ?? false) - Number(other.isSeen ?? false) || timeOf(other) - timeOf(one),
  );
  return newest;
}

function refusedLook(error: unknown): readonly never[] {
  if (isFinalRefusal(error)) return [];
  throw error; // nobody knows what is there: a second try would guess
}

/** When the first try had no clear end, also because the app ended, it is looked up before the second goes out. */
function tryAgain<R>(sending: Sending<R>, countEarlier: CountEarlier = () => 0): Cancelable<R> {
  const entry = entryOf(sending);
  const { begun } = entry;
  const send = () => {
    const end = entry.begin();
    return naming(sending.files, sending.send()).then(
      record => {
        end(true);
        return record;
      },
      (error: unknown) => {
        end(isRefusal(error));
        throw error;
      },
    );
  };
  const arrive = (record: R) => {
    entry.settle();
    return record;
  };
  if (begun === undefined || Date.now() - begun > longest) return send();
  return sending
    .look(earliestOf(begun))
    .catch(refusedLook)
    .then(made => {
      const found = findMade(sending, begun, made, countEarlier);
      if (!found) return send();
      return sending.adapt?.(found.record)?.then(arrive) ?? arrive(found.record);
    });
}

function announce(sent: Sent) {
  noteArrival(sent);
  tellArrival(sent.text, [sent.files, sent.gif]);
}

/** Sends what a member has written, and never twice because an answer was lost. */
export const sendOnce = <R>(sending: Sending<R>): Cancelable<R> =>
  tryAgain(sending, since => countArrivals(sending, since)).then(record => {
    announce(sending);
    return record;
  });

/** Decides as a second try would, by what is loaded already. What is found counts as sent from then on. */
export function settleIfMade<R>(sent: Sent, made: readonly Made<R>[]): boolean {
  const { begun, settle } = entryOf(sent);
  if (begun === undefined || !findMade(sent, begun, made, since => countArrivals(sent, since))) return false;
  settle();
  announce(sent);
  return true;
}

interface Changing<R> extends Omit<Sending<R>, 'text' | 'look' | 'place' | 'isDatedHere'> {
  place?: unknown;
  wanted: string; // how things stand afterwards
  /** The answer, where the site has them so already. */
  look(): Cancelable<R | undefined>;
  /** For what could be from another day. */
  dateOf?(record: R): string | undefined;
}

/**
 * The same for what each request turns over or adds to: a second try after a lost answer would take the first one back, or
 * do it twice.
 */
export const changeOnce = <R>({ wanted, look, dateOf, place, ...sending }: Changing<R>): Cancelable<R> =>
  tryAgain({
    ...sending,
    place,
    text: wanted,
    look: () =>
      look().then(record =>
        record === undefined
          ? []
          : [
              {
                author: getOwnId(sending.state),
                place,
                text: wanted,
                date: dateOf ? dateOf(record) : new Date(Date.now() + getSiteClock().ahead).toISOString(),
                record,
              },
            ],
      ),
  }).then(record => {
    if (sending.files) tellArrival('', sending.files);
    return record;
  });
