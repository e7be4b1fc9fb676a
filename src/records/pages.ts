// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { BookmarkState } from './blog';
import type {
  AccessRecord,
  Flag,
  NumberText,
  OneOf,
  PhpMap,
  PhpObject,
  PlainText,
  RenderedTitle,
} from './common';
import type { MenuIconRecord } from './settings';

export interface AppPageRecord {
  id: number;
  title: RenderedTitle;
  content: BlockRecord[];
  fx_access?: AccessRecord;
}

/** A block of an app page or of a text; which fields it has depends on its type. */
export interface BlockRecord {
  type: string;
  render?: string;
  style?: PhpObject<BlockStyle>;
  data?: PhpObject<BlockData> | BlockRecord[][]; // lists: the columns of "core/columns"
  content?:
    | string
    | ({ data: string } | { type: 'image'; src: string })[]
    | { src?: string; resizer_js_src?: string };
  group_blocks?: BlockRecord[];
  quote_blocks?: BlockRecord[];
  coverData?: BlockRecord[];
  buttonData?: { data: { button_text?: string; url?: string }; style?: BlockStyle }[];
  gallery_item?: {
    attribute: {
      url: string;
      linkSrc?: string;
      sizes?: { width?: number; height?: number };
      border?: BlockStyle['border'];
      color?: BlockStyle['color'];
    };
    data?: { item_caption?: string };
  }[];
}

export interface BlockStyle {
  [cssName: string]: unknown; // camel case; cleaned by `cleanBlockStyle` before use
  parent_style?: PhpObject<BlockStyle>;
  gradient?: string;
  backgroundColor?: string;
  headerTextColor?: string;
  textColor?: string;
  align?: string;
  color?: string | { duotone?: { highlights: string; shadows: string } };
  border?: { width?: string; radius?: string | PhpMap<string> };
  focalPoint?: { x: string; y: string };
}

export interface BlockData {
  title?: PlainText;
  icon_url?: string;
  data_source?: BlockSource;
  directory_settings?: DirectorySettings;
  quick_links?: { icon: MenuIconRecord; data: { title: PlainText; url: string } }[];
  src?: string;
  url?: string | string[];
  linkSrc?: string;
  file_url?: string;
  caption?: string;
  gallery_caption?: string;
  citation?: string;
  align?: string;
  height?: string;
  poster?: string;
  autoplay?: Flag;
  loop?: Flag;
  muted?: Flag;
  playsinline?: Flag;
  controls?: Flag;
  show_button?: Flag;
  button_text?: string;
  content_type?: string;
  media_text?: BlockRecord[];
  rows?: TableRow[] | Record<string, TableRow>;
  columns?: BlockRecord[];
}

export interface TableRow {
  columns: BlockRecord[];
  style?: { 'background-color'?: string; is_head?: boolean };
}

/** A route such as "/fenwix/v1/groups", below /wp-json. */
export interface BlockSource {
  route?: string;
  request_params?: PhpMap<unknown>;
}

export type DirectorySettings = Partial<Record<'show_filter' | `show_meta_${1 | 2 | 3 | 4}`, boolean>> & {
  show_search?: boolean | 'Show Search Bar';
  filter_options?: { name: string; label: PlainText }[];
};

export interface DirectoryItemRecord extends Partial<
  Record<`meta_${1 | 2 | 3 | 4}`, { type: OneOf<'array' | 'date'>; value: unknown }>
> {
  id: number;
  link?: string;
  thumbnail?: string;
  avatar?: { name: string; full: string };
  comments?: NumberText;
  app_bookmark?: BookmarkState;
}

export type DirectoryFilterRecord = PhpMap<{ slug: string; name: PlainText }[]>; // by taxonomy
