// By these types answers are read at run time: what they don't allow in a field is left out (readRecord.ts).
import type {
  AccessRecord,
  DeepLinkRecord,
  Flag,
  NumberText,
  OneOf,
  PhpMap,
  PlainText,
  RestrictContentRecord,
  RestrictMessageRecord,
} from './common';

/**
 * Both keys are optional, so a reader must cope with an answer that names only one platform. T is
 * resolved at each use: in shapes.ts `app_menu` points both keys at row 80, `review_version` makes
 * them text (t), and `min_supported_version` uses the code s.
 */
export interface PerPlatform<T> {
  ios?: T;
  android?: T;
}

/**
 * Both members are boolean, which leaves the FeatureSwitch row in shapes.ts empty: the generated
 * text names neither of them.
 */
export interface FeatureSwitch {
  is_enabled_ios?: boolean;
  is_enabled_android?: boolean;
}

export interface LabelsRecord {
  labels?: PhpMap<string>;
  permalinks?: PhpMap<string>;
}

export interface ListOrderRecord {
  /**
   * The generated row holds this as plain text (t) without the two literals, so a switch over it
   * should keep a default branch.
   */
  order?: OneOf<'asc' | 'desc'>;
  orderby?: string;
  exclude?: number[];
}

/**
 * The rows in shapes.ts are generated from this type. After a field is added, renamed or made
 * required, run scripts/recordShapes.cjs again, or the two disagree. A required field gets an
 * exclamation mark there, as in `t{}{}! languages`.
 */
export interface SettingsRecord {
  languages: PhpMap<Record<string, string>>; // code to texts; the only field without which the app does not start
  language?: string;
  config?: { language?: string };
  rtl_enabled?: Flag;
  app_languages_config?: {
    app_active_languages?: PhpMap<{ name: string; is_wp_default?: boolean }>;
    requested_language?: string;
    fallback_to_english?: boolean;
    is_supported_language?: boolean;
    languages_strings?: PhpMap<string>;
  };
  features?: PhpMap<FeatureSwitch>; // dots belong to the key: "learndash.offline"
  app_auth?: {
    enable_signup?: Flag;
    signup_form?: OneOf<'fenwix_registration'>;
    enable_inapp_account_verification?: Flag;
    can_request_delete_account?: { enabled?: Flag };
  };
  demo_credentials?: { is?: Flag; username?: string; password?: string };
  app_menu?: PerPlatform<{
    show_labels?: Flag;
    show_tabbar_on_all_screens?: Flag;
    more_menu_position?: OneOf<'tabbar' | 'headerbar'>;
    post_input_field?: Flag;
    floating_post_button?: Flag;
    floating_button_position?: string;
    title_position?: OneOf<'hidden'>;
  }>;
  /**
   * The intersection joins four optional content kinds, which share one form, with two keys of
   * their own form. Row 81 in shapes.ts shows the flattened result.
   */
  access_controls?: Partial<
    Record<
      'posts' | 'pages' | 'app_pages' | 'learndash_courses',
      { restrict_message?: RestrictMessageRecord }
    >
  > & {
    app?: {
      can_access?: boolean;
      restrict_action?: OneOf<'login_screen' | 'app_page' | 'iap_products'>;
      restrict_page_id?: NumberText;
      app_page_id?: NumberText;
    };
    /**
     * One level flatter than the `restrict_message` of a content kind: title, content and button
     * fields sit directly here, while RestrictMessageRecord wraps them in `content` beside a
     * `source`.
     */
    default_restrict_message?: RestrictContentRecord;
  };
  iap?: {
    lock_app?: boolean;
    has_access?: boolean;
    purchase_before_register?: boolean; // the three are compared with true and false
    registration_products_available?: Flag;
    register_show_products?: OneOf<'on_registration' | 'before_registration' | 'after_registration'>;
    subscribe_message?: string;
    terms_page_id?: NumberText;
    review_version?: PerPlatform<string>;
    terms_page?: { title: string; url: string };
    privacy_page?: { title: string; url: string };
  };
  min_supported_version?: PerPlatform<NumberText>;
  app_rating?: PerPlatform<{ enabled?: Flag; store_app_id?: string; store_app_locale?: string }>;
  bugs_email?: { enabled?: Flag };
  support_email?: { enabled?: Flag };
  app_sharing?: { label?: string; link?: string };
  compatibility?: { open_link_in?: OneOf<'in_app_browser' | 'external_browser' | 'ask_member'> };
  bookmark?: { posts?: Flag };
  /**
   * The list may be absent, but an entry needs all three texts; row 96 marks each of them as
   * required.
   */
  connected_sites?: { label: string; url: string; type: OneOf<'primary' | 'secondary'> }[];
  badges?: Partial<
    Record<
      'points_placement' | 'ranks_placement' | 'achievements_placement',
      OneOf<'activity' | 'listing' | 'top'>[]
    >
  >;
  gamipress?: LabelsRecord;
  /**
   * The intersection gets a numbered row of its own (98) with the label maps copied in, so a
   * change to LabelsRecord alters two generated rows.
   */
  learndash?: LabelsRecord & { is_course_mark_incomplete_enabled?: Flag };
  courses?: ListOrderRecord;
  course_categories?: ListOrderRecord;
  theme_options?: { body_background?: string; custom_js?: string; learndash_course_participants?: Flag };
  vimeo?: { auth_code?: string };
  mp_api_auth_key?: string;
  branding?: BrandingRecord;
  /**
   * The one-element tuple lets `fx_settings[0]` be typed without undefined once the list is known
   * to exist. Both outer levels are optional and need a check first.
   */
  _embedded?: { fx_settings?: [PlatformEnvelope] }; // asked with _embed=true
}

/** A `code` means that the community plugin is off. */
export interface PlatformEnvelope {
  /**
   * Not a discriminated union: finding `code` absent does not narrow `platform`, which has to be
   * tested by itself.
   */
  platform?: PlatformSettingsRecord;
  code?: string;
}

export interface BrandingRecord {
  styles?: {
    colors?: PhpMap<string>;
    /**
     * `family` is required but `scale` is not, so arithmetic with it needs a fallback; undefined
     * would turn the product into NaN.
     */
    typography?: PhpMap<{ family: string; scale?: number }>;
    authStyle?: OneOf<'dark' | 'light'>;
    gutenberg_classes?: PhpMap<string>; // colour slug of the block editor to colour
  };
  fonts?: PhpMap<{ name: string; base64: string; ext: string }[]>; // base64 is an address; its answer is the font as base64 text
  login_logo?: string;
  login_background_img?: string;
  register_background_img?: string;
  home_screen_logo_v1?: string;
  drawer_background_img?: string;
  splash_screen_img?: string;
  splash_show_spinner?: boolean;
  splash_spinner_color?: string;
  app_icon_ios?: string;
  app_icon_android?: string;
  enableHeaderBlur?: Flag;
}

/** Named are only those that are no plain switch. */
export interface PlatformSettingsRecord {
  /**
   * Any undeclared key compiles and yields unknown, so a misspelt name is no type error. Narrow
   * such a value before use, and declare a key below once it needs more than that.
   */
  [key: string]: unknown;
  bp_page_terms?: number;
  wp_page_privacy?: number;
  bp_page_privacy?: number; // same type as the page's id
  'bp-active-components'?: string[];
  pusher_app_key?: string;
  pusher_app_cluster?: string;
  pusher_features?: PhpMap<Flag>; // "live-messaging", "online-status"
  'fx-presence-interval'?: NumberText;
  'fx-native-presence'?: string;
  fx_reaction_mode?: OneOf<'emotions' | 'likes'>;
  fx_reaction_emotions?: ReactionEmotionRecord[];
  fx_reactions_button?: { icon?: string; text?: string }; // absent on sites too old for who-reacted lists
  fx_activity_comment_loading?: NumberText; // comments per page
  fx_group_topics_options?: string;
  forum_slugs?: { forum?: string };
  group_header_style?: OneOf<'centered'>;
  cover_image_warning?: string;
  group_header_elements?: OneOf<
    'group-type' | 'group-privacy' | 'group-activity' | 'group-organizers' | 'group-description'
  >[];
  bpm_blocking_confirmation?: string[];
  bpm_blocking_note?: string;
  social_login?: { is_enabled?: Flag; enabled_providers?: string[] };
}

/**
 * Only `id`, `type` and `icon_text` are sure to be there. The icon and its address may both be
 * missing, which leaves the text to show.
 */
export interface ReactionEmotionRecord {
  id: number;
  type: OneOf<'fx-icons'>;
  icon?: string;
  icon_color?: string;
  icon_path?: string;
  uri?: string;
  icon_text: string;
  text_color?: string;
}

export interface MenuRecord {
  tabbar: MenuItemRecord[];
  more: MenuItemRecord[];
  headerbar: MenuItemRecord[]; // all three lists, else the stored menu stays
  'headerbar-action-items'?: { icons?: PhpMap<{ icon: MenuIconRecord }>; order?: number };
}

/**
 * The type refers to itself through `section`, so code that walks a menu must descend into those
 * lists as well as the three in MenuRecord.
 */
export interface MenuItemRecord {
  id: NumberText;
  menu_id?: NumberText;
  label: string;
  type: OneOf<'core' | 'page' | 'custom' | 'section'>;
  object: string;
  item_id?: NumberText;
  item_type?: string;
  item_slug?: string;
  parent_id?: NumberText;
  menu_order?: number;
  icon_type?: string;
  data?: {
    id?: NumberText;
    link?: string;
    parent?: string;
    open_external?: Flag;
    deeplink_path?: string;
    /**
     * DeepLinkRecord has an `iap_products` list too, so an item can carry product ids here, under
     * `deeplink_data`, or in both places.
     */
    iap_products?: number[];
  };
  icon?: MenuIconRecord;
  fx_access?: AccessRecord;
  /**
   * When present, it must have `url` and `action`. Its `_embedded` can bring whole records along,
   * such as a course or a group.
   */
  deeplink_data?: DeepLinkRecord;
  fx_topic?: { id: number; name: string };
  section?: MenuItemRecord[]; // only with type "section"
}

/**
 * Shared beyond the menu lists: header bar actions and the quick links of content blocks use it
 * too. With no required field, an empty object is valid, so drawing code needs a case for no icon.
 */
export interface MenuIconRecord {
  type?: OneOf<'fenwix'>;
  id?: string;
  uri?: string;
  uri_active?: string;
  style?: string;
  icon_style?: string;
  box_style?: string;
  color?: string;
  fg_color?: string;
  fill_color?: string;
  tint_color?: string;
  monochrome?: Flag;
}

export interface SiteRecord {
  blog_id: NumberText;
  siteurl: string;
  blogname: PlainText;
  home_screen_logo_v1?: string;
  app_splash?: string;
}

/** `data` is JSON text: `{ config: { styles: { colors, font } } }`. */
export interface AppUpdateRecord {
  /**
   * Needs a parse of its own after the answer is read. JSON.parse throws on malformed text and
   * returns any, so the compiler checks nothing inside it.
   */
  data: string;
  sign: string;
}
