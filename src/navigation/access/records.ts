import type { AccessRecord, DeepLinkRecord } from '@/records/common';
import type { MenuItemRecord, SettingsRecord } from '@/records/settings';
import { isMainNavigator } from '@/store/site/sites';

/** Kinds of content that the site can close, by their names in its access rules. */
export const PAGES = {
  post: 'posts',
  page: 'pages',
  appPage: 'app_pages',
  course: 'learndash_courses',
} as const;

export type PageKind = (typeof PAGES)[keyof typeof PAGES];

const allowed: AccessRecord = { can_access: true };

/** The access record with the message that the member is to read: its own, its kind's or the site's. */
export function getAccess(
  access: AccessRecord | undefined,
  settings: SettingsRecord | null | undefined,
  kind: PageKind,
): AccessRecord {
  const rules = settings?.access_controls;
  if (!rules) return allowed;
  const own = access?.restrict_message;
  const common = { content: rules.default_restrict_message };
  if (own?.source !== 'default') return { ...access, restrict_message: own ?? common };
  const ofKind = rules[kind]?.restrict_message;
  return { ...access, restrict_message: ofKind?.source === 'custom' ? ofKind : common };
}

function accessOfTarget(link: Pick<DeepLinkRecord, '_embedded'> | undefined): AccessRecord | undefined {
  const [records] = Object.values(link?._embedded ?? {}) as { fx_access?: AccessRecord }[][];
  const target = records?.[0];
  return target && (target.fx_access ?? allowed);
}

/** The resolved target of a menu item knows better than the item itself. */
export const getFXAccess = (item: MenuItemRecord | undefined): AccessRecord =>
  accessOfTarget(item?.deeplink_data) ?? item?.fx_access ?? allowed;

export const getFXAccessFromDeepLink = (link: DeepLinkRecord | undefined): AccessRecord =>
  accessOfTarget(link) ?? allowed;

/** Whether the cover over a closed page draws a header, for which the page leaves room. */
export const hasAccessHeader = (
  route: Parameters<typeof isMainNavigator>[0],
  access: AccessRecord | undefined,
): boolean =>
  !isMainNavigator(route) &&
  access?.can_access !== true &&
  Boolean(access?.restrict_message?.content?.show_teaser);
