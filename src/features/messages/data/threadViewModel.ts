import type { RecipientRecord } from '@/api/records/messages';
import { getLocalizedDateFormatter, getUTCDateTime } from '@/common/dates';
import { fromPhp } from '@/common/records';
import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { Thread } from '@/kits/messages/records';
import { byRecord } from '@/store/viewModels/byRecord';
import type { AvatarSource } from '@/ui/avatars/AppAvatar';

import { momentCalendarFormat } from './messageDates';

export interface ThreadContext {
  currentUserId: number | undefined;
  language: string | null | undefined;
  disableGroupAvatarUpload: boolean;
}

const groupIcon: AvatarSource = { fontIconName: 'user-friends', weight: 300 };

function avatarsOf({ avatar, is_group_thread: isGroup }: Thread, isPlain: boolean): AvatarSource[] {
  if (isGroup && isPlain) return [groupIcon];
  const pictures = avatar ? [avatar].flat() : [{}];
  return pictures.map(({ thumb = '' }) => ({ uri: thumb }));
}

/** Who wrote last, and how the line with the message begins. Of two, the other one needs no name. */
function lastSenderOf(thread: Thread, currentUserId: number | undefined) {
  const id = Number(thread.liveMessage?.sender_id || thread.last_sender_id);
  const sender = thread.recipients[id];
  const isOwn = id === currentUserId;
  const name = sender ? (isOwn ? t('messages:you') : sender.name) : '';
  const isNamed = name !== '' && (isOwn || thread.recipients_count !== 2);
  return { lastSenderName: name, lastSenderNameDisplay: isNamed ? t('messages:by', { name }) : '' };
}

const isReported = ({ current_user_permissions: rights }: RecipientRecord) => Boolean(rights?.reported);
export const mayBlock = (recipient: RecipientRecord) =>
  Boolean(recipient.current_user_permissions?.can_report) && !isReported(recipient);

function toViewModel(thread: Thread, context: ThreadContext) {
  const { currentUserId } = context;
  const { loggedin_user_permissions: rights, liveMessage, recipients, date } = thread;
  const format = getLocalizedDateFormatter(context.language);
  const others = Object.values(recipients).filter(({ user_id: id }) => id !== currentUserId);
  const isGroupThread = thread.is_group_thread ?? false;
  const groupName = titleTrim(thread.group_name);
  const started = t(isGroupThread ? 'members:joined' : 'messages:started');
  const gif = fromPhp(thread.media_gif);
  return {
    id: thread.id,
    can_delete_messages: rights?.delete_messages,
    can_delete_thread: rights?.delete_thread,
    can_hide_thread: rights?.hide_thread,
    can_unread: rights?.unread,
    is_hidden: thread.is_hidden,
    canSendMessage: thread.can_send_message,
    avatars: avatarsOf(thread, context.disableGroupAvatarUpload),
    dateUTC: typeof date === 'number' ? getUTCDateTime(new Date(date)) : (date ?? ''),
    displayDateFormatter: (day: string) => format(day, 'calendar', momentCalendarFormat(format)),
    startDate: `${started} ${format(thread.start_date ?? '', 'fromNow')}`.trim(),
    recipients,
    otherRecipientsList: others,
    liveMessageExcerpt: liveMessage?.excerpt,
    excerpt: titleTrim(thread.excerpt?.rendered),
    unread: Number(thread.unread_count) > 0,
    ...lastSenderOf(thread, currentUserId),
    allBlocked: others.every(isReported),
    canBlock: others.some(mayBlock),
    currentUserId,
    isGroupThread,
    groupName,
    deletedMyMessages: thread.deletedMyMessages ?? false,
    recipientsCount: (thread.recipients_count ?? 0) - 1,
    title: isGroupThread ? groupName : others.map(({ name }) => titleTrim(name)).join(', '),
    media: thread.bp_media_ids ?? liveMessage?.media ?? undefined,
    videos: thread.bp_videos ?? liveMessage?.video ?? undefined,
    documents: thread.bp_documents ?? liveMessage?.document ?? undefined,
    gif: gif.preview_url ? gif : (liveMessage?.gif ?? undefined),
    lastMessage: thread.messages?.at(-1),
  };
}

export type ThreadViewModel = ReturnType<typeof toViewModel>;

/** A conversation ready to be drawn: the same one as long as its record, the member and the settings are the same. */
export const messageToViewModel: (thread: Thread, context: ThreadContext) => ThreadViewModel =
  byRecord(toViewModel);
