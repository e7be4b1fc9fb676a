import { changedFields } from '@/common/records';
import { twoDigits } from '@/common/text';

import type { QuizFormValues, QuizFormProps } from '../types';

export type FormField = Exclude<QuizFormProps['quiz']['form'], false>[number];
type FormValue = QuizFormValues[string];
export type DateParts = Extract<FormValue, object>;

export const fieldsOf = ({ form }: QuizFormProps['quiz']): readonly FormField[] =>
  Array.isArray(form) ? form : [];

export const datePartsOf = (date: Date): DateParts => ({
  day: twoDigits(date.getDate()),
  month: twoDigits(date.getMonth() + 1),
  year: String(date.getFullYear()),
});

export const dateOf = ({ day, month, year }: DateParts) =>
  new Date(Number(year), Number(month) - 1, Number(day));

/** What the member entered, as the site takes it: nothing stands for a required field without a value. */
export function valueOf(
  { type, required }: FormField,
  entered: string | boolean,
  asNumber: boolean,
): FormValue {
  if (type === 'checkbox') return asNumber ? (entered ? '1' : '0') : Boolean(entered);
  return entered || (required ? undefined : '');
}

/** `written`: what an earlier visit has left. */
export const startValues = (
  fields: readonly FormField[],
  asNumber: boolean,
  written: QuizFormValues = {},
): QuizFormValues =>
  Object.fromEntries(
    fields.map(field => [
      field.id,
      written[field.id] ?? (field.type === 'date' ? datePartsOf(new Date()) : valueOf(field, '', asNumber)),
    ]),
  );

/** Whoever has left a date as it was wants that of the day on which the form is sent. */
export const writtenValues = (fields: readonly FormField[], values: QuizFormValues): QuizFormValues =>
  changedFields(values, startValues(fields, true));
