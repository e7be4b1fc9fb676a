/*
 * Decides where links about members, profiles and groups lead. `deepLinking` merges the table at
 * the end with those of the other link kinds, picks a finder by the record's action and passes it
 * the link and the circumstances. A finder opens nothing itself: it returns a destination, or
 * undefined, upon which the caller opens the address another way. Members and groups are taken
 * from the records embedded in the link.
 */
import type { DeepLinkRecord } from '@/records/common';

import type { RouteName } from '../routes';
import { embedded, type Finder, open } from './destination';

/**
 * A function where the tab depends on the link or on which badge plugin the site runs.
 */
type Tab = string | ((link: DeepLinkRecord, hasGamipress: boolean) => string);

/** A tab of the profile of the member whom the link names. */
const profileTab =
  (tab: Tab, further: (link: DeepLinkRecord) => object = () => ({ isOwnAccount: true })): Finder =>
  (link, { hasGamipress }) => {
    // Without an embedded member the finder gives undefined. What `further` returns is spread last
    // and so wins over the subtitle.
    const member = embedded(link, 'member');
    return (
      member && {
        kind: 'profile',
        tab: typeof tab === 'string' ? tab : tab(link, hasGamipress),
        member,
        params: { screenSubtitle: member.display_name, ...further(link) },
      }
    );
  };

const mainProfile: Finder = link => {
  // Checked before the member, as the archive opens without one.
  if (link.tab === 'archived') return open('MessagesScreen', { isHidden: true, filter: 'archive' });
  const member = embedded(link, 'member');
  return member && { kind: 'profile', member, params: { screenSubtitle: member.display_name } };
};

/**
 * Entries whose name differs from that of their tab; others are used as they are, so `activity`
 * becomes `activities` and `photos` stays `photos`.
 */
const profileEntries: Record<string, string> = { view: 'xprofile', activity: 'activities' };

const ownProfile: Finder = (link, { screenTitle }) => {
  if (link.namespace !== 'core') return undefined;
  if (!link.item_id) return open('ProfileScreen');
  // The bare id will do when no member is embedded: a `user_id` of 7 gives `{ id: 7 }`. With
  // neither, the link opens no screen.
  const member = embedded(link, 'member') ?? (link.user_id ? { id: link.user_id } : undefined);
  const entry = String(link.item_id);
  return (
    member && {
      kind: 'profile',
      tab: profileEntries[entry] ?? entry,
      member,
      params: { screenTitle, fromDeepLinking: true },
    }
  );
};

/**
 * From the tab part of a group's address to the app's tab. An address that isn't listed opens no
 * screen.
 */
const groupTabs: Record<string, string> = {
  '': 'activity',
  home: 'activity',
  activity: 'activity',
  app_home: 'app_home',
  forum: 'forum',
  members: 'members',
  invite: 'invite',
  'send-invites': 'invite',
  albums: 'albums',
  'admin/membership-requests': 'requests',
};

/**
 * Tabs with a screen of their own. The remaining ones, `activity`, `app_home` and `forum`, all
 * open the group's main screen.
 */
const groupScreens: Record<string, { name: RouteName; title: string; screenTitle: string }> = {
  requests: { name: 'GroupRequests', title: 'Requests', screenTitle: '' },
  invite: { name: 'GroupInvite', title: 'Invite', screenTitle: '' },
  members: { name: 'GroupMembers', title: 'Members', screenTitle: '' },
  albums: { name: 'GroupPhotos', title: 'Albums', screenTitle: 'Photos' },
};

const groups: Finder = link => {
  const fromLink = link.fx_topic && { topic_id: link.fx_topic.id, name: link.fx_topic.name };
  // Without an item the link means the list of groups, narrowed to a topic if it names one.
  if (!link.item_id)
    return open('GroupsScreen', {
      item: { fx_access: link.fx_access },
      ...(fromLink && { topic: fromLink }),
    });
  const group = embedded(link, 'group');
  // Admin pages need both parts: `admin` with `membership-requests` gives
  // `admin/membership-requests`, then the tab `requests` and the screen `GroupRequests`. A link
  // without a tab becomes the empty key, thus `activity`.
  const address = link.tab === 'admin' ? `admin/${link.sub_tab}` : (link.tab ?? '');
  const tab = groupTabs[address];
  if (!group || !tab) return undefined;
  const topic = fromLink ?? { topic_id: '', name: '' };
  const screen = groupScreens[tab];
  if (!screen) return open('GroupsSingleScreen', { group, topic });
  const params = {
    group,
    topic,
    isDeeplinkNavigation: true,
    groupId: group.id,
    screenSubtitle: group.name,
    screenTitle: screen.screenTitle,
    originTitle: screen.title,
  };
  // The last argument depends on the group alone, so for group 12 its requests, invite, members
  // and albums screens share `GroupTab-12`.
  return open(screen.name, params, `GroupTab-${group.id}`);
};

/**
 * `badges('points')` yields `gamipress_points` or `badgeos_points`, chosen when the link is
 * opened, since the site's features are known only then.
 */
const badges = (what: string) => (_: DeepLinkRecord, hasGamipress: boolean) =>
  `${hasGamipress ? 'gamipress' : 'badgeos'}_${what}`;

/**
 * The keys are compared with the record's `action`, so they must match what the site sends to the
 * letter.
 */
export const memberLinks: Record<string, Finder> = {
  open_members: ({ fx_access }) => open('MembersScreen', { item: { fx_access } }),
  open_member_profile: mainProfile,
  open_member_front: mainProfile,
  open_profile: ownProfile,
  open_member_activity: profileTab('activities', ({ tab }) => ({ tab })),
  open_member_friends: profileTab('friends', ({ tab }) => ({
    tab: tab === 'my-friends' ? 'friends' : tab,
    isOwnAccount: true,
  })),
  open_member_forums: profileTab('forums', () => ({})),
  open_member_groups: profileTab('groups', ({ tab }) => ({ tab, isOwnAccount: true })),
  open_member_courses: profileTab(({ tab }) => (tab === 'certificates' ? 'certificates' : 'courses')),
  open_member_points: profileTab(badges('points')),
  open_member_ranks: profileTab(badges('ranks')),
  open_member_photos: profileTab('photos'),
  open_member_videos: profileTab('videos'),
  open_member_documents: profileTab('documents'),
  open_member_invites: profileTab('invites'),
  // Opens as a plain screen and needs no embedded member, unlike points and ranks.
  open_member_achievements: (_, { hasGamipress }) =>
    open(hasGamipress ? 'ProfileGamipress_achievements' : 'ProfileBadgeos_achievements'),
  open_groups: groups,
};
