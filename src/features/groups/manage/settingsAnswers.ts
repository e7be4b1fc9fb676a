/*
 * Pure helpers for a settings form held as a list of fields: they lay answers over the fields by
 * name, collect values for sending, and turn options into a map from value to label. The given
 * fields are never changed in place.
 */
import { decodeHtmlEntities } from '@/common/text';
import type { FormFieldRecord, FormOptionRecord } from '@/records/common';

type Fields = readonly FormFieldRecord[];

/** What is sent: every field, also those that aren't drawn. */
export const answersOf = (fields: Fields): Record<string, FormFieldRecord['value']> =>
  Object.fromEntries(fields.flatMap(({ name, value }) => (name ? [[name, value]] : [])));

export const withAnswer = (
  fields: Fields,
  name: string | undefined,
  value: FormFieldRecord['value'],
): Fields => fields.map(field => (field.name === name ? { ...field, value } : field));

export type Answers = Readonly<Record<string, FormFieldRecord['value']>>;

/**
 * Tests for the key and not the value, so an answer of false or '' still replaces the field's own.
 */
export const answered = (field: FormFieldRecord, answers: Answers): FormFieldRecord =>
  field.name && field.name in answers ? { ...field, value: answers[field.name] } : field;

/**
 * Anything but an array counts as no options, which lets choicesOf map without a check.
 */
export const optionsOf = ({ options }: FormFieldRecord): readonly FormOptionRecord[] =>
  Array.isArray(options) ? options : [];

/** By value; the empty one takes the choice back. */
export const choicesOf = (field: FormFieldRecord): Record<string, string> => ({
  '': '',
  ...Object.fromEntries(
    optionsOf(field).flatMap(({ value, label, disabled }) =>
      disabled ? [] : [[String(value), decodeHtmlEntities(label)]],
    ),
  ),
});
