/**
 * Every route of the app, by the build's feature that brings it; `auth` are those of the sign-in, `gates` stand
 * before everything else. Names joined by "=" open one screen, registered under the first. "*" marks the routes
 * whose header links home.
 */
const table = {
  learnDash: `CourseMaterialsScreen CourseSectionScreen CourseQuizzesScreen CoursesScreen CoursesSingleScreen
    CoursesCategorySingleScreen CourseCategoriesScreen=*HomeCourseCategoriesScreen DownloadedCoursesScreen GroupCourses
    ProfileCourses QuizDetails ProfileCertificates MyLibraryScreen LessonSingleScreen LearnTopicSingleScreen
    QuizSingleScreen QuizResults QuizReview`,
  tutor: `CoursesScreen TutorQuizzeScreen QuizSingleScreen LessonSingleScreen CoursesSingleScreen TutorAssignmentScreen
    TutorQuizResultScreen TutorQuizAttemptScreen TutorDashboardScreen=TutorNotificationsScreen CoursesTagsSingleScreen
    CoursesCategorySingleScreen`,
  memberPress: `QuizResults ProfileCourses=MyLibraryScreen GroupCourses CoursesScreen QuizSingleScreen CoursesSingleScreen
    LessonSingleScreen AssignmentSingleScreen CoursesCategorySingleScreen`,
  core: `TestAppOptionsScreen SiteSelectionScreen DevelopmentSiteScreen DevelopmentSessionScreen MoreScreen
    AccessPageScreen ContentUnavailableScreen SelectScreen PageScreen EmailInviteMessageScreen
    NotificationPreferencesScreen=SettingsPushScreen=NotificationSettingsScreen
    NotificationsScreen=*HomeNotificationsScreen SendFeedbackScreen ReportBugScreen BlogScreen=*HomeBlogScreen
    BlogSingleScreen BlogSingleDeeplink BlogReplyScreen SavedItemsScreen=*HomeSavedItemsScreen ProductsScreen
    ProductSingleScreen AppLockScreen BlockScreen SettingsScreen SettingsPrivacyScreen LoginInfoScreen ExportDataScreen
    SettingsAboutScreen SettingsLinkHandlingScreen`,
  platform: `ActivitiesScreen=*HomeActivityScreen ScheduleActivitiesScreen ProfileActivities ActivitySingleScreen
    PollsFormScreen ActivitiesCreatePostScreen CreateNewPhotosScreen CreateNewVideosScreen AlbumAddPhotosScreen
    AlbumSingleScreen CreateNewAlbum AddNewGroupPhoto AddNewProfilePhoto GroupPhotosScreen=GroupPhotos
    GroupVideosScreen=GroupVideos ProfilePhotos ProfileVideos GlobalPhotos GlobalVideos FXMediaFullViewScreen
    DocumentsScreen DocumentSingleScreen GroupDocuments ProfileDocuments NestedDocuments MoveDocumentScreen
    CreateDocument CreateFolder MembersScreen=*HomeMemberScreen=*HomeMembersScreen ProfileScreen ProfileXprofile
    ViewXprofile EditNavigation EditXprofile ProfileGroupSingleScreen PhotoXprofile CoverXprofile ProfileFriends
    ProfileInvites EmailInvitesSendScreen EmailInvitesSentScreen BlockedUsers ReportFormScreen
    GamipressAchievements=ProfileGamipress_achievements GamipressPoints=ProfileGamipress_points
    GamipressRanks=ProfileGamipress_ranks BadgeosAchievements BadgeosPoints BadgeosRanks GroupsScreen=*HomeGroupsScreen
    GroupsSingleScreen SingleGroupAboutScreen ProfileGroups GroupMembers GroupSubgroups
    GroupRequests=GroupManageRequests GroupInvite SubmitInvite SelectGroupMembers PendingInvites GroupAdmin
    GroupManageDetails=ManageGroupDetails GroupManagePhoto GroupManageCoverPhoto GroupManageSettings
    GroupManageSettingsForm GroupManageMembers GroupManageDelete GroupTopics GroupCreateTopic GroupDeleteTopic
    ForumsScreen=*HomeForumsScreen ForumsSingleScreen TopicsScreen=*HomeTopicsScreen TopicsSingleScreen TopicsTagScreen
    AddTopicScreen MergeTopicScreen NewReplyScreen MoveReplyScreen SplitReplyScreen ProfileForums MessagesScreen
    MessagesCreatePostScreen GroupMessages GroupMessageOptionsScreen GroupMessageCreatePostScreen
    NotificationPreferencesScreen ProfileBlog ProfileResults SurveyScreen PrivacySettingsScreen
    GroupInviteSettingsScreen`,
  auth: `LoginScreen SignupScreen CodeVerificationScreen LinkAccountScreen SocialLoginDataInputScreen ForgotScreen
    SocialLoginScreen DevelopmentSessionScreen DevelopmentSiteScreen AppLockScreen RegisterProductsScreen
    ProductSingleScreen`,
  gates: 'ResetPasswordScreen AuthSiteSelectionScreen VersionControlScreen MaintenanceModeScreen',
} as const;

/**
 * `as const` keeps the strings literal, and `routes.ts` splits them into the union of route names.
 * Were they widened to `string`, the compiler would accept any name as a route.
 */
export type RouteTable = typeof table;
/**
 * The course systems' keys also serve at run time: the registry stores their screens under keys
 * such as "tutor/CoursesScreen".
 */
export type RouteGroup = keyof RouteTable;
/**
 * `Object.keys` is typed as strings, hence the cast. The order is that of the table, and searches
 * over the groups follow it.
 */
export const routeGroups = Object.keys(table) as RouteGroup[];

/** Links name them, though no screen is registered under these names. */
export const aliases = {
  EmailPreferencesScreen: 'NotificationSettingsScreen',
  ProfileBadgeos_achievements: 'BadgeosAchievements',
  ProfileBadgeos_points: 'BadgeosPoints',
  ProfileBadgeos_ranks: 'BadgeosRanks',
} as const;

/**
 * One record for each name, so a screen with several names has several records.
 * `BlogScreen=*HomeBlogScreen` gives BlogScreen, and HomeBlogScreen with `linksHome` true; both
 * have BlogScreen as their `screen`.
 */
export interface RouteFacts {
  /**
   * The name to navigate to, without its star.
   */
  name: string;
  screen: string; // name under which the screen is registered
  /**
   * Such a route gets the options that the caller passes for home links, ahead of the headerless
   * ones.
   */
  linksHome: boolean;
}

/**
 * Any run of white space separates entries, so the table's line breaks and indentation don't
 * matter between them. A string must not begin or end with white space, though: the split would
 * yield an empty piece and with it a route without a name.
 */
const readRoutes = (routes: string): RouteFacts[] =>
  routes.split(/\s+/).flatMap(names => {
    // The first name is the key under which the screen is registered, and it is kept as written. A
    // star is taken off `name` but not off `screen`, so stars belong on the later names only; on a
    // first name it would become part of the key.
    const [screen = '', ...others] = names.split('=');
    return [screen, ...others].map(name => ({
      name: name.replace('*', ''),
      screen,
      linksHome: name.startsWith('*'),
    }));
  });

/**
 * The table is parsed once, when the module loads. Groups stay apart because names recur:
 * CoursesScreen stands in three of them, and each may draw another screen for it.
 */
const facts = new Map(routeGroups.map(group => [group, readRoutes(table[group])]));
/**
 * Callers share the parsed arrays, hence `readonly`. The map is built from all groups, so the
 * empty list just satisfies the type of `get`.
 */
export const routesOf = (group: RouteGroup): readonly RouteFacts[] => facts.get(group) ?? [];
