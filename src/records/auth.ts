// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { NumberText, OneOf, PhpMap, PlainText } from './common';

/** The member's sign-in. After a sign-up it comes under `data` or `data.token`. */
export interface TokenRecord {
  access_token: string;
  refresh_token: string;
  user_id: number;
  user_email?: string;
  user_nicename?: string; // as in the member's address
  user_display_name?: string;
  login_type?: OneOf<'register'>;
  tutor_lms_auth?: { key: string; secret: string };
}

/** The tokens themselves, a record of them, or the access token as `token` beside the other fields. */
export type SignInAnswerRecord = Partial<TokenRecord> & {
  token?: TokenRecord | string;
  response?: OneOf<'error'>; // how the plugin for providers' accounts refuses, with status 200 too
};

/** A field of the sign-up form or of the member search. */
export interface SignupFieldRecord {
  id?: string;
  code?: string;
  type?: string;
  label?: PlainText;
  name?: string;
  description?: string;
  required?: boolean;
  value?: string | null;
  display?: OneOf<'date_range' | 'range' | 'hidden'>;
  member_type?: string[];
  group?: unknown;
  options?: SignupOptionRecord[] | PhpMap<string> | { year: { name: string }[] } | ''; // '' = none; year: datebox, latest first
}

export interface SignupOptionRecord {
  id?: NumberText;
  key?: string;
  name: string;
  value?: string;
  is_default_option?: string | number | boolean | null;
}

/** Refused fields come as an ErrorRecord, with status 200 too. */
export interface SignupAnswerRecord {
  success?: boolean;
  data?: { user_email?: string };
  message?: string;
}

export interface DeviceRecord {
  uuid: string;
  secret_key?: string;
  device_token?: string;
}
