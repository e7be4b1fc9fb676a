import type { ShippedPicture } from '@/platform/pictures/types';

/** On or off for each kind of phone. */
export interface PlatformSwitch {
  is_enabled_ios?: boolean;
  is_enabled_android?: boolean;
}

export interface LanguageEntry {
  name: string;
  code: string; // as the site writes it: "ar", "pt-br", "en_US"
  is_default: boolean;
}

export interface SocialLoginIds extends PlatformSwitch {
  facebook_id?: string;
  google_ios_id?: string;
  google_web_id?: string;
  google_android_id?: string;
  twitter_key?: string;
  twitter_secret?: string;
  linkedin_id?: string;
  linkedin_secret?: string;
  sign_in_with_apple_enabled?: boolean;
  apple_app_service_id?: string;
  apple_app_callback_url?: string;
  microsoft_client_id?: string;
  microsoft_client_secret?: string;
  microsoft_tenant?: string;
  microsoft_custom_tenant_value?: string;
}

/** What a customer's build record tells the running app. The record holds more, for the build's tools. */
export interface BuildConfig {
  app_id: string;
  server_url: string; // without a slash at the end
  gif_service_url?: string; // where GIFs are looked up; beginning with a slash: on the site itself
  outside_service_url?: string; // stands for video services and the like; beginning with a slash: on the site itself
  live_service_url?: string; // where live events come from, "/": the site itself; absent: the service of the site's key
  app_version: string;
  app_version_number: string; // build number
  app_name: string;
  bundleid: string;
  package_name: string;
  app_type: 'live' | 'dev';
  core_ref?: string;
  is_learndash_app?: boolean;
  is_tutor_app?: boolean;
  is_memberpress_app?: boolean;
  is_platform_enabled?: boolean;
  in_app_purchases?: PlatformSwitch;
  social_login?: SocialLoginIds;
  firebase?: PlatformSwitch;
  push_notifications?: PlatformSwitch & { provider?: string };
  intercom?: PlatformSwitch & {
    intercom_app_id?: string | null;
    android_key?: string | null;
    ios_key?: string | null;
  };
  wp_default_language?: string;
  supported_languages?: Readonly<Record<string, LanguageEntry>>;
  compatibility?: { universal_link?: boolean; allow_all_links?: boolean };
  public_key?: string; // PEM; proves that a new configuration comes from the app's vendor
  redirectUrlEnabled?: boolean; // start-up asks the site whether it has moved
}

/** A picture of the configuration: shipped with the app, on the web, or as data. */
export type ConfigImage =
  | ShippedPicture
  | string
  | { url?: string; uri?: string; data?: string; format?: string; staticName?: string };

export interface Typography {
  family: string;
  scale?: number; // per cent
}

export interface FontFileEntry {
  name: string;
  base64: string; // address of the font as base64 text
  ext: string;
}

export interface BrandingStyles {
  colors: Record<string, string>;
  typography: Record<string, Typography>;
  font?: { fontSize?: string; fontFamily?: string };
  fonts?: Record<string, readonly FontFileEntry[]>;
  statusBar?: {
    androidStatusColor?: string;
    iosStatusWithCoverColor?: string;
    iosStatusWithoutCoverColor?: string;
  };
  auth?: { style?: string };
  authStyle?: 'dark' | 'light';
  gutenberg_classes?: Record<string, string>;
}

/** The configuration in effect: a template, the build's identity, then the site's branding. */
export interface ConfigRecord {
  app_id: string | null;
  app_version: string | null;
  app_version_number?: string;
  app_type?: BuildConfig['app_type'];
  bundleid?: string;
  server_url: string | null;
  root_server_url?: string; // of a network, while the app runs on one of its sites
  language: string;
  vimeo?: { auth_code?: string };
  youtube_api_id: string;
  login_logo: ConfigImage;
  drawer_background_img: ConfigImage;
  login_background_img: ConfigImage;
  register_background_img: ConfigImage;
  home_screen_logo_v1: string;
  splash_screen_img: ConfigImage;
  splash_show_spinner?: boolean;
  splash_spinner_color?: string;
  plugins: { forum_fenwix_media: boolean };
  social_login: SocialLoginIds;
  styles: BrandingStyles;
  settings: { platform?: Record<string, unknown> } & Record<string, unknown>;
  storage_encryption: string;
  hash?: string; // of the rest
  // The app reads none of these; customers' code may.
  demo?: { is: boolean; username: string; password: string };
  package_name?: string;
  appstore_id?: string;
  appSetup?: { multisite: boolean };
  giphy?: { base_url: string; api_key: string };
}
