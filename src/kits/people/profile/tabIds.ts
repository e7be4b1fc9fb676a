const shared = [
  'gamipress_points',
  'gamipress_achievements',
  'gamipress_ranks',
  'badgeos_points',
  'badgeos_achievements',
  'badgeos_ranks',
];

/** The tabs that the app knows; sites add others. */
export const profileTabsShorten: readonly string[] = [
  'activities',
  'xprofile',
  'courses',
  'certificates',
  ...shared,
  'results',
  'forums',
  'friends',
  'groups',
  'photos',
  'blocked_users',
  'documents',
];
export const ownAccountProfileTabs = profileTabsShorten;

const ownAffairs = ['courses', 'certificates', 'results', 'blocked_users'];
export const notOwnAccountProfileTabs = profileTabsShorten.filter(tab => !ownAffairs.includes(tab));

export const defaultProfileTab = 'courses';

/** Each has a place in what is kept of a member's profile. */
export const cachedProfileTabs: readonly string[] = [
  'activities',
  'xprofile',
  'courses',
  'certificates',
  ...shared,
  'results',
  'favourites',
  'subscribed',
  'replies',
  'topics',
  'friends',
  'groups',
  'blocked_users',
  'documents',
];
