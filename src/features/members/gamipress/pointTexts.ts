import type { PointBadgeRecord } from '@/records/members';

const nameOf = ({ point, singular_name: one, plural_name: many }: PointBadgeRecord) =>
  (Number(point) === 1 ? one : many) ?? '';

/** Points as one line, for small chips: "12 shells". */
export function chipText(points: PointBadgeRecord): string {
  const name = points.singular_name ? nameOf(points) : '';
  const isNameFirst = points.label_position === 'before';
  return (isNameFirst ? [name, points.point] : [points.point, name]).filter(part => part !== '').join(' ');
}

/** Points in a profile's header, where number and name look different. Sites say on which side the name stands. */
export function badgeTexts(points: PointBadgeRecord): { before?: string; after?: string } {
  const name = nameOf(points);
  if (!points.label_position || !(points.singular_name || points.plural_name)) return {};
  return points.label_position === 'before' ? { before: name } : { after: name };
}
