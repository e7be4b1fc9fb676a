import type { Translate } from '@/common/text';
import { listText } from '@/config/languages/wording';
import type { FormFieldRecord } from '@/records/common';

export type Channel = NonNullable<FormFieldRecord['subfields']>[number];

/** Names of what the member has changed, with "yes" or "no". */
export type Changes = Readonly<Record<string, string>>;

export interface Section {
  headline?: string;
  entries: readonly FormFieldRecord[];
}

const globalName = 'enable_notification';
const manualName = 'notification_app_push';

const isNamed = ({ name = '', subfields = [] }: FormFieldRecord, text: string) =>
  [name, ...subfields.map(field => field.name)].some(each => each.includes(text));

/** The switch for everything can come without a name or value of its own. */
const completeGlobal = (entry: FormFieldRecord): FormFieldRecord => ({
  ...entry,
  name: entry.name || globalName,
  value: entry.value || entry.subfields?.find(({ name }) => name === globalName)?.value,
});

/** Sections in the order in which they first appear. What stands before the first headline has no place. */
export function preferenceSections(form: readonly FormFieldRecord[]): Section[] {
  const sections = new Map<string, Section>();
  let last: string | undefined;
  for (const entry of form) {
    if (isNamed(entry, globalName)) sections.set('global', { entries: [completeGlobal(entry)] });
    else if (isNamed(entry, manualName)) sections.set('manual_app_push', { entries: [entry] });
    else if (entry.headline) {
      last = `headline ${entry.headline}`;
      sections.set(last, { headline: entry.headline, entries: [] });
    } else if (last !== undefined) {
      const { headline, entries = [] } = sections.get(last) ?? {};
      sections.set(last, { headline, entries: [...entries, entry] });
    }
  }
  return [...sections.values()];
}

/** The form as it would be with the changes. */
export const withChanges = (form: readonly FormFieldRecord[], changes: Changes): FormFieldRecord[] =>
  form.map(entry => ({
    ...entry,
    ...(entry.subfields && {
      subfields: entry.subfields.map(field => ({ ...field, value: changes[field.name] ?? field.value })),
    }),
  }));

/** The ways on which news of a kind reaches the member, in words. */
export function activeChannels(channels: readonly Channel[], t: Translate): string {
  const active = channels.filter(({ value, disabled }) => value === 'yes' && !disabled);
  if (active.length === 3) return t('common:all');
  return listText(active.map(({ label }) => label)) || t('common:none');
}

/** One for each label, however it is written; the later one counts. */
export function distinctChannels(channels: readonly Channel[]): Channel[] {
  const byLabel = new Map<string, Channel>();
  for (const channel of channels) byLabel.set(channel.label.toLowerCase(), channel);
  return [...byLabel.values()];
}
