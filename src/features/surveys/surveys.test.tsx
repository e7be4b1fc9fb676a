/**
 * @jest-environment ./site/testing/environment.ts
 */

import { act, fireEvent, render, screen } from '@testing-library/react';
import { Provider } from 'react-redux';

import { login } from '@/features/auth/signIn';
import { PlatformRoot } from '@/platform/dialogs';
import type { SurveyFieldRecord, SurveyRecord } from '@/records/account';
import { createAuthStore } from '@/testing/authStore';
import { PortalHost, PortalProvider } from '@/ui/Portal';

import { fillDefaults, findEmptyFields, inOrder, kindOf } from './answers';
import { register } from './register';
import { Survey } from './Survey';

// Runs as the module loads, so what it registers is in place before a test below makes a store or
// draws a form.
register();

/**
 * Required and visible unless told otherwise: `more` is spread last, so a case can override each
 * default, as the one for staff does with `visibility`.
 */
const field = (id: number, type: string, more: Partial<SurveyFieldRecord> = {}): SurveyFieldRecord => ({
  id,
  type,
  label: type,
  visibility: 'visible',
  isRequired: true,
  ...more,
});
/**
 * Fields made of several inputs keep one entry per input, so these ids are entry keys too. The
 * number key 1.2 in a case becomes the string '1.2' and so meets the second row.
 */
const rows = [
  { id: '1.1', label: 'a' },
  { id: '1.2', label: 'b' },
];

// Each case gives a name, the field, what was entered and whether the field should be reported.
// One ticked box or one answered row is enough. The last three are never reported although `field`
// marks them as required, since a member can't fill them in.
test.each<[string, SurveyFieldRecord, object, boolean]>([
  ['a text', field(1, 'text'), { 1: 'a' }, false],
  ['an empty text', field(1, 'text'), { 1: '' }, true],
  ['no box ticked', field(1, 'checkbox', { inputs: rows }), {}, true],
  ['one box ticked', field(1, 'checkbox', { inputs: rows }), { 1.2: 'b' }, false],
  ['one row of several', field(1, 'likert', { inputs: rows }), { 1.1: 'a:1' }, false],
  ['a row of its own', field(1, 'likert'), { 1: '1' }, false],
  ['a page break', field(1, 'page'), {}, false],
  ['a hidden field', field(1, 'hidden'), {}, false],
  ['a field for staff', field(1, 'text', { visibility: 'administrative' }), {}, false],
])('required: %s', (_name, asked, entries, isMissing) => {
  // The result is keyed by field id and carries the message passed as third argument. A form with
  // nothing lacking gives an empty object.
  expect(findEmptyFields([asked], { form_id: 1, ...entries }, 'required')).toEqual(
    isMissing ? { 1: 'required' } : {},
  );
});

test('defaults: what the site asks for, and nothing over an answer', () => {
  const choices = [
    { text: 'A', value: 'a' },
    { text: 'B', value: 'b' },
  ];
  const form = {
    title: '',
    fields: [
      field(1, 'hidden', { defaultValue: '{user:user_email}' }),
      field(2, 'rank', { choices }),
      field(3, 'text', { defaultValue: 'x' }),
    ],
  } satisfies SurveyRecord;
  // Key 4.1 belongs to no field of the form, which shows that entries the form doesn't know are
  // left alone either way.
  const typed = { form_id: 1, 3: 'typed', 4.1: 'ticked' };
  // The placeholder becomes the member's address, and the untouched ranking counts as answered in
  // the order of its choices, 'a,b'.
  const filled = { form_id: 1, 1: 'a@b.example', 2: 'a,b', 4.1: 'ticked' };
  const member = { email: 'a@b.example' };
  // The last argument decides about field 3: true keeps 'typed', false puts the default 'x' back.
  expect(fillDefaults(form, typed, member, true)).toEqual({ ...filled, 3: 'typed' });
  expect(fillDefaults(form, typed, member, false)).toEqual({ ...filled, 3: 'x' });
});

test('a ranking is read back as it was made, also of choices with commas', () => {
  // One choice is the beginning of another and has a comma in it, so splitting the stored text at
  // commas would give 'Food' and ' drinks' where one choice was meant.
  const choices = ['Food', 'Food, drinks', 'Music'].map(value => ({ value }));
  const orders = ['Music,Food, drinks,Food', 'Food,Music,Food, drinks'];
  expect(
    orders.map(order =>
      inOrder(choices, order)
        .map(({ value }) => value)
        .join(),
    ),
  ).toEqual(orders);
});

test('post fields come before other kinds', () => {
  // The input type decides here, not the word "select" in the type. Without one, as in the next
  // line, the type itself has to do.
  expect(kindOf(field(1, 'post_custom_select', { inputType: 'text' }))).toBe('line');
  expect(kindOf(field(1, 'post_content'))).toBe('text');
});

test('a member answers, is told what lacks, and sends', async () => {
  const site = await startSite();
  const app = await createAuthStore(site.url);
  // The login must be through before the form first opens, as the address filled in for field 2
  // comes from the signed-in member.
  await act(async () => {
    await app.dispatch(login({ username: 'ben', password: 'ben-pw' }))?.request;
  });
  // Each call mounts the form anew, so nothing in component state survives between two openings.
  // It resolves once the send button is there.
  const open = async () => {
    const { unmount } = render(
      <PlatformRoot>
        <Provider store={app}>
          <PortalProvider>
            <Survey id="1" />
            <PortalHost />
          </PortalProvider>
        </Provider>
      </PlatformRoot>,
    );
    return { close: unmount, send: await screen.findByText('Send answers') };
  };
  const first = await open();
  fireEvent.click(first.send);
  expect(screen.getByRole('alert').textContent).toBe('Please rate one of them.');
  fireEvent.click(screen.getAllByRole('radio', { name: 'Great' })[0]!);
  fireEvent.click(screen.getByRole('checkbox', { name: 'Lights' }));
  first.close(); // by mistake
  const impatient = await open();
  // The fault holds for one request only, so the later sending from the reopened form gets
  // through.
  await site.control.fault({ match: { path: 'gf/v2/forms/:id/entries' }, times: 1, answer: { status: 500 } });
  fireEvent.click(impatient.send);
  impatient.close();
  // The form is gone by now, so the failure has to be told by the dialogs of the platform root
  // alone.
  const notice = render(<PlatformRoot>{null}</PlatformRoot>);
  await screen.findByText('That couldn’t be sent. Your answers are still here.');
  fireEvent.click(screen.getByText('OK'));
  notice.unmount();
  // Empties the list of actions, so that the count below leaves out the sending that failed.
  app.news();
  const reopened = await open();
  fireEvent.click(reopened.send);
  fireEvent.click(reopened.send);
  await screen.findByText(/Your answers to “Summer party” have arrived/);
  // Fields 2 and 6 were never touched and carry their defaults. 5.1 and 8.2 were given in the
  // first form and have outlived two closings and a failed request.
  expect(app.getState().survey.entries.data).toMatchObject({
    2: 'ben@harbour.example',
    5.1: 'row51:great',
    6: 'food,music,boats',
    8.2: 'lights',
  });
  expect(app.news().filter(type => type === 'SURVEY_ENTRY_REQUEST')).toHaveLength(1);
  fireEvent.click(screen.getByText('OK'));
  reopened.close();
  await open(); // what has been sent doesn't come back
  expect(screen.getByRole('checkbox', { name: 'Lights' }).getAttribute('aria-checked')).toBe('false');
  app.end();
});
