/*
 * Tests the helpers for repeated groups, date fields and written days on small hand-made records.
 * The sets that formatRepeaterData builds go straight into assembleRepeaterReoderFormData, so the
 * reorder test covers both steps.
 */
import type { ProfileFieldRecord } from '@/records/profile';

import { getInputPlaceholder, getMinMaxDateSelection } from './placeholders';
import { assembleRepeaterReoderFormData, formatRepeaterData } from './repeaterSets';
import { readDay } from './writtenDays';

/**
 * The copies are numbered from the field's id: field 1 has 10, 11 and 12.
 */
const field = (id: number, raws: (string | string[])[], more: Partial<ProfileFieldRecord> = {}) => ({
  id,
  name: 'Job',
  type: 'textbox' as const,
  repeater_data: raws.map((raw, at) => ({ id: id * 10 + at, value: { raw }, visibility_level: 'public' })),
  ...more,
});
const jobs = {
  id: 3,
  fields: [
    field(1, ['', 'Baker', 'Smith'], { is_required: true }),
    field(2, [['Harbour', 'Mill'], 'Town', 'Forge'], { can_delete: true }),
  ],
};

// Copies 12 and 22 share the third place, so with both deleted no set arises there. The first
// title comes from field 2, because field 1 is empty in that place; of a list the first entry is
// taken.
test('entries of a repeated group, without the deleted ones', () => {
  const shown = formatRepeaterData(jobs, [12, 22]).map(({ title, canDelete, fields }) => [
    title,
    canDelete,
    fields.map(({ id }) => id),
  ]);
  expect(shown).toEqual([
    ['Harbour', false, [10, 20]], // the first stays: its group is needed
    ['Baker', true, [11, 21]],
  ]);
});

// Reversed, Baker's set goes out as place 1. An empty text is still sent, as just undefined and
// booleans are left out.
test('a new order goes out by place', () => {
  const { form } = assembleRepeaterReoderFormData(formatRepeaterData(jobs, [12, 22]).toReversed());
  expect(form).toEqual([
    { name: 'fields[1][11]', value: 'Baker' },
    { name: 'fields[1][21]', value: 'Town' },
    { name: 'fields[2][10]', value: '' },
    { name: 'fields[2][20]', value: '["Harbour","Mill"]' },
  ]);
});

test('a date field takes whole years', () => {
  const year = ['2010', '2009', '1950'].map(name => ({ name }));
  expect(getMinMaxDateSelection({ options: { year } }, 'YYYY-MM-DD')).toEqual({
    minDate: '1950-01-01',
    maxDate: '2010-12-31',
  });
  // toEqual treats undefined members as absent, so {} matches two undefined days.
  expect(getMinMaxDateSelection({ options: { year: [] } })).toEqual({});
  expect(getInputPlaceholder('Name')).toBe('Name');
});

// Split at blanks and slashes, the last of these texts has no third part, so readDay leaves it to
// dayjs.
test.each(['05 March 1990', '05/03/1990', '1990-03-05 00:00:00'])('%s is a day', text => {
  expect(readDay(text)).toEqual(new Date(1990, 2, 5));
  expect(readDay('soon')).toBeUndefined();
});
