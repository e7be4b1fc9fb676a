/*
 * Hands the messages feature over to the app's registries: screens, a list part, reducers, a
 * persistence transform and epics. Importing the module only builds the lazy wrappers; the
 * registries change when `register` is called. The screens, the late slices and two groups of
 * epics sit behind dynamic imports, while the messages slice and the live message epics are
 * imported statically and come along with this module.
 */
import { lazyPart, lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';
import { registerListParts } from '@/ui/lists/listParts';

import { messages, persistorTransform } from './data/messagesSlice';
import { triggerLiveMessage, triggerLiveMessageAjaxFailed } from './data/ownMessages';

/**
 * The modules export their screens by name, but `lazyScreen` is given an object with a `default`,
 * so each import is repacked.
 */
const screens = {
  MessagesScreen: lazyScreen(async () => ({
    default: (await import('./threads/MessagesScreen')).MessagesScreen,
  })),
  MessagesCreatePostScreen: lazyScreen(async () => ({
    default: (await import('./thread/MessagesCreatePostScreen')).MessagesCreatePostScreen,
  })),
  GroupMessageOptionsScreen: lazyScreen(async () => ({
    default: (await import('./composer/group/GroupMessageOptions')).GroupMessageOptions,
  })),
  GroupMessages: lazyScreen(async () => ({
    default: (await import('./composer/group/GroupMessages')).GroupMessages,
  })),
  GroupMessageCreatePostScreen: lazyScreen(async () => ({
    default: (await import('./composer/group/GroupMessageCreatePostScreen')).GroupMessageCreatePostScreen,
  })),
};

const FadingMessageItem = lazyPart(
  async () => (await import('./threads/FadingMessageItem')).FadingMessageItem,
);

export function register() {
  registerScreens(screens);
  registerListParts({ FadingMessageItem });
  registerReducers({ messages });
  registerLateReducers(() => import('./lateSlices'));
  registerPersistorTransforms({ messages: persistorTransform });
  registerEpics({ triggerLiveMessage, triggerLiveMessageAjaxFailed });
  // The action types stand here as plain strings beside the epic's name, so they are known before
  // the module that holds the epic has been imported.
  registerEpics(
    lazyEpics(() => import('./data/threadListEpic'), {
      loadMessagesToList: [
        'MESSAGES_FETCH_REQUESTED',
        'MESSAGES_RENEWAL_REQUESTED',
        'ON_RECEIVE_NOTIFICATION',
        'ACTION_THREAD_SUCCESS',
      ],
    }),
  );
  registerEpics(
    lazyEpics(() => import('./data/threadEpics'), {
      loadThread: 'THREAD_REQUESTED',
      deleteThread: 'DELETE_THREAD_REQUESTED',
      actionThread: ['ACTION_THREAD_REQUESTED', 'MESSAGE_SET_THREAD', 'LIVE_MESSAGE_RECEIVED_AFTER_AJAX'],
      newMessage: 'MESSAGE_NEW_REQUESTED',
      loadThreadRecipients: 'THREAD_RECIPIENTS_REQUESTED',
    }),
  );
}
