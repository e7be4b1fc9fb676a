/*
 * Builds the profile groups that the API sends, for one owner and as one viewer may see them. Each
 * field's rows are read in order of place, filtered by visibility, and turned into a raw, a
 * rendered and an unserialized form. Name and member type come from the owner's row and take
 * precedence over stored values. Field definitions lead, so a field without an answer still
 * appears, with an empty value.
 */
import type { ProfileFieldRecord, ProfileGroupRecord, ProfileValueRecord } from '@/records/profile';

import type { Ask } from '../../core/types';
import { reworded, slashed } from '../../core/wording';
import { types } from '../members/present';
import type { MemberRow } from '../members/rows';
import { areFriends } from '../members/rules';
import {
  type FieldDefinition,
  firstType,
  type GroupDefinition,
  groups,
  nameField,
  typeField,
} from './definitions';
import type { ProfileValueRow, Value } from './rows';

/**
 * Only the first ten characters count, and both parsing and printing use UTC, or the day could
 * shift with the server's time zone. '1980-05-01 00:00:00' becomes '1 May 1980'.
 */
const day = (value: string) =>
  new Date(`${value.slice(0, 10)}T00:00:00Z`).toLocaleDateString('en-GB', {
    timeZone: 'UTC',
    day: 'numeric',
    month: 'long',
    year: 'numeric',
  });

function rendered({ type }: FieldDefinition, value: Value): string {
  // Lists and records both become one paragraph for each value; the keys of a record are not
  // shown.
  if (typeof value !== 'string')
    return Object.values(value)
      .map(each => `<p>${each}</p>`)
      .join('');
  // Must come before the date below, since an empty text would print as an invalid date.
  if (value === '') return '';
  if (type === 'textarea') return value;
  // The value is an option's id as text: '252' less 251 is 1, the second type. An id without a
  // type gives an empty paragraph.
  if (type === 'membertypes') return `<p>${Object.values(types)[Number(value) - firstType]?.name ?? ''}</p>`;
  return `<p>${type === 'datebox' ? day(value) : value}</p>`;
}

const valueOf = (field: FieldDefinition, value: Value = ''): ProfileValueRecord => ({
  raw: typeof value === 'string' ? slashed(value) : JSON.stringify(value),
  rendered: reworded(rendered(field, value)),
  unserialized: typeof value === 'string' ? [value].filter(Boolean).map(slashed) : (value as string[]),
});

/** Name and type are kept with the member. */
function fixedValue({ id }: FieldDefinition, owner: MemberRow): Value | undefined {
  if (id === nameField) return owner.name;
  // A member without a type gives -1 here and then an empty text, not undefined, because undefined
  // would send the caller on to the stored rows.
  const at = Object.keys(types).indexOf(owner.types[0] ?? '');
  return id === typeField ? (at < 0 ? '' : String(firstType + at)) : undefined;
}

/**
 * No row means nothing to hide. The owner and admins see everything; 'friends' and 'loggedin' need
 * a signed-in viewer, 'adminsonly' shuts out the rest, and any other setting counts as public.
 */
const isSeen = ({ site, me }: Ask, row: ProfileValueRow | undefined, owner: number): boolean => {
  if (!row || me?.id === owner || me?.role === 'admin') return true;
  if (row.visibility === 'friends') return me !== undefined && areFriends(site, me.id, owner);
  return row.visibility === 'loggedin' ? me !== undefined : row.visibility !== 'adminsonly';
};

/**
 * The lowest place comes first. Callers take [0] as the answer of a field that isn't repeated.
 */
export const entriesOf = ({ site }: Ask, owner: number, field: number): ProfileValueRow[] =>
  site.db.profileValues
    .by('member', owner)
    .filter(row => row.field === field)
    .sort((one, other) => one.place - other.place);

export function showGroup(ask: Ask, owner: MemberRow, group: GroupDefinition): ProfileGroupRecord {
  const showField = (field: FieldDefinition): ProfileFieldRecord => {
    // Filtered before anything is read from the rows, so a hidden answer reaches neither value nor
    // repeater_data, and its visibility shows as 'public', like that of a field never answered.
    const entries = entriesOf(ask, owner.id, field.id).filter(row => isSeen(ask, row, owner.id));
    const value = fixedValue(field, owner) ?? entries[0]?.value;
    return {
      id: field.id,
      type: field.type,
      name: field.name,
      alternate_name: '',
      description: { rendered: field.help ? `<p>${field.help}</p>` : '' },
      is_required: field.isRequired ?? false,
      can_delete: 1,
      allow_custom_visibility: field.isRequired ? 'disabled' : 'allowed',
      visibility_level: entries[0]?.visibility ?? 'public',
      options: field.options ?? [],
      data: { value: valueOf(field, value) },
      ...(group.isRepeated && {
        repeater_data: entries.map(row => ({
          id: row.id,
          value: valueOf(field, row.value),
          visibility_level: row.visibility,
        })),
      }),
    };
  };
  return {
    id: group.id,
    name: group.name,
    repeater_enabled: group.isRepeated ?? false,
    fields: group.fields.map(showField),
  };
}

export const showGroups = (ask: Ask, owner: MemberRow): ProfileGroupRecord[] =>
  groups.map(group => showGroup(ask, owner, group));
