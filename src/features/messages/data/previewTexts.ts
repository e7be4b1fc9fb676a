import { fromPhp, isArrayWithContent } from '@/common/records';
import type { ThreadMessage } from '@/kits/messages/records';

import type { ThreadViewModel } from './threadViewModel';

export type Previewed = Pick<
  ThreadViewModel,
  'media' | 'videos' | 'documents' | 'gif' | 'recipientsCount' | 'currentUserId'
> & { lastMessage?: Partial<ThreadMessage> };

interface Attached {
  kind: 'Photo' | 'Video' | 'Document' | 'Gif';
  count: number;
}

/** What the last message brings along instead of words: the first kind that it has any of. */
function attachedTo({ media, videos, documents, gif, lastMessage: last }: Previewed): Attached | undefined {
  const lists = [
    ['Photo', [media, last?.media, last?.bp_media_ids]],
    ['Video', [videos, last?.video, last?.bp_videos]],
    ['Document', [documents, last?.document, last?.bp_documents]],
  ] as const;
  for (const [kind, sources] of lists) {
    const list = sources.find(source => isArrayWithContent<unknown>(source));
    if (list) return { kind, count: list.length };
  }
  const hasGif = [gif, last?.gif, fromPhp(last?.media_gif)].some(each => each?.preview_url);
  return hasGif ? { kind: 'Gif', count: 0 } : undefined;
}

const keyOf = (attached: Attached | undefined, isNamed: boolean) =>
  attached ? `sent${attached.kind}${isNamed ? 'ByUser' : ''}` : 'sentMessage';

export const getOwnMessageTextForMedia = (item: Previewed): string => keyOf(attachedTo(item), true);

/** Key of the text that stands for a message without words. */
export function getMessageTextForMedia(item: Previewed): string {
  const { lastMessage, currentUserId, recipientsCount } = item;
  const isOwn = currentUserId !== undefined && lastMessage?.sender_id === currentUserId;
  return isOwn ? getOwnMessageTextForMedia(item) : keyOf(attachedTo(item), recipientsCount !== 1);
}

export const getMessageCountForMedia = (item: Previewed): number => attachedTo(item)?.count ?? 0;
