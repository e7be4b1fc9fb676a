/*
 * Connects the activity feature to the app: its screens, a modal, reducers, toasts, persistence
 * transforms and epics all go into the shared registries in one call of register(). The slices and
 * epics come mostly from the posts kit, while the screens and toasts are the feature's own. Code
 * that is not needed at the start is given as a function around a dynamic import, so calling
 * register() does not load it.
 */
import { registerPieces } from '@/kits/pieces';
import { activitiesCache } from '@/kits/posts/cache/activitiesCache';
import { activities, persistorTransform } from '@/kits/posts/feed/activitiesSlice';
import { activitiesDetails, loadActivitiesToList } from '@/kits/posts/feed/feedEpics';
import {
  commentStatusActivity,
  deleteActivity,
  favoriteActivity,
  fetchActivity,
  fetchActivityComments,
  notificationStatusActivity,
  pinActivity,
} from '@/kits/posts/operationEpics';
import { groupActivities, loadGroupActivitiesToList } from '@/kits/posts/ownerLists/groupActivities';
import { loadProfileActivitiesToList, profileActivities } from '@/kits/posts/ownerLists/profileActivities';
import { loadScheduleActivitiesToList, scheduleActivities } from '@/kits/posts/ownerLists/scheduleActivities';
import { activityTopics, activityTopicsTransform } from '@/kits/posts/topics/activityTopics';
import { fetchActivityAllTopics, fetchActivityTopics } from '@/kits/posts/topics/topicEpics';
import { lazyPart, lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';
import { registerToasts } from '@/ui/toasts/toastTable';

import { ActivitiesScreen } from './ActivitiesScreen';
import { toasts } from './toasts';

/**
 * The keys are the route names used for navigation. The lazy entries wrap a named export as
 * default, the shape lazyScreen is given throughout; ActivitiesScreen is imported directly and so
 * is there from the start.
 */
const screens = {
  ActivitiesScreen, // most members start here
  ProfileActivities: lazyScreen(async () => ({
    default: (await import('./ProfileActivities')).ProfileActivities,
  })),
  ActivitySingleScreen: lazyScreen(async () => ({
    default: (await import('./detail/ActivitySingleScreen')).ActivitySingleScreen,
  })),
  ScheduleActivitiesScreen: lazyScreen(async () => ({
    default: (await import('./ScheduleActivitiesScreen')).ScheduleActivitiesScreen,
  })),
};

/**
 * Has to run before a store is built from the registries; testing/memberStore.ts calls it while
 * its module loads, ahead of any createMemberStore.
 */
export function register() {
  registerScreens(screens);
  // Unlike lazyScreen, lazyPart gets the component itself from the import, not an object with a
  // default.
  registerPieces({
    ActivityCommentsModal: () =>
      lazyPart(async () => (await import('./detail/ActivityCommentsModal')).ActivityCommentsModal),
  });
  // These names become the keys of the state: useReply reads state.activities.reply, for example,
  // so renaming one breaks its selectors.
  registerReducers({
    activities,
    activitiesCache,
    activityTopics,
    profileActivities,
    groupActivities,
    scheduleActivities,
  });
  registerToasts(toasts);
  // Keyed by the same names as the reducers above; of those six slices, these two bring a
  // transform.
  registerPersistorTransforms({ activities: persistorTransform, activityTopics: activityTopicsTransform });
  // The epics named first are imported with this module. Those for posting stay behind a dynamic
  // import, so their names and the action types that belong to them are written out here, where
  // they can be read without loading that module. The types have to match those of the dispatched
  // actions.
  registerEpics({
    loadActivitiesToList,
    activitiesDetails,
    fetchActivity,
    fetchActivityComments,
    favoriteActivity,
    pinActivity,
    commentStatusActivity,
    notificationStatusActivity,
    deleteActivity,
    fetchActivityTopics,
    fetchActivityAllTopics,
    loadProfileActivitiesToList,
    loadGroupActivitiesToList,
    loadScheduleActivitiesToList,
    ...lazyEpics(() => import('@/kits/posts/posting/postingEpics'), {
      newActivity: 'ACTIVITY_NEW_REQUESTED',
      replyToActivity: 'ACTIVITY_REPLY_REQUESTED',
      updateActivity: 'ACTIVITY_UPDATE_REQUEST',
    }),
  });
}
