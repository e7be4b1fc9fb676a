/*
 * Patches the answer to a report into a map of records, for forums and topics alike. The caller
 * names the `item_type` it accepts and the key under which the answer embeds the record.
 */
import type { Map } from 'immutable';

import type { Id } from '@/common/records';
import type { Flag } from '@/records/common';

interface Flags {
  id: Id;
  can_report?: boolean;
  reported?: boolean;
}

/** How the site answers to a report. */
export interface ReportAnswer {
  item_type?: string;
  item_id?: Id;
  hide_sitewide?: Flag;
  _embedded?: Readonly<Partial<Record<string, readonly Flags[]>>>;
}

/** Marks what has been reported, where it is known. */
export function withReport<R extends object>(
  byId: Map<string, R>,
  answer: ReportAnswer | undefined,
  itemType: string,
  embeddedAs: string,
): Map<string, R> {
  // The same action reaches several caches, and this keeps each to its own kind of item.
  if (answer?.item_type !== itemType) return byId;
  const [embedded] = answer._embedded?.[embeddedAs] ?? [];
  // A missing id becomes the text 'undefined', which matches no numeric id, so the map stays as it
  // is.
  const id = String(answer.hide_sitewide ? answer.item_id : embedded?.id);
  const record = byId.get(id);
  if (!record) return byId;
  // With `hide_sitewide` only `reported` is set and the old `can_report` stays; otherwise both
  // flags come from the embedded record.
  const flags = answer.hide_sitewide
    ? { reported: true }
    : { can_report: embedded?.can_report, reported: embedded?.reported };
  return byId.set(id, { ...record, ...flags });
}
