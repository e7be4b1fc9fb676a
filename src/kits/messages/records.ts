import type { Id } from '@/common/records';
import type { LiveDocumentRecord, LiveMediaRecord } from '@/records/live';
import type {
  DocumentRecord,
  DocumentUploadRecord,
  GifAttachment,
  MediaRecord,
  UploadRecord,
} from '@/records/media';
import type { MessageRecord, ThreadRecord } from '@/records/messages';

/** Attachments as live messages carry them; the site's records have longer names for the same. */
export interface LiveAttachments {
  media?: readonly (MediaRecord | LiveMediaRecord)[];
  video?: readonly (MediaRecord | LiveMediaRecord)[];
  document?: readonly (DocumentRecord | LiveDocumentRecord)[];
  gif?: GifAttachment;
}

/** What the last live message adds to the row of its conversation. */
export interface LivePreview {
  hash: Id;
  excerpt: string;
  media: LiveAttachments['media'] | null;
  video: LiveAttachments['video'] | null;
  document: LiveAttachments['document'] | null;
  gif: GifAttachment | null;
  sender_id?: Id;
}

/** A message that the site has stored, or one that came live: then a hash names it until it is stored. */
export interface ThreadMessage extends Partial<MessageRecord>, LiveAttachments {
  id: number;
  hash?: Id; // ms since 1970, when it was written
  date?: string | number;
  content?: string;
  excerpt?: string;
  sender_name?: string;
  sender_avatar?: string;
  isLiveMessage?: boolean;
  sender_is_you?: boolean;
  loading?: boolean;
  ajaxFailed?: boolean; // one's own that the site hasn't stored
  params?: MessageParams; // to send it again
  after?: number; // of one's own: the id of the newest message that the phone had when it went out
}

/** A conversation as the app keeps it. */
export interface Thread extends Omit<ThreadRecord, 'messages' | 'date'> {
  date?: string | number; // a number: ms
  messages: readonly ThreadMessage[]; // oldest first
  search_content?: string;
  liveMessage?: LivePreview;
  deletedMyMessages?: boolean;
}

/** What is told of a live message once the site has stored it. */
export interface StoredLiveMessage {
  hash: Id;
  message: ThreadMessage & { unread_count?: Id };
}

export type ThreadActionName = 'unread' | 'hide_thread' | 'delete_messages';

/** What the composer hands over for sending. */
export interface MessageParams {
  id?: number; // of the conversation; none: a new one
  recipients?: readonly Id[];
  subject?: string;
  message?: string;
  medias?: readonly UploadRecord[];
  videos?: readonly UploadRecord[];
  files?: readonly DocumentUploadRecord[];
  gif?: { url: string; mp4: string } | null;
  group_id?: Id;
  type?: string;
  users?: string;
  users_list?: readonly Id[];
}
