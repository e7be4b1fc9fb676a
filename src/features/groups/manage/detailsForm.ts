import { asHtml, asWritten } from '@/common/storedText';
import type { FormFieldRecord, FormOptionRecord } from '@/records/common';

import { GROUP_DETAIL_FIELDS } from './singleGroup';

interface Box {
  label: string;
  isChecked: boolean;
}

export interface DetailsForm {
  name: string;
  description: string;
  notifyMembers: readonly Box[]; // what the members are told about
}

interface SiteDetails {
  name?: FormFieldRecord;
  desc?: FormFieldRecord;
  notifyMembers?: FormFieldRecord;
}

export const emptyForm: DetailsForm = { name: '', description: '', notifyMembers: [] };

const optionsOf = (field: FormFieldRecord | undefined): readonly FormOptionRecord[] =>
  Array.isArray(field?.options) ? field.options : [];

const storedIn = (field: FormFieldRecord | undefined) => String(field?.value ?? '');

export const formOf = ({ name, desc, notifyMembers }: SiteDetails): DetailsForm => ({
  name: asWritten(storedIn(name)),
  description: asWritten(storedIn(desc)),
  notifyMembers: optionsOf(notifyMembers).map(({ label, value, is_default_option: usual }) => ({
    label,
    isChecked: String(value) === String(usual),
  })),
});

export const storedDescriptionIn = (fields: readonly FormFieldRecord[]): string =>
  storedIn(fields.find(({ name }) => name === GROUP_DETAIL_FIELDS.description));

export const descriptionIn = (fields: readonly FormFieldRecord[]): string =>
  asWritten(storedDescriptionIn(fields));

const flag = ({ isChecked }: Box) => (isChecked ? '1' : '0');

/**
 * What has been changed; undefined when nothing was: another organiser may have renamed the group meanwhile. One box is
 * sent as it stands, several by their places. `newer`: another organiser's description, which the member may have taken over.
 */
export function savedFields(form: DetailsForm, kept: DetailsForm, site: SiteDetails = {}, newer = '') {
  const { name, description, notifyMembers } = form;
  const isRenamed = name !== kept.name;
  const isDescribed = description !== kept.description;
  if (!isRenamed && !isDescribed) return undefined;
  const [first] = notifyMembers;
  const boxes =
    notifyMembers.length > 1
      ? Object.fromEntries(notifyMembers.map((box, index) => [index, flag(box)]))
      : first && flag(first);
  return {
    ...(isRenamed && { [GROUP_DETAIL_FIELDS.name]: asHtml(name, storedIn(site.name)) }),
    ...(isDescribed && {
      [GROUP_DETAIL_FIELDS.description]: asHtml(description, storedIn(site.desc) + newer),
    }),
    ...(site.notifyMembers && { [GROUP_DETAIL_FIELDS.notifyMembers]: boxes }),
  };
}
