import { fromPhp, isArrayWithContent } from '@/common/records';
import { type KeyIn, shortContent } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { Thread, ThreadMessage } from '@/kits/messages/records';

/** Who wrote last, and how the line with the message begins. Of two, the other one needs no name. */
function lastSenderOf(thread: Thread, currentUserId: number | undefined) {
  const id = Number(thread.liveMessage?.sender_id || thread.last_sender_id);
  const sender = thread.recipients[id];
  const isOwn = id === currentUserId;
  const name = sender ? (isOwn ? t('messages:you') : sender.name) : '';
  const isNamed = name !== '' && (isOwn || thread.recipients_count !== 2);
  return { lastSenderName: name, lastSenderNameDisplay: isNamed ? t('messages:by', { name }) : '' };
}

/** What the row of a conversation tells of its last message. */
export function lastLineOf(thread: Thread, currentUserId: number | undefined) {
  const { liveMessage } = thread;
  const gif = fromPhp(thread.media_gif);
  return {
    liveMessageExcerpt: liveMessage?.excerpt,
    excerpt: shortContent(thread.excerpt?.rendered).trim(),
    ...lastSenderOf(thread, currentUserId),
    media: thread.bp_media_ids ?? liveMessage?.media ?? undefined,
    videos: thread.bp_videos ?? liveMessage?.video ?? undefined,
    documents: thread.bp_documents ?? liveMessage?.document ?? undefined,
    gif: gif.preview_url ? gif : (liveMessage?.gif ?? undefined),
    lastMessage: thread.messages?.at(-1),
  };
}

type LastLine = ReturnType<typeof lastLineOf>;
export interface Previewed extends Pick<LastLine, 'media' | 'videos' | 'documents' | 'gif'> {
  recipientsCount: number;
  currentUserId: number | undefined;
  lastMessage?: Partial<ThreadMessage>;
}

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

const keyOf = (attached: Attached | undefined, isNamed: boolean): KeyIn<'messages'> =>
  attached ? `sent${attached.kind}${isNamed ? 'ByUser' : ''}` : 'sentMessage';

export const getOwnMessageTextForMedia = (item: Previewed) => keyOf(attachedTo(item), true);

/** Key of the text that stands for a message without words. */
export function getMessageTextForMedia(item: Previewed): KeyIn<'messages'> {
  const { lastMessage, currentUserId, recipientsCount } = item;
  const isOwn = currentUserId !== undefined && lastMessage?.sender_id === currentUserId;
  return isOwn ? getOwnMessageTextForMedia(item) : keyOf(attachedTo(item), recipientsCount !== 1);
}

export const getMessageCountForMedia = (item: Previewed): number => attachedTo(item)?.count ?? 0;

/**
 * The last message in a line, and who wrote it; of one without words what it brings. A live one is newer than the
 * conversation's record: where it has no words, the record's are somebody else's.
 */
export function excerptOf(item: Previewed & LastLine, isUnsent: boolean): { start: string; text: string } {
  if (isUnsent) return { start: '', text: t('messages:notDelivered') };
  const text = (item.liveMessageExcerpt ?? item.excerpt).replace(/\s+/g, ' ');
  if (text) return { start: item.lastSenderNameDisplay.trimEnd(), text };
  const values = { name: item.lastSenderName, count: getMessageCountForMedia(item) };
  return { start: '', text: t(`messages:${getMessageTextForMedia(item)}`, values) };
}
