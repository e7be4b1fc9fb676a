/** Widgets of the app's pages: the way to all that they show a part of. */
export const home = {
  'home.seeAll': 'See all',
  'home.hello': 'HELLO {{name}}',
  'home.seeAllActivities': 'See all',
  'home.seeAllCourses': 'See all',
  'home.seeAllForums': 'See all',
  'home.seeAllGroups': 'See all',
  'home.seeAllNotifications': 'See all',
  'home.seeAllPosts': 'See all',
  'home.seeAllTopics': 'See all',
};
