import type { ProfileFieldRecord, ProfileGroupRecord } from '@/records/profile';

type Entry = ProfileFieldRecord[];

/** A repeated group as its entries, each with the fields that hold something; empty entries are left out. */
export function viewRepeaterFields({ fields = [] }: Pick<ProfileGroupRecord, 'fields'>): Entry[] {
  const entries: Entry[] = [];
  for (const field of fields)
    field.repeater_data?.forEach(({ id, value }, at) => {
      if (value.raw?.length) (entries[at] ??= []).push({ ...field, id, data: { value } });
    });
  return entries.filter(Boolean);
}
