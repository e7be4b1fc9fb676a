// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type {
  ImageSizes,
  LinkPreviewFields,
  NumberText,
  PhpObject,
  RenderedText,
  RenderedTitle,
  ReportFlags,
} from './common';
import type { GroupRecord } from './groups';
import type { ForumAttachmentBody, ForumAttachmentFields } from './media';
import type { MemberRecord } from './members';
import type { BlockRecord } from './pages';

/**
 * Only `id` and `title` are required. ReplyRecord doesn't extend this but repeats the fields it
 * shares, since its title is optional and it has no counts.
 */
interface ForumBase extends ReportFlags {
  id: number;
  title: RenderedTitle;
  content?: RenderedText;
  short_content?: string;
  date_gmt?: string;
  modified_gmt?: string;
  last_active_time?: string;
  is_closed?: boolean;
  total_reply_count?: NumberText; // the app writes it back as text
}

/** A forum as its parent lists it. */
export interface SubForumRecord {
  id: number;
  title: string;
  /**
   * Both may be text, and + then joins instead of adding: '3' and '4' make '34'. Convert them
   * first.
   */
  count: { topic: NumberText; reply: NumberText };
}

export interface ForumRecord extends ForumBase {
  total_topic_count?: NumberText;
  /**
   * Without pictures this can be [], which is truthy, so test for `thumb` or `full` themselves.
   */
  featured_media?: PhpObject<ImageSizes>;
  /**
   * Only three fields of the group are read here; a fuller record is in `_embedded.group`, if
   * sent.
   */
  group?: Pick<GroupRecord, 'id' | 'name' | 'avatar_urls'> | null;
  action_states?: { subscribed?: boolean; favorited?: boolean };
  user_permission?: { create_topic?: boolean; show_topics?: boolean; show_subforum?: boolean };
  sub_forums?: SubForumRecord[];
  _embedded?: { user?: MemberRecord[]; group?: GroupRecord[] };
}

/** A discussion. Actions, POST and PATCH answer without `_embedded`: keep the stored one. */
export interface TopicRecord extends ForumBase, ForumAttachmentFields {
  forum_id?: number;
  content_native?: BlockRecord[];
  preview_data?: string;
  link_embed_url?: string;
  topic_tags?: string; // "a, b"
  topic_status?: string;
  reply_count?: NumberText;
  voice_count?: NumberText;
  /**
   * `trash` is a state here, but a right of the member in `current_user_permissions`. An absent
   * flag is undefined, not false.
   */
  action_states?: Partial<
    Record<'subscribed' | 'favorited' | 'open' | 'sticky' | 'super_sticky' | 'spam' | 'trash', boolean>
  >;
  current_user_permissions?: Partial<
    Record<'show_replies' | 'reply' | 'edit' | 'moderate' | 'trash', boolean>
  >;
  _embedded?: {
    user?: MemberRecord[];
    author?: MemberRecord[];
    forum?: ForumRecord[];
    group?: GroupRecord[];
  };
}

export interface ReplyRecord extends ReportFlags, ForumAttachmentFields {
  id: number;
  parent: number; // the discussion
  reply_to?: number;
  depth?: number;
  title?: RenderedTitle;
  content?: RenderedText;
  short_content?: string;
  preview_data?: string;
  link_embed_url?: string;
  date_gmt?: string;
  status?: string;
  action_states?: { spam?: boolean; trash?: boolean };
  current_user_permissions?: Partial<Record<'edit' | 'move' | 'split' | 'spam' | 'trash', boolean>>;
  _embedded?: { user: MemberRecord[] };
}

/**
 * Attachments go out in another form than they come in: photos 4 and 9 arrive in a TopicRecord as
 * whole records, but are sent as '4,9'. A stored discussion can't be sent back as it is.
 */
export interface TopicBody extends ForumAttachmentBody, LinkPreviewFields {
  title?: string;
  content?: string;
  parent?: number;
  status?: string;
  /**
   * A TopicRecord has no such field: its state is in `action_states`, which also knows
   * `super_sticky`, for which there is no value here.
   */
  type?: 'stick' | 'unstick';
  subscribe?: boolean;
  topic_tags?: string;
}
