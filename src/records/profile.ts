// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { SignupFieldRecord } from './auth';
import type { Flag, NumberText, OneOf, PhpMap, PlainText, RenderedText } from './common';

export interface ProfileGroupRecord {
  id: number;
  name: PlainText;
  repeater_enabled?: Flag;
  fields?: ProfileFieldRecord[];
}

export interface ProfileFieldRecord {
  id: number;
  name: PlainText;
  alternate_name?: PlainText;
  description?: RenderedText;
  is_required?: boolean;
  required?: boolean;
  type: OneOf<
    | 'textbox'
    | 'textarea'
    | 'datebox'
    | 'checkbox'
    | 'radio'
    | 'multiselectbox'
    | 'selectbox'
    | 'gender'
    | 'membertypes'
    | 'socialnetworks'
    | 'url'
    | 'telephone'
    | 'number'
    | 'email'
    | 'website'
  >;
  can_delete?: Flag;
  allow_custom_visibility?: OneOf<'disabled' | 'allowed'>;
  visibility_level?: string;
  options?: ProfileOptionRecord[] | { year: { name: string }[] }; // year: datebox, newest first
  data?: { value?: ProfileValueRecord };
  repeater_data?: { id: number; value: ProfileValueRecord; visibility_level: string }[]; // one per entry set, in set order
}

export interface ProfileOptionRecord {
  id: NumberText;
  name: string;
  value?: string;
  icon?: string;
}

/** Social networks come as a map. */
export interface ProfileValueRecord {
  raw?: string | string[];
  rendered?: string;
  unserialized?: string[] | PhpMap<string>;
}

export interface ProfileUpdateRecord {
  data: ProfileGroupRecord[];
  updated: true | Record<string, { message: string | PhpMap<string> }>;
}

/** Answer to adding, deleting and reordering a set. */
export interface ProfileSetRecord {
  data: ProfileGroupRecord;
  error?: PhpMap<{ message: string }>;
}

export interface MemberSearchFormRecord {
  id?: NumberText;
  fields?: SignupFieldRecord[];
}
