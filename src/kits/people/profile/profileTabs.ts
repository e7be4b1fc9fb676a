/*
 * Decides which tabs a profile lists, under which ids and with which icons. A site may rename its
 * sections in addresses, so getInvertedPermalinks turns those words back into the app's names and
 * updateProfileTabsWithPermalinks gives the tabs the ids that the app knows. The ids have to be
 * put right before listedTabs runs, since it hides tabs and matches them with the supported ones
 * by id.
 */
import { createSelector } from 'reselect';

import { fromPhp } from '@/common/records';
import { getExternalCodeSetup } from '@/hooks/registry';
import { constructTabs, type SiteTab } from '@/navigation/siteTabs';
import type { NavTabRecord } from '@/records/common';
import type { RootState } from '@/store/state';
import type { GlyphName } from '@/ui/icons/glyphs/names';
import type { IconRecord } from '@/ui/icons/Icon';

/** Tabs with a screen of their own. */
export const SUPPORTED_PROFILE_TABS: readonly string[] = [
  'documents',
  'activities',
  'certificates',
  'courses',
  'forums',
  'friends',
  'groups',
  'photos',
  'videos',
  'results',
  'invites',
  'xprofile',
  'gamipress_points',
  'badgeos_points',
  'gamipress_ranks',
  'badgeos_ranks',
  'gamipress_achievements',
  'badgeos_achievements',
  'messages',
  'notifications',
  'settings',
];

/** Each has a place of its own in the app's menu. */
export const DEFAULT_IGNORED_PROFILE_TABS: readonly string[] = ['messages', 'notifications', 'settings'];
/**
 * Hidden on the profiles of others.
 */
const ownAffairs = ['courses', 'certificates', 'results', 'subscribed'];

const glyphs: Readonly<Record<string, GlyphName>> = {
  documents: 'folder-alt',
  activities: 'activity',
  gamipress_achievements: 'award',
  badgeos_achievements: 'award',
  certificates: 'certificate',
  courses: 'file-bookmark',
  gamipress_points: 'star',
  badgeos_points: 'star',
  forums: 'comments',
  friends: 'user-plus',
  groups: 'user-friends',
  home: 'home',
  messages: 'envelope',
  notifications: 'bell',
  photos: 'image',
  videos: 'video',
  gamipress_ranks: 'trophy',
  badgeos_ranks: 'trophy',
  results: 'file-list',
  settings: 'cog',
  invites: 'envelope-open',
  blog: 'article',
  xprofile: 'user',
};
const smallGlyphs = ['gamipress_achievements', 'invites'];

/**
 * Tabs that a site adds itself get the folder; the spread of false adds no size.
 */
export const mapIcon = (tabId: string): IconRecord => ({
  fontIconName: glyphs[tabId] ?? 'folder',
  weight: 400,
  ...(smallGlyphs.includes(tabId) && { size: 24 }),
});

type Slugs = Readonly<Record<string, string>>;

const usualSlugs = {
  courses: 'courses',
  points: 'points',
  ranks: 'ranks',
  achievements: 'achievements',
};

/** The site's own words in addresses, back to what they stand for. */
export const getInvertedPermalinks = createSelector(
  [
    (state: RootState) => state.settings.settings.learndash?.permalinks,
    (state: RootState) => state.settings.settings.gamipress?.permalinks,
  ],
  (courses, gamipress): Slugs => {
    // The site's words replace the usual ones before the turn. With courses set to 'lessons' the
    // result has lessons: 'courses' and no entry for 'courses'. Should two names share a word, the
    // later one holds it.
    const slugs = { ...usualSlugs, ...fromPhp(courses), ...fromPhp(gamipress) };
    return Object.fromEntries(Object.entries(slugs).map(([name, slug]) => [slug, name]));
  },
);

const prefix = 'gamipress_';
const badgeTabs = ['points', 'ranks', 'achievements'];

/** Sites name these tabs after their own words in addresses; of two for one thing the later counts. */
export function updateProfileTabsWithPermalinks<T extends NavTabRecord>(
  tabs: readonly T[],
  permalinksInverted: Slugs,
): readonly T[] {
  // By the app's id, the position of the tab that gets it. A second tab for the same thing
  // overwrites the first, which then keeps the id it came with, so no id is given out twice here.
  const ids = new Map<string, number>();
  tabs.forEach(({ id }, at) => {
    if (permalinksInverted[id] === 'courses') ids.set('courses', at);
    else if (id.includes(prefix)) {
      // With points set to 'coins', 'gamipress_coins' is cut to 'coins', found as 'points' and
      // becomes 'gamipress_points'. Anything before the prefix is dropped too. A word that isn't
      // found gives '' and leaves the tab as it is.
      const kind = permalinksInverted[id.slice(id.indexOf(prefix) + prefix.length)] ?? '';
      if (badgeTabs.includes(kind)) ids.set(prefix + kind, at);
    }
  });
  // Turned round to look up by position; tabs without a new id stay the same objects.
  const known = new Map([...ids].map(([id, at]) => [at, id]));
  return tabs.map((tab, at) => (known.has(at) ? { ...tab, id: known.get(at) ?? tab.id } : tab));
}

/** The tabs that the profile lists, in the site's order. */
export function listedTabs(
  tabs: readonly NavTabRecord[],
  { isOwnAccount, hasGamipress }: { isOwnAccount: boolean; hasGamipress: boolean },
): SiteTab[] {
  // Customers' code gets the app's choice and has the last word: what it returns is the whole list
  // of hidden tabs.
  const hidden = getExternalCodeSetup().profileScreenHooksApi.ignoreTabsFilter(
    [
      ...DEFAULT_IGNORED_PROFILE_TABS,
      ...(isOwnAccount ? [] : ownAffairs),
      hasGamipress ? 'certificates' : 'gamipress_ranks',
    ],
    isOwnAccount,
  );
  // A tab without the flag is shown; it takes an explicit false to hide it.
  const shown = tabs.filter(tab => tab.show_for_displayed_user !== false && !hidden.includes(tab.id));
  return constructTabs(shown, SUPPORTED_PROFILE_TABS);
}

/** Whether a tab of discussions also has those that the member likes. */
export const isFavoriteEnabled = (children: NavTabRecord['children']): boolean =>
  Boolean(children?.some(({ id }) => id === 'favorites'));
