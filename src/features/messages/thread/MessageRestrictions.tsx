/*
 * Shows why writing is closed in a thread and, for three kinds of restriction, a way out of it.
 * `restrictionOf` turns the thread's `can_send_message` into a type and a text; the text is shown
 * as it is, and the type picks the way from a table. The buttons only dispatch or navigate, and
 * their results come back through the store. Once the other member is a friend, the thread is
 * requested again.
 */
import { type ReactNode, useCallback, useEffect } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { actionThreadRequested, threadRequested } from '@/kits/messages/messageActions';
import type { Thread } from '@/kits/messages/records';
import { friendRequestCreate, friendRequestModify } from '@/kits/people/connectionActions';
import { getAnyUserRequested } from '@/kits/people/users/userActions';
import { getUsersMap } from '@/kits/people/users/usersCache';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';
import { useEachVisit } from '@/ui/sharedHooks/useEachVisit';

import { restrictionOf, restrictionsTypes } from '../data/restrictions';

interface Props {
  thread: Thread;
  navigation: ScreenNavigation;
  hideKeyboard(): void;
}

interface ActionProps {
  label: string;
  isBusy?: boolean;
  isIdleOnly?: boolean; // ignores presses while busy
  onPress(): void;
}

/**
 * `isBusy` alone shows the spinner but leaves the button open; it takes `isIdleOnly` as well to
 * block presses.
 */
function Action({ label, isBusy = false, isIdleOnly = false, onPress }: ActionProps) {
  const { global, colors } = useTheme();
  return (
    <AppTouchableOpacity
      role="button"
      disabled={isBusy && isIdleOnly}
      onPress={onPress}
      style={styles.action}
    >
      {isBusy ? <ActivityIndicator size="small" color={colors.primaryColor} /> : null}
      <Text style={global.restrictionAction}>{label}</Text>
    </AppTouchableOpacity>
  );
}

/** The way to a connection with the other member, wherever the two stand. */
function Connect({ memberId, threadId }: { memberId: number; threadId: number }) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // The map is asked with a string key. As long as it has no such member there is no status, and
  // nothing is drawn.
  const member = useAppSelector(state => getUsersMap(state).get(String(memberId)));
  // Nothing here compares with `memberId`, so a request that concerns someone else makes the
  // button busy too.
  const isBusy = useAppSelector(
    ({ friendRequests: { create, modify } }) => Boolean(create.loading) || Boolean(modify.acceptLoading),
  );
  const busy = { isBusy, isIdleOnly: true };
  const isFriend = member?.friendship_status === 'is_friend';
  // This runs on the first draw as well, so a member who is a friend already also leads to a
  // request for the thread.
  useEffect(() => {
    if (isFriend) dispatch(threadRequested(threadId)); // now the site may let them write
  }, [isFriend, dispatch, threadId]);
  if (member?.friendship_status === 'pending')
    return (
      <View style={[styles.action, styles.done]}>
        <Icon fontIconName="check" weight={400} size={16} tintColor={colors.primaryColor} />
        <Text style={global.restrictionAction}>{t('messages:requestSent')}</Text>
      </View>
    );
  if (member?.friendship_status === 'awaiting_response')
    return (
      <Action
        {...busy}
        label={t('messages:acceptConnectRequest')}
        onPress={() => void dispatch(friendRequestModify(member.friendship_id ?? 0, memberId, 'accept'))}
      />
    );
  // Any status besides the three, friendship included, leaves only the text of the restriction.
  return member?.friendship_status === 'not_friends' ? (
    <Action
      {...busy}
      label={t('messages:sendConnectionRequest')}
      onPress={() => void dispatch(friendRequestCreate(memberId))}
    />
  ) : null;
}

/**
 * Unarchiving is the `hide_thread` action with 0 as its value. The name is compared as well, so
 * another action on a thread doesn't start the spinner.
 */
function Unarchive({ threadId }: { threadId: number }) {
  const dispatch = useAppDispatch();
  const isBusy = useAppSelector(
    ({ thread: { actionThread } }) => Boolean(actionThread.loading) && actionThread.action === 'hide_thread',
  );
  return (
    <Action
      isBusy={isBusy}
      isIdleOnly
      label={t('messages:unarchiveConversation')}
      onPress={() => void dispatch(actionThreadRequested(threadId, 'hide_thread', 0))}
    />
  );
}

/**
 * Object keys are strings, hence `String(self)`: with recipients 7 and 12 and self 7 the result is
 * 12. Integer keys come in ascending order, so a group gives its lowest other id. With nobody else
 * it is 0.
 */
const otherMember = ({ recipients, current_user: self }: Thread): number =>
  Number(Object.keys(recipients).find(id => id !== String(self)) ?? 0);

/** Stands in place of the composer: why the member can't write here, and what would change that. */
export function MessageRestrictions({ thread, navigation, hideKeyboard }: Props) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // Without a restriction both are undefined, and neither a text nor a button is drawn.
  const { type, message } = restrictionOf(thread.can_send_message) ?? {};
  const memberId = otherMember(thread);

  // oxlint-disable-next-line react/exhaustive-deps -- once, when it comes
  useEffect(() => hideKeyboard(), []);
  // The other one answers requests, and takes them back. A change of the conversation may come from there.
  const ask = useCallback(() => {
    // An id of 0 stands for nobody, so no request goes out.
    const id = otherMember(thread);
    if (id) dispatch(getAnyUserRequested(id));
  }, [dispatch, thread]);
  useEachVisit(ask);

  // All three elements are created on each draw, but only the picked one is mounted, so the hooks
  // and effects of the others don't run. A type that isn't in the table gives undefined, which
  // React draws as nothing.
  const ways: Readonly<Record<string, ReactNode>> = {
    [restrictionsTypes.userBlocked]: (
      <Action
        label={t('messages:viewBlockedMembers')}
        onPress={() => navigation.dispatch(navigateAction({ name: 'BlockedUsers' }))}
      />
    ),
    [restrictionsTypes.friendshipRequired]: <Connect memberId={memberId} threadId={thread.id} />,
    [restrictionsTypes.archivedConversation]: <Unarchive threadId={thread.id} />,
  };
  return (
    <View style={[styles.area, { backgroundColor: colors.bodyFrontBg }]}>
      <Text style={[global.messageExcerpt, styles.text]}>{message}</Text>
      {type ? ways[type] : null}
    </View>
  );
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', paddingTop: 16, paddingHorizontal: 24, paddingBottom: 12 },
  text: { textAlign: 'center' },
  action: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
  },
  done: { opacity: 0.5 },
});
