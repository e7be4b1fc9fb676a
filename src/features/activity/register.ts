import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';

import { activitiesCache } from './cache/activitiesCache';
import { activities, persistorTransform } from './feed/activitiesSlice';
import { activitiesDetails, loadActivitiesToList } from './feed/feedEpics';
import {
  commentStatusActivity,
  deleteActivity,
  favoriteActivity,
  fetchActivity,
  fetchActivityComments,
  notificationStatusActivity,
  pinActivity,
} from './operationEpics';
import { groupActivities, loadGroupActivitiesToList } from './ownerLists/groupActivities';
import { loadProfileActivitiesToList, profileActivities } from './ownerLists/profileActivities';
import { loadScheduleActivitiesToList, scheduleActivities } from './ownerLists/scheduleActivities';
import { newActivity, replyToActivity, updateActivity } from './posting/postingEpics';
import { ActivitiesScreen } from './screens/ActivitiesScreen';
import { activityTopics, activityTopicsTransform } from './topics/activityTopics';
import { fetchActivityAllTopics, fetchActivityTopics } from './topics/topicEpics';

const screens = {
  ActivitiesScreen, // most members start here
  ProfileActivities: lazyScreen(async () => ({
    default: (await import('./screens/ProfileActivities')).ProfileActivities,
  })),
  ActivitySingleScreen: lazyScreen(async () => ({
    default: (await import('./detail/ActivitySingleScreen')).ActivitySingleScreen,
  })),
  ScheduleActivitiesScreen: lazyScreen(async () => ({
    default: (await import('./screens/ScheduleActivitiesScreen')).ScheduleActivitiesScreen,
  })),
};

export function register() {
  registerScreens(screens);
  registerReducers({
    activities,
    activitiesCache,
    activityTopics,
    profileActivities,
    groupActivities,
    scheduleActivities,
  });
  registerPersistorTransforms({ activities: persistorTransform, activityTopics: activityTopicsTransform });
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
    newActivity,
    replyToActivity,
    updateActivity,
    loadProfileActivitiesToList,
    loadGroupActivitiesToList,
    loadScheduleActivitiesToList,
  });
}
