import { fromPhp } from '@/common/records';
import { titleTrim, type Translate } from '@/common/text';
import type { AchievementRecord, PointsRecord } from '@/records/members';

/** What an achievement is worth: "50 shells", or "1 point" where the site names no kind. */
export function getPointsText(
  t: Translate,
  { points, points_type: kind }: Pick<AchievementRecord, 'points' | 'points_type'>,
): string {
  if (kind) return `${points ?? 0} ${kind}`;
  return t('profile:pointsCount', { count: Number.parseInt(String(points), 10) || 0 });
}

/** The number and its name, in the order in which the site says them. */
export function pointLines(record: PointsRecord): [string, string] {
  const { points = 0, label_position: position } = record;
  const name = (points === 1 ? record.singular_name : record.plural_name) ?? '';
  return position === 'before' ? [name, String(points)] : [String(points), name];
}

export const rankTexts = (t: Translate, { title, points, settings }: AchievementRecord) => ({
  title: titleTrim(title?.rendered) || t('profile:defaultTitle'),
  points: fromPhp(settings).allow_with_points ? getPointsText(t, { points }) : undefined,
});
