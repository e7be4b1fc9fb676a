/*
 * Checks how field records become form fields, how typed values become the parts sent to the site,
 * and which fields a profile type brings with it. The main table runs each record through the real
 * chain: view model, default values, host form, then getFormData. The other tests call single
 * steps of that chain directly.
 */
import { getDefaultValues } from '@/kits/forms/fields/defaultValues';
import { formFieldToViewModel, optionsOf, valueOfChoice } from '@/kits/forms/fields/formField';
import { createHostForm } from '@/kits/forms/fields/hostForm';
import type { SignupFieldRecord } from '@/records/auth';

import { getFormData } from './getFormData';
import { getFieldsForProfileType, getStartingProfileType, rulesOf } from './visibleFields';

/**
 * Red and Blue have no value, so their names are sent; Green sends g. Green alone carries the mark
 * of a default, which is why rows with nothing typed still expect g.
 */
const colours = [{ name: 'Red' }, { name: 'Green', value: 'g', is_default_option: '' }, { name: 'Blue' }];
/**
 * The extra properties are spread last, so a row can replace the id, the type or the label.
 */
const field = (type: string, more: Partial<SignupFieldRecord> = {}) =>
  formFieldToViewModel({ id: 'hue', type, label: 'Colour', member_type: [], ...more });

// Each row holds a name, a record, what is typed over the defaults, and the parts expected. For
// ticked boxes, Green is on by default and Blue is typed at index 2, giving hue[]=g and
// hue[]=Blue. Both dates, one in words and one in digits with the day first, must give the same
// three parts.
test.each<[string, Partial<SignupFieldRecord>, Record<string, unknown>, string[]]>([
  ['a text', { type: 'textbox' }, { hue: 'red' }, ['hue=red']],
  ['an untouched text', { type: 'textbox' }, {}, []],
  ['ticked boxes', { type: 'checkbox', options: colours }, { 'hue[2]': 'Blue' }, ['hue[]=g', 'hue[]=Blue']],
  ['a default unticked', { type: 'checkbox', options: colours }, { 'hue[1]': undefined }, []],
  ['a single box', { type: 'checkbox', options: '' }, {}, ['hue=0']],
  ['several of a list', { type: 'multiselectbox', options: colours }, {}, ['hue[]=g']],
  ['the default of a list', { type: 'selectbox', options: colours }, {}, ['hue=g']],
  ['"0" marks no default', { type: 'radio', options: [{ name: 'A', is_default_option: '0' }] }, {}, []],
  ['networks', { type: 'socialnetworks' }, { 'hue[x]': '@me' }, ['hue[x]=@me']],
  [
    'a date',
    { type: 'datebox' },
    { hue: '05 March 1990' },
    ['hue_day=05', 'hue_month=March', 'hue_year=1990'],
  ],
  [
    'a date in Arabic',
    { type: 'datebox' },
    { hue: '05/03/1990' },
    ['hue_day=05', 'hue_month=March', 'hue_year=1990'],
  ],
])('%s goes to the site as it reads it', (_name, record, typed, expected) => {
  const shown = field(record.type ?? '', record);
  const form = createHostForm();
  // Defaults go in before the typed values, so that typing undefined can untick a box that was on
  // at first.
  form.setInitial(getDefaultValues(shown));
  Object.entries(typed).forEach(([name, value]) => form.setValue(name, value));
  const { data } = getFormData(form.getValues(['hue']), [shown]);
  // Not every kind of part has a value, so it is looked for first; a part without one would read
  // as false and fail the comparison.
  expect(data.form.map(part => `${part.name}=${'value' in part && part.value}`)).toEqual(expected);
});

test('each of several dates goes out in parts', () => {
  // Two dates in one form: each keeps its own id as prefix, so six distinct names go out.
  const fields = ['born', 'since'].map(id => field('datebox', { id }));
  const { data } = getFormData({ born: '05 March 1990', since: '01 May 2020' }, fields);
  expect(data.form.map(({ name }) => name)).toEqual(
    ['born', 'since'].flatMap(id => ['day', 'month', 'year'].map(part => `${id}_${part}`)),
  );
});

// The match is partial: a row names just the properties it cares about. The number type in the
// second row gives way to a text box because of the field's code.
test.each<[string, SignupFieldRecord, object]>([
  [
    'a heading of the search',
    { code: 'heading_label', type: 'x', value: 'Work' },
    { type: 'heading', label: 'Work' },
  ],
  [
    'a search in all fields',
    { code: 'field_any_contains', type: 'number' },
    { type: 'textbox', id: 'field_any_contains' },
  ],
  [
    'options by key',
    { id: 'a', type: 'radio', options: { r: 'Red' } },
    { options: [expect.objectContaining({ key: 'r', value: 'Red' })] },
  ],
  [
    'profile types by id',
    { id: 'a', type: 'membertypes', options: [{ id: 7, name: 'Sailor' }] },
    { options: [expect.objectContaining({ key: '7', value: '7' })] },
  ],
])('%s', (_name, record, expected) => expect(formFieldToViewModel(record)).toMatchObject(expected));

test('only two fields of the search store the id of a choice', () => {
  // The same option, with id 3 and the name Her, is put under two field ids, so that any
  // difference comes from the id alone.
  const stored = (id: string) => {
    const shown = field('selectbox', { id, options: [{ id: 3, name: 'Her' }] });
    return optionsOf(shown).map(option => valueOfChoice(shown, option));
  };
  expect([stored('field_xprofile_gender'), stored('field_9')]).toEqual([['3'], ['Her']]);
});

test('a field for one profile type is asked of its members alone', () => {
  // Stands in for the translator: it drops the namespace before the colon and adds the value, if
  // there is one. A key ns:wrong with the value Email reads "wrong Email".
  const t = (key: string | readonly string[], values?: Record<string, unknown>) =>
    [String(key).split(':')[1], values?.value].filter(Boolean).join(' ');
  const fields = [
    field('email', { id: 'mail', required: true, label: 'Email' }),
    field('textbox', { id: 'shed', required: true, label: 'Shed', member_type: ['builder'] }),
  ];
  // Fields are narrowed to the profile type before the rules are made. Without a type, the empty
  // shed raises no error although it is required.
  const check = (type: string | undefined, mail: string) => {
    const form = createHostForm();
    form.setValue('mail', mail);
    form.check(rulesOf(getFieldsForProfileType(fields, type), type, t));
    return form.getErrors();
  };
  expect(check(undefined, 'a@b.de')).toEqual({});
  expect(check('builder', 'a@b')).toEqual({
    mail: 'validationInvalidEmail Email',
    shed: 'ShedvalidateFeildModal',
  });
});

test('a profile type that is chosen at first has its fields shown', () => {
  const options = [
    { id: 7, name: 'Sailor' },
    { id: 8, key: 'builder', name: 'Builder', is_default_option: true },
  ];
  // The same options on a plain radio don't count: a default there is no profile type. On the
  // membertypes field the default is returned by its key, builder, rather than by its id 8.
  expect(getStartingProfileType([field('radio', { options }), field('textbox')])).toBeUndefined();
  expect(getStartingProfileType([field('membertypes', { options })])).toBe('builder');
});
