/*
 * Turns the form's values into the list of named parts that is sent to the site, and reads or
 * extends such a list later. The shape of a value decides its names; null and undefined are left
 * out, and the rest is sent as text.
 */
import type { FormField } from '@/kits/forms/fields/formField';
import { wordsOfDay } from '@/kits/forms/fields/writtenDays';
import type { FormBody, FormField as Part } from '@/platform/http/types';

const isGiven = (value: unknown) => value !== null && value !== undefined;

/**
 * A day that can't be read gives no parts at all.
 */
const dateParts = (id: string, value: unknown) =>
  Object.entries(wordsOfDay(value) ?? {}).map(([part, text]) => [`${id}_${part}`, text] as const);

function partsOf(name: string, value: unknown): (readonly [string, unknown])[] {
  if (Array.isArray(value)) return value.map(each => [`${name}[]`, each] as const);
  if (value !== null && typeof value === 'object')
    return Object.entries(value).map(([key, each]) => [`${name}[${key}]`, each] as const);
  return [[name, value]];
}

/** What the member has entered, as the site reads it. */
export function getFormData(
  values: Readonly<Record<string, unknown>>,
  visibleFields: readonly FormField[],
): { data: FormBody; signupEmail: string } {
  const dates = new Set(visibleFields.flatMap(({ type, id }) => (type === 'datebox' ? [id] : [])));
  const form: Part[] = Object.entries(values)
    .flatMap(([name, value]) => (dates.has(name) ? dateParts(name, value) : partsOf(name, value)))
    .filter(([, value]) => isGiven(value))
    .map(([name, value]) => ({ name, value: String(value) }));
  const signupEmail = String(values.signup_email ?? values.email ?? '');
  return { data: { form }, signupEmail };
}

/** The same form with more in it; what the member has entered stays. */
export const withParts = ({ form }: FormBody, more: Readonly<Record<string, unknown>>): FormBody => ({
  form: [
    ...form,
    ...Object.entries(more)
      .filter(([name]) => !form.some(part => part.name === name))
      .map(([name, value]) => ({ name, value: String(value) })),
  ],
});

/**
 * The first part of that name counts; without one the result is empty text, not undefined.
 */
export function readPart({ form }: FormBody, name: string): string {
  const part = form.find(each => each.name === name);
  return part && 'value' in part ? part.value : '';
}
