import type { Id } from '@/common/records';
import type { Thread } from '@/kits/messages/records';
import type { GroupRecord } from '@/records/groups';

/** Whom a message to a group's members goes to, and how. */
export interface GroupAudience {
  group: Partial<Omit<GroupRecord, 'id'>> & { id: Id };
  users: 'all' | 'individual';
  privacy: 'open' | 'private'; // a conversation of all, or one with each
}

/** Whether the others in the conversation are exactly those who were chosen. */
export function isAmong({ recipients }: Thread, chosen: readonly Id[], userId: Id | undefined): boolean {
  const others = Object.keys(recipients).filter(id => id !== String(userId));
  const wanted = new Set(chosen.map(String).filter(id => id !== String(userId)));
  return others.length === wanted.size && others.every(id => wanted.has(id));
}
