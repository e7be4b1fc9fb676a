import { emailRegex } from '@/common/text';
import type { EmailInviteBody } from '@/records/members';

export interface Recipient {
  name: string;
  email: string;
  profileType: string;
}

export type Marks = Readonly<Partial<Record<'name' | 'email', true>>>;
type ByRow<T> = Readonly<Record<number, T>>;

/** What goes to the site, or which fields of which rows are wrong. */
export function buildRequestFieldsFromState(
  inputs: ByRow<Recipient>,
): { fields: EmailInviteBody['fields'] } | { errors: ByRow<Marks> } {
  // Phones' keyboards put a blank after a word that they complete.
  const rows = Object.entries(inputs).map(
    ([row, { name, email, profileType }]) =>
      [row, { name: name.trim(), email: email.trim(), profileType }] as const,
  );
  const errors = rows.flatMap(([row, { name, email }]): [string, Marks][] =>
    name && emailRegex.test(email)
      ? []
      : [[row, { ...(!name && { name: true }), ...(!emailRegex.test(email) && { email: true }) }]],
  );
  if (errors.length > 0) return { errors: Object.fromEntries(errors) };
  return {
    fields: rows.map(([, { name, email, profileType }]) => ({
      email_id: email,
      name,
      ...(profileType && { profile_type: profileType }),
    })),
  };
}
