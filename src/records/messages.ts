// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { ImageSizes, NumberText, OneOf, PhpMap, PlainText, RenderedText, UtcTime } from './common';
import type { GroupRecord } from './groups';
import type { AttachmentBody, AttachmentFields } from './media';
import type { MemberRecord } from './members';

export interface ThreadRecord extends AttachmentFields {
  id: number;
  is_group_thread?: boolean;
  is_group?: number; // the group's id, or 0
  group_name?: PlainText;
  avatar?: ImageSizes[];
  date?: UtcTime;
  start_date?: UtcTime;
  unread_count?: NumberText;
  messages_count?: number;
  messages_per_page?: number;
  next_messages_timestamp?: string;
  is_hidden?: boolean;
  recipients: Record<string, RecipientRecord>; // by member id
  recipients_count?: number; // with the member
  recipients_total_pages?: number;
  recipients_per_page?: number;
  current_user?: number;
  last_sender_id?: number;
  message?: RenderedText;
  excerpt?: RenderedText;
  can_send_message?: true | { errors: Record<string, string[]> };
  message_id?: number | null; // after "delete_messages": null = none left
  loggedin_user_permissions?: {
    unread?: boolean;
    hide_thread?: boolean;
    delete_messages?: boolean;
    delete_thread?: boolean;
  };
  messages: MessageRecord[]; // oldest first; after a POST the stored message is the last
  _embedded?: { group?: GroupRecord[] };
}

export interface RecipientRecord {
  user_id: number;
  name: PlainText;
  user_link?: string;
  user_avatars?: ImageSizes;
  current_user_permissions?: Pick<
    MemberRecord,
    'can_report' | 'reported' | 'can_user_report' | 'user_reported'
  >;
}

export interface MessageRecord extends AttachmentFields {
  id: number;
  thread_id: number;
  sender_id: number;
  sender_data?: { sender_name: PlainText; user_avatars?: ImageSizes };
  message: RenderedText;
  date_sent: UtcTime;
  display_date?: string;
  group_text?: string;
  group_message_users?: unknown;
  group_member_action_type?: OneOf<'join' | 'left'>;
  group_message_left_join_memebers?: RecipientRecord[]; // spelt so
  recipient_inbox_unread_counts?: PhpMap<number>;
  is_starred?: boolean;
  star_link?: string;
  sender_link?: string;
}

export interface MessageBody extends AttachmentBody {
  id?: number;
  recipients?: number[];
  subject?: string;
  message?: string;
  sender_id?: number;
  hash?: string;
  send_at?: string;
}

/** Answers `{ data: ThreadRecord[] }`. */
export interface GroupMessageBody extends Omit<MessageBody, 'sender_id'> {
  group_id: number;
  type?: string;
  users?: string;
  users_list?: number[];
}

export interface RecipientSearchRecord {
  id: NumberText;
  text: string;
  image?: string;
}

/** Live events name threads by hash: both maps lead from hash to id. */
export interface PusherDataRecord {
  alien_hash: string;
  pusher_thread_ids: PhpMap<number>;
  group_thread_ids: PhpMap<number> | number[];
}
