// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type {
  Audience,
  DeletedRecord,
  Flag,
  ImageSizes,
  LinkPreviewFields,
  NumberText,
  OneOf,
  PhpObject,
  PlainText,
  RenderedText,
  ReportFlags,
  UtcTime,
} from './common';
import type { TopicRecord } from './forums';
import type { AttachmentBody, AttachmentFields, FeaturedImageRecord } from './media';
import type { MemberRecord } from './members';

/** A post or a comment: one map by id holds both. */
export interface ActivityRecord extends ReportFlags, AttachmentFields {
  id: number;
  user_id: number;
  name?: PlainText;
  user?: { user_id: number; profile_name: PlainText };
  user_avatar?: ImageSizes;
  component: OneOf<'activity' | 'groups' | 'blogs'>;
  type: OneOf<'activity_update' | 'activity_comment' | 'bbp_topic_create' | 'bbp_reply_create'>;
  title?: string;
  post_title?: string;
  content?: RenderedText;
  content_stripped?: string;
  preview_data?: string;
  link_embed_url?: string;
  link?: string;
  primary_item_id?: number; // of a comment: its post; of a group post: the group
  secondary_item_id?: number; // of a comment: what it answers
  date: UtcTime;
  activity_status?: OneOf<'published' | 'scheduled'>;
  privacy?: Audience;
  favorited?: boolean;
  favorite_count?: NumberText;
  reacted_id?: number | null;
  reacted_names?: PlainText;
  reacted_counts?: { id: number; count: number }[];
  comment_count?: NumberText;
  level_comment_count?: NumberText;
  comments?: ActivityRecord[]; // the store keeps their ids instead
  can_comment?: boolean;
  can_delete?: boolean;
  can_favorite?: boolean;
  can_edit?: boolean;
  can_pin?: boolean;
  can_close_comment?: boolean;
  can_toggle_notification?: boolean;
  is_edited?: boolean;
  is_pinned?: boolean;
  is_comment_closed?: boolean;
  comment_closed_notice?: string;
  is_receive_notification?: boolean; // only exactly false means muted
  comment_upload_media?: boolean;
  comment_upload_video?: boolean;
  comment_upload_document?: boolean;
  comment_upload_gif?: boolean;
  comment_upload_emoji?: boolean;
  feature_media?: string;
  platform_media?: { media_url?: string; full?: string }[];
  fx_poll?: PollRecord[];
  fx_topic?: PhpObject<ActivityTopicRecord>;
  activity_data?: PhpObject<ActivityData>;
  _embedded?: { user?: MemberRecord[]; topic?: TopicRecord[] };
}

export interface ActivityData {
  can_edit_privacy?: boolean;
  album_id?: number;
  folder_id?: number;
  group_id?: number;
  group_name?: PlainText;
  profile_media?: Flag;
  group_media?: Flag;
  profile_document?: Flag;
  group_document?: Flag;
  fx_activity_post_feature_image?: PhpObject<FeaturedImageRecord>;
}

/** After a POST `created` is set, and the whole tree comes along. */
export interface ActivityCommentsRecord {
  comments: ActivityRecord[];
  level_comment_count?: NumberText;
  created?: boolean;
}

export type ActivityDeletedRecord = DeletedRecord<
  Pick<
    ActivityRecord,
    'id' | 'type' | 'activity_status' | 'primary_item_id' | 'comment_count' | 'bp_documents'
  >
>;

export type ReactionAnswerRecord = Pick<
  ActivityRecord,
  'favorite_count' | 'reacted_names' | 'reacted_counts' | 'reacted_id'
>;

/** Answer to pinning (with the activity), muting and closing comments. */
export interface ActivityActionRecord {
  feedback: string;
  activity?: ActivityRecord;
}

export interface UserReactionRecord {
  id: number;
  reaction_id: number;
  _embedded: { user: MemberRecord[] };
}

export interface ActivityTopicRecord {
  topic_id: number;
  name: PlainText;
  slug?: string;
  is_global_activity?: boolean;
  can_post?: boolean;
  is_delete?: boolean;
  permission_type?: 'members' | 'mods' | 'admins';
  menu_order?: string;
  item_id?: string; // the group, "0" site-wide
}

export interface PollRecord {
  id: number;
  question: PlainText;
  user_id: number;
  status?: OneOf<'draft' | 'published'>;
  total_votes?: number;
  vote_disabled_date?: string;
  settings?: { allow_multiple_options?: boolean; allow_new_option?: boolean; duration?: number };
  user_permissions?: { edit?: boolean; delete?: boolean };
  options: PollOptionRecord[]; // in any order: sort by option_order
}

export interface PollOptionRecord {
  id: number;
  poll_id: number;
  option_title: PlainText;
  option_order: number;
  total_votes: number;
  is_selected?: boolean;
  vote_id?: number;
  user_id: number;
  user_data?: { username: string; user_domain?: string };
}

/** A new vote answers a list of one. */
export interface PollVoteRecord {
  id: number;
  _embedded?: { user: MemberRecord[] };
}

export interface MentionRecord {
  display_id: string;
  name: PlainText;
  image?: string;
}

/** From the GIF service, not from the site. */
export interface GifListRecord {
  data: {
    id: string;
    title: string;
    images: Record<
      'fixed_height' | 'fixed_height_small' | 'fixed_height_still' | 'fixed_height_small_still',
      { url: string; mp4?: string }
    >;
  }[];
  pagination: { offset: number; count: number; total_count: number };
}

/** A post, or a comment when there is a `parent_id`; a PATCH holds only what changed. */
export interface ActivityBody extends AttachmentBody, LinkPreviewFields {
  content?: string;
  parent_id?: number;
  post_title?: string;
  privacy?: Audience;
  component?: 'groups';
  primary_item_id?: number;
  date?: string;
  activity_status?: 'scheduled';
  fx_poll_id?: number;
  fx_topic_id?: number;
  fx_activity_post_feature_image_id?: number;
}
