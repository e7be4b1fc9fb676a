import { sha256 } from '@noble/hashes/sha2.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';

import { getSiteClock } from '@/api/siteClock';
import { utcTime } from '@/common/dates';
import { type Id, isSameId } from '@/common/records';
import { lettersOf } from '@/common/sameLetters';

import { getOwnId } from '../ownId';
import type { RootState } from '../state';

/** What goes out, as far as it is known again by it. */
export interface Sent {
  state: Parameters<typeof getOwnId>[0] & Pick<RootState, 'config'>;
  kind: string;
  place: unknown; // where it goes, whom it answers and who gets it: the same text may be meant for another
  files?: unknown; // ids of what goes along
  gif?: string; // its address: sites keep a copy under another, so that it tells only of what has no words
  text: string;
  isDatedHere?: boolean; // sites take over the time at which the phone says it was written
}

/** Something that the first try may have made, as the site lists it. */
export interface Made<R> {
  author: Id | undefined; // the member's id
  place: unknown; // as `Sent` names it
  files?: unknown; // ids, as far as the site tells
  text: string | undefined;
  date: string | undefined; // without a zone it is UTC
  record: R;
  isSeen?: boolean; // by the member, before they wrote what is sent now
}

export const longestError = 60 * 60 * 1000; // ms between phone and site

export const timeOf = ({ date }: { date: string | undefined }) => (date === undefined ? 0 : utcTime(date));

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

export const holdsSame = (whole: string, part: string) => lettersOf(whole).includes(lettersOf(part));

/** The same for each try of the same; it doesn't tell the text. */
export function printOf({ state, kind, place, files, gif, text }: Sent) {
  const letters = lettersOf(text);
  const attached = filesIn([files, letters === '' ? gif : undefined]).join();
  const all = JSON.stringify(
    [state.config.server_url, getOwnId(state), kind, place, attached, letters],
    idsAsTexts,
  );
  return btoa(String.fromCharCode(...sha256(utf8ToBytes(all))));
}

export const withoutFiles = (sent: Sent): Sent => ({ ...sent, files: undefined, gif: undefined });

/** From when on something may come from a try that was begun then: by the phone's clock, and by the dates of the site. */
export function beginningsOf(begun: number, isDatedHere = false) {
  const { ahead, error } = isDatedHere ? { ahead: 0, error: longestError } : getSiteClock();
  return { here: begun - error, onSite: begun - error + ahead };
}

/** Nothing that stands before it comes from a try that was begun then, whichever clock has dated it. */
export function earliestOf(begun: number): number {
  const { here, onSite } = beginningsOf(begun);
  return Math.min(here, onSite);
}

type Tried = Pick<Sent, 'state' | 'place' | 'files' | 'isDatedHere'>;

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
