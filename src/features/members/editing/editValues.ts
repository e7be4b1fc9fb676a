import { changedFields, fromPhp, isEmptyObject, mergeLists } from '@/common/records';
import { asHtml, asWritten, storedText, withoutSlashes } from '@/common/storedText';
import { formatTextForDisplay, formatTextToPost } from '@/kits/composer/tiles/postText';
import type { FormBody, FormField } from '@/platform/http/types';
import type { ProfileFieldRecord, ProfileGroupRecord, ProfileValueRecord } from '@/records/profile';

/** Names of options, links by network, or one text. Nothing: a required field that has been emptied. */
export type FieldValue = string | readonly string[] | Readonly<Record<string, string>> | undefined;

export interface EditValue {
  value?: FieldValue;
  visibility?: string;
}

export type ById<T> = Readonly<Record<string, T>>;
export type FieldValues = ById<EditValue>;

const lists = new Set<string>(['checkbox', 'multiselectbox']);
/** The site takes back nothing but the name of an option as it keeps it. */
const choices = new Set<string>([...lists, 'selectbox', 'radio', 'gender', 'membertypes']);

function startingValue(type: string, { raw, unserialized }: ProfileValueRecord): FieldValue {
  if (lists.has(type)) return Array.isArray(unserialized) ? unserialized : [];
  if (type === 'socialnetworks')
    return (Array.isArray(unserialized) ? {} : fromPhp(unserialized)) as Record<string, string>;
  const stored = storedText(raw);
  if (choices.has(type)) return stored;
  return type === 'textarea' ? formatTextForDisplay(withoutSlashes(stored)) : asWritten(stored);
}

/** What the fields hold before anybody types. */
export const startingValues = (
  { fields = [] }: Pick<ProfileGroupRecord, 'fields'>,
  isEntry = false,
): FieldValues =>
  Object.fromEntries(
    fields.map(({ id, type, data, visibility_level }) => {
      const kept = isEntry ? (data as { visibility_level?: string } | undefined) : undefined;
      return [
        id,
        {
          value: startingValue(type, data?.value ?? {}),
          visibility: kept?.visibility_level ?? visibility_level,
        },
      ];
    }),
  );

/** What has been changed lies over what the site sends meanwhile. */
export const withChanges = (values: FieldValues, changes: FieldValues = {}): FieldValues =>
  Object.fromEntries(Object.entries(values).map(([id, value]) => [id, { ...value, ...changes[id] }]));

/** Inputs also repeat what the site holds. That is no change: sent, it would take back what another phone saves meanwhile. */
export const changesIn = (values: FieldValues, changes: FieldValues = {}): FieldValues =>
  Object.fromEntries(
    Object.entries(changes).flatMap(([id, change]) => {
      const changed = changedFields(change, values[id] ?? {});
      return isEmptyObject(changed) ? [] : [[id, changed]];
    }),
  );

/** What the changed fields, and nothing else, hold in `values`. */
export const beneath = (changes: FieldValues, values: FieldValues = {}): FieldValues =>
  Object.fromEntries(
    Object.entries(changes).map(([id, change]) => {
      const { value, visibility } = values[id] ?? {};
      return [id, { ...('value' in change && { value }), ...('visibility' in change && { visibility }) }];
    }),
  );

export const hasChanges = (values: FieldValues, changes: FieldValues = {}): boolean =>
  !isEmptyObject(changesIn(values, changes));

/** The longer texts among the fields that `changes` names, as `values` have them. */
export const longTexts = (
  fields: readonly Field[] = [],
  changes: FieldValues = {},
  values: FieldValues = changes,
): Readonly<Record<string, string>> =>
  Object.fromEntries(
    fields.flatMap(({ id, type }) => {
      if (type !== 'textarea' || !changes[id] || !('value' in changes[id])) return [];
      return [[id, String(values[id]?.value ?? '')]];
    }),
  );

const isList = (value: FieldValue): value is readonly string[] => Array.isArray(value);

/** Ticks, or links by network: each may be changed by itself. */
export const isOfSeveral = (value: FieldValue): value is Exclude<FieldValue, string | undefined> =>
  typeof value === 'object';

function mergeValues(now: FieldValue, before: FieldValue, after: FieldValue): FieldValue {
  if (!isOfSeveral(now) || !isOfSeveral(before) || !isOfSeveral(after)) return after;
  if (isList(now) && isList(before) && isList(after)) return mergeLists(now, before, after);
  if (isList(now) || isList(before) || isList(after)) return after;
  return { ...now, ...(changedFields(after, before) as Record<string, string>) };
}

/** The member's own ticks and links beside those that another phone has saved since the form began. */
export const withOthersChoices = (changes: FieldValues, start: FieldValues, now: FieldValues): FieldValues =>
  Object.fromEntries(
    Object.entries(changes).map(([id, change]) => [
      id,
      'value' in change
        ? { ...change, value: mergeValues(now[id]?.value, start[id]?.value, change.value) }
        : change,
    ]),
  );

/** What has been written, without what was chosen. */
export const textsIn = (changes: FieldValues): string[] =>
  Object.values(changes).flatMap(({ value }) => (typeof value === 'string' && value ? [value] : []));

/** An emptied field is cleared on the site; one that must be filled is sent without a value, so that the site objects. */
export const recorded = (value: FieldValue, isRequired: boolean): FieldValue =>
  value === '' || value === undefined ? (isRequired ? undefined : '') : value;

/** Only administrators see what is for the member alone: the site has one word for both. */
export const toVisibility = (choice: string) => (choice === 'onlyme' ? 'adminsonly' : choice);
export const fromVisibility = (level: string) => (level === 'adminsonly' ? 'onlyme' : level);

type Encode = (name: string, value: NonNullable<FieldValue>) => FormField[];

/** For the fields of a group: one part for each chosen option, in the member's order. */
export const asParts: Encode = (name, value) => {
  if (typeof value === 'string') return [{ name, value }];
  if (!isList(value)) return [{ name, value: JSON.stringify(value) }];
  return value.length > 0 ? value.map(each => ({ name: `${name}[]`, value: each })) : [{ name, value: '' }];
};

/** For an entry of a repeated group: the whole list as one text. */
export const asJson: Encode = (name, value) => [
  {
    name,
    value: typeof value === 'string' ? value : JSON.stringify(isList(value) ? [...value].sort() : value),
  },
];

export function saveForm(
  changes: FieldValues,
  { id: groupId, fields = [] }: Pick<ProfileGroupRecord, 'id' | 'fields'>,
  encode: Encode,
): FormBody {
  const sent = (id: string, value: NonNullable<FieldValue>) => {
    const { type = '', data } = fields.find(field => String(field.id) === id) ?? {};
    if (typeof value !== 'string' || choices.has(type)) return value;
    return type === 'textarea' ? formatTextToPost(value) : asHtml(value, storedText(data?.value?.raw));
  };
  const ids = Object.keys(changes).sort((one, other) => Number(one) - Number(other));
  const form = ids.flatMap((id, at): FormField[] => {
    const part = (key: string) => `fields[${at}][${key}]`;
    const { value, visibility } = changes[id] ?? {};
    return [
      { name: part('field_id'), value: id },
      { name: part('group_id'), value: String(groupId) },
      ...(value === undefined ? [] : encode(part('value'), sent(id, value))),
      ...(visibility === undefined ? [] : [{ name: part('visibility_level'), value: visibility }]),
    ];
  });
  return { form };
}

export interface FieldError {
  message: string | object;
}

/** The site gives a text, or several by name. */
export function messageOf({ message }: FieldError): string {
  return typeof message === 'string' ? message : String(Object.values(message)[0] ?? '');
}

export type FieldErrors = ById<FieldError>;
export type Field = ProfileFieldRecord;
