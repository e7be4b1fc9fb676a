import type { MpCurriculumItem } from '@/records/memberpress';

interface Standing {
  hasAccess: boolean;
  isOrdered: boolean; // one item after the other
  isAdmin: boolean;
  nextId: number | undefined; // the first item that isn't done; none while the curriculum loads
}

type Item = Pick<MpCurriculumItem, 'id' | 'completed'>;

/** What the lock in front of an item says. Administrators see it, too. */
export const isAccessible = (item: Item, { hasAccess, isOrdered, nextId }: Standing): boolean =>
  hasAccess && (!isOrdered || Boolean(item.completed) || item.id === nextId);

/** What a press does; administrators go everywhere. */
export function pressOn(item: Item, standing: Standing): 'open' | 'noAccess' | 'locked' {
  const { hasAccess, isOrdered, isAdmin, nextId } = standing;
  if (isAdmin) return 'open';
  if (!hasAccess) return 'noAccess';
  const isFree = !isOrdered || Boolean(item.completed) || nextId === undefined || item.id === nextId;
  return isFree ? 'open' : 'locked';
}
