import type { BuildConfig, PlatformSwitch, SocialLoginIds } from '../src/config/build/types';

/** A picture or file of the record: a path from the project's folder, or an address where Expo fetches it. */
type FileName = string;

/** The whole record. What only the build's tools read is declared here, the rest by the app. */
export interface BuildRecord extends BuildConfig {
  app_logo?: {
    launcher_logo_url?: FileName;
    android_notification_icon_url?: FileName;
    android_adaptive_foreground_url?: FileName;
    android_adaptive_background_url?: FileName;
  };
  splash_screen?: { mode?: string; image_background_url?: FileName };
  bugsnag_bug_reports?: PlatformSwitch & { project_notifier_api_key?: string };
  firebase?: PlatformSwitch & { android_key?: { url?: FileName }; ios_key?: { url?: FileName } };
  social_login?: SocialLoginIds & { facebook_client_token?: string };
  permissions?: readonly string[];
  custom_code?: { provider?: string; repo_access_token?: string; repo_url?: string; ref?: string };
  font_files?: readonly string[];
  language_json?: string;
  security?: { cleartext_traffic_enabled?: boolean };
}

export function buildRecordFile(wanted?: string): string;
export function customCodeFile(record: BuildRecord): string;
export function noteRecord(projectFolder: string): void;
export function readBuildRecord(wanted?: string): BuildRecord;
