import type { LocalizedDateFormatter } from '@/common/dates';
import { fromPhp } from '@/common/records';
import type { Thread, ThreadMessage } from '@/kits/messages/records';
import type { ProfileOpener } from '@/navigation/profileAction';
import type { RecipientRecord } from '@/records/messages';

import { toDocumentRecord, toMediaRecord } from './liveAttachments';

export interface MessageContext {
  thread: Pick<Thread, 'recipients' | 'is_group' | 'group_name'>;
  formatDateFunc?: LocalizedDateFormatter;
  toUserBasedOnSettings: ProfileOpener;
}

/** Who has left the conversation since is known from the message alone. */
function senderOf({ recipients }: MessageContext['thread'], message: ThreadMessage): RecipientRecord {
  const { sender_id: id = 0, sender_data: data } = message;
  const { sender_name: name = '', sender_avatar: thumb } = message;
  return (
    recipients?.[id] ?? {
      user_id: id,
      name,
      user_avatars: { thumb },
      ...data,
      ...(data && { name: data.sender_name }),
    }
  );
}

/** A message of a conversation, ready to be drawn. */
export function threadMessageToViewModel(message: ThreadMessage, context: MessageContext) {
  const { thread, formatDateFunc: format, toUserBasedOnSettings: open } = context;
  const user = senderOf(thread, message);
  const date = message.date_sent ?? message.date ?? '';
  const isLiveMessage = message.isLiveMessage ?? false;
  const gif = message.gif ?? fromPhp(message.media_gif);
  return {
    id: message.id,
    user,
    date: format ? format(date, 'fromNow') : (message.display_date ?? ''),
    displayDate: format?.(date, 'format', 'LT') ?? '',
    isLiveMessage,
    message: message.content || message.message?.rendered,
    groupText: message.group_text,
    isGroup: thread.is_group,
    groupName: thread.group_name,
    groupMessageUsers: message.group_message_users,
    canNavigate: user.user_link !== '',
    avatar: user.user_avatars?.thumb ?? '',
    onAvatarClick: () => open(undefined, { id: user.user_id }),
    name: user.name,
    media: message.media?.map(toMediaRecord) ?? message.bp_media_ids,
    videos: message.video?.map(toMediaRecord) ?? message.bp_videos,
    documents: message.document?.map(toDocumentRecord) ?? message.bp_documents,
    gif: gif.preview_url ? gif : undefined,
    ajaxFailed: message.ajaxFailed,
    loading: message.loading,
    groupMemberActionType: message.group_member_action_type,
    newOrExGroupMembers: message.group_message_left_join_memebers ?? [],
    onNewOrExGroupMemberPress: ({ user_id: id }: Pick<RecipientRecord, 'user_id'>) => open(undefined, { id }),
  };
}

export type MessageViewModel = ReturnType<typeof threadMessageToViewModel>;
