// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type {
  AvatarUrls,
  Flag,
  ImageSizes,
  NumberText,
  OneOf,
  PhpMap,
  PhpObject,
  PlainText,
  RenderedText,
  RenderedTitle,
  TextFlag,
  UtcTime,
} from './common';

export interface MemberRecord {
  id: number;
  link?: string; // without link no profile opens: always embed whole members
  name?: PlainText;
  profile_name?: PlainText;
  fullname?: PlainText;
  display_name?: PlainText;
  mention_name?: string;
  user_login?: string;
  user_nicename?: string;
  nicename?: string;
  avatar_urls?: AvatarUrls;
  avatar?: ImageSizes;
  cover_url?: string;
  cover_is_default?: boolean;
  member_types?: PhpMap<MemberTypeLabel> | null;
  friendship_status?: OneOf<'not_friends' | 'pending' | 'awaiting_response' | 'is_friend'>;
  friendship_id?: number; // 0 = none
  is_following?: Flag;
  can_follow?: Flag;
  create_friendship?: Flag;
  can_send_message?: Flag;
  is_wp_admin?: boolean;
  is_admin?: boolean; // of the site in a user record, of the group in its member list
  loggedin_user_permissions?: { is_admin?: boolean; can_moderate?: boolean };
  can_report?: boolean;
  reported?: boolean; // blocking
  can_user_report?: boolean;
  user_reported?: boolean; // reporting
  last_activity?: string;
  registered_date?: UtcTime;
  user_email?: string; // own record
  followers?: number;
  following?: number;
  points?: { point?: NumberText };
  user_points?: PointBadgeRecord[];
  user_ranks?: RankBadgeRecord[];
  user_achievements?: AchievementBadgeRecord[];
  course_ids?: number[];
  wish_listed_courses?: string[]; // own record; the wish list holds texts
  member_rest?: { avatar?: ImageSizes; mention_name?: string; user_email?: string }; // LearnDash's list of course members
}

export interface GroupMemberRecord extends MemberRecord {
  role?: string;
  plural_role?: string;
  is_mod?: boolean;
  is_banned?: boolean;
  send_group_message?: boolean; // whether the member can get messages to the group
  date_modified?: UtcTime;
}

/** The two records are laid together. */
export interface UserRecord extends MemberRecord {
  platform_user?: Partial<MemberRecord>;
}

export interface MemberTypeLabel {
  labels?: { singular_name?: PlainText };
  label_colors?: {
    color_type?: OneOf<'default'>;
    color?: string;
    background_color?: string;
    'background-color'?: string;
  };
}

export interface MemberTypeRecord {
  name: string;
  labels?: { singular_name?: PlainText };
  enable_filter?: TextFlag;
}

export interface PointBadgeRecord {
  point: NumberText;
  singular_name?: PlainText;
  plural_name?: PlainText;
  label_position?: OneOf<'before' | 'after'>;
  image?: string;
}

/** `rank` is missing until one is reached. */
export interface RankBadgeRecord {
  rank?: { title: PlainText; thumbnail_url?: string };
  image?: string;
}

export interface AchievementBadgeRecord {
  achievement?: { title: PlainText; thumbnail_url?: string }[];
  image?: string;
}

export type MemberPermissionsRecord = Partial<
  Record<
    | `can_create_${
        | 'activity'
        | 'group'
        | 'media'
        | 'video'
        | 'document'
        | 'poll'
        | 'forum_media'
        | 'forum_video'
        | 'forum_document'
        | 'message_media'
        | 'message_video'
        | 'message_document'}`
    | 'can_join_group',
    boolean
  >
>;

export interface FriendshipRecord {
  id: number;
  initiator_id: number;
  friend_id?: number;
  is_confirmed?: boolean;
}

/** Answer to following and unfollowing. */
export interface MemberActionRecord {
  data: MemberRecord;
}

export interface PresenceRecord {
  id: number;
  status: OneOf<'online'>;
}

/** Of members and groups. */
export interface AvatarAnswerRecord extends ImageSizes {
  is_default?: boolean;
  warning?: string;
}

export interface CoverAnswerRecord {
  image: string;
  warning?: string;
}

export interface EmailInviteRecord {
  id: number;
  name: string;
  email: string;
  date: UtcTime;
  'invitee-status'?: Flag;
  'revoke-invite'?: Flag;
}

export interface EmailInviteAnswerRecord {
  failed?: string;
  exists?: string;
  data?: EmailInviteRecord[];
}

export interface ValueLabelRecord {
  value: string;
  label: string;
}

export interface EmailInviteBody {
  fields: { email_id: string; name: string; profile_type?: string }[];
  email_subject?: string;
  email_content?: string;
}

/** `settings` only on ranks. */
export interface AchievementRecord {
  id: number;
  title: RenderedTitle;
  content?: RenderedText;
  image?: string;
  points?: NumberText;
  points_type?: string;
  settings?: PhpObject<{ allow_with_points?: Flag }>;
}

export type RankRecord = AchievementRecord;

export interface PointsRecord extends AchievementRecord {
  label_position?: OneOf<'before'>;
  singular_name?: PlainText;
  plural_name?: PlainText;
}

/** A member of whom perhaps only the id is known yet. */
export type ProfileMember = Partial<MemberRecord> & Pick<MemberRecord, 'id'>;
