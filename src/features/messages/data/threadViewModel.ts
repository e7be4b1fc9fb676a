import { getLocalizedDateFormatter, getUTCDateTime } from '@/common/dates';
import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import type { Thread } from '@/kits/messages/records';
import type { RecipientRecord } from '@/records/messages';
import { byRecord } from '@/store/viewModels/byRecord';
import type { AvatarSource } from '@/ui/avatars/AppAvatar';

import { momentCalendarFormat } from './messageDates';
import { lastLineOf } from './previewTexts';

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

const isReported = ({ current_user_permissions: rights }: RecipientRecord) => Boolean(rights?.reported);
export const mayBlock = (recipient: RecipientRecord) =>
  Boolean(recipient.current_user_permissions?.can_report) && !isReported(recipient);

function toViewModel(thread: Thread, context: ThreadContext) {
  const { currentUserId } = context;
  const { loggedin_user_permissions: rights, recipients, date } = thread;
  const format = getLocalizedDateFormatter(context.language);
  const others = Object.values(recipients).filter(({ user_id: id }) => id !== currentUserId);
  const isGroupThread = thread.is_group_thread ?? false;
  const groupName = titleTrim(thread.group_name);
  const started = t(isGroupThread ? 'members:joined' : 'messages:started');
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
    unread: Number(thread.unread_count) > 0,
    ...lastLineOf(thread, currentUserId),
    allBlocked: others.every(isReported),
    canBlock: others.some(mayBlock),
    currentUserId,
    isGroupThread,
    groupName,
    deletedMyMessages: thread.deletedMyMessages ?? false,
    recipientsCount: (thread.recipients_count ?? 0) - 1,
    title: isGroupThread ? groupName : others.map(({ name }) => titleTrim(name)).join(', '),
  };
}

export type ThreadViewModel = ReturnType<typeof toViewModel>;

/** A conversation ready to be drawn: the same one as long as its record, the member and the settings are the same. */
export const messageToViewModel: (thread: Thread, context: ThreadContext) => ThreadViewModel =
  byRecord(toViewModel);
