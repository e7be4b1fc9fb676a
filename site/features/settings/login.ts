/*
 * Shows and saves a member's email address and password. Saving first sees whether anything would
 * change, then gathers all problems at once, and writes only if there are none. The answer carries
 * the form again, filled from the changed row.
 */
import type { FormAnswerRecord, FormFieldRecord } from '@/records/common';

import { text } from '../../core/manners';
import type { Ask, Fields } from '../../core/types';
import { byLogin } from '../members/rules';

export const loginForm = ({ me }: Ask): FormFieldRecord[] => [
  { name: 'account_email', label: 'Email address', type: 'email', value: me?.email ?? '' },
  { name: 'current_password', label: 'Current password', type: 'password', value: '' },
  { name: 'pass1', label: 'New password', type: 'password', value: '' },
  { name: 'pass2', label: 'Repeat new password', type: 'password', value: '' },
];

function problemsOf({ site, me }: Ask, email: string, fields: Fields): Record<string, string> {
  const [password, repeated] = [text(fields.pass1), text(fields.pass2)];
  const owner = byLogin(site, email);
  const isWrong = text(fields.current_password) !== me?.password;
  // Later entries replace earlier ones with the same key, so of the two email problems 'already
  // taken' wins. The member's own address doesn't count as taken.
  return {
    ...(isWrong && { current_password: 'Your current password is not correct.' }),
    ...(!/^\S+@\S+\.\S+$/.test(email) && { account_email: 'That email address is not valid.' }),
    ...(owner && owner.id !== me?.id && { account_email: 'That email address is already taken.' }),
    ...(password !== repeated && { pass2: 'The new passwords do not match.' }),
  };
}

/** A new password ends the member's sessions on other devices. */
export function saveLogin(ask: Ask): FormAnswerRecord {
  const { site, me, session } = ask;
  const fields = (ask.body.fields ?? {}) as Fields;
  // An email field left empty means keeping the present address.
  const email = text(fields.account_email) || (me?.email ?? '');
  const password = text(fields.pass1);
  // This comes before the check of the current password, so saving an untouched form gives no
  // error.
  if (email === me?.email && password === '') return { notices: 'No changes were made.', error: [] };
  const error = problemsOf(ask, email, fields);
  if (Object.keys(error).length > 0) return { error };
  // The password is passed on only if there is a new one; otherwise an empty text would replace
  // the old one.
  const changed = site.db.members.change(me?.id, { email, ...(password && { password }) });
  if (password) site.sessions.endAll(changed.id, session);
  return { data: loginForm({ ...ask, me: changed }), success: '<p>Your settings have been saved.</p>' };
}
