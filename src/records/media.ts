// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { ActivityRecord } from './activity';
import type {
  Audience,
  Flag,
  ImageSizes,
  NumberText,
  OneOf,
  PhpMap,
  PhpObject,
  PlainText,
  ReportFlags,
  UtcTime,
} from './common';
import type { GroupRecord } from './groups';
import type { MemberRecord } from './members';

/** A photo or a video. */
export interface MediaRecord extends ReportFlags {
  id: number;
  type?: OneOf<'photo' | 'video'>;
  title?: PlainText;
  description?: string;
  privacy?: Audience;
  visibility?: string;
  user_id?: number;
  display_name?: PlainText;
  group_id?: number;
  group_name?: PlainText;
  activity_id?: number;
  album_id?: number;
  attachment_id?: number;
  date_created?: UtcTime;
  url?: string;
  download_url?: string;
  full?: string; // like the thumb only in forums
  thumb?: string;
  attachment_data?: MediaFileData;
  user_permissions?: ItemPermissions;
  _embedded?: { user?: MemberRecord[]; activity?: ActivityRecord[]; group?: GroupRecord[] };
}

export interface MediaFileData extends ImageSizes, MediaMeta {
  large?: string;
  activity_thumb?: string;
  media_theatre_popup?: string;
  meta?: PhpObject<MediaMeta>;
}

/** Lies in `meta`, or beside the pictures. */
export interface MediaMeta {
  width?: number;
  height?: number;
  mime_type?: string;
  length_formatted?: string;
  file?: string;
  sizes?: PhpMap<{ file: string }>;
}

export interface ItemPermissions {
  download?: Flag;
  copy_download_link?: Flag;
  delete?: Flag;
  move?: Flag;
  rename?: Flag;
  edit_description?: Flag;
  upload_poster?: Flag;
  edit_privacy?: 0 | 1;
  edit_post_privacy?: number; // with edit_privacy 0: the post whose privacy decides
}

export interface AlbumRecord {
  id: number;
  title: PlainText;
  user_id?: number;
  group_id?: number;
  date_created?: UtcTime;
  privacy?: Audience;
  parent?: NumberText; // in the tree; "0" is the top
  user_email?: string;
  display_name?: PlainText;
  user_nicename?: string;
  media?: { medias: MediaRecord[]; total_media: NumberText; total_video: NumberText };
}

/** Answer to creating and changing an album. */
export interface AlbumAnswerRecord {
  album: AlbumRecord;
}

/** `deleted` is keyed by id; an entry with `errors` was refused. */
export interface MediaDeletedRecord {
  previous: MediaRecord[];
  deleted?: PhpMap<boolean | { errors?: PhpMap<string[]> }>;
}

/** A document or a folder. Their ids overlap, so the store's keys are "d57" and "f57". */
export interface DocumentRecord extends ReportFlags {
  id: number;
  type: 'document' | 'folder';
  folder_id?: number;
  count?: number;
  title?: PlainText;
  description?: string;
  filename?: string;
  extension?: string;
  extension_description?: string;
  size?: string;
  svg_icon?: string;
  download_url?: string;
  url?: string;
  privacy?: Audience;
  visibility?: string;
  user_id?: number;
  display_name?: PlainText;
  group_id?: number;
  group_name?: PlainText;
  group_status?: string;
  date_created?: UtcTime;
  date_modified?: UtcTime;
  activity_id?: number;
  attachment_id?: number;
  attachment_data?: MediaFileData;
  user_permissions?: ItemPermissions;
  _embedded?: { user?: MemberRecord[]; activity?: ActivityRecord[]; group?: GroupRecord[] };
}

/** The tree comes as a flat list; parent "0" is the top. */
export interface FolderTreeRecord {
  id: number;
  title: PlainText;
  parent: NumberText;
}

/** An uploaded photo or video; `upload_id` goes into the post's body. */
export interface UploadRecord {
  upload_id: number;
  upload: string;
  upload_thumb?: string;
  thumb?: string;
  name?: string;
  url?: string;
  msg_url?: string;
  vid_msg_url?: string;
  ext?: string;
}

/** An uploaded document; here `id` goes into the post's body. */
export interface DocumentUploadRecord {
  id: number;
  name: string;
  url?: string;
  full?: string;
  uri?: string;
  svg_icon?: string;
  extension?: string;
  size?: string;
  type?: string;
  text?: string;
}

export interface PosterRecord {
  attachment_id: number;
  url: ImageSizes;
  can_delete?: boolean;
}

export interface FeaturedImageRecord {
  id: number;
  upload_id?: number;
  url: string;
  thumb?: string;
  medium?: string;
  position?: string;
  can_edit_feature_image?: boolean;
  can_delete_feature_image?: boolean;
}

/** Without `preview_url` there is no GIF. */
export interface GifAttachment {
  preview_url?: string;
  video_url?: string;
}

/** Whole records, in spite of the "ids". */
export interface AttachmentFields {
  bp_media_ids?: MediaRecord[];
  bp_videos?: MediaRecord[];
  bp_documents?: DocumentRecord[];
  media_gif?: PhpObject<GifAttachment>;
}

export interface ForumAttachmentFields {
  bbp_media?: MediaRecord[];
  bbp_videos?: MediaRecord[];
  bbp_documents?: DocumentRecord[];
  bbp_media_gif?: PhpObject<GifAttachment>;
}

export interface AttachmentBody {
  bp_media_ids?: number[];
  bp_videos?: number[];
  bp_documents?: number[];
  media_gif?: { url: string; mp4: string };
}

export interface ForumAttachmentBody {
  bbp_media?: string | []; // ids joined by commas, as in the next two
  bbp_videos?: string | [];
  bbp_documents?: string | [];
  bbp_media_gif?: { url: string; mp4: string };
}

/** The site's copy of what Vimeo knows about a video. */
export interface VimeoRecord {
  download?: { width?: number; link: string }[] | { link?: string };
  pictures?: { base_link?: string };
}
