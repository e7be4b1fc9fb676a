/*
 * Runs maskSecrets over the shapes in which secrets travel: records, addresses, form text, and
 * records written out as text. Each case compares the whole result, so it shows what is blanked
 * and also what has to stay, such as "appid", "passage" or "user_id".
 */
import { maskSecrets } from './mask';

const headers = {
  accessToken: 't',
  Authorization: 'Basic x',
  'MEMBERPRESS-API-KEY': 'k',
  Cookie: 'c',
  'set-cookie': 'c',
  appid: '42',
};
const blankHeaders = {
  accessToken: '***',
  Authorization: '***',
  'MEMBERPRESS-API-KEY': '***',
  Cookie: '***',
  'set-cookie': '***',
  appid: '42',
};

// In a form's list of fields the secret is known by what `name` holds, not by a key:
// "signup_password" loses its value, "signup_email" keeps it. In a record kept as text, the
// escaped quote in the password must not end it early, or its last letter would remain. The long
// case has 200,000 characters, so a pattern that starts over at each "eyJ" would show by its
// slowness.
test.each<[what: string, value: unknown, masked: unknown]>([
  ['headers, in any letter case', headers, blankHeaders],
  ['addresses', 'https://a.example/gif?api_key=k&q=tea', 'https://a.example/gif?api_key=***&q=tea'],
  ['form text', 'secret_key=s&app_id=42&new_password=p', 'secret_key=***&app_id=42&new_password=***'],
  [
    'new passwords and their repetition',
    { pass1: 'pw', pass2: 'pw', signup_password_confirm: 'pw', passage: 'north' },
    { pass1: '***', pass2: '***', signup_password_confirm: '***', passage: 'north' },
  ],
  [
    'fields of a form',
    {
      form: [
        { name: 'signup_password', value: 'pw' },
        { name: 'signup_email', value: 'a@b.example' },
      ],
    },
    {
      form: [
        { name: 'signup_password', value: '***' },
        { name: 'signup_email', value: 'a@b.example' },
      ],
    },
  ],
  [
    'answers, also inside others',
    { responses: [{ body: { refresh_token: 'r', secret_key: 's', mp_api_auth_key: 'k', user_id: 5 } }] },
    {
      responses: [{ body: { refresh_token: '***', secret_key: '***', mp_api_auth_key: '***', user_id: 5 } }],
    },
  ],
  ['records kept as text', '{"user_pass":"p\\"w","id":5}', '{"user_pass":"***","id":5}'],
  [
    'records and tokens within a message',
    'Got "{\\"access_token\\":\\"t\\"}" and eyJhbGciOi.eyJzdWIi.c2ln.',
    'Got "{\\"access_token\\":\\"***\\"}" and ***.',
  ],
  ['nothing in what only begins like a token, however long', 'eyJ-'.repeat(50_000), 'eyJ-'.repeat(50_000)],
  ['nothing in an empty field', { accessToken: '' }, { accessToken: '' }],
])('blanks %s', (_what, value, masked) => {
  expect(maskSecrets(value)).toEqual(masked);
});
