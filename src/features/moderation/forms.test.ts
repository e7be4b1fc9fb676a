/*
 * Checks the rules behind the report form and the block confirmation without drawing anything. The
 * first tests feed made-up categories and answers to the pure functions of the form; the later
 * ones read which sheet a report opens and how site settings become text.
 */
import { navigateToReport } from '@/kits/people/navigateToReport';
import { closeSheet, readOpenSheet, type ReportKind } from '@/kits/people/openModeration';
import type { PlatformSettingsRecord } from '@/records/settings';

import { blockConfirmationProps } from './blockConfirmation';
import { categoriesFor, defaultCategory, reportBody, reportErrors } from './report/reportForm';

const category = (value: string, show_when?: string, is_default_option = false) => ({
  name: value,
  value,
  show_when,
  is_default_option,
});
/**
 * 'content_members' contains both 'content' and 'members', so 'spam' is offered in both places.
 * 'hidden' names no place and is offered in neither.
 */
const options = [
  category('spam', 'content_members', true),
  category('rude', 'members', true),
  category('stolen', 'content'),
  category('hidden'),
];

// For a member both offered categories are defaults and the last one, 'rude', wins. For an
// activity 'spam' is the one default left.
test.each([
  ['member', ['spam', 'rude'], 'rude'],
  ['activity', ['spam', 'stolen'], 'spam'],
] as const)('%s: offers %j, %s chosen', (kind, values, chosen) => {
  // The second form would match as well, but only the first one is read.
  const offered = categoriesFor([{ options }, { options: [category('second', 'content_members')] }], kind);
  expect(offered.map(({ value }) => value)).toEqual(values);
  expect(defaultCategory(offered)).toBe(chosen);
});

test('a site without categories offers none', () => {
  expect([categoriesFor([], 'media'), categoriesFor([{}], 'media')]).toEqual([[], []]);
});

// A note of blanks counts as none, and it is needed for 'other' alone.
test('only a category without a needed note is missing something', () => {
  expect(reportErrors(undefined, '')).toEqual(['report:noCategorySelectedError']);
  expect(reportErrors('other', ' ')).toEqual(['report:noteNotProvidedError']);
  expect([reportErrors('other', 'Sells watches'), reportErrors('spam', '')]).toEqual([[], []]);
});

test('a report on a member has a form of its own', () => {
  const answers = { report_category: 'spam', note: 'Again' };
  expect(reportBody({ itemType: 'member', itemId: 4 }, 'spam', 'Again')).toEqual({
    item_id: 4,
    item_type: 'user_report',
    user_report: 1,
    ...answers,
  });
  expect(reportBody({ itemType: 'video', itemId: 9 }, 'spam', 'Again')).toEqual({
    item_id: 9,
    item_type: 'video',
    ...answers,
  });
});

/**
 * Holds just the kind and the id, since toMatchObject ignores whatever else the sheet carries.
 */
const opens = (itemId: number) => ({ kind: 'report', reportParams: { itemId } });
const notice = { kind: 'notice' };

// For a member user_id goes before the given id, so 77 with user_id 4 opens 4; a post keeps its
// own 12. reported stops a second report on a post, but on a member it means blocked and the form
// still opens.
test.each<[string, ReportKind, number | undefined, object, object]>([
  ['a post', 'activity', 12, { user_id: 4 }, opens(12)],
  ['an item without an id', 'media', undefined, { user_id: 4 }, opens(4)],
  ['a reported post', 'activity', 12, { reported: true }, notice],
  ['a member', 'member', 4, { reported: true /* blocked */ }, opens(4)],
  ['somebody in a conversation', 'member', 77, { user_id: 4 }, opens(4)],
  ['a reported member', 'member', 4, { isReportedUser: true }, notice],
  [
    'a reported one in a conversation',
    'member',
    4,
    { current_user_permissions: { user_reported: true } },
    notice,
  ],
])('reporting %s', (_name, kind, id, item, sheet) => {
  // The open sheet outlives a single case, so what the last one left is cleared first.
  closeSheet();
  navigateToReport(kind)(id, item);
  expect(readOpenSheet()).toMatchObject(sheet);
});

// A single text is not a list and gives no points. An empty note stays an empty text, while a
// missing one becomes null.
test.each([
  [
    ['One &amp; all', 5, null, 'Two'],
    'Mind &lt;this&gt;',
    { points: ['One & all', 'Two'], note: 'Mind <this>' },
  ],
  ['One text', '', { points: [], note: '' }],
  [undefined, undefined, { points: [], note: null }],
])('what a site says about blocking: %j, %j', (bpm_blocking_confirmation, bpm_blocking_note, shown) => {
  const settings = { bpm_blocking_confirmation, bpm_blocking_note } as unknown as PlatformSettingsRecord;
  expect(blockConfirmationProps(settings)).toEqual(shown);
});
