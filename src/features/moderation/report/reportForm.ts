import type { TextKey } from '@/common/text';
import type { ReportKind, ReportParams } from '@/kits/people/openModeration';
import type { ReportBody, ReportFormRecord } from '@/records/moderation';

export type ReportCategory = ReportFormRecord['options'][number];

export const otherCategory = 'other'; // asks for a note

/** Those that the site offers for members, or for content. */
export function categoriesFor(
  [form]: readonly Partial<ReportFormRecord>[],
  itemType: ReportKind,
): readonly ReportCategory[] {
  const place = itemType === 'member' ? 'members' : 'content';
  return (form?.options ?? []).filter(({ show_when: places }) => places?.includes(place));
}

/** Of several defaults the last one counts. */
export const defaultCategory = (categories: readonly ReportCategory[]): string | undefined =>
  categories.findLast(({ is_default_option: isDefault }) => isDefault)?.value;

/** What is missing, as keys of texts. */
export function reportErrors(category: string | undefined, note: string): TextKey[] {
  if (!category) return ['report:noCategorySelectedError'];
  return category === otherCategory && !note.trim() ? ['report:noteNotProvidedError'] : [];
}

export function reportBody(
  { itemType, itemId }: Omit<ReportParams, 'title'>,
  report_category: string,
  note: string,
): ReportBody {
  const answers = { report_category, note };
  return itemType === 'member'
    ? { item_id: itemId, item_type: 'user_report', user_report: 1, ...answers }
    : { item_id: itemId, item_type: itemType, ...answers };
}
