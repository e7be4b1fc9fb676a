/*
 * Describes the JSON that media, album, document and upload endpoints answer with, and the bodies
 * that attach uploads to posts. An upload answers with an id, that id goes out in an attachment
 * body, and the saved post later carries full records under the same keys. These are types alone,
 * erased at run time, so a wrong shape is not caught here.
 */
import type { ActivityRecord, PrivacyKey } from './activity';
import type { Flag, ImageSizes, NumberText, OneOf, PhpMap, PhpObject, ReportFlags } from './common';
import type { GroupRecord } from './groups';
import type { MemberRecord } from './members';

export interface MediaRecord extends ReportFlags {
  // a photo or a video
  id: number;
  type?: OneOf<'photo' | 'video'>;
  title?: string;
  description?: string;
  privacy?: OneOf<PrivacyKey>;
  visibility?: string;
  user_id?: number;
  display_name?: string;
  group_id?: number;
  group_name?: string;
  activity_id?: number;
  album_id?: number;
  attachment_id?: number;
  date_created?: string;
  url?: string;
  download_url?: string;
  full?: string;
  thumb?: string; // full, thumb: forum attachments
  attachment_data?: MediaFileData;
  user_permissions?: ItemPermissions;
  _embedded?: { user?: MemberRecord[]; activity?: ActivityRecord[]; group?: GroupRecord[] };
}
/**
 * The inherited MediaMeta fields and the nested meta have the same type, so a reader of mime_type
 * or length_formatted has to look in both places.
 */
export interface MediaFileData extends ImageSizes, MediaMeta {
  large?: string;
  activity_thumb?: string;
  media_theatre_popup?: string;
  meta?: PhpObject<MediaMeta>;
}
// in meta, or beside the pictures
export interface MediaMeta {
  mime_type?: string;
  length_formatted?: string;
  file?: string;
  sizes?: PhpMap<{ file: string }>;
}
// with edit_privacy 0: the post whose privacy decides
export interface ItemPermissions {
  download?: Flag;
  copy_download_link?: Flag;
  delete?: Flag;
  move?: Flag;
  rename?: Flag;
  edit_description?: Flag;
  upload_poster?: Flag;
  edit_privacy?: 0 | 1;
  edit_post_privacy?: number;
}
export interface AlbumRecord {
  id: number;
  title: string;
  user_id?: number;
  group_id?: number;
  date_created?: string;
  privacy?: OneOf<PrivacyKey>;
  parent?: NumberText; // parent: tree, "0" at the top
  user_email?: string;
  display_name?: string;
  user_nicename?: string;
  /**
   * The totals are NumberText while medias is an array; convert them before doing arithmetic or
   * comparing them with medias.length.
   */
  media?: { medias: MediaRecord[]; total_media: NumberText; total_video: NumberText };
}
// POST, PATCH
export interface AlbumAnswerRecord {
  album: AlbumRecord;
}
// by id
export interface MediaDeletedRecord {
  previous: MediaRecord[];
  /**
   * An entry is a boolean or an object that may hold errors. Compare with === true, because an
   * error object is truthy too.
   */
  deleted?: PhpMap<boolean | { errors?: PhpMap<string[]> }>;
}
export interface DocumentRecord extends ReportFlags {
  // a document or a folder; their ids overlap, so the key is "d57" or "f57"
  id: number;
  /**
   * Required here, though optional on MediaRecord: without it document 57 and folder 57 can't be
   * told apart.
   */
  type: 'document' | 'folder';
  folder_id?: number;
  count?: number;
  title?: string;
  description?: string;
  filename?: string;
  extension?: string;
  extension_description?: string;
  size?: string;
  svg_icon?: string;
  download_url?: string;
  url?: string;
  privacy?: OneOf<PrivacyKey>;
  visibility?: string;
  user_id?: number;
  display_name?: string;
  group_id?: number;
  group_name?: string;
  group_status?: string;
  date_created?: string;
  date_modified?: string;
  activity_id?: number;
  attachment_id?: number;
  attachment_data?: MediaFileData;
  user_permissions?: ItemPermissions;
  _embedded?: { user?: MemberRecord[]; activity?: ActivityRecord[]; group?: GroupRecord[] };
}
// flat; "0" = top
export interface FolderTreeRecord {
  id: number;
  title: string;
  /**
   * Compare as numbers: with parent "5", a strict === against the numeric id 5 is false and the
   * folder would drop out of its branch.
   */
  parent: NumberText;
}
export interface UploadRecord {
  // media/upload, video/upload; upload_id goes into the post's body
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
export interface DocumentUploadRecord {
  // document/upload; here id goes into the body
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
export type UploadPart = 'file' | 'preview' | 'component' | 'group_id' | 'thread_id'; // multipart parts of all uploads; preview: videos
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
// no preview_url = no GIF
export interface GifAttachment {
  preview_url?: string;
  video_url?: string;
}
// records, in spite of "ids"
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
/**
 * The keys match AttachmentFields but the values are bare ids, so fetched records must be mapped
 * first: records with ids 12 and 15 become [12, 15]. The GIF keys differ as well: url and mp4
 * here, preview_url and video_url when read.
 */
export interface AttachmentBody {
  bp_media_ids?: number[];
  bp_videos?: number[];
  bp_documents?: number[];
  media_gif?: { url: string; mp4: string };
}
// ids joined by commas
export interface ForumAttachmentBody {
  /**
   * Ids 12 and 15 are sent as "12,15". The array form can only be empty, so [12, 15], right for
   * AttachmentBody, does not compile here.
   */
  bbp_media?: string | [];
  bbp_videos?: string | [];
  bbp_documents?: string | [];
  bbp_media_gif?: { url: string; mp4: string };
}
