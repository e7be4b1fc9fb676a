/*
 * Checks the pure helpers beneath the editing form, without rendering a screen or reaching a
 * server. The cases follow a field's value along its way: from the record into starting values and
 * inputs, through a change of one input, through merging with another phone's save, and out into
 * the parts of the request. The last one covers changes that are picked up again after a restart.
 * Fields come from one small factory, so a case spells out just what matters to it.
 */
import type { ProfileFieldRecord } from '@/records/profile';
import { noteCorrection } from '@/store/ownCorrections';
import type { RootState } from '@/store/state';

import {
  asJson,
  asParts,
  hasChanges,
  recorded,
  saveForm,
  startingValues,
  withChanges,
  withOthersChoices,
} from './editValues';
import { inputsOf, toStoredDay, valueAfter } from './fieldForm';
import { begunWith, stillOpen } from './useBegunChanges';

/**
 * The place in this list counts: input `7[0]` is Garden and `7[1]` is Boats. Name and value differ
 * so that a case shows which of the two a type keeps.
 */
const options = [
  { id: 1, name: 'Garden', value: 'g' },
  { id: 2, name: 'Boats', value: 'b' },
];
const field = (type: string, more: Partial<ProfileFieldRecord> = {}) =>
  ({ id: 7, name: 'Field', type, options, ...more }) as ProfileFieldRecord;

// Each row gives the type, the value before, the changed input with its new content, and the value
// after. In the first, key 0 finds Garden, which goes behind the Boats already held. An emptied
// select box becomes '0', while a member type becomes undefined.
test.each([
  ['a ticked box joins at the end', 'checkbox', ['Boats'], ['7[0]', 'Garden'], ['Boats', 'Garden']],
  ['the last box goes', 'checkbox', ['Boats'], ['7[1]', undefined], []],
  ['a list in the order of its options', 'multiselectbox', [], ['7', [undefined, 'Boats']], ['Boats']],
  [
    'other networks keep their links',
    'socialnetworks',
    { g: 'one' },
    ['7[b]', 'two'],
    { g: 'one', b: 'two' },
  ],
  ['the empty entry of a list', 'selectbox', 'Boats', ['7', undefined], '0'],
  ['no member type', 'membertypes', '2', ['7', undefined], undefined],
] as const)('%s', (_case, type, before, change, after) => {
  expect(valueAfter(field(type), before, change)).toEqual(after);
});

test('fields start from what the site holds, and changes outlive its next answer', () => {
  const many = field('checkbox', {
    data: { value: { unserialized: ['Boats'] } },
    visibility_level: 'friends',
  });
  const group = { fields: [many, field('textbox', { id: 8, data: { value: { raw: 'old' } } })] };
  const start = startingValues(group);
  expect(start[7]).toEqual({ value: ['Boats'], visibility: 'friends' });
  // There is one input for each option, ticked or not, because a later change finds its option by
  // that index.
  expect(inputsOf(many, start[7]?.value)).toEqual([
    ['7[0]', undefined],
    ['7[1]', 'Boats'],
  ]);
  expect(withChanges(start, { 8: { value: 'typed' } })[8]?.value).toBe('typed');
  // Setting a value equal to the starting one is no change, but an explicit undefined in place of
  // 'old' is.
  expect(hasChanges(start, { 7: { value: ['Boats'] }, 8: { value: 'old' } })).toBe(false);
  for (const change of [{ value: undefined }, { visibility: 'public' }])
    expect(hasChanges(start, { 8: change })).toBe(true);
});

// Columns: what both phones began with, what the site has now, what this phone holds, what is
// sent. Here Garden was unticked and Boats ticked while Choir came from elsewhere, so Choir and
// Boats remain. A plain text can't be merged, so this phone's wins.
test.each([
  ['ticks', ['Garden'], ['Garden', 'Choir'], ['Boats'], ['Choir', 'Boats']],
  ['links', { a: 'one', b: 'two' }, { a: 'one', b: 'new' }, { a: 'mine', b: 'two' }, { a: 'mine', b: 'new' }],
  ['a text', 'old', 'newer', 'mine', 'mine'],
] as const)('%s of another phone stay beside those of this one', (_case, start, now, mine, sent) => {
  const merged = withOthersChoices({ 7: { value: mine } }, { 7: { value: start } }, { 7: { value: now } });
  expect(merged[7]?.value).toEqual(sent);
});

// Texts lose their backslashes and entities for editing. A radio's choice keeps them, since it has
// to match the option's name as the site spells it.
test('texts come back as they were written, and choices as the site names them', () => {
  const kept = [
    ['textbox', "O\\'Kafor &lt;8 m &amp; <b>more</b>"],
    ['textarea', "It\\'s 3x4 -\r\n\r\n<b>really</b>..."],
    ['radio', "Côte d\\'Ivoire &amp; co"],
  ] as const;
  const fields = kept.map(([type, raw], id) => field(type, { id, data: { value: { raw } } }));
  const start = startingValues({ fields });
  expect(Object.values(start).map(({ value }) => value)).toEqual([
    "O'Kafor <8 m & <b>more</b>",
    "<div>It's 3x4 -</div><div><br></div><div><b>really</b>...</div>",
    "Côte d\\'Ivoire &amp; co",
  ]);
  const { form } = saveForm(start, { id: 3, fields }, asParts);
  expect(form.flatMap(part => (part.name.endsWith('[value]') && 'value' in part ? part.value : []))).toEqual([
    "O'Kafor &lt;8 m & <b>more</b>",
    "<p>It's 3x4 -</p>\n<p>&nbsp;</p>\n<p><b>really</b>...</p>",
    "Côte d\\'Ivoire &amp; co",
  ]);
});

// Field 12 is written first here but comes out last, as objects list integer keys in ascending
// order. An emptied optional field (9) sends an empty value; an emptied required one (10) sends no
// value at all.
test('a save names the changed fields in order, and an emptied field clears unless it must be filled', () => {
  const changes = {
    12: { value: ['b', 'a'] },
    9: { value: recorded('', false), visibility: 'adminsonly' },
    10: { value: recorded('', true) },
    11: { value: [] },
  };
  const parts = (encode: typeof asParts) =>
    saveForm(changes, { id: 3, fields: [] }, encode).form.map(
      part => `${part.name}=${'value' in part ? part.value : ''}`,
    );
  expect(parts(asParts)).toEqual([
    'fields[0][field_id]=9',
    'fields[0][group_id]=3',
    'fields[0][value]=',
    'fields[0][visibility_level]=adminsonly',
    'fields[1][field_id]=10',
    'fields[1][group_id]=3',
    'fields[2][field_id]=11',
    'fields[2][group_id]=3',
    'fields[2][value]=',
    'fields[3][field_id]=12',
    'fields[3][group_id]=3',
    'fields[3][value][]=b',
    'fields[3][value][]=a',
  ]);
  // As JSON the list travels in one part and sorted, where the other encoding repeats `[value][]`
  // in the order chosen.
  expect(parts(asJson).at(-1)).toBe('fields[3][value]=["a","b"]');
});

// The slashed form is read day first: 01/03 is the first of March, not the third of January.
test.each([
  ['01 March 2016', '2016-03-01 00:00:00'],
  ['01/03/2016', '2016-03-01 00:00:00'],
  ['2016-03-01 00:00:00', '2016-03-01 00:00:00'],
])('%s is kept as the day that was chosen', (shown, stored) => {
  expect(toStoredDay(shown)).toBe(stored);
});

// Fields 7 and 8 were never edited, so `begunOn` must leave them out. Once the site has Skipper
// instead of Sailor, the edit Cook is dropped, while May stays because its Maya is unchanged.
test('changes that come back after a restart leave alone what has been changed elsewhere since', () => {
  const [before, after] = ['Sailor', 'Skipper'].map(value => ({ 1: { 5: { value }, 6: { value: 'Maya' } } }));
  const now = { 1: { ...before?.[1], 7: { value: 'not touched' } }, 2: { 8: { value: 'neither' } } };
  const begun = begunWith({ 1: { 5: { value: 'Cook' }, 6: { value: 'May' } } }, now);
  expect(begun.begunOn).toEqual(before);
  const state = { config: {}, auth: {}, user: {} } as RootState;
  expect(stillOpen(begun, before ?? {}, state)).toEqual(begun.changes);
  expect(stillOpen(begun, after ?? {}, state)).toEqual({ 1: { 6: { value: 'May' } } });
  noteCorrection(state, 'Sailor', 'Skipper'); // sent from here, and its answer got lost
  // With the correction noted, Skipper counts as this phone's own text, so Cook continues it and
  // stays open.
  expect(stillOpen(begun, after ?? {}, state)).toEqual(begun.changes);
});
