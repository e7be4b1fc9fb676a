/*
 * Maps the name of each profile tab to the API call that fills it. Every call gets the same Asked
 * object and takes from it what it needs. The keys of the table also decide which tabs tabEpics
 * accepts, so a tab without an entry is never requested.
 */
import type { Cancelable } from '@/api/cancelable';
import type { Dependencies } from '@/store/epic';

/**
 * Used both in the calls and in the test for a last page, so the two must agree. Were a call to
 * ask for 10, its full pages would be shorter than 20 and each would pass for the last.
 */
export const perPage = 20;

interface Asked {
  api: ReturnType<Dependencies['getApi']>;
  userId: number;
  page: number;
  as: [accessToken: string | null | undefined, appId: string, appVersion: string];
}
type Request = (asked: Asked) => Cancelable<readonly unknown[]>;

const topics = {
  _embed: true,
  per_page: perPage,
  search: '',
  orderby: 'activity',
  order: 'desc',
  parent: 0,
  advance_filter: 'none',
  show_stickies: true,
  'filter[post_status]': ['publish', 'closed'],
};
const replies = {
  _embed: true,
  per_page: perPage,
  search: '',
  orderby: 'date',
  order: 'asc',
  parent: [],
  advance_filter: 'none',
};

/**
 * The owner is the name of the parameter that takes the user's id: topicsOf('author'), asked for
 * user 7 and page 2, adds author: 7 and page: 2 to the shared settings.
 */
const topicsOf =
  (owner: string): Request =>
  ({ api, userId, page }) =>
    api.fetchTopics({ ...topics, page, [owner]: userId });

/**
 * The plugin's name starts each key, so badges('badgeos') gives badgeos_ranks, badgeos_points and
 * badgeos_achievements. The points take no page, which is why their keys also stand in
 * unpagedTabs.
 */
const badges = (plugin: 'gamipress' | 'badgeos'): Readonly<Record<string, Request>> => ({
  [`${plugin}_ranks`]: ({ api, userId, page, as: [accessToken, appId, appVersion] }) =>
    api.fetchRanks(accessToken, { user_id: userId, page, per_page: perPage }, appId, appVersion, plugin),
  [`${plugin}_points`]: ({ api, userId }) => api.fetchPoints({ user_id: userId }, plugin),
  [`${plugin}_achievements`]: ({ api, userId, page }) =>
    api.getAchievements({ page, per_page: perPage, user_id: userId }, plugin),
});

/** What fills each tab. Courses, results and blocked members are always the signed-in member's own. */
export const tabRequests: Readonly<Record<string, Request>> = {
  ...badges('gamipress'),
  ...badges('badgeos'),
  replies: ({ api, userId, page }) => api.fetchReplies({ ...replies, page, author: String(userId) }),
  topics: topicsOf('author'),
  favourites: topicsOf('filter_fav'),
  subscribed: topicsOf('filter_subscribe'),
  courses: ({ api, page, as: [accessToken, appId, appVersion] }) =>
    api.getMyCourses(accessToken, { page, per_page: perPage }, appId, appVersion),
  certificates: ({ api, userId, page, as: [accessToken, appId, appVersion] }) =>
    api.getMyCertificates(accessToken, { page, per_page: perPage, user_id: userId }, appId, appVersion),
  results: ({ api }) => api.getResults(),
  blocked_users: ({ api, page }) => api.getBlockedUsers({ page, per_page: perPage }),
};

/** These come whole, however many there are. */
export const unpagedTabs: readonly string[] = ['gamipress_points', 'badgeos_points', 'results'];
