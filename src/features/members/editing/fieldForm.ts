import dayjs from 'dayjs';
import { useState } from 'react';

import { asWritten } from '@/common/storedText';
import type { FormField, FormOption } from '@/kits/forms/fields/formField';
import { createHostForm, type HostForm } from '@/kits/forms/fields/hostForm';
import { readDay } from '@/kits/forms/fields/writtenDays';
import type { ProfileFieldRecord, ProfileOptionRecord } from '@/records/profile';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { FieldValue } from './editValues';

export const choicesOf = ({ options }: ProfileFieldRecord): readonly ProfileOptionRecord[] =>
  Array.isArray(options) ? options : [];

/** Each kind of field keeps another part of the chosen option. */
function storedPart(type: string, { id, name, value }: ProfileOptionRecord): string {
  if (type === 'gender' || type === 'socialnetworks') return value ?? name;
  return type === 'membertypes' ? String(id) : name;
}

/** A field as the inputs of all the site's forms read it. */
export function toFormField(field: ProfileFieldRecord): FormField {
  const { id, type, name, options } = field;
  const toOption = (option: ProfileOptionRecord): FormOption => ({
    id: option.id,
    key: String(option.id),
    name: asWritten(option.name),
    value: storedPart(type, option),
    isDefaultOption: false,
  });
  return {
    id: String(id),
    type,
    label: name,
    options: Array.isArray(options) ? options.map(toOption) : options,
  };
}

const record = (value: FieldValue) =>
  (value && typeof value === 'object' ? value : {}) as Readonly<Record<string, string>>;
const list = (value: FieldValue): readonly string[] => (Array.isArray(value) ? (value as string[]) : []);

/** What the inputs show at first, by their names. */
export function inputsOf(field: ProfileFieldRecord, value: FieldValue): (readonly [string, unknown])[] {
  const id = String(field.id);
  const chosen = list(value);
  if (field.type === 'checkbox')
    return choicesOf(field).map(({ name }, at) => [`${id}[${at}]`, chosen.includes(name) ? name : undefined]);
  if (field.type === 'multiselectbox')
    return [[id, choicesOf(field).map(({ name }) => (chosen.includes(name) ? name : undefined))]];
  if (field.type === 'socialnetworks')
    return Object.entries(record(value)).map(([network, link]) => [`${id}[${network}]`, link]);
  return [[id, value]];
}

/** The field's new value after one of its inputs has changed. */
export function valueAfter(
  field: ProfileFieldRecord,
  before: FieldValue,
  [input, next]: readonly [string, unknown],
): FieldValue {
  const key = /\[(.*)\]$/.exec(input)?.[1] ?? '';
  switch (field.type) {
    case 'checkbox': {
      const name = choicesOf(field)[Number(key)]?.name;
      const others = list(before).filter(each => each !== name);
      return next && name !== undefined ? [...others, name] : others;
    }
    case 'multiselectbox':
      return (next as (string | undefined)[]).filter(name => name !== undefined);
    case 'socialnetworks':
      return { ...record(before), [key]: String(next) };
    case 'selectbox':
      return next === undefined ? '0' : String(next);
    default:
      return next === undefined ? undefined : String(next);
  }
}

/** The start of a day that the date input has written, as the site keeps it. */
export function toStoredDay(text: string): string {
  const day = readDay(text);
  return day ? dayjs(day).format('YYYY-MM-DD 00:00:00') : '';
}

/** The inputs keep what they show in a form; the screen hears of every new value of the field. */
export function useFieldForm(
  field: ProfileFieldRecord,
  value: FieldValue,
  report: (value: FieldValue) => void,
): HostForm {
  const latest = useLatest({ field, report });
  const [form] = useState(() => {
    let held = value;
    const inputs = createHostForm();
    inputs.setInitial(inputsOf(field, value));
    return {
      ...inputs,
      setValue(name: string, next: unknown) {
        inputs.setValue(name, next);
        held = valueAfter(latest.current.field, held, [name, next]);
        latest.current.report(held);
      },
    };
  });
  return form;
}
