/*
 * Connects the forum feature to the app by registering its screens, late reducers and epics. The
 * modules behind them stand in dynamic imports, so evaluating this one doesn't pull them in.
 * Nothing is registered until register is called.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

/**
 * The keys are the names under which the screens are registered and must match the route names
 * used elsewhere. The screen modules use named exports, while lazyScreen is given an object with a
 * default; each loader therefore wraps the named component. SplitReplyScreen and MoveReplyScreen
 * come from the same module and differ in the export they pick.
 */
const screens = {
  TopicsScreen: lazyScreen(async () => ({
    default: (await import('./lists/TopicsScreen')).TopicsScreen,
  })),
  TopicsTagScreen: lazyScreen(async () => ({
    default: (await import('./lists/TopicsTagScreen')).TopicsTagScreen,
  })),
  ForumsScreen: lazyScreen(async () => ({
    default: (await import('./lists/ForumsScreen')).ForumsScreen,
  })),
  TopicsSingleScreen: lazyScreen(async () => ({
    default: (await import('./topic/TopicsSingleScreen')).TopicsSingleScreen,
  })),
  ForumsSingleScreen: lazyScreen(async () => ({
    default: (await import('./forum/ForumsSingleScreen')).ForumsSingleScreen,
  })),
  AddTopicScreen: lazyScreen(async () => ({
    default: (await import('./writing/AddTopicScreen')).AddTopicScreen,
  })),
  NewReplyScreen: lazyScreen(async () => ({
    default: (await import('./writing/NewReplyScreen')).NewReplyScreen,
  })),
  MergeTopicScreen: lazyScreen(async () => ({
    default: (await import('./regroup/MergeTopicScreen')).MergeTopicScreen,
  })),
  SplitReplyScreen: lazyScreen(async () => ({
    default: (await import('./regroup/SplitOrMoveScreens')).SplitReplyScreen,
  })),
  MoveReplyScreen: lazyScreen(async () => ({
    default: (await import('./regroup/SplitOrMoveScreens')).MoveReplyScreen,
  })),
  ProfileForums: lazyScreen(async () => ({
    default: (await import('./profile/ProfileForums')).ProfileForums,
  })),
};

export function register() {
  registerScreens(screens);
  // Passes an import function rather than the reducers, which leaves the moment of loading to
  // registerLateReducers.
  registerLateReducers(() => import('./lateSlices'));
  // Each key names an epic exported by the module imported in its group, as loadProfileTopics is
  // by profileForumEpics, and each value gives the action type or types meant to reach it.
  // Renaming an epic or changing its trigger therefore needs the same change here. The groups are
  // spread into one object, so a name used in two groups would keep the later entry alone. An
  // action may serve several epics: REPLIES_REFRESH_REQUEST is listed for fetchTopic and for
  // loadRepliesForTopic, which live in different modules.
  registerEpics({
    ...lazyEpics(() => import('./lists/forumEpics'), {
      loadForums: 'FORUMS_REQUESTED',
      subscribeForum: 'FORUM_SUBSCRIBE_REQUESTED',
      unsubscribeForum: 'FORUM_UNSUBSCRIBE_REQUESTED',
      navigateToSubforum: 'NAVIGATE_TO_FORUM',
      loadForumFromSubForum: 'SINGLE_FORUM_STARTED',
      loadSingleForum: ['SINGLE_FORUM_REQUEST', 'SOCIAL_GROUP_JOIN_SUCCESS'],
    }),
    ...lazyEpics(() => import('./lists/topicEpics'), {
      loadTopics: 'TOPICS_REQUESTED',
      loadTagTopics: 'TAG_TOPICS_REQUEST',
      fetchTopic: ['SINGLE_TOPIC_STARTED', 'REPLIES_REFRESH_REQUEST'],
      navigateToTopic: 'NAVIGATE_TO_TOPIC',
      navigateToAddTopic: 'NAVIGATE_TO_ADD_TOPIC',
    }),
    ...lazyEpics(() => import('./topic/operationEpics'), {
      subscribeTopic: 'TOPIC_SUBSCRIBE_REQUESTED',
      unsubscribeTopic: 'TOPIC_UNSUBSCRIBE_REQUESTED',
      favoriteTopic: 'TOPIC_FAVOURITE_REQUESTED',
      unfavoriteTopic: 'TOPIC_UNFAVOURITE_REQUESTED',
      closeTopic: 'TOPIC_CLOSE_REQUESTED',
      openTopic: 'TOPIC_OPEN_REQUESTED',
      stickTopic: 'TOPIC_STICK_REQUESTED',
      unstickTopic: 'TOPIC_UNSTICK_REQUESTED',
      superstickTopic: 'TOPIC_SUPERSTICK_REQUESTED',
      spamTopic: 'TOPIC_SPAM_REQUESTED',
      unspamTopic: 'TOPIC_UNSPAM_REQUESTED',
      trashTopic: 'TOPIC_TRASH_REQUESTED',
      spamReply: 'REPLY_SPAM_REQUESTED',
      unspamReply: 'REPLY_UNSPAM_REQUESTED',
      trashReply: 'REPLY_TRASH_REQUESTED',
    }),
    ...lazyEpics(() => import('./topic/replyEpics'), {
      loadRepliesForTopic: ['REPLIES_REQUESTED', 'REPLIES_REFRESH_REQUEST'],
      refreshRepliesForTopic: 'NEW_REPLY_SUCCESS',
    }),
    ...lazyEpics(() => import('./writing/sendEpics'), {
      newReply: 'NEW_REPLY_REQUESTED',
      newTopicEpic: 'NEW_TOPIC_REQUESTED',
    }),
    ...lazyEpics(() => import('./regroup/regroupEpics'), {
      loadDropdownTopics: 'DROPDOWN_TOPICS_REQUESTED',
      loadRelatedTopicsForTopic: 'RELATED_TOPICS_REQUESTED',
      doMergeEpic: 'TOPIC_MERGE_REQUESTED',
      doSplitEpic: 'TOPIC_SPLIT_REQUESTED',
      doMoveEpic: 'TOPIC_MOVE_REQUESTED',
    }),
    ...lazyEpics(() => import('./profile/profileForumEpics'), {
      loadProfileTopics: 'PROFILE_TOPICS_REQUEST',
      loadProfileReplies: 'PROFILE_REPLIES_REQUEST',
    }),
  });
}
