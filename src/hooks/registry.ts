import { applyCustomCode } from 'custom/applyCustomCode';

import { appCodeVersion } from '@/config/codeVersion';
import { provideCustomerLook } from '@/config/theme/customerLook';
import { dialogs } from '@/platform/dialogs';

import { createActivitiesScreenApi } from './apis/activitiesScreenApi';
import { createAddActivityScreenApi } from './apis/addActivityScreenApi';
import { createAddGroupScreenApi } from './apis/addGroupScreenApi';
import { createAddTopicScreenHooksApi } from './apis/addTopicScreenHooksApi';
import { createAppInitialisationApi } from './apis/appInitialisationApi';
import { createAppPagesHooksApi } from './apis/appPagesHooksApi';
import { createAuthApi } from './apis/authApi';
import { createAxiosApi } from './apis/axiosApi';
import { createBlocksApi } from './apis/blocksApi';
import { createBlockScreenHooksApi } from './apis/blockScreenHooksApi';
import { createBlogApi } from './apis/blogApi';
import { createBlogSingleApi } from './apis/blogSingleApi';
import { createConfigApi } from './apis/configApi';
import { createCoursesHooksApi } from './apis/coursesHooksApi';
import { createCourseSingleApi } from './apis/courseSingleApi';
import { createCssApi } from './apis/cssApi';
import { createDeeplinksApi } from './apis/deeplinksApi';
import { createDocumentsScreenApi } from './apis/documentsScreenApi';
import { createFilterScreenApiHooks } from './apis/filterScreenApiHooks';
import { createForumsHooksApi } from './apis/forumsHooksApi';
import { createForumSingleHooksApi } from './apis/forumSingleHooksApi';
import { createGroupsListHooksApi } from './apis/groupsListHooksApi';
import { createInappProductsHooksApi } from './apis/inappProductsHooksApi';
import { createIndexJsApi } from './apis/indexJsApi';
import { createIndexScreenApiHooks } from './apis/indexScreenApiHooks';
import { createLearnTopicSingleScreenApi } from './apis/learnTopicSingleScreenApi';
import { createLessonSingleScreenApi } from './apis/lessonSingleScreenApi';
import { createLoginInfoScreenHooksApi } from './apis/loginInfoScreenHooksApi';
import { createMembersListHooksApi } from './apis/membersListHooksApi';
import { createMessagesScreenApi } from './apis/messagesScreenApi';
import { createMessagesSingleScreenApi } from './apis/messagesSingleScreenApi';
import { createModalApi } from './apis/modalApi';
import { createMoreScreenApi } from './apis/moreScreenApi';
import { createNavigationApi } from './apis/navigationApi';
import { createNewReplyScreenHooksApi } from './apis/newReplyScreenHooksApi';
import { createNotificationsScreenApi } from './apis/notificationsScreenApi';
import { createPageScreenHooksApi } from './apis/pageScreenHooksApi';
import { createPhotosScreenApi } from './apis/photosScreenApi';
import { createProfileScreenHooksApi } from './apis/profileScreenHooksApi';
import { createProgressWidgetApi } from './apis/progressWidgetApi';
import { createPushNotificationApi } from './apis/pushNotificationApi';
import { createQuestionApiHooks } from './apis/questionApiHooks';
import { createQuizAnswersApi } from './apis/quizAnswersApi';
import { createQuizApi } from './apis/quizApi';
import { createQuizDetailApi } from './apis/quizDetailApi';
import { createQuizResultApi } from './apis/quizResultApi';
import { createQuizReviewApi } from './apis/quizReviewApi';
import { createReduxApi } from './apis/reduxApi';
import { createScreenHooksApi } from './apis/screenHooksApi';
import { createSearchScreenApiHooks } from './apis/searchScreenApiHooks';
import { createSettingsScreenApi } from './apis/settingsScreenApi';
import { createShakeManagerApi } from './apis/shakeManagerApi';
import { createSocialGroupSingleApi } from './apis/socialGroupSingleApi';
import { createSqliteApi } from './apis/sqliteApi';
import { createTopicsApi } from './apis/topicsApi';
import { createTopicSingleApi } from './apis/topicSingleApi';
import { createTrackPlayerApi } from './apis/trackPlayerApi';
import { createTranslationApi } from './apis/translationApi';
import { configureGlobalStyle } from './appliers';
import { developmentSession } from './developmentSession';
import { runPosedCode } from './posedCustomer';

/** Where each part of the app finds its hooks; a part's own module runs with its first use. */
const creators = {
  shakeManagerApi: () => createShakeManagerApi(),
  pushNotificationApi: () => createPushNotificationApi(),
  sqliteApi: () => createSqliteApi(),
  deeplinksApi: () => createDeeplinksApi(),
  topicsApi: () => createTopicsApi(),
  groupsListHooksApi: () => createGroupsListHooksApi(),
  membersListHooksApi: () => createMembersListHooksApi(),
  socialGroupSingleApi: () => createSocialGroupSingleApi(),
  courseSingleApi: () => createCourseSingleApi(),
  trackPlayerApi: () => createTrackPlayerApi(),
  reduxApi: () => createReduxApi(),
  navigationApi: () => createNavigationApi(),
  authApi: () => createAuthApi(),
  indexJsApi: () => createIndexJsApi(),
  screenHooksApi: () => createScreenHooksApi(),
  learnTopicSingleScreenApi: () => createLearnTopicSingleScreenApi(),
  moreScreenApi: () => createMoreScreenApi(),
  activitiesScreenApi: () => createActivitiesScreenApi(),
  lessonSingleScreenApi: () => createLessonSingleScreenApi(),
  progressWidgetApi: () => createProgressWidgetApi(),
  addTopicScreenHooksApi: () => createAddTopicScreenHooksApi(),
  newReplyScreenHooksApi: () => createNewReplyScreenHooksApi(),
  profileScreenHooksApi: () => createProfileScreenHooksApi(),
  appPagesHooksApi: () => createAppPagesHooksApi(),
  blockScreenHooksApi: () => createBlockScreenHooksApi(),
  loginInfoScreenHooksApi: () => createLoginInfoScreenHooksApi(),
  pageScreenHooksApi: () => createPageScreenHooksApi(),
  forumsHooksApi: () => createForumsHooksApi(),
  forumSingleHooksApi: () => createForumSingleHooksApi(),
  coursesHooksApi: () => createCoursesHooksApi(),
  cssApi: () => createCssApi(),
  translationApi: () => createTranslationApi(),
  blocksApi: () => createBlocksApi(),
  axiosApi: () => createAxiosApi(),
  configApi: () => createConfigApi(),
  appInitialisationApi: () => createAppInitialisationApi(),
  quizApi: () => createQuizApi(),
  inappProductsHooksApi: () => createInappProductsHooksApi(),
  modalApi: () => createModalApi(),
  questionApiHooks: () => createQuestionApiHooks(),
  settingsScreenApi: () => createSettingsScreenApi(),
  indexScreenApiHooks: () => createIndexScreenApiHooks(),
  blogSingleApi: () => createBlogSingleApi(),
  blogApi: () => createBlogApi(),
  searchScreenApiHooks: () => createSearchScreenApiHooks(),
  filterScreenApiHooks: () => createFilterScreenApiHooks(),
  documentsScreenApi: () => createDocumentsScreenApi(),
  notificationsScreenApi: () => createNotificationsScreenApi(),
  messagesScreenApi: () => createMessagesScreenApi(),
  messagesSingleScreenApi: () => createMessagesSingleScreenApi(),
  photosScreenApi: () => createPhotosScreenApi(),
  topicSingleApi: () => createTopicSingleApi(),
  quizDetailApi: () => createQuizDetailApi(),
  quizResultApi: () => createQuizResultApi(),
  addGroupScreenApi: () => createAddGroupScreenApi(),
  quizReviewApi: () => createQuizReviewApi(),
  addActivityScreenApi: () => createAddActivityScreenApi(),
  quizAnswersApi: () => createQuizAnswersApi(),
};

type HookApis = { [K in keyof typeof creators]: ReturnType<(typeof creators)[K]> };

/** Everything that a customer's own code may change in the app. */
export interface ExternalCodeSetup extends HookApis {
  tranlsationApi: HookApis['translationApi']; // the same object under an earlier spelling
  appVersion: string;
}

/** The parts that somebody has asked for. */
const made = new Map<string, object>();

/** Each part's hooks are made when they are first asked for: the start needs a few of them only. */
function createRegistry(): ExternalCodeSetup {
  const registry = { appVersion: appCodeVersion.version };
  for (const [name, create] of Object.entries(creators))
    Object.defineProperty(registry, name, {
      enumerable: true,
      get: () => {
        const api = made.get(name) ?? create();
        made.set(name, api);
        return api;
      },
    });
  Object.defineProperty(registry, 'tranlsationApi', {
    enumerable: true,
    get: () => (registry as ExternalCodeSetup).translationApi,
  });
  return registry as ExternalCodeSetup;
}

/** Marks the log lines of customers' code. */
export const EXTERNAL_REPO_LOG_TAG = 'EXTERNAL_REPO';

let registry: ExternalCodeSetup | undefined;
let hasOwnCode = false;

/** The one registry; its first reader runs the customer's code, once for the life of the script. */
export function getExternalCodeSetup(): ExternalCodeSetup {
  if (registry) return registry;
  registry = createRegistry();
  try {
    applyCustomCode(registry);
    runPosedCode(registry);
  } catch (error) {
    dialogs.alert('Error Occurred', (error as Error).message, [
      { text: 'Reload Bundle', onPress: () => developmentSession.reload() },
      { text: 'End Session', onPress: () => developmentSession.end() },
    ]);
  }
  hasOwnCode = made.size > 0;
  return registry;
}

/** Whether the customer's code changes anything in this build. */
export const isCustomised = (): boolean => {
  getExternalCodeSetup();
  return hasOwnCode;
};

/** The hooks of whichever screen draws a shared component. */
export function getHookApiByName<N extends keyof ExternalCodeSetup>(
  name?: N | null,
): ExternalCodeSetup[N] | undefined {
  const apis = getExternalCodeSetup();
  return name && Object.hasOwn(apis, name) ? apis[name] : undefined;
}

provideCustomerLook(() => {
  const setup = getExternalCodeSetup();
  return { ...setup.cssApi, applyStyles: configureGlobalStyle(setup) };
});
