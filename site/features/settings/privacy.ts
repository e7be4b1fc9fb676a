/*
 * Lets members choose who sees each answer on their profile. The visibility is kept on the answer
 * rows themselves, so the form reads it from there and saving writes it back to them.
 */
import type { FormAnswerRecord, FormFieldRecord } from '@/records/common';

import { text } from '../../core/manners';
import type { Ask, Fields } from '../../core/types';
import { groups } from '../profiles/definitions';

const options = {
  public: 'Public',
  loggedin: 'All Members',
  friends: 'My Connections',
  adminsonly: 'Only Me',
};
const nameOf = (field: number) => `field_${field}_visibility`;

/**
 * One field can have several rows, told apart by their place, as with a list of jobs.
 */
const valuesOf = ({ site, me }: Ask, field: number) =>
  site.db.profileValues.by('member', me?.id ?? 0).filter(row => row.field === field);

/** Who sees what of a profile; what every member must show can't be changed. */
export const privacyForm = (ask: Ask): FormFieldRecord[] =>
  groups.flatMap(({ name: headline, fields }) => [
    { headline },
    ...fields.map(({ id, name: label, isRequired }) => ({
      name: nameOf(id),
      label,
      value: valuesOf(ask, id)[0]?.visibility ?? 'public',
      options,
      ...(!isRequired && { type: 'select' as const }),
    })),
  ]);

export function savePrivacy(ask: Ask): FormAnswerRecord {
  const sent = (ask.body.fields ?? {}) as Fields;
  for (const { id, isRequired } of groups.flatMap(({ fields }) => fields)) {
    const visibility = text(sent[nameOf(id)]);
    // A field that wasn't sent keeps its visibility, so the app may send just a part of the form.
    if (isRequired || !(visibility in options)) continue;
    const rows = valuesOf(ask, id);
    // The form shows the visibility of the first row only, so all of them have to change together.
    for (const row of rows) ask.site.db.profileValues.change(row.id, { visibility });
    // An unanswered field gets an empty row to hold the choice; without it the form would fall
    // back to 'public'.
    if (rows.length === 0)
      ask.site.db.profileValues.add({ member: ask.me?.id ?? 0, field: id, place: 0, value: '', visibility });
  }
  return { data: privacyForm(ask), error: [] };
}
