import { onSessionEnd } from '@/api/session';
import { lettersOf } from '@/common/sameLetters';
import { readKept, StorageManager } from '@/config/storage';

import { filesIn, longestError, printOf, type Sent, withoutFiles } from './matching';

const openKey = 'sending';
const arrivalsKey = 'sent,';
export const longest = 7 * 24 * 60 * 60 * 1000; // ms; later nobody takes a text for a second try

type Open = Readonly<Record<string, number>>; // when each was first sent, by its print
const readOpen = () => readKept<Open>(StorageManager.storage, openKey, {});

/** Whether the end of any try is open. */
export const isAnyOpen = () => Object.keys(readOpen()).length > 0;

/** The prints are kept, not the texts. */
function note(print: string, time: number | undefined) {
  const { [print]: _before, ...others } = readOpen();
  const recent = Object.entries(others).filter(([, sent]) => Date.now() - sent < longest);
  const open = Object.fromEntries(time === undefined ? recent : [...recent, [print, time] as const]);
  if (Object.keys(open).length > 0) StorageManager.storage.set(openKey, JSON.stringify(open));
  else StorageManager.storage.remove(openKey);
}

const underWay = new Map<string, number>(); // two of the same text may go out side by side

/** Texts that have gone out with files since the app began: without them the same text is another. */
const sentWithFiles = new Set<string>();

/** When something was first sent whose end nobody knows. */
export const firstTryOf = (print: string): number | undefined =>
  underWay.has(print) || sentWithFiles.has(print) ? undefined : readOpen()[print];

/** Its end is known by now. */
export function close(print: string) {
  note(print, undefined);
  sentWithFiles.delete(print);
}

/** By what a text is looked for when the app has ended meanwhile: its files have gone from the composer by then. */
const printWithoutFiles = (sent: Sent) =>
  filesIn(sent.files).length > 0 && lettersOf(sent.text) !== '' ? printOf(withoutFiles(sent)) : undefined;

/** What the journal has of this text, from before this try. */
export function entryOf(sent: Sent) {
  const print = printOf(sent);
  const bare = printWithoutFiles(sent);
  const begun = firstTryOf(print);
  const settle = () => {
    close(print);
    if (bare !== undefined) close(bare);
  };
  return {
    begun,
    settle,
    /** Notes one more try. Its end is told by what comes back. */
    begin() {
      const since = begun ?? Date.now();
      note(print, since);
      sentWithFiles.delete(print);
      if (bare !== undefined) {
        note(bare, since);
        sentWithFiles.add(bare);
      }
      underWay.set(print, (underWay.get(print) ?? 0) + 1);
      const leave = () => {
        const others = (underWay.get(print) ?? 0) - 1;
        if (others > 0) underWay.set(print, others);
        else underWay.delete(print);
      };
      const forget = onSessionEnd(leave); // from then on no answer comes
      return (isKnown: boolean) => {
        forget();
        leave();
        if (isKnown) settle();
      };
    },
  };
}

const arrivalsOf = (sent: Sent) => arrivalsKey + printOf(withoutFiles(sent));

/** When the site answered, each under the print of its words: a full phone has room for short notes only. */
const readArrivals = (key: string) => readKept<readonly number[]>(StorageManager.storage, key, []);

/** Members say "Yes" more than once: what has arrived before is no sign of a later one. */
export function noteArrival(sent: Sent) {
  const { storage } = StorageManager;
  const own = arrivalsOf(sent);
  const isRecent = (time: number) => Date.now() - time < longest + longestError;
  storage.set(own, JSON.stringify([...readArrivals(own).filter(isRecent), Date.now()]));
  for (const key of storage.keys())
    if (key.startsWith(arrivalsKey) && !readArrivals(key).some(isRecent)) storage.remove(key);
}

export const countArrivals = (sent: Sent, since: number) =>
  readArrivals(arrivalsOf(sent)).filter(time => time > since).length;
