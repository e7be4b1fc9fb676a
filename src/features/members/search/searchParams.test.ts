/*
 * Checks both directions of the member search: entered values to the pairs that are sent, and kept
 * values back into a form. The two tests share one list of fields, whose types steer how dates and
 * multiple choices are treated.
 */
import { createHostForm } from '@/kits/forms/fields/hostForm';

import { buildSearchParams, restoreValues } from './searchParams';

const fields = [
  { id: 'born', type: 'datebox', display: 'date_range' as const },
  { id: 'years', type: 'number', display: 'range' as const },
  { id: 'likes', type: 'checkbox' },
  { id: 'tongues', type: 'multiselectbox' },
];

// Each row holds a title, the values and the expected pairs without their common prefix. The
// number 0 and empty strings give no pair, while the typed '0' does. The links have no field in
// the list and are still written.
test.each([
  ['nothing asked', { born: undefined, likes: [undefined, undefined], years: { min: '' }, box: 0 }, []],
  ['from one number on', { years: { min: '0', max: '' } }, [['[years][min]', '0']]],
  [
    'two of several',
    { likes: ['a', undefined, 'c'] },
    [
      ['[likes][]', 'a'],
      ['[likes][]', 'c'],
    ],
  ],
  [
    'days, the second as Arabic forms keep it',
    { born: { min: '17 April 1989', max: '05/12/1990' } },
    [
      ['[born][min][day]', '17'],
      ['[born][min][month]', 'April'],
      ['[born][min][year]', '1989'],
      ['[born][max][day]', '05'],
      ['[born][max][month]', 'December'],
      ['[born][max][year]', '1990'],
    ],
  ],
  ['links', { links: { twitter: 'may', instagram: '' } }, [['[links][twitter]', 'may']]],
])('%s', (_case, values, pairs) => {
  // The form's id is expected last in each case, even when nothing was asked.
  expect(buildSearchParams(values, fields, 5)).toEqual([
    ...pairs.map(([name, value]) => [`bp_ps_search${name}`, value]),
    ['bp_ps_search[bp_profile_search]', '5'],
  ]);
});

test('the form opens again with what was asked', () => {
  const form = createHostForm();
  // The gaps count: 'c' has to come back at index 2, not move up to 1.
  const values = { likes: ['a', undefined, 'c'], tongues: [undefined, 'de'], years: { min: '3' } };
  restoreValues(form, values, fields);
  expect(form.getValue('tongues')).toEqual([undefined, 'de']);
  expect(form.getValues(Object.keys(values))).toEqual(values);
});
