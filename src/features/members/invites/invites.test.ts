/**
 * @jest-environment ./site/testing/environment.ts
 */

import { createMemberStore } from '@/testing/memberStore';

import { persistorTransform } from './emailInvites';
import { emailInviteRevoke, emailInvitesRequest } from './inviteActions';
import { buildRequestFieldsFromState } from './recipients';

// Row numbers 0 and 2 leave a gap, as after removing row 1, so errors have to come back under the
// row's own number and not its position. In the first case the name ' ' trims to nothing and 'bo'
// is no address, which marks both fields; the good row 0 yields no fields then. The second case
// also checks that blanks after a word are cut off.
test.each([
  [
    'a spoilt row spoils all',
    { 0: ['Bo', 'bo@shore.example', ''], 2: [' ', 'bo', ''] },
    { errors: { 2: { name: true, email: true } } },
  ],
  [
    'kinds of members only where one was chosen',
    { 0: ['Bo ', 'bo@shore.example ', ''], 2: ['Li', 'li@shore.example', 'singer'] },
    {
      fields: [
        { email_id: 'bo@shore.example', name: 'Bo' },
        { email_id: 'li@shore.example', name: 'Li', profile_type: 'singer' },
      ],
    },
  ],
])('%s', (_case, rows, result) => {
  // Turns the short tuples of the table into recipients, keyed by row as the screen holds them.
  const inputs = Object.entries(rows).map(([row, [name = '', email = '', profileType = '']]) => [
    row,
    { name, email, profileType },
  ]);
  expect(buildRequestFieldsFromState(Object.fromEntries(inputs))).toEqual(result);
});

test('a withdrawn invitation is gone, one that has been accepted stays, and a restart keeps the list', async () => {
  const site = await startSite();
  const { store, ask } = await createMemberStore(site.url, 'maya');
  await ask(emailInvitesRequest(), 'EMAIL_INVITES_REQUEST_SUCCESS');
  const state = () => store.getState().emailInvites;
  // The site's list has three invitations; the middle one is skipped here and stays untouched.
  const [open, , accepted] = state().data;
  // Were the record missing, the id 0 would not pass the epic's trigger and the awaited failure
  // would not come.
  await ask(emailInviteRevoke(accepted?.id ?? 0), 'EMAIL_INVITE_REVOKE_REQUEST_FAILURE');
  expect(state()).toMatchObject({ revokingError: expect.any(String) as string, data: { length: 3 } });
  await ask(emailInviteRevoke(open?.id ?? 0), 'EMAIL_INVITE_REVOKE_REQUEST_SUCCESS');
  expect(state().data.map(({ name }) => name)).toEqual(['Uncle Bo', 'Nia Okoro']);
  // Writes and reads back as a restart does; `loading` is not stored, so its value comes from the
  // initial state.
  expect(persistorTransform.afterRead(persistorTransform.beforeWrite(state()))).toMatchObject({
    data: state().data,
    loading: false,
  });
});
