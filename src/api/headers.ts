import { appCodeVersion } from '@/config/codeVersion';
import { getBackendLanguageCode } from '@/config/languages/codes';
import { device } from '@/platform/device';
import type { NumberText } from '@/records/common';
import type { UserRecord } from '@/records/members';
import type { SettingsRecord } from '@/records/settings';

/** What this module reads of the store: part of it is declared by features above. */
interface State {
  auth?: { isLoggedIn?: boolean; token?: string | null };
  user?: { userObject?: Partial<UserRecord> | null; isViewingAsUserId?: NumberText | null };
  config?: { app_id?: string | null; app_type?: string; app_version?: string | null };
  settings?: { settings?: Partial<SettingsRecord> | null };
}

/** The headers of every request to the site. Empty ones are left out when they are sent. */
export const headersSelector = (state: State, userAgent: string) => ({
  accessToken: state.auth?.token,
  appid: state.config?.app_id,
  apptype: state.config?.app_type,
  appversion: state.config?.app_version,
  appcodeversion: appCodeVersion.version,
  appplatform: device.os,
  'User-Agent': userAgent,
  appLang: getBackendLanguageCode(state.settings?.settings?.config?.language ?? ''),
});

/** For customers' code. */
export const authSelector = (state: State) => (state.auth?.isLoggedIn ? state.user?.userObject : false);

/** The member whom an administrator sees the site as; empty outside such a session. */
export const isViewingAsUserIdSelector = (state: State) => state.user?.isViewingAsUserId;

export const buildUrl = (base: string, path: string) => `${base}${base.endsWith('/') ? '' : '/'}${path}`;

/**
 * Takes the fields without a value out of a request's body, and the records that end up without fields.
 * Changes the record that it is given; null, 0, false, "" and lists stay.
 */
export function clearEmptyObjects<T extends object>(record: T): T {
  for (const [name, value] of Object.entries(record) as [keyof T, unknown][]) {
    if (value === undefined) delete record[name];
    else if (typeof value === 'object' && value !== null && !Array.isArray(value)) {
      if (Object.keys(clearEmptyObjects(value)).length === 0) delete record[name];
    }
  }
  return record;
}
