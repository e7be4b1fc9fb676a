/*
 * Serves both for reading a thread and for starting one, and passes from the second to the first
 * without leaving the screen. The outer component makes a key from the route; `ConversationScreen`
 * holds the state: whether the message is new, which thread is shown and who is chosen. While it
 * is new, `RecipientsSearch` fills the audience. After sending, or on opening an existing thread,
 * the recipients come from the thread itself. `MissingThread` requests a thread that has an id but
 * isn't in the cache.
 */
import { useCallback, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { shallowEqual } from 'react-redux';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { threadRequested } from '@/kits/messages/messageActions';
import type { Thread } from '@/kits/messages/records';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { ListFailure } from '@/ui/lists/ListFailure';
import { AppActivityIndicator } from '@/ui/loaders/AppActivityIndicator';

import { messageRights } from '../composer/attachmentRights';
import { newMessageTo } from '../composer/drafts';
import { MessagesCreatePost } from '../composer/MessagesCreatePost';
import { RecipientsSearch } from '../composer/recipients/RecipientsSearch';
import type { Recipient } from '../composer/recipients/suggestions';
import { getMessagesCache } from '../data/messageSelectors';
import { type HeaderParts, ThreadHeader } from './ThreadHeader';
import { useOpening } from './useOpening';
import { useShownThread } from './useShownThread';

interface Params {
  item_id?: Id; // the conversation that the list has chosen
  threadId?: Id | null;
  messages?: readonly Thread[];
  forceRefresh?: boolean; // a notification has led here
  isNewMessage?: boolean;
  initialUsers?: readonly Recipient[];
  focusOnCreate?: boolean;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    MessagesCreatePostScreen: Params;
  }
}

interface Props extends HeaderParts {
  navigation: ScreenNavigation;
  route: { name: string; params?: Params };
}

interface Audience {
  recipients: readonly Id[];
  isUserSelected: boolean;
}

/**
 * Being outside the component, these keep one reference between draws, so an empty default doesn't
 * look like a change.
 */
const nobody: readonly Recipient[] = [];
const noIds: readonly Id[] = [];

/** A conversation that the app doesn't know yet, or can't get. */
function MissingThread({ threadId }: { threadId: Id }) {
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const { loadingState, errorMessage } = useAppSelector(state => state.thread.currentMessages);
  const load = useCallback(() => void dispatch(threadRequested(threadId)), [dispatch, threadId]);
  useEffect(load, [load]);
  // An error counts only once loading is idle, so a retry shows the indicator and not the old
  // failure.
  if (errorMessage !== null && loadingState === 'idle') return <ListFailure t={t} onRetry={load} />;
  return (
    <View style={styles.waiting}>
      <AppActivityIndicator colors={colors} />
    </View>
  );
}

function ConversationScreen({ navigation, route, ...parts }: Props) {
  const { params = {} } = route;
  const { initialUsers = nobody } = params;
  // The route gives just the first value. After that `onSent` and `onOpenThread` end the new
  // message, and the route still says what it said before.
  const [isNewMessage, setNewMessage] = useState(params.isNewMessage ?? false);
  const { threadId, show } = useShownThread(params.threadId);
  const thread = useAppSelector(state =>
    threadId === null ? undefined : getMessagesCache(state).get(String(threadId)),
  );
  // `shallowEqual` compares the rights field by field, so an equal object that was built anew
  // causes no new draw.
  const rights = useAppSelector(state => messageRights(state, thread), shallowEqual);
  // Users who come with the route count as selected at once, so the screen doesn't start as a
  // search.
  const [chosen, setChosen] = useState<Audience>(() => ({
    recipients: initialUsers.map(({ id }) => id),
    isUserSelected: initialUsers.length > 0,
  }));
  useOpening({
    threadId,
    isNewMessage,
    messages: params.messages,
    notification: params.forceRefresh ? params : undefined,
  });

  const participants = thread ? Object.keys(thread.recipients) : noIds;
  // Without the id of a created thread the shown one stays; the new message ends in both cases.
  const onSent = (created?: Id) => {
    if (created) show(created);
    setNewMessage(false);
  };
  // Until someone is selected the composer gets no recipients, even if `chosen` holds some ids.
  const isSearching = isNewMessage && !chosen.isUserSelected;
  // For a new message this is built from the chosen recipients and changes with them; otherwise it
  // is the thread's id as a string.
  const conversation = isNewMessage ? newMessageTo(chosen.recipients) : String(threadId);
  return (
    <MessagesCreatePost
      navigation={navigation}
      routeName={route.name}
      thread={thread}
      isNewMessage={isNewMessage}
      recipients={isNewMessage ? (isSearching ? noIds : chosen.recipients) : participants}
      rights={rights}
      conversation={conversation}
      onSent={onSent}
      header={(keyboard, isLinkLoading) => (
        <ThreadHeader
          {...parts}
          navigation={navigation}
          thread={thread}
          isNewMessage={isNewMessage}
          isLinkLoading={isLinkLoading}
          keyboard={keyboard}
        />
      )}
    >
      {isNewMessage ? (
        <RecipientsSearch
          initialUsers={initialUsers}
          focusOnCreate={params.focusOnCreate ?? initialUsers.length === 0}
          viewingThreadId={threadId}
          onChange={(recipients, isUserSelected) => setChosen({ recipients, isUserSelected })}
          onOpenThread={() => setNewMessage(false)}
        />
      ) : null}
      {threadId !== null && !thread ? <MissingThread threadId={threadId} /> : null}
    </MessagesCreatePost>
  );
}

/** Where a member reads a conversation and writes in it, or begins a new one. A link to another one begins anew. */
export function MessagesCreatePostScreen(props: Props) {
  const { threadId, isNewMessage = false, initialUsers = nobody } = props.route.params ?? {};
  // Thread 5 gives "5,false", and a new message to users 3 and 8 gives ",true,3,8", as `join`
  // writes nothing for null or undefined. A changed key makes React drop the old state and mount
  // the screen anew.
  const key = [threadId, isNewMessage, ...initialUsers.map(({ id }) => id)].join();
  return <ConversationScreen key={key} {...props} />;
}

const styles = StyleSheet.create({ waiting: { flex: 1, justifyContent: 'center' } });
