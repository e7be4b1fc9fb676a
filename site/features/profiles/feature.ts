/*
 * Serves member profiles: reading the groups of fields, storing answers, and adding, removing and
 * reordering entries in repeated groups. Answers arrive by field id or, for repeated entries, by
 * the id of the stored row, and store() sorts out which is meant before it checks and writes. Name
 * and member type go to the member's row and everything else to profileValues. The writing routes
 * answer with freshly built groups, so clients see what was really kept.
 */
import type { ProfileSetRecord, ProfileUpdateRecord } from '@/records/profile';

import { forbid, ids, number, refuse, text } from '../../core/manners';
import type { Ask, Feature, Fields } from '../../core/types';
import { kept } from '../../core/wording';
import { types } from '../members/present';
import type { MemberRow } from '../members/rows';
import { fieldOf, firstType, type GroupDefinition, groupOf, nameField, typeField } from './definitions';
import { entriesOf, showGroup, showGroups } from './present';
import type { Value } from './rows';
import { searchForm } from './search';
import { seed } from './seed';

/**
 * Gives the signed-in member, or ends the request where there is none.
 */
const owner = ({ me }: Ask): MemberRow => me ?? forbid();

/** Lists and records may come as JSON text. */
function valueIn(sent: unknown): Value {
  if (typeof sent !== 'string') return sent as Value;
  try {
    const read: unknown = JSON.parse(sent);
    // Only lists and records are unpacked. The text '42' parses to a number and 'null' to nothing,
    // so both stay the text that was sent.
    return typeof read === 'object' && read ? (read as Value) : sent;
  } catch {
    // Ordinary text is mostly not valid JSON and lands here, which is no error.
    return sent;
  }
}

/**
 * For these types an answer must be among the names offered.
 */
const listed = new Set<string>(['checkbox', 'multiselectbox', 'selectbox', 'radio']);

/** What the site has against a new value. */
function refusal(id: number, value: Value): string | undefined {
  const field = fieldOf(id);
  if (!field) return 'This field is no longer here.';
  if (field.isRequired && text(value).trim() === '') return `${field.name} is a required field.`;
  // A date's options are a record of years and some fields have none, so both give an empty list
  // here. Below, one value and several are checked alike, and empty values and '0' pass as no
  // choice.
  const names = Array.isArray(field.options) ? field.options.map(({ name }) => name) : [];
  if (
    listed.has(field.type) &&
    [value].flat().some(name => name && name !== '0' && !names.includes(String(name)))
  )
    return 'Cannot save XProfile data.';
  return field.type === 'number' && text(value) && Number.isNaN(Number(value))
    ? `${field.name} must be a number.`
    : undefined;
}

/** Stores what was sent of one field; the answer is what the site has against it. */
function store(ask: Ask, sentId: number, sent: Fields): string | undefined {
  const { db } = ask.site;
  const me = owner(ask);
  // The id may be that of a field or of a repeated entry. Rows count from 3,450,001, far above the
  // field ids, so the two can't be confused. An entry counts only if it is the member's own and
  // its place is above 0; otherwise the id is taken as a field's.
  const entry = db.profileValues.get(sentId);
  const isEntry = entry?.member === me.id && entry.place > 0;
  const field = isEntry ? entry.field : sentId;
  const isOnlyVisibility = sent.value === undefined && sent.visibility_level !== undefined;
  const value = isOnlyVisibility ? undefined : valueIn(sent.value ?? '');
  const problem = value !== undefined && refusal(field, value);
  if (problem) return problem;
  // A member type is sent as an option's id: 252 less 251 is 1, so the second key of types is
  // stored, as a list of one.
  if (field === nameField) db.members.change(me.id, { name: kept(text(value)) });
  else if (field === typeField)
    db.members.change(me.id, {
      types: Object.keys(types)
        .slice(number(value) - firstType)
        .slice(0, 1),
    });
  else {
    // A repeated entry is changed itself; for a plain field the member's first row is used, and if
    // there is none yet, one is added at place 0.
    const row = isEntry ? entry : entriesOf(ask, me.id, field)[0];
    const isPlain = typeof value === 'string' && fieldOf(field)?.type !== 'textarea';
    // Only what was sent goes into the change, so a new visibility leaves the value alone. A new
    // row takes its defaults first and the change over them.
    const change = {
      ...(value !== undefined && { value: isPlain ? kept(value) : value }),
      ...(sent.visibility_level !== undefined && { visibility: text(sent.visibility_level) }),
    };
    if (row) db.profileValues.change(row.id, change);
    else
      db.profileValues.add({
        member: me.id,
        field,
        place: 0,
        value: '',
        visibility: 'public',
        ...change,
      });
  }
  return undefined;
}

/** Each field is judged by itself: one that is refused keeps none of the others back. */
function update(ask: Ask): ProfileUpdateRecord {
  const problems: Record<string, { message: string }> = {};
  // Object.values takes both a list of fields and a record of them.
  for (const sent of Object.values((ask.body.fields ?? {}) as Fields) as Fields[]) {
    const id = number(sent.field_id);
    const message = store(ask, id, sent);
    if (message) problems[id] = { message };
  }
  // The groups are built after all fields were handled, so they show the new values. updated is
  // true, or else the messages by the id that was sent.
  return {
    data: showGroups(ask, owner(ask)),
    updated: Object.keys(problems).length > 0 ? problems : true,
  };
}

/**
 * An unknown group and one that isn't repeated get the same 404, so callers can rely on a repeated
 * group.
 */
const repeated = (ask: Ask): GroupDefinition => {
  const group = groupOf(ask.params.group);
  return group?.isRepeated ? group : refuse(404, 'bp_rest_invalid_id', 'Invalid field group.');
};

const answer = (ask: Ask): ProfileSetRecord => ({ data: showGroup(ask, owner(ask), repeated(ask)) });

function addEntry(ask: Ask) {
  const me = owner(ask);
  const { fields } = repeated(ask);
  // Every field of the group gets a row at the same place, one past the highest in use: after
  // places 1 and 2 comes 3. The 0 makes the first entry 1, and store() knows repeated entries by a
  // place above 0.
  const last = Math.max(
    0,
    ...fields.flatMap(({ id }) => entriesOf(ask, me.id, id).map(({ place }) => place)),
  );
  for (const { id: field } of fields)
    ask.site.db.profileValues.add({ member: me.id, field, place: last + 1, value: '', visibility: 'public' });
  return answer(ask);
}

function removeEntries(ask: Ask) {
  const { db } = ask.site;
  // Ids that are unknown or belong to another member are passed over without an error.
  for (const id of ids(ask.body.fields))
    if (db.profileValues.get(id)?.member === owner(ask).id) db.profileValues.remove(id);
  return answer(ask);
}

/** By place, from 1: the entries that now stand there, with their values. */
function order(ask: Ask) {
  const { db } = ask.site;
  // Places hold row ids, which hold values: { "2": { "3450001": "Baker" } } moves that row to
  // place 2 and stores Baker. Keys are text, hence Number(place).
  const places = (ask.body.fields ?? {}) as Readonly<Record<string, Fields>>;
  for (const [place, entries] of Object.entries(places))
    for (const [id, value] of Object.entries(entries))
      if (db.profileValues.get(id)?.member === owner(ask).id)
        db.profileValues.change(id, { place: Number(place), value: valueIn(value) });
  return answer(ask);
}

export const feature: Feature = {
  name: 'profiles',
  firstIds: { profileValues: 3_450_001 },
  after: ['members'],
  seed,
  routes(on) {
    const path = 'fenwix/v1/xprofile';
    on.get(`${path}/groups`, 'anyone', ask => {
      // Without user_id the member's own profile is meant, so a guest has to name someone.
      const member = ask.query.user_id ? ask.site.db.members.must(ask.query.user_id) : owner(ask);
      return showGroups(ask, member);
    });
    on.get(`${path}/search`, 'anyone', searchForm);
    on.post(`${path}/update`, 'member', update);
    on.post(`${path}/repeater/:group`, 'member', addEntry);
    on.delete(`${path}/repeater/:group`, 'member', removeEntries);
    on.post(`${path}/repeater/order/:group`, 'member', order);
  },
};
