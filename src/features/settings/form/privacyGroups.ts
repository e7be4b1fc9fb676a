import type { FormFieldRecord } from '@/records/common';

interface Group {
  headline: string;
  fields: readonly FormFieldRecord[];
}

/** Fields under their headlines. One that comes again empties its group and keeps its place. */
export function privacyGroups(form: readonly FormFieldRecord[]): Group[] {
  const groups = new Map<string, FormFieldRecord[]>();
  let current: FormFieldRecord[] | undefined;
  for (const field of form) {
    if (field.headline) groups.set(field.headline, (current = []));
    else current?.push(field);
  }
  return [...groups].map(([headline, fields]) => ({ headline, fields }));
}

const twins: Readonly<Record<string, string>> = { onlyme: 'adminsonly', adminsonly: 'onlyme' };

/** Sites have two names for what only the member sees: the one that the field's options know. */
export const knownValue = (options: Readonly<Record<string, string>>, value: string): string => {
  const twin = twins[value];
  return !(value in options) && twin !== undefined && twin in options ? twin : value;
};

/** As the site takes it. */
export const toSent = (value: string): string => (value === 'onlyme' ? 'adminsonly' : value);
