/*
 * Checks two pure derivations behind the profile: which of the site's tabs are listed for a given
 * viewer, and which buttons are offered for a given relation to a member. Both run on plain
 * records without rendering anything. The expectations compare order as well as content.
 */
import { profileActionButtons } from '@/kits/people/itemActions/profileActionButtons';
import { listedTabs, updateProfileTabsWithPermalinks } from '@/kits/people/profile/profileTabs';
import type { NavTabRecord } from '@/records/common';
import type { MemberRecord } from '@/records/members';
import { Settings } from '@/store/platformSettingNames';
import { memberToViewModel } from '@/store/viewModels/members';
import { noNavigation } from '@/testing/navigation';

const link = 'https://site.example/tab/';
/**
 * Each record stands for one reason to keep or drop a tab: a renamed slug, a missing address, a
 * hidden or closed tab, or one that depends on the viewer. Friends stays listed in spite of
 * user_has_access being false, whereas club, a closed tab with a link, does not.
 */
const tabs: readonly NavTabRecord[] = [
  { id: 'kurse', title: 'Courses' },
  { id: 'gamipress_shells', title: 'Shells' },
  { id: 'gamipress_ranks', title: 'Ranks' },
  { id: 'certificates', title: 'Certificates' },
  { id: 'messages', title: 'Messages' },
  { id: 'friends', title: 'Connections', user_has_access: false },
  { id: 'xprofile', title: 'Profile', show_for_displayed_user: false },
  { id: 'photos', title: 'Photos', hide_in_app: true },
  { id: 'shop', title: 'Shop', link },
  { id: 'lost', title: 'No address' },
  { id: 'club', title: 'Closed', link, user_has_access: false },
];
/**
 * Maps the site's slugs to the ids the app knows. The gamipress_ prefix is kept and the rest is
 * looked up, so gamipress_shells becomes gamipress_points.
 */
const slugs = { kurse: 'courses', shells: 'points', ranks: 'ranks' };

// Certificates are expected only without GamiPress and ranks only with it. Courses and
// certificates are missing from another member's profile.
test.each([
  { isOwnAccount: true, hasGamipress: true, ids: 'courses gamipress_points gamipress_ranks friends shop' },
  { isOwnAccount: true, hasGamipress: false, ids: 'courses gamipress_points certificates friends shop' },
  { isOwnAccount: false, hasGamipress: true, ids: 'gamipress_points gamipress_ranks friends shop' },
])('tabs of a profile: own $isOwnAccount, GamiPress $hasGamipress', ({ ids, ...viewer }) => {
  // Renaming has to come first, because the listing is expected to recognise tabs by the app's
  // ids: kurse is listed as courses.
  const listed = listedTabs(updateProfileTabsWithPermalinks(tabs, slugs), viewer);
  expect(listed.map(({ id }) => id).join(' ')).toBe(ids);
  expect(listed.filter(({ isCustom }) => isCustom).map(({ id }) => id)).toEqual(['shop']);
});

const open: Partial<MemberRecord> = {
  id: 4,
  friendship_status: 'not_friends',
  create_friendship: true,
  can_follow: true,
  is_following: false,
};
/**
 * Overrides two fields of the stranger, so the rest of the record is the same in both cases.
 */
const connected: Partial<MemberRecord> = { ...open, friendship_status: 'is_friend', is_following: true };
const mayFollow = { [Settings.ENABLE_ACTIVITY_FOLLOW]: true };

// An empty settings object means that following is not enabled; the follow button is then missing
// although the member has can_follow. On one's own account the list is empty even for a connected
// record.
test.each([
  ['a stranger', open, false, mayFollow, ['members:add', 'members:follow']],
  ['a stranger, where nobody follows', open, false, {}, ['members:add']],
  [
    'somebody who has asked',
    { ...open, friendship_status: 'awaiting_response' },
    false,
    {},
    ['members:accept', 'members:reject'],
  ],
  [
    'a friend, left by a second press only',
    connected,
    false,
    mayFollow,
    ['members:connected', 'members:following'],
  ],
  ['oneself', connected, true, mayFollow, []],
] as const)('what can be done with %s', (_who, member, isOwn, settings, labels) => {
  const buttons = profileActionButtons({
    user: memberToViewModel(member, undefined, isOwn),
    settings,
    navigation: noNavigation,
  });
  // actionLabel takes precedence where a button has one, so the test names what is displayed
  // before the press.
  expect(buttons.map(({ actionLabel, label }) => actionLabel ?? label)).toEqual(labels);
});
