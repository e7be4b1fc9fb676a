import { titleTrim } from '@/common/text';
import type { Thread } from '@/kits/messages/records';

interface Named {
  text: string;
}

/** How a conversation, or a member who was found, is called among recipients. */
export function getDisplayItemText(item: Thread | Named, user?: { id?: number } | null): string {
  if (!('message' in item)) return (item as Named).text;
  if (item.is_group_thread) return titleTrim(item.group_name);
  return Object.values(item.recipients)
    .filter(({ user_id: id }) => id !== user?.id)
    .map(({ name }) => titleTrim(name))
    .join(', ');
}
