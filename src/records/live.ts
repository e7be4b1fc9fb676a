// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { Audience, PhpMap, PlainText } from './common';
import type { GifAttachment, MediaFileData } from './media';

/** A photo or video of a live message. Those that the site hasn't stored yet have their ids as text. */
export interface LiveMediaRecord {
  id: number | string;
  title?: string;
  attachment_id?: number | string;
  full?: string; // the video itself
  thumbnail?: string;
  width?: number;
  height?: number;
  ext?: string;
  vid_ids_fake?: string;
  meta?: MediaFileData['meta'];
  privacy?: Audience;
  message_id?: number;
  thread_id?: number;
}

export interface LiveDocumentRecord {
  id: number | string;
  attachment_id?: number | string;
  title?: string;
  document_title?: string;
  filename?: string;
  url?: string;
  full?: string;
  extension?: string;
  extension_description?: string;
  size?: string;
  svg_icon?: string;
  type?: string;
}

/** What the site tells the members of a conversation of a message that it has stored. */
export interface StoredMessageRecord {
  id: number;
  content: string;
  sender_id: number;
  sender_name?: PlainText;
  sender_link?: string;
  sender_avatar?: string;
  sender_is_you: false;
  is_deleted: false;
  is_user_blocked: false;
  is_user_suspended: false;
  is_new: true;
  is_starred?: boolean;
  star_link?: string;
  date: string;
  display_date?: string;
  excerpt: string;
  gif?: GifAttachment;
  media?: LiveMediaRecord[];
  video?: LiveMediaRecord[];
  document?: LiveDocumentRecord[];
}

export interface AfterAjaxRecord {
  hash: string; // of the live copy that it replaces
  message: StoredMessageRecord;
  recipient_inbox_unread_counts: PhpMap<number>;
  thread_id: number;
}

/** A piece of a record that is too large for one event. */
export interface ChunkRecord {
  message_chunk_id: number; // 0 to 1, the same for all pieces of a record
  message_chunk_index: number;
  message_total_chunk: number;
  message_chunk_final: boolean;
  message_chunk: string; // of the record's JSON text
}

/** The members of a conversation that was deleted, by their hashes. */
export type DeletedThreadRecord = {
  recipients?: Readonly<Record<string, { user_id: string; name: string; inbox_unread_count?: number }>>;
};

export type GroupThreadAction =
  | 'group_message_group_joined'
  | 'group_message_group_un_ban'
  | 'group_message_group_left'
  | 'groups_remove_member'
  | 'group_message_group_ban'
  | 'group_message_group_promoted'
  | 'group_message_group_demoted';

/** A member's place in a group with a conversation has changed. */
export interface GroupActionRecord {
  thread_id: string; // hash
  sender_id: number | string; // whom it concerns: id or hash
  action: GroupThreadAction;
}

/** What another member's app tells of a message that it is sending. */
export interface LiveMessageRecord extends Partial<
  Pick<
    StoredMessageRecord,
    | 'sender_name'
    | 'sender_link'
    | 'sender_avatar'
    | 'content'
    | 'excerpt'
    | 'display_date'
    | 'gif'
    | 'media'
    | 'video'
    | 'document'
  >
> {
  id: number;
  hash: string; // ms since 1970, when it was written
  thread_id: number;
  sender_id: number;
  date?: string;
}
