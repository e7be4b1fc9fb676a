import { sha256 } from '@noble/hashes/sha2.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';

import type { Cancelable } from '@/api/cancelable';
import { utcTime } from '@/common/dates';
import { decodeHtmlEntities, stripHTMLTags } from '@/common/text';
import { StorageManager } from '@/config/storage';

import type { RootState } from './state';

/** Something the member has made, as the site lists it. */
interface Made<R> {
  text: string | undefined;
  date: string | undefined; // without a zone it is UTC
  record: R;
}

interface Sending<R> {
  state: Pick<RootState, 'auth' | 'config'>;
  kind: string;
  place?: unknown; // where it goes: the same text may be meant for another
  text: string; // by which it is known again
  send(): Cancelable<R>;
  /** What the member has made there last. */
  look(): Cancelable<readonly Made<R>[]>;
}

const storageKey = 'sending';
const longest = 24 * 60 * 60 * 1000; // ms; later nobody takes a text for a second try
const clockError = 60 * 60 * 1000; // ms between phone and site

type Open = Readonly<Record<string, number>>; // when each was first sent, by its print
const readOpen = (): Open => JSON.parse(StorageManager.storage.get(storageKey) ?? '{}') as Open;

/** The prints are kept, not the texts. */
function note(print: string, time: number | undefined) {
  const { [print]: _before, ...others } = readOpen();
  const recent = Object.entries(others).filter(([, sent]) => Date.now() - sent < longest);
  const open = Object.fromEntries(time === undefined ? recent : [...recent, [print, time] as const]);
  if (Object.keys(open).length > 0) StorageManager.storage.set(storageKey, JSON.stringify(open));
  else StorageManager.storage.remove(storageKey);
}

/** Sites put links, paragraphs and blanks of their own into a text. */
const lettersOf = (text = '') => decodeHtmlEntities(stripHTMLTags(text)).replace(/\s/g, '');

function printOf({ state: { auth, config }, kind, place, text }: Omit<Sending<unknown>, 'send' | 'look'>) {
  const all = JSON.stringify([config.server_url, auth.user?.user_id, kind, place, lettersOf(text)]);
  return btoa(String.fromCharCode(...sha256(utf8ToBytes(all))));
}

export const holdsSame = (whole: string, part: string) => lettersOf(whole).includes(lettersOf(part));

const underWay = new Map<string, number>(); // two of the same text may go out side by side

type Listener = (text: string) => void;
const listeners = new Set<Listener>();

/** Hears of every text that the site has taken, wherever its writer is by then. */
export const onArrival = (listener: Listener) => void listeners.add(listener);
export function tellArrival(text: string) {
  for (const tell of listeners) tell(text);
}

/** The site has answered that it doesn't want it. Anything else, a proxy's page too, may hide that it was taken. */
const isRefusal = (error: unknown) => {
  const { data } = (error ?? {}) as { data?: { status?: unknown } | null };
  return Number(data?.status) >= 400 && Number(data?.status) < 500;
};

/**
 * Sends what a member has written, and never twice: when the first try had no clear end, also because the app ended, it
 * is looked up on the site before the same text goes out again.
 */
export function sendOnce<R>(sending: Sending<R>): Cancelable<R> {
  const print = printOf(sending);
  const begun = underWay.has(print) ? undefined : readOpen()[print];
  const arrive = (record: R) => {
    note(print, undefined);
    tellArrival(sending.text);
    return record;
  };
  const settle = () => {
    const others = (underWay.get(print) ?? 0) - 1;
    if (others > 0) underWay.set(print, others);
    else underWay.delete(print);
  };
  const send = () => {
    note(print, begun ?? Date.now());
    underWay.set(print, (underWay.get(print) ?? 0) + 1);
    return sending.send().then(
      record => {
        settle();
        return arrive(record);
      },
      (error: unknown) => {
        settle();
        if (isRefusal(error)) note(print, undefined);
        throw error;
      },
    );
  };
  if (begun === undefined || Date.now() - begun > longest) return send();
  const letters = lettersOf(sending.text);
  const isIt = ({ text, date }: Made<R>) =>
    date !== undefined && utcTime(date) > begun - clockError && lettersOf(text) === letters;
  const refusedLook = (error: unknown): readonly Made<R>[] => {
    if (isRefusal(error)) return [];
    throw error;
  };
  return sending
    .look()
    .catch(refusedLook)
    .then(made => {
      const arrived = made.find(isIt);
      return arrived ? arrive(arrived.record) : send();
    });
}
