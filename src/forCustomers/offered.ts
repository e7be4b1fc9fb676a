/*
 * What only customers' code uses, though it stands with the app's own: their code imports it from there. Here each is named
 * once, so that nothing of it goes by a slip. Whoever finds an export that nobody uses looks here first.
 */
export { authSelector } from '@/api/headers';
export {
  arrayValidation,
  combineValidations,
  fenwixApiObjectValidation,
  hasPropertyInObjectValidator,
} from '@/api/validators';
export { getFontCss, injectCss, wrapHtmlWeb } from '@/common/htmlPages';
export { isPlatformEnabled, isPlatformEnabledDefault } from '@/config/features';
export { fontWeightMappingFunction } from '@/config/fonts/mapping';
export { getBestImageVariant } from '@/config/images';
export { getLastPushLive } from '@/config/remoteUpdates';
export { FX_SIGNATURE_FONT_FAMILY } from '@/config/theme/dimensions';
export { HEADER_BORDER_COLOR } from '@/config/theme/fixedColors';
export { createTrack } from '@/content/audio/trackPlayer';
export { trackPlayerAddTracks } from '@/content/audio/trackPlayerSlice';
export { callFunctionBlock } from '@/content/webViews/scripts';
export { getProfileBlogs } from '@/features/blog/posts/profileBlog';
export { singleForumStarted } from '@/features/forums/lists/forumActions';
export { relatedTopicsRequested } from '@/features/forums/topic/relatedTopicActions';
export { groupCoverRemoved, groupImageRemoved } from '@/features/groups/manage/manageActions';
export { groupsExit } from '@/features/groups/olderList/olderActions';
export { getTopicDurationCookie } from '@/features/learndash/courses/data/watchedCookies';
export { getAssignments } from '@/features/learndash/study/data/assignments';
export { getHostedPhotos, getHostedVideos } from '@/features/media/single/hostedMedia';
export {
  photoActivityDeleteRequest,
  photoActivityFavoriteRequest,
} from '@/features/media/single/photoPostActions';
export { MPLMSActionTypes } from '@/features/memberpress/data/actionTypes';
export {
  startQuizFailure,
  startQuizLoading,
  startQuizRequest,
  startQuizSuccess,
} from '@/features/memberpress/data/studyActions';
export { profileImageRemoved } from '@/features/members/pictures/pictureActions';
export { notOwnAccountTabsSelector, ownAccountTabsSelector } from '@/features/members/tabs/profileTabs';
export { pusherSettingsRequested } from '@/features/messages/live/state/liveActions';
export { onLoadingNotificationError } from '@/features/notifications/push/pushActions';
export { quizResultSuccess } from '@/features/tutor/data/studyActions';
export { EXTERNAL_REPO_LOG_TAG } from '@/hooks/registry';
export { getBookmarkPosts } from '@/kits/blog/bookmarksSlice';
export { featuredImageUploadCancelled } from '@/kits/composer/uploads/uploadActions';
export { groupHasAvatar } from '@/kits/groups/groupPictures';
export { getGroupPhotosWritePermission, isFetchingGroupSettings } from '@/kits/groups/groupSettings';
export { getLatestOnlineUser } from '@/kits/people/presence/userPresence';
export {
  userProfileStarted,
  userProfileStopped,
  userProfileTopicRequest,
} from '@/kits/people/profile/profileActions';
export { defaultProfileTab } from '@/kits/people/profile/tabIds';
export {
  activityMediaDownloadLoading,
  activityReactionRequest,
  groupActivitiesBlur,
  profileActivitiesBlur,
} from '@/kits/posts/actions';
export { getVisibleComments } from '@/kits/posts/components/comments/commentTree';
export { checkIsActivityThere } from '@/kits/posts/selectors';
export { getActivityTopics } from '@/kits/posts/topics/activityTopics';
export { BuddyPressComponents, GroupStatuses } from '@/kits/posts/vocabulary';
export { handleOpenScreenNavigation } from '@/navigation/links/deepLinking';
export {
  openAppLockScreen,
  openContentUnavailablePage,
  openMemberScreen,
} from '@/navigation/links/shortcuts';
export { useGlobalStyles } from '@/navigation/screenProps';
export { createSimpleStore } from '@/store/configureStore';
export { createCallbackObserver } from '@/store/epicHelpers';
export { getPlatform } from '@/store/platformSettings';
export { composeFns, removeIds } from '@/store/reducerHelpers';
export { logSlowReducers } from '@/store/reducerMap';
export { directoryBlocks } from '@/store/schemas';
export { configItemChanged } from '@/store/site/config';
export { getMenuSetting, menuSettingsRequested, menuSettingsStopped } from '@/store/site/menu';
export {
  fenwixSettingsFailure,
  fenwixSettingsLoading,
  fenwixSettingsRequested,
  fenwixSettingsSuccess,
  floatingButtonPosition,
  getLanguagesStrings,
  getRequestedLanguage,
  settingsRequested,
  shouldPurchaseBeforeRegister,
} from '@/store/site/settings';
export { changeAppSite } from '@/store/site/sites';
export { assignmentToViewModel } from '@/store/viewModels/articles';
export { learnTopicToViewModel } from '@/store/viewModels/courses';
export { requestToViewModel } from '@/store/viewModels/members';
export { ADDITIONAL_BOTTOM_SHEET_HEIGHT } from '@/ui/actions/ActionBottomSheet';
export { useFilterCount } from '@/ui/filters/filterContext';
export { subFiltersFromDetailFilters } from '@/ui/filters/subFilters';
export { SmallContentPlaceholder } from '@/ui/loaders/ContentPlaceholder';
export { INITIAL_HEADER_SCROLL } from '@/ui/scroll';
export { useAppState, useDidMount } from '@/ui/sharedHooks/sharedHooks';
