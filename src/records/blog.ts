// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type {
  AccessRecord,
  AvatarUrls,
  DeletedRecord,
  ImageSizes,
  NumberText,
  OneOf,
  PlainText,
  RenderedText,
  RenderedTitle,
  ReportFlags,
} from './common';
import type { BlockRecord } from './pages';

export interface AuthorRecord {
  id: number;
  name?: PlainText;
  fullname?: PlainText;
  display_name?: PlainText;
  link?: string;
  avatar_urls?: AvatarUrls;
  avatar?: ImageSizes;
}

export interface PageRecord {
  id: number;
  link?: string;
  title?: RenderedTitle;
  content?: RenderedText;
  fx_access?: AccessRecord;
}

export interface PostRecord extends PageRecord {
  date?: string;
  date_gmt?: string;
  excerpt?: RenderedText;
  content_native?: BlockRecord[];
  author_name?: PlainText;
  categories?: number[];
  comment_status?: OneOf<'open' | 'closed'>;
  comments_count?: NumberText;
  featured_media?: number;
  app_bookmark?: BookmarkState;
  search_content?: string; // made by the app
  _embedded?: {
    author?: AuthorRecord[];
    'wp:featuredmedia'?: FeaturedPicture[];
    'wp:term'?: CategoryRecord[][];
    replies?: CommentRecord[][];
  };
}

export interface FeaturedPicture {
  source_url: string; // of the original
  media_details?: { width?: number; height?: number; sizes?: Record<string, PictureVariant> };
}

/** A smaller copy of a picture, as the site cut it. */
export interface PictureVariant {
  width: number;
  height: number;
  source_url: string;
}

export interface BookmarkState {
  is_bookmarked: boolean;
  bookmark_id?: number;
  bookmark_date?: string;
}

/** On a post, lesson, topic or assignment. */
export interface CommentRecord extends ReportFlags {
  id: number;
  post: number;
  parent: number;
  children?: CommentRecord[]; // the store keeps their ids instead
  content: RenderedText;
  date_gmt?: string;
  status?: OneOf<'approved' | 'hold'>; // hold: nobody sees it before the team has read it
  author?: number;
  author_name?: PlainText;
  author_url?: string;
  author_avatar_urls?: AvatarUrls;
  can_delete?: boolean;
  can_reply?: boolean;
  _embedded?: { author?: AuthorRecord[]; up?: { id: number; comments_count: NumberText }[] }; // up: only after a POST
}

/** `lesson_topic_id` only on courses. */
export interface CommentBody {
  content: string;
  parent: number;
  post: NumberText;
  lesson_topic_id?: NumberText;
}

/** Categories and tags of all kinds. */
export interface CategoryRecord {
  id: number;
  name: PlainText;
  slug?: string;
}

export interface ArchiveRecord {
  year: NumberText;
}

/** At most 99 at a time. */
export interface BookmarksBody {
  bookmarks: { type: string; item_id: NumberText; synced: boolean; is_deleted?: true }[];
}

export interface BookmarkRecord {
  id: number;
  item_id?: number;
  type?: string;
}

export type BookmarkAnswerRecord = BookmarkRecord | (DeletedRecord<BookmarkRecord> & { deleted: true }); // one for each entry of the batch
