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
export type PhpMap<T> = Record<string, T> | never[]; // PHP sends an empty map as []
export type PhpObject<T> = T | never[]; // likewise an object without fields
// HTML; raw only with context=edit
export interface RenderedText {
  rendered: string;
  raw?: string;
}
export interface ImageSizes {
  thumb?: string;
  full?: string;
}
// pixel sizes: wp/v2 answers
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
// `fx_access`; absent = allowed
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
// path under /wp-json, with its query
export interface BatchRequestBody {
  requests: { method: 'GET'; path: string }[];
}
// same order; an error body is an ErrorRecord
export interface BatchAnswerRecord {
  responses: { status: number; body: unknown }[];
}
// activity, media, documents: value to label
export interface DetailsRecord {
  // …/details of members, groups, media, video, document, activity
  tabs?: PhpMap<FilterTabRecord>; // activity sends `nav` instead
  nav?: PhpMap<FilterTabRecord>;
  order_options?: PhpMap<string>; // members, groups: value to label
  privacy?: PhpMap<string>;
}
export interface FilterTabRecord {
  title: string;
  count?: NumberText;
  slug?: string;
}
// absent = shown
export interface NavTabRecord {
  // members/:id/detail and groups/:id/detail answer { tabs: NavTabRecord[] }
  id: string;
  title: string;
  count?: NumberText | false;
  link?: string;
  default?: Flag;
  children?: { id: string; title?: string; count?: NumberText | false; link?: string }[]; // sub-filters; for "admin" the admin pages
  show_for_displayed_user?: boolean;
  hide_in_app?: boolean;
  user_has_access?: boolean;
}
// channels of a notification
export interface FormFieldRecord {
  // settings forms of groups and account, invites, notifications
  name?: string;
  label?: string;
  description?: string;
  placeholder?: string;
  headline?: string; // a heading entry: has no other field
  type?: OneOf<'heading' | 'checkbox' | 'select' | 'radio' | 'textbox' | 'password' | 'email'>; // none = shown, not changeable
  value?: string | number | boolean | null; // notifications "yes" or "no"
  options?: FormOptionRecord[] | PhpMap<string>; // privacy form: value to label
  subfields?: { name: string; label: string; value: string; disabled?: boolean }[];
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
  error?: PhpMap<string>;
}
export interface DeepLinkRecord {
  // bulk-url-details; url exactly as sent; an unknown address has no entry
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
// embed: its HTML is in description
export interface LinkPreviewRecord {
  title?: string;
  description?: string;
  images?: string[];
  wp_embed?: Flag;
}
export interface LinkPreviewFields {
  // spread into the bodies of posts, discussions and replies
  link_url?: string;
  link_embed?: 0 | 1;
  link_title?: string;
  link_description?: string;
  link_image?: string | false;
}
export interface OembedRecord {
  video_id?: number;
  width?: number;
  height?: number;
}
