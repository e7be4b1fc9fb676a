/*
 * Plugs the notifications feature into the app by handing its screen, block, reducers, toasts,
 * persistence transform and epics to the shared registries. The slices and toast tables are
 * imported directly, while the screen, the block component and the epics sit behind dynamic
 * imports. Epics are listed by name with the action types meant for them, and those wrapped in
 * withPush get an empty list when isPushOn says no for this build. Nothing is registered until
 * register() is called.
 */
import { buildConfig } from '@/config/build/buildConfig';
import { FeatureManager } from '@/config/features';
import { registerBlocks } from '@/kits/blocks/registeredBlocks';
import { lazyPart, lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import type { ActionText } from '@/store/actionTypes';
import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';
import { registerToasts } from '@/ui/toasts/toastTable';

import { notificationsCache } from './list/notificationsCache';
import { notifications } from './list/notificationsSlice';
import { firebase, persistorTransform } from './push/firebaseSlice';
import { isPushOn } from './push/pushGate';
import { communityToasts, pushToasts } from './toasts';

/**
 * The key doubles as the route name that the screen declares in its RouteParams. The import is
 * reshaped to { default } because the screen module has only a named export.
 */
const screens = {
  NotificationsScreen: lazyScreen(async () => ({
    default: (await import('./screen/NotificationsScreen')).NotificationsScreen,
  })),
};

/** An app that gets no push messages needn't load their code as it starts. */
const withPush = (types: readonly ActionText[]) => (isPushOn(buildConfig) ? types : []);

export function register() {
  registerScreens(screens);
  registerBlocks({
    'fxapp/notifications': lazyPart(
      async () => (await import('./NotificationsBlockComponent')).NotificationsBlockComponent,
    ),
  });
  registerReducers({
    notifications,
    notificationsCache,
    firebase,
  });
  registerToasts(pushToasts);
  // Read once, at the moment register() runs, so the feature flags have to be known by then; a
  // flag that changes later adds no community toasts.
  if (FeatureManager.getIsPlatformEnabled()) registerToasts(communityToasts);
  registerPersistorTransforms({ firebase: persistorTransform });
  // The groups are spread into one object, so an epic name used in two groups would silently keep
  // only the later entry. LOGOUT_SUCCESS is listed for three epics here, and nothing in this table
  // sets an order between them.
  registerEpics({
    ...lazyEpics(() => import('./list/notificationEpics'), {
      loadNotifications: 'NOTIFICATIONS_VIEW_REQUESTED',
      markNotification: 'NOTIFICATION_MARK',
      deleteNotification: 'NOTIFICATION_DELETE',
      notificationAction: 'NOTIFICATION_ACTION_REQUEST',
    }),
    ...lazyEpics(() => import('./push/registrationEpics'), {
      initializeFirebase: withPush(['APP_INITIALISATION_FINISHED']),
      manageFirePushToken: ['FIREBASE_INITIALIZED', 'DELETE_DEVICE', 'SOCIALLOGIN_SUCCESS'],
      deleteFirebaseToken: withPush([
        'LOGIN_SUCCESS',
        'LOGOUT_SUCCESS',
        'FIREBASE_INITIALIZED',
        'SOCIALLOGIN_SUCCESS',
      ]),
    }),
    ...lazyEpics(() => import('./push/messageEpics'), {
      manageNotifications: withPush(['APP_INITIALISATION_FINISHED', 'LOGIN_SUCCESS', 'SOCIALLOGIN_SUCCESS']),
      manageFirstNotification: withPush([
        'APP_INITIALISATION_DATA_LOADED_FROM_CACHE',
        'APP_INITIALISATION_DATA_LOADED',
        'APP_INITIALISATION_DATA_SYNC_SUCCESS',
      ]),
      loadNotificationsOnReceive: 'ON_RECEIVE_NOTIFICATION',
    }),
    ...lazyEpics(() => import('./push/openedMessages'), {
      notificationClickHandler: 'ON_LOAD_NOTIFICATION_AFTER_CLICK',
    }),
    ...lazyEpics(() => import('./push/topics'), {
      updateFirebaseTopics: withPush([
        'NOTIFICATION_SUBSCRIPTIONS_LOADED',
        'NOTIFICATION_SUBSCRIPTIONS_UPDATE_SUCCESS',
        'LOGOUT_SUCCESS',
      ]),
    }),
    ...lazyEpics(() => import('./push/iconBadge'), {
      setNativeBadgeValue: withPush([
        'ON_RECEIVE_NOTIFICATION',
        'NOTIFICATIONS_COUNT_CHANGE',
        'LOGOUT_SUCCESS',
      ]),
    }),
  });
}
