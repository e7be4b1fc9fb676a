import { sha256 } from '@noble/hashes/sha2.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';

import type { Cancelable } from '@/api/cancelable';
import { getSiteClock } from '@/api/siteClock';
import { utcTime } from '@/common/dates';
import { isFinalRefusal } from '@/common/errors';
import { type Id, isSameId } from '@/common/records';
import { lettersOf } from '@/common/sameLetters';
import { readKept, StorageManager } from '@/config/storage';

import { getOwnId } from './ownId';
import type { RootState } from './state';

/** Something that the first try may have made, as the site lists it. */
export interface Made<R> {
  author: Id | undefined; // the member's id
  place: unknown; // as `Sending` names it
  files?: unknown; // ids, as far as the site tells
  text: string | undefined;
  date: string | undefined; // without a zone it is UTC
  record: R;
  isSeen?: boolean; // by the member, before they wrote what is sent now
}

interface Sending<R> {
  state: Parameters<typeof getOwnId>[0] & Pick<RootState, 'config'>;
  kind: string;
  place: unknown; // where it goes, whom it answers and who gets it: the same text may be meant for another
  files?: unknown; // ids of what goes along
  gif?: string; // its address: sites keep a copy under another, so that it tells only of what has no words
  text: string; // by which it is known again
  isDatedHere?: boolean; // sites take over the time at which the phone says it was written
  send(): Cancelable<R>;
  /** What was made there last. Whether it is the first try's is decided here, for all alike. */
  look(): Cancelable<readonly Made<R>[]>;
  /** Gives what the first try has made the rest of what the member wants by now, such as another audience. */
  adapt?(record: R): Cancelable<R> | undefined;
}

const timeOf = ({ date }: { date: string | undefined }) => (date === undefined ? 0 : utcTime(date));

const storageKey = 'sending';
const arrivalsKey = 'sent,';
const longest = 24 * 60 * 60 * 1000; // ms; later nobody takes a text for a second try
const longestError = 60 * 60 * 1000; // ms between phone and site

type Open = Readonly<Record<string, number>>; // when each was first sent, by its print
const readOpen = () => readKept<Open>(StorageManager.storage, storageKey, {});

/** The prints are kept, not the texts. */
function note(print: string, time: number | undefined) {
  const { [print]: _before, ...others } = readOpen();
  const recent = Object.entries(others).filter(([, sent]) => Date.now() - sent < longest);
  const open = Object.fromEntries(time === undefined ? recent : [...recent, [print, time] as const]);
  if (Object.keys(open).length > 0) StorageManager.storage.set(storageKey, JSON.stringify(open));
  else StorageManager.storage.remove(storageKey);
}

type Sent = Omit<Sending<unknown>, 'send' | 'look' | 'adapt' | 'isDatedHere'>;

/** Ids come as numbers, or several in one text. */
export const filesIn = (files: unknown): string[] =>
  [files]
    .flat(3)
    .flatMap(ids => (typeof ids === 'number' || typeof ids === 'string' ? String(ids).split(',') : []))
    .filter(Boolean);

const noIds: readonly unknown[] = [undefined, 0, '0', ''];

/** Forms and the site's records write one id as a number or as a text, and none in several ways. */
function idsAsTexts(_name: string, value: unknown) {
  if (noIds.includes(value)) return null;
  return typeof value === 'number' ? String(value) : value;
}

export const isSamePlace = (one: unknown, other: unknown) =>
  JSON.stringify([one], idsAsTexts) === JSON.stringify([other], idsAsTexts);

export function printOf({ state, kind, place, files, gif, text }: Sent) {
  const letters = lettersOf(text);
  const attached = filesIn([files, letters === '' ? gif : undefined]).join();
  const all = JSON.stringify(
    [state.config.server_url, getOwnId(state), kind, place, attached, letters],
    idsAsTexts,
  );
  return btoa(String.fromCharCode(...sha256(utf8ToBytes(all))));
}

const withoutFiles = (sent: Sent): Sent => ({ ...sent, files: undefined, gif: undefined });

/** When the site answered, each under the print of its words: a full phone has room for short notes only. */
const readArrivals = (key: string) => readKept<readonly number[]>(StorageManager.storage, key, []);

/** Members say "Yes" more than once: what has arrived before is no sign of a later one. */
function noteArrival(sent: Sent) {
  const { storage } = StorageManager;
  const own = arrivalsKey + printOf(withoutFiles(sent));
  const isRecent = (time: number) => Date.now() - time < longest + longestError;
  storage.set(own, JSON.stringify([...readArrivals(own).filter(isRecent), Date.now()]));
  for (const key of storage.keys())
    if (key.startsWith(arrivalsKey) && !readArrivals(key).some(isRecent)) storage.remove(key);
}

const countArrivals = (sent: Sent, since: number) =>
  readArrivals(arrivalsKey + printOf(withoutFiles(sent))).filter(time => time > since).length;

export const holdsSame = (whole: string, part: string) => lettersOf(whole).includes(lettersOf(part));

/** From when on something may come from a try that was begun then: by the phone's clock, and by the dates of the site. */
function beginningsOf(begun: number, isDatedHere = false) {
  const { ahead, error } = isDatedHere ? { ahead: 0, error: longestError } : getSiteClock();
  return { here: begun - error, onSite: begun - error + ahead };
}

type Tried = Pick<Sent, 'state' | 'place' | 'files'> & { isDatedHere?: boolean };

/** What a try that was begun then may have made. */
export function madeBy<R>(tried: Tried, begun: number, made: readonly Made<R>[]): Made<R>[] {
  const { state, place, files, isDatedHere } = tried;
  const sent = filesIn(files);
  return made.filter(
    each =>
      isSameId(each.author, getOwnId(state)) &&
      isSamePlace(each.place, place) &&
      timeOf(each) > beginningsOf(begun, isDatedHere).onSite &&
      (sent.length === 0 || filesIn(each.files).every(file => sent.includes(file))),
  );
}

const underWay = new Map<string, number>(); // two of the same text may go out side by side

type Listener = (text: string, files: readonly string[]) => void;
const listeners = new Set<Listener>();

/** Hears of every text that the site has taken with its files, wherever its writer is by then. */
export const onArrival = (listener: Listener) => void listeners.add(listener);
export function tellArrival(text: string, files?: unknown) {
  for (const tell of listeners) tell(text, filesIn(files));
}

/** The site has answered that it doesn't want it. Anything else, a proxy's page too, may hide that it was taken. */
export const isRefusal = (error: unknown): boolean => {
  const { data } = (error ?? {}) as { data?: { status?: unknown } | null };
  return Number(data?.status) >= 400 && Number(data?.status) < 500;
};

const perhapsInUse = new Set<string>();

/** The site was told to show this file, and nobody knows whether it does. */
export const mayBeInUse = (id: Id) => perhapsInUse.has(String(id));

/** Of files that were attached when the app ended: what named them may have gone out. */
export function noteMaybeInUse(ids: readonly Id[]) {
  for (const id of ids) perhapsInUse.add(String(id));
}

/** For requests that name `files`: those of a lost answer have to stay on the site. */
export const naming = <R>(files: unknown, request: Cancelable<R>): Cancelable<R> =>
  request.catch((error: unknown) => {
    if (!isRefusal(error)) noteMaybeInUse(filesIn(files));
    throw error;
  });

/** Texts that have gone out with files since the app began: without them the same text is another. */
const sentWithFiles = new Set<string>();

/**
 * What a text is looked for by when the app has ended meanwhile: its files have gone from the composer by then.
 */
const printWithoutFiles = (sent: Sent) =>
  filesIn(sent.files).length > 0 && lettersOf(sent.text) !== '' ? printOf(withoutFiles(sent)) : undefined;

/**
 * When the first try had no clear end, also because the app ended, it is looked up before the second goes out. `earlier`:
 * how many of the same the site has from before.
 */
function tryAgain<R>(sending: Sending<R>, earlier: (since: number) => number = () => 0): Cancelable<R> {
  const print = printOf(sending);
  const bare = printWithoutFiles(sending);
  const begun = underWay.has(print) || sentWithFiles.has(print) ? undefined : readOpen()[print];
  const noteAll = (time: number | undefined) => {
    note(print, time);
    sentWithFiles.delete(print);
    if (bare === undefined) return;
    note(bare, time);
    if (time === undefined) sentWithFiles.delete(bare);
    else sentWithFiles.add(bare);
  };
  const arrive = (record: R) => {
    noteAll(undefined);
    return record;
  };
  const settle = () => {
    const others = (underWay.get(print) ?? 0) - 1;
    if (others > 0) underWay.set(print, others);
    else underWay.delete(print);
  };
  const send = () => {
    noteAll(begun ?? Date.now());
    underWay.set(print, (underWay.get(print) ?? 0) + 1);
    return naming(sending.files, sending.send()).then(
      record => {
        settle();
        return arrive(record);
      },
      (error: unknown) => {
        settle();
        if (isRefusal(error)) noteAll(undefined);
        throw error;
      },
    );
  };
  if (begun === undefined || Date.now() - begun > longest) return send();
  const letters = lettersOf(sending.text);
  const refusedLook = (error: unknown): readonly Made<R>[] => {
    if (isFinalRefusal(error)) return [];
    throw error; // nobody knows what is there: a second try would guess
  };
  return sending
    .look()
    .catch(refusedLook)
    .then(made => {
      const same = madeBy(sending, begun, made).filter(each => lettersOf(each.text) === letters);
      const [newest] = same.toSorted(
        (one, other) =>
          Number(one.isSeen ?? false) - Number(other.isSeen ?? false) || timeOf(other) - timeOf(one),
      );
      const isRepeatable = filesIn(sending.files).length === 0; // a file goes out once
      const seen = isRepeatable ? same.filter(({ isSeen }) => isSeen).length : 0;
      if (!newest || same.length <= Math.max(earlier(beginningsOf(begun, sending.isDatedHere).here), seen))
        return send();
      return sending.adapt?.(newest.record)?.then(arrive) ?? arrive(newest.record);
    });
}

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
  if (Object.keys(readOpen()).length === 0) return [];
  return made.filter(({ place, text, files }) => {
    const sent = { state, kind, place, text };
    const print = printOf(sent);
    const whole = printOf({ ...sent, files }); // a file goes out once: nothing else can be meant
    const isWhole = whole !== print && !underWay.has(whole) && readOpen()[whole] !== undefined;
    const begun = isWhole || underWay.has(print) || sentWithFiles.has(print) ? undefined : readOpen()[print];
    if (begun !== undefined) {
      const since = beginningsOf(begun);
      const same = made.filter(
        other =>
          timeOf(other) > since.onSite &&
          printOf({ ...sent, place: other.place, text: other.text }) === print,
      );
      if (same.length <= countArrivals(sent, since.here)) return false;
    } else if (!isWhole) return false;
    note(print, undefined);
    if (isWhole) {
      note(whole, undefined);
      sentWithFiles.delete(print);
    }
    noteArrival(sent);
    return true;
  });
}

/** Sends what a member has written, and never twice because an answer was lost. */
export const sendOnce = <R>(sending: Sending<R>): Cancelable<R> =>
  tryAgain(sending, since => countArrivals(sending, since)).then(record => {
    noteArrival(sending);
    tellArrival(sending.text, [sending.files, sending.gif]);
    return record;
  });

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
