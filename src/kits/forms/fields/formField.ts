/*
 * Converts the site's field records into the shape that the form items draw. formFieldToViewModel
 * settles type, id and label and hands the options to toOptions, which brings a list or a keyed
 * record to one shape of option and leaves a date field's choices as they came. optionsOf then
 * gives readers a list in either case, and valueOfChoice decides what a picked option stores.
 */
import { asWritten } from '@/common/storedText';
import type { Translate } from '@/common/text';
import type { SignupFieldRecord, SignupOptionRecord } from '@/records/auth';

export interface FormOption extends Omit<SignupOptionRecord, 'is_default_option'> {
  isDefaultOption: boolean;
}

interface DateChoices {
  year: { name: string }[];
}

/** A field of one of the site's forms, ready to be drawn. */
export interface FormField extends Omit<SignupFieldRecord, 'options'> {
  options?: FormOption[] | DateChoices;
  subLabel?: string;
}

/** A text other than "0" counts, an empty one too: so the site marks what is chosen at first. */
export const isDefaultOption = ({ is_default_option: mark }: Partial<SignupOptionRecord>): boolean =>
  typeof mark === 'string' ? mark !== '0' : Boolean(mark);

/**
 * Zero is kept, as "0"; a plain test for truth would lose it.
 */
const textOf = (value: unknown) => (value === undefined || value === null ? undefined : String(value));

function toOptions(type: string | undefined, options: SignupFieldRecord['options']): FormField['options'] {
  if (type === 'datebox') return options as DateChoices;
  // Without a value of its own a member type stores its id, another option its name as it came,
  // before asWritten: { id: 5, name: 'Baker' } gives "5" for membertypes and "Baker" otherwise.
  if (Array.isArray(options))
    return (options as SignupOptionRecord[]).map(option => ({
      id: option.id,
      key: textOf(option.key ?? option.id),
      name: asWritten(option.name),
      value: textOf(option.value ?? (type === 'membertypes' ? option.id : option.name)),
      isDefaultOption: isDefaultOption(option),
    }));
  if (!options || typeof options !== 'object') return [];
  // A record of names by key: { a: 'One' } gives the key "a" and the value "One".
  return Object.entries(options as Record<string, string>).map(([key, name]) => ({
    id: key,
    key,
    name: asWritten(name),
    value: name,
    isDefaultOption: false,
  }));
}

export function formFieldToViewModel(record: SignupFieldRecord): FormField {
  const { code, value, options } = record;
  const isHeading = code === 'heading_label';
  const type = isHeading ? 'heading' : code === 'field_any_contains' ? 'textbox' : record.type;
  // Without a type the record passes through nearly whole but loses its options, so optionsOf
  // gives an empty list for it.
  if (!type) return { ...record, id: code, options: undefined };
  return {
    type,
    id: code ?? record.id,
    group: record.group,
    label: isHeading ? (value ?? '') : (record.label ?? record.name),
    description: record.description,
    required: record.required ?? false,
    options: toOptions(record.type, options),
    member_type: record.member_type,
    display: record.display,
    value: value ?? '',
  };
}

export const addOptionalSubLableToFormField = (field: FormField, t: Translate): FormField => ({
  ...field,
  subLabel: field.required ? '' : t('signup:optionalFieldSubLabel'),
});

/**
 * One shared list, so that fields without options get the same reference at each call.
 */
const noOptions: readonly FormOption[] = [];
export const optionsOf = ({ options }: Pick<FormField, 'options'>): readonly FormOption[] =>
  Array.isArray(options) ? options : noOptions;

/** These fields of the member search are asked by id, all others by value. */
const storedById = ['field_learndash_courses', 'field_xprofile_gender'];

export function valueOfChoice(field: FormField, option: FormOption): string | undefined {
  // Empty names have to go: every string includes the empty one, so it would turn any field into
  // one asked by id.
  const names = [field.id, field.code].filter(Boolean) as string[];
  const isById = storedById.some(known => names.some(name => known.includes(name)));
  return isById ? textOf(option.id) : option.value || option.name;
}
