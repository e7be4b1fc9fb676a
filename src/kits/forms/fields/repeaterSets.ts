import type { FormBody, FormField } from '@/platform/http/types';
import type { ProfileFieldRecord, ProfileGroupRecord, ProfileValueRecord } from '@/records/profile';

type SetField = ProfileFieldRecord & { data: { value: ProfileValueRecord } };

/** One entry of a group that members fill in several times, such as their jobs. */
export interface RepeaterSet {
  id: number; // of the group
  repeater_enabled: true;
  title: string;
  fields: SetField[]; // each has the id of this entry's copy
  canDelete: boolean;
}

const titleOf = ({ raw }: ProfileValueRecord): string => (Array.isArray(raw) ? raw[0] : raw) ?? '';

export function formatRepeaterData(
  { id, fields = [] }: Pick<ProfileGroupRecord, 'id' | 'fields'>,
  deletedIds: readonly number[] = [],
): RepeaterSet[] {
  const sets: RepeaterSet[] = [];
  for (const field of fields)
    field.repeater_data?.forEach((entry, at) => {
      if (deletedIds.includes(entry.id)) return;
      const set = (sets[at] ??= { id, repeater_enabled: true, title: '', fields: [], canDelete: false });
      set.title ||= titleOf(entry.value);
      set.canDelete = at === 0 ? !fields[0]?.is_required : Boolean(field.can_delete);
      set.fields.push({ ...field, id: entry.id, data: entry });
    });
  return sets.filter(Boolean);
}

/** What tells the site the new order of the entries. */
export function assembleRepeaterReoderFormData(
  sets: readonly { fields: readonly { id: number; data: { value: { raw?: unknown } } }[] }[],
): FormBody {
  const form = sets.flatMap(({ fields }, at) =>
    fields.flatMap(({ id, data }): FormField[] => {
      const { raw } = data.value;
      if (raw === undefined || typeof raw === 'boolean') return [];
      return [
        {
          name: `fields[${at + 1}][${id}]`,
          value: typeof raw === 'object' ? JSON.stringify(raw) : String(raw),
        },
      ];
    }),
  );
  return { form };
}

/** The same order for the entries as the site has them by now: it takes the values along, and theirs may be newer. */
export function reorderedLike(sent: FormBody, group: Pick<ProfileGroupRecord, 'id' | 'fields'>): FormBody {
  const places = new Map(
    sent.form.map(({ name }) => {
      const [, place, id] = /\[(\d+)\]\[(\d+)\]$/.exec(name) ?? [];
      return [Number(id), Number(place)];
    }),
  );
  const last = Math.max(0, ...places.values()) + 1; // whatever has been added meanwhile
  const placeOf = ({ fields }: RepeaterSet) => Math.min(...fields.map(({ id }) => places.get(id) ?? last));
  const sets = formatRepeaterData(group);
  return assembleRepeaterReoderFormData(sets.sort((one, other) => placeOf(one) - placeOf(other)));
}
