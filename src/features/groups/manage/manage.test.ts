import { formOf, savedFields } from './detailsForm';
import { answersOf, choicesOf } from './settingsAnswers';
import { menuOf, nextStep, type Step } from './steps';

const pages = ['edit-details', 'group-settings', 'group-cover-image', 'manage-members', 'delete-group'];

test.each<[Step, readonly string[], string | undefined]>([
  ['details', ['edit-details', 'group-settings'], 'group-settings'],
  ['group-settings', pages, 'coverPhoto'],
  ['photo', pages, 'details'], // a step that the site doesn't offer
  ['coverPhoto', pages, undefined], // nobody can invite yet: the group opens
])('after %s of %j comes %s', (step, offered, next) => {
  expect(nextStep(step, offered, each => each !== 'invites')).toBe(next);
});

test('the menu has its own order and drops what it doesn’t know', () => {
  expect(menuOf(['delete-group', 'topics', 'own-page', 'manage-members', 'edit-details'])).toEqual([
    'details',
    'topics',
    'members',
    'delete',
  ]);
});

const notify = (...values: string[]) => ({
  name: 'group-notify-members',
  options: values.map(value => ({ value, label: value, is_default_option: 1 as const })),
});

test.each([
  [notify('1'), '1'],
  [notify('0'), '0'],
  [notify('1', '0'), { 0: '1', 1: '0' }],
])('details: only what has changed is sent, with the boxes of %j by their number', (field, expected) => {
  const kept = { ...formOf({ notifyMembers: field }), name: 'Harbour', description: 'Boats' };
  expect(savedFields({ ...kept, description: 'Boats and nets' }, kept, { notifyMembers: field })).toEqual({
    'group-desc': 'Boats and nets',
    'group-notify-members': expected,
  });
  expect(savedFields(kept, kept, { notifyMembers: field })).toBeUndefined();
});

const link = '<a href="https://a.org/?b=1&amp;c=2">Tides</a>';

test.each([
  [`<b>Boats</b> &lt;8 m ${link}`, '!', '<b>Boats</b> &lt;8 m <a href="https://a.org/?b=1&c=2">Tides</a>!'],
  ['<b>Boats</b>', ' <b>too</b>, <8 m and >20 m <i>', '<b>Boats</b> <b>too</b>, &lt;8 m and >20 m &lt;i>'],
  ['<a href="/">Home</a>', ' <a few of us>', '<a href="/">Home</a> &lt;a few of us>'],
  ['Use &lt;b&gt;', '!', 'Use &lt;b>!'],
])('details: %s with %j added keeps its tags, and gets no others', (value, added, sent) => {
  const site = { desc: { name: 'group-desc', value } };
  const kept = formOf(site);
  const fields = savedFields({ ...kept, description: kept.description + added }, kept, site);
  expect(fields).toEqual({ 'group-desc': sent });
});

test('settings: all fields are answered, disabled options not offered, whole numbers first', () => {
  expect(answersOf([{ name: 'a', type: 'unknown', value: 1 }, { headline: 'Forum' }])).toEqual({ a: 1 });
  const options = [
    { value: 'x', label: 'X' },
    { value: '7', label: 'Seven' },
    { value: '3', label: 'Three' },
    { value: '5', label: 'Five', disabled: true },
  ];
  expect(Object.keys(choicesOf({ options }))).toEqual(['3', '7', '', 'x']);
});
