/*
 * Checks which screen and params targetOfTab chooses for a tab, with TabRoute2 as the tab's key.
 * Each row changes the deep link of one basic page item, and toEqual ignores undefined properties,
 * so the expected objects list just what has a value.
 */
import type { MenuItemRecord } from '@/records/settings';

import { targetOfTab } from './tabContent';

/**
 * `more` adds fields beside the deep link, such as fx_topic, which is read from the item itself.
 */
const tab = (deeplink_data?: object, more?: object) =>
  ({ id: 1, label: 'Tab', type: 'page', object: 'page', deeplink_data, ...more }) as MenuItemRecord;

// The same action can end differently by namespace: open_course gives the course screen under
// fxapp_lms but a plain page under core. The core rows at the end show the general rule, in which
// open_page is the exception.
test.each([
  ['no link', tab(), { routeName: 'PageScreen' }],
  [
    'a course',
    tab({ action: 'open_course', namespace: 'fxapp_lms', item_id: 7 }),
    {
      routeName: 'CoursesSingleScreen',
      params: { courseRouteName: 'TabRoute2', id: 7 },
      keepsTabBarSpace: true,
    },
  ],
  ['a course elsewhere', tab({ action: 'open_course', namespace: 'core' }), { routeName: 'PageScreen' }],
  ['a lesson', tab({ action: 'open_lesson' }), { routeName: 'ContentUnavailableScreen' }],
  [
    'a product',
    tab({ action: 'open_iap_product', item_id: 7 }),
    { routeName: 'ProductSingleScreen', params: { productId: 7 }, keepsTabBarSpace: true },
  ],
  [
    "a group's forum",
    tab({ action: 'open_groups_forum', item_id: 7 }),
    { routeName: 'ForumsSingleScreen', params: { forum: { id: 7 }, forumId: 7 }, keepsTabBarSpace: true },
  ],
  [
    'a topic of a group',
    tab({ action: 'open_groups', item_id: 7 }, { fx_topic: { id: 5, name: 'News' } }),
    {
      routeName: 'GroupsSingleScreen',
      params: { group: { id: 7 }, topic: { topic_id: 5, name: 'News' } },
      keepsTabBarSpace: true,
    },
  ],
  ['groups without one', tab({ action: 'open_groups' }), { routeName: '' }],
  [
    'a screen of the app',
    tab({ action: 'open_members', namespace: 'core' }),
    { routeName: 'ContentUnavailableScreen' },
  ],
  ['a page of the core', tab({ action: 'open_page', namespace: 'core' }), { routeName: 'PageScreen' }],
])('a tab that links to %s', (_case, item, target) => {
  expect(targetOfTab(item, 'TabRoute2')).toEqual(target);
});
