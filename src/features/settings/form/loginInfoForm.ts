import { isEmailValid } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { FormFieldRecord } from '@/records/common';

export type Values = Readonly<Record<string, FormFieldRecord['value']>>;
type Names = Readonly<Record<string, boolean>>;

export const emptyValues: Values = { current_password: '', account_email: '', pass1: '', pass2: '' };

/** What the site sends stands in place of what was typed into its fields. */
export const withFields = (values: Values, fields: readonly FormFieldRecord[]): Values => ({
  ...values,
  ...Object.fromEntries(fields.flatMap(({ name, value }) => (name ? [[name, value] as const] : []))),
});

/** Messages by field. Only what the member has changed is held against them. */
export function loginInfoErrors(values: Values, touched: Names): Readonly<Record<string, string>> {
  const { current_password: current, account_email: email, pass1, pass2 } = values;
  return {
    ...(touched.current_password && !current && { current_password: t('login:current_pass_cant_be_empty') }),
    ...(touched.account_email &&
      !isEmailValid(String(email ?? '')) && { account_email: t('login:invalid_email_address') }),
    ...(pass1 && pass2 && pass1 !== pass2 && { pass2: t('login:password_missmatch') }),
  };
}

/** Empty fields are left out: a password that isn't typed stays as it is. */
export const toFields = (values: Values): Values =>
  Object.fromEntries(
    Object.entries(values).filter(
      ([, value]) => (typeof value === 'string' || Array.isArray(value)) && value.length > 0,
    ),
  );
