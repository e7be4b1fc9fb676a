/*
 * Builds the map from a menu item's `object` to its route name, screen and params. The data sits
 * in compact string tables, one per feature, which `read` parses against a map of routes.
 * buildMainMenuScreensMap merges the tables of the enabled features in a fixed order, and a later
 * table replaces an earlier entry for the same object. The list of kinds for members stands apart
 * from the map: it serves to hide tabs from guests and to ask them for a sign-in on a press.
 */
import { FeatureManager } from '@/config/features';
import type { RouteEntry, RouteMap } from '@/hooks/apis/navigationApi';

import { buildMainStackMplmscreens, buildMainStackTutorLmsScreens } from '../screenRegistry';

/** Menu items by their `object`: base of the route's name = screen, the same name where only one stands. */
const learnDash = `courses:CourseCategoriesScreen courses_category:CourseCategoriesScreen courses_all:CoursesScreen
  course_certificates:ProfileCertificates my_library:MyLibraryScreen`;
/**
 * Merged after learnDash, so with both features on, courses_all comes from this table.
 */
const tutor = 'courses_all:CoursesScreen tutor_dashboard:TutorDashboardScreen';
/**
 * Merged after the two tables above: its courses_all wins over both, and its my_library over that
 * of learnDash.
 */
const memberPress = 'courses_all:CoursesScreen my_library:MyLibraryScreen';
/**
 * The three kinds of notification preferences share one screen but have different route names, so
 * in one More list each keeps its own route.
 */
const core = `blog:BlogScreen bookmarks:SavedItemsScreen settings:SettingsScreen app_settings:SettingsScreen
  notifications:NotificationsScreen push_notification_preferences:SettingsPushScreen=NotificationSettingsScreen
  email_preferences:EmailPreferencesScreen=NotificationSettingsScreen
  notification_preferences:NotificationPreferencesScreen=NotificationSettingsScreen export_data:ExportDataScreen
  app_feedback:SendFeedbackScreen app_about:SettingsAboutScreen iap_products:ProductsScreen`;
/**
 * Text inside the string is parsed as rows, so a comment can't stand within the table.
 */
const platform = `groups:GroupsScreen topics:TopicsScreen activity:ActivityScreen=ActivitiesScreen
  documents:DocumentsScreen messages:MessagesScreen members:MembersScreen forums:ForumsScreen
  privacy_settings:PrivacySettingsScreen profile:ProfileScreen photos:GlobalPhotosScreen=GlobalPhotos
  videos:GlobalVideosScreen=GlobalVideos gamipress_achievements:ProfileGamipress_achievements=GamipressAchievements
  badgeos_achievements:ProfileBadgeos_achievements=BadgeosAchievements`;
/** The signed-in member's own. */
const own = `fx_logged_in_profile:ProfileScreen fx_logged_in_view:ProfileXprofile fx_logged_in_activity:ProfileActivities
  fx_logged_in_groups:ProfileGroups fx_logged_in_photos:ProfilePhotos fx_logged_in_videos:ProfileVideos
  fx_logged_in_connections:ProfileFriends fx_logged_in_forums:ProfileForums fx_logged_in_invites:ProfileInvites`;

/**
 * Each screen named in the table must exist in `routes`; a missing one throws while the map is
 * being built.
 */
const read = (table: string, routes: RouteMap, params?: object): RouteMap =>
  Object.fromEntries(
    table.split(/\s+/).map((row): [string, RouteEntry] => {
      // Rows are split at whitespace, line breaks included, so a row can't have spaces around ":"
      // or "=".
      const [object = '', target = ''] = row.split(':');
      // "activity:ActivityScreen=ActivitiesScreen" gives the route name ActivityScreen and the
      // screen of ActivitiesScreen. Without "=", as in "groups:GroupsScreen", one name serves for
      // both.
      const [routeName = '', name = routeName] = target.split('=');
      // The key `params` is added only if given, as with isOwnAccount, which sets
      // fx_logged_in_profile apart from profile on the same ProfileScreen.
      return [object, { routeName, screen: (routes[name] as RouteEntry).screen, ...(params && { params }) }];
    }),
  );

/** The screen of each kind of menu item, from the routes as customers' code has left them. */
export const buildMainMenuScreensMap = (routes: RouteMap): RouteMap => ({
  ...(FeatureManager.getIsLearnDashEnabled() && read(learnDash, routes)),
  // These two open their own screens, whatever has taken the place of their routes.
  ...(FeatureManager.getIsTutorLMSEnabled() && read(tutor, buildMainStackTutorLmsScreens({}))),
  ...(FeatureManager.getIsMemberPressEnabled() && read(memberPress, buildMainStackMplmscreens({}))),
  ...(FeatureManager.getIsCoreEnabled() && read(core, routes)),
  ...(FeatureManager.getIsPlatformEnabled() && {
    ...read(platform, routes),
    ...read(own, routes, { isOwnAccount: true }),
  }),
});

/** Kinds of menu items that only members can open. */
export const guestLoginIngoreScreens: readonly string[] = [
  'messages',
  'notifications',
  'profile',
  'settings',
  'my_library',
  'iap_products',
  'fx_logged_in_profile',
  'fx_logged_in_view',
  'fx_logged_in_activity',
  'fx_logged_in_groups',
  'fx_logged_in_photos',
  'fx_logged_in_videos',
  'fx_logged_in_connections',
  'fx_logged_in_forums',
  'fx_logged_in_invites',
  'app_settings',
  'push_notification_preferences',
  'email_preferences',
  'privacy_settings',
  'export_data',
  'app_feedback',
  'app_about',
  'course_certificates',
  'gamipress_achievements',
  'badgeos_achievements',
];
