import { parseIntSafe } from '@/common/records';
import { capitalizeString } from '@/common/text';
import type { RouteName } from '@/navigation/routes';
import { constructTabs, type SiteTab } from '@/navigation/siteTabs';
import type { NavTabRecord } from '@/records/common';
import type { DirectoryDetails } from '@/ui/filters/subFilters';
import { glyph } from '@/ui/icons/glyph';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import type { IconRecord } from '@/ui/icons/Icon';

import { tabIdOf } from './groupTabs';

/** Tabs with a screen of their own. Posts are the group's screen itself. */
export const SUPPORTED_GROUP_TABS: readonly string[] = [
  'topics',
  'activity',
  'members',
  'forum',
  'courses',
  'photos',
  'videos',
  'documents',
  'invite',
  'requests',
  'subgroups',
  'messages',
  'admin',
];

const glyphs: Readonly<Record<string, GlyphName>> = {
  documents: 'folder-alt',
  activity: 'activity',
  members: 'user-avatar',
  forum: 'comments',
  admin: 'cog',
  invite: 'user-plus',
  requests: 'user-check',
  subgroups: 'user-friends',
  courses: 'file-bookmark',
  messages: 'inbox',
  photos: 'image',
  videos: 'video',
};

export const mapIcon = (tabId: string): IconRecord => glyph(glyphs[tabId] ?? 'folder');

/** What a group offers besides its posts: the site's first choice before the others. */
export function listedTabs(tabs: readonly NavTabRecord[], forumSlug: string | undefined): SiteTab[] {
  const known = tabs.map(tab => ({ ...tab, id: tabIdOf(tab.id, forumSlug) }));
  const listed = constructTabs(
    known.filter(({ id }) => id !== 'activity'),
    SUPPORTED_GROUP_TABS,
  );
  const first = listed.find(tab => tab.default);
  return first ? [first, ...listed.filter(tab => tab !== first)] : listed;
}

const otherRoutes: Readonly<Record<string, RouteName>> = {
  forum: 'ForumsSingleScreen',
  messages: 'GroupMessageOptionsScreen',
};

export const routeOf = (tabId: string): RouteName =>
  otherRoutes[tabId] ?? (`Group${capitalizeString(tabId)}` as RouteName);

/** A chip of the tab row. */
export interface TabChip {
  label: string;
  count?: number | string;
  leftIcon?: GlyphName;
  rightIcon?: GlyphName;
}

/** What stands beside the names of the row. Chips of one name share it. */
export const chipDetails = (chips: readonly TabChip[]): DirectoryDetails => ({
  filters: Object.fromEntries(
    chips.map(({ label, count, leftIcon, rightIcon }) => {
      return [label, parseIntSafe(count) ? { count } : { leftIcon, rightIcon }];
    }),
  ),
});
