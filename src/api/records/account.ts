import type { Flag, OneOf } from './common';

/** A tab of the account settings: its content is FormFieldRecord[], saving it answers FormAnswerRecord. */
export interface AccountTabRecord {
  slug: string;
  name: string;
  children?: { slug: string; name: string }[];
}

export interface SurveyRecord {
  title: string;
  description?: string;
  button?: { text: string };
  fields: SurveyFieldRecord[];
}

export interface SurveyFieldRecord {
  id: number;
  type: string;
  inputType?: string;
  label: string;
  description?: string;
  isRequired?: Flag;
  visibility: OneOf<'visible'>;
  errorMessage?: string;
  placeholder?: string;
  defaultValue?: string;
  choices?: { text: string; value: string }[] | '';
  inputs?: { id: string; label: string; name?: string }[] | null; // input id "5.1"
  content?: string;
}

export type SurveyBody = { form_id: number } & Record<string, string | number | undefined>; // key: field or input id
