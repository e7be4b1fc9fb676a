/*
 * Describes the member search form and decides which members match what was filled in. The form is
 * made from the profile definitions, and each field is sent back under the code field_ and its id,
 * which isFound reads to pick the right comparison. A member has to match all fields that were
 * filled in, while within a list of choices one in common is enough.
 */
import type { SignupFieldRecord } from '@/records/auth';
import type { MemberSearchFormRecord, ProfileOptionRecord } from '@/records/profile';

import { finds, number, text } from '../../core/manners';
import type { Ask, Fields } from '../../core/types';
import type { MemberRow } from '../members/rows';
import { fieldOf } from './definitions';
import { entriesOf } from './present';

const formId = 77;
/**
 * The form shows them in this order.
 */
const asked = [26, 23, 41, 42, 43, 44, 39]; // fields that members can be found by
const displays: Record<string, SignupFieldRecord['display']> = { datebox: 'date_range', number: 'range' };

export const searchForm = (): MemberSearchFormRecord => ({
  id: formId,
  fields: [
    { code: 'heading_label', value: 'Who are you looking for?' },
    ...asked.flatMap((id): SignupFieldRecord[] => {
      const field = fieldOf(id);
      if (!field) return [];
      // Fields without options get an empty text instead of a list. A list of choices is copied,
      // with the name as value where an option has none.
      const { type, name, options = '' } = field;
      const choices = Array.isArray(options)
        ? options.map((option: ProfileOptionRecord) => ({
            ...option,
            value: option.value ?? option.name,
            is_default_option: false,
          }))
        : options;
      // Types without an entry in displays leave display undefined.
      return [{ code: `field_${id}`, type, label: name, options: choices, display: displays[type] }];
    }),
  ],
});

const dayOf = (parts: unknown): string => {
  const { year, month, day } = (parts ?? {}) as Fields;
  // Day, month and year are joined to a text like '1 May 1980 UTC', so the month may come as a
  // name. Missing or unreadable parts give an empty text, which fits() takes as no limit.
  const at = new Date(`${text(day)} ${text(month)} ${text(year)} UTC`);
  return year && !Number.isNaN(at.getTime()) ? at.toISOString().slice(0, 10) : '';
};

function fits(type: string, value: unknown, wanted: unknown): boolean {
  // A field left empty in the form rules nobody out.
  if (wanted === undefined || wanted === '') return true;
  const { min, max } = wanted as Fields;
  if (type === 'datebox') {
    const [date, from, to] = [text(value).slice(0, 10), dayOf(min), dayOf(max)];
    // Dates written as year, month and day sort as text just as they do in time, so no parsing is
    // needed. Both ends are included, and a member without a date is not found once a range is
    // asked for.
    return date !== '' && (!from || date >= from) && (!to || date <= to);
  }
  if (type === 'number')
    return value !== undefined && number(value) >= number(min) && number(value) <= number(max, Infinity);
  if (type === 'socialnetworks')
    return Object.entries(wanted as Fields).every(([network, link]) =>
      finds(link, text(((value ?? {}) as Fields)[network])),
    );
  // One choice and several are both made into lists, so a select box and check boxes are compared
  // alike: ['Garden', 'Boats'] fits a search for ['Boats', 'Choir'].
  const own = Array.isArray(value) ? value.map(text) : [text(value)];
  const chosen = Array.isArray(wanted) ? wanted.map(text) : [text(wanted)];
  return chosen.some(each => own.includes(each));
}

/** Whether a member's answers are what the search form asks for. */
export function isFound(ask: Ask, { id: member }: MemberRow): boolean {
  const search = ask.query.bp_ps_search as Fields | undefined;
  // Without a search, or with one that isn't a record, every member is found.
  if (!search || typeof search !== 'object') return true;
  return Object.entries(search).every(([code, wanted]) => {
    // 'field_26' gives 26. Any other code gives NaN, for which there is no field, so it is passed
    // over and doesn't rule the member out.
    const id = Number(/^field_(\d+)$/.exec(code)?.[1]);
    const type = fieldOf(id)?.type;
    return !type || fits(type, entriesOf(ask, member, id)[0]?.value, wanted);
  });
}
