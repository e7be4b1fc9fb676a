// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type { ActivityRecord } from './activity';
import type { PageRecord, PostRecord } from './blog';
import type { ForumRecord, TopicRecord } from './forums';
import type { GroupRecord } from './groups';
import type { CourseRecord, LessonRecord, QuizRecord } from './learndash';
import type { MemberRecord } from './members';
import type { ThreadRecord } from './messages';
import type { AppPageRecord } from './pages';
import type { TutorAssignmentRecord, TutorLessonRecord, TutorQuizRecord } from './tutor';

export type NumberText = number | string; // a count or id that PHP may send as text

export type Flag = boolean | 0 | 1 | '' | null; // test it for truth, never with === true

export type TextFlag = '0' | '1' | '' | 0 | 1 | boolean; // here '0' means no: compare String(value) with '1'

export type OneOf<T extends string> = T | (string & Record<never, never>); // known values; others occur

declare const ofSite: unique symbol;
/** Who may see something. A site may name others than these; no other text will do. */
export type Audience =
  | 'public'
  | 'loggedin'
  | 'friends'
  | 'onlyme'
  | 'grouponly'
  | 'comment'
  | 'message'
  | 'media'
  | 'forums'
  | (string & { readonly [ofSite]: true });

export type PhpMap<T> = Record<string, T> | never[]; // PHP sends an empty map as []

export type PhpObject<T> = T | never[]; // likewise an object without fields

export type PlainText = string; // no HTML, but WordPress writes its signs as references: they are decoded on reading

/** Shown as plain text. WordPress lets authors mark words in it; the marks go on reading, references stay. */
export type Title = string;

/**
 * A moment in UTC, without a zone. BuddyPress writes the site's own time there, and UTC into a field beside it that ends in
 * "_gmt": reading takes it from there.
 */
export type UtcTime = string;

/** HTML; `raw` only with context=edit. */
export interface RenderedText {
  rendered: string;
  raw?: string;
}

export interface RenderedTitle extends RenderedText {
  rendered: Title;
}

export interface ImageSizes {
  thumb?: string;
  full?: string;
}

/** Answers of wp/v2 name the pictures by their size in pixels. */
export interface AvatarUrls extends ImageSizes {
  is_default?: boolean;
  24?: string;
  48?: string;
  96?: string;
}

export interface MediaSizes {
  small?: string;
  large?: string;
}

export interface ReportFlags {
  can_report?: boolean;
  reported?: boolean;
  report_button_text?: string;
  report_type?: string;
}

/** The field `fx_access`; without it everybody may. */
export interface AccessRecord {
  can_access?: boolean;
  restrict_message?: RestrictMessageRecord;
}

export interface RestrictMessageRecord {
  source?: OneOf<'default' | 'custom'>;
  content?: RestrictContentRecord;
}

export interface RestrictContentRecord {
  title?: string;
  content?: string;
  show_teaser?: boolean;
  button_text?: string;
  button_action?: OneOf<'app_page' | 'iap_products' | 'iap_product' | 'no_button'>;
  app_page_id?: NumberText;
  iap_product_id?: NumberText;
}

export interface ErrorRecord {
  code: string;
  message: string | Record<string, string>; // a map of field errors with code "bp_rest_register_errors" (status 200)
  data?: {
    status?: number;
    details?: string;
    errors?: { id?: number; message: string }[];
    show_results?: boolean;
  } | null;
}

export interface DeletedRecord<T> {
  deleted?: boolean;
  previous: T;
}

/** Each path lies below /wp-json and may have a query. */
export interface BatchRequestBody {
  requests: { method: 'GET'; path: string }[];
}

/** In the order of the requests; the body of a failed one is an ErrorRecord. */
export interface BatchAnswerRecord {
  responses: { status: number; body: unknown }[];
}

/** Filters of the lists of members, groups, activities, photos, videos and documents. */
export interface DetailsRecord {
  tabs?: PhpMap<FilterTabRecord>; // activity sends `nav` instead
  nav?: PhpMap<FilterTabRecord>;
  order_options?: PhpMap<PlainText>; // members, groups: value to label
  privacy?: PhpMap<PlainText>; // activity, media, documents: value to label
}

export interface FilterTabRecord {
  title: PlainText;
  count?: NumberText;
  slug?: string;
}

/** A tab of a profile or a group. */
export interface NavTabRecord {
  id: string;
  title: PlainText;
  count?: NumberText | false;
  link?: string;
  default?: Flag;
  children?: { id: string; title?: PlainText; count?: NumberText | false; link?: string }[]; // sub-filters; for "admin" the admin pages
  show_for_displayed_user?: boolean;
  hide_in_app?: boolean;
  user_has_access?: boolean; // like the two above: absent = shown
}

/** A field of the settings of groups, account, invitations and notifications. */
export interface FormFieldRecord {
  name?: string;
  label?: PlainText;
  description?: string;
  placeholder?: PlainText;
  headline?: PlainText; // a heading entry: has no other field
  type?: OneOf<'heading' | 'checkbox' | 'select' | 'radio' | 'textbox' | 'password' | 'email'>; // none = shown, not changeable
  value?: string | number | boolean | null; // notifications "yes" or "no"
  options?: FormOptionRecord[] | PhpMap<PlainText>; // privacy form: value to label
  subfields?: { name: string; label: PlainText; value: string; disabled?: boolean }[]; // channels of a notification
}

export interface FormOptionRecord {
  value: NumberText;
  label: string;
  description?: string;
  disabled?: boolean;
  is_default_option?: Flag;
}

export interface FormAnswerRecord {
  data?: FormFieldRecord[];
  success?: string | boolean;
  notices?: string;
  error?: PhpMap<string> | string;
}

/** What an address of the site leads to. `url` is exactly as sent; an unknown one has no entry. */
export interface DeepLinkRecord {
  url: string;
  action: string;
  namespace?: OneOf<'core' | 'fxapp_lms' | 'external_url'>;
  item_id?: NumberText;
  id?: NumberText;
  user_id?: number;
  course_id?: NumberText;
  reply_id?: NumberText;
  tab?: string;
  sub_tab?: NumberText;
  iap_products?: number[];
  fx_access?: AccessRecord;
  fx_topic?: { id: number; name: string };
  post_type?: string;
  taxonomy?: string;
  term_id?: number;
  name?: string;
  year?: NumberText;
  category?: NumberText; // archives
  key?: string;
  login?: string; // password reset
  _embedded?: DeepLinkEmbeds;
}

export interface DeepLinkEmbeds {
  activity?: ActivityRecord[];
  member?: MemberRecord[];
  user?: MemberRecord[];
  group?: GroupRecord[];
  topic?: TopicRecord[];
  forum?: ForumRecord[];
  posts?: PostRecord[];
  pages?: PageRecord[];
  app_page?: AppPageRecord[];
  course?: CourseRecord[];
  courses?: CourseRecord[];
  lesson?: LessonRecord[];
  quiz?: QuizRecord[];
  messages?: ThreadRecord[];
  recipients?: MemberRecord[][]; // the only list of lists here
  tutor_lesson?: TutorLessonRecord[];
  tutor_quiz?: TutorQuizRecord[];
  tutor_assignments?: TutorAssignmentRecord[];
}

/** With `wp_embed` the description is its HTML. */
export interface LinkPreviewRecord {
  title?: string;
  description?: string;
  images?: string[];
  wp_embed?: Flag;
}

/** Part of the bodies of posts, discussions and replies. */
export interface LinkPreviewFields {
  link_url?: string;
  link_embed?: 0 | 1;
  link_title?: string;
  link_description?: string;
  link_image?: string | false;
}
