// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { Flag, OneOf, PlainText } from './common';

/** A tab of the account settings: its content is FormFieldRecord[], saving it answers FormAnswerRecord. */
export interface AccountTabRecord {
  slug: string;
  name: PlainText;
  children?: { slug: string; name: PlainText }[];
}

export interface SurveyRecord {
  title: PlainText;
  description?: string;
  button?: { text: PlainText };
  fields: SurveyFieldRecord[];
}

export interface SurveyFieldRecord {
  id: number;
  type: string;
  inputType?: string;
  label: PlainText;
  description?: string;
  isRequired?: Flag;
  visibility: OneOf<'visible'>;
  errorMessage?: PlainText;
  placeholder?: PlainText;
  defaultValue?: string;
  choices?: { text: string; value: string }[] | '';
  inputs?: { id: string; label: PlainText; name?: string }[] | null; // input id "5.1"
  content?: string;
}

export type SurveyBody = { form_id: number } & Record<string, string | number | undefined>; // key: field or input id
