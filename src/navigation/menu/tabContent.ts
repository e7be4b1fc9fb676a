/*
 * Translates the deep link of a page tab into a screen, its params and whether space is kept for
 * the tab bar; the checks run from particular actions to a general rule by namespace, and the
 * first match decides.
 */
import type { MenuItemRecord } from '@/records/settings';

/** What a tab opens whose menu item points at content of the site, not at a screen of the app. */
export interface TabTarget {
  routeName: string; // "" when there is none
  params?: object;
  keepsTabBarSpace?: boolean;
}

const courseActions = new Set(['open_course', 'open_sfwd-courses', 'open_mpcs-course']);
const closedActions = new Set(['open_quiz', 'open_lesson', 'open_tutor_assignments']);

export function targetOfTab(item: MenuItemRecord, tabKey: string): TabTarget {
  // Without deeplink_data no action matches and the namespace is undefined, which leads to
  // PageScreen.
  const { action = '', namespace, item_id: id } = item.deeplink_data ?? {};
  // Has to come before the general rule: open_course under core gives PageScreen here, but would
  // give ContentUnavailableScreen there.
  if (courseActions.has(action))
    return namespace === 'app_lms' || namespace === 'fxapp_lms'
      ? { routeName: 'CoursesSingleScreen', params: { courseRouteName: tabKey, id }, keepsTabBarSpace: true }
      : { routeName: 'PageScreen' };
  if (closedActions.has(action)) return { routeName: 'ContentUnavailableScreen' };
  if (action === 'open_iap_product')
    return { routeName: 'ProductSingleScreen', params: { productId: id }, keepsTabBarSpace: true };
  if (action === 'open_forum' || action === 'open_groups_forum')
    return {
      routeName: 'ForumsSingleScreen',
      params: { forum: { id }, forumId: id },
      keepsTabBarSpace: true,
    };
  if (action === 'open_groups') {
    if (!id) return { routeName: '' };
    // Without fx_topic the group still gets a topic object, with both fields undefined.
    const topic = { topic_id: item.fx_topic?.id, name: item.fx_topic?.name };
    return { routeName: 'GroupsSingleScreen', params: { group: { id }, topic }, keepsTabBarSpace: true };
  }
  return namespace === 'core' && action !== 'open_page'
    ? { routeName: 'ContentUnavailableScreen' }
    : { routeName: 'PageScreen' };
}
