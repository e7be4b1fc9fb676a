// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type {
  AvatarUrls,
  ImageSizes,
  NumberText,
  PhpObject,
  PlainText,
  RenderedText,
  ReportFlags,
  TextFlag,
  UtcTime,
} from './common';
import type { ForumRecord } from './forums';
import type { MemberRecord } from './members';

export interface GroupRecord extends ReportFlags {
  id: number;
  name: PlainText;
  description?: RenderedText;
  /**
   * A closed list without OneOf: a fourth value isn't allowed and so is left out on reading. Code
   * must cope with an absent status.
   */
  status?: 'public' | 'private' | 'hidden';
  link?: string;
  creator_id?: number;
  parent_id?: number;
  subgroups_id?: number[];
  members_count?: NumberText;
  last_activity?: string;
  avatar_urls?: AvatarUrls;
  cover_url?: string;
  cover_is_default?: boolean;
  admins?: { fullname: PlainText; avatar?: ImageSizes }[];
  is_member?: boolean;
  is_admin?: boolean;
  is_mod?: boolean;
  role?: PlainText;
  plural_role?: PlainText;
  loggedin_user_permissions?: { is_admin?: boolean };
  /**
   * Test this and `request_id` for truth: false and an absent field both give no id to work with.
   */
  invite_id?: number | false;
  request_id?: number | false;
  is_subscribed?: boolean;
  /**
   * The type allows numbers only, so a false is left out on reading and turns up as undefined.
   */
  subscribed_id?: number; // 0 or false = none
  can_join?: boolean;
  can_post?: boolean;
  can_schedule?: boolean;
  can_create_poll?: boolean;
  create_media?: boolean;
  create_video?: boolean;
  create_document?: boolean;
  create_album?: boolean;
  enable_forum?: boolean;
  forum?: number;
  course_ids?: number[];
  types?: string[];
  group_type_label?: PlainText;
  /**
   * Can be [] when empty, so rule out the array before reading `types`, which is a field apart
   * from the group's own `types` above.
   */
  group_type?: PhpObject<{ types?: string[]; member_type_join?: { name: string; selected: boolean }[] }>;
  _embedded?: { user?: MemberRecord[]; forum?: ForumRecord[] };
}

export interface GroupTypeRecord {
  name: string;
  labels: { name: PlainText };
  /**
   * '0' is a text with a character in it and so truthy in JavaScript: a bare truth test would take
   * this no for a yes.
   */
  enable_filter?: TextFlag;
  enable_remove?: TextFlag;
}

/** Answer to joining, leaving, asking, withdrawing, accepting; without group after leaving a hidden one. */
export interface GroupMembershipRecord {
  /**
   * Nothing here is required, so take the stored group's new state from `_embedded` only after
   * checking that a group came.
   */
  id?: number;
  _embedded?: { group?: GroupRecord[] };
}

export interface GroupInviteRecord {
  id: number;
  user_id: number;
  group_id: number;
  message?: RenderedText;
  /**
   * JavaScript takes a date and time without a zone as local, so mark it as UTC before parsing.
   */
  date_modified?: UtcTime;
  _embedded?: { inviter?: MemberRecord[]; group?: GroupRecord[] };
}

export interface GroupRequestRecord {
  id: number;
  user_id: number;
  group_id?: number;
  _embedded?: { user: MemberRecord[]; group?: GroupRecord[] };
}
