/*
 * Shows the people picked for a group, takes a few words to them and sends the invitations. The
 * picks live in the store and can still be removed here; the words are local state, kept as an
 * unsent draft if the user leaves. A press on the button marks the request as this screen's own
 * and dispatches it, and effects then follow the store's loading and success flags. Success clears
 * the words and, after a short wait, leaves the screen and resets the flags; failure keeps picks
 * and words for another try.
 */
import { CommonActions, useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { useLeaveGuard } from '@/kits/forms/useLeaveGuard';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupRecord } from '@/records/groups';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { IconButton } from '@/ui/buttons/IconButton';
import { FormScrollView } from '@/ui/FormScrollView';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { Field } from '@/ui/inputs/Field';
import { createUnsent, useKeptOnLeaving } from '@/ui/sharedHooks/createUnsent';

import { openGroupAndResetStack } from '../manage/wizard';
import { getPickedMembers } from './groupInvites';
import { groupInviteCreate, groupInviteCreateReset, groupSelectUser } from './inviteActions';
import { PersonRow, sharedNames } from './PersonRow';

interface Props {
  navigation: ScreenNavigation;
  route: { params: { groupId: Id; group?: GroupRecord; createForm?: boolean } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    SubmitInvite: ParamsIn<Props>;
  }
}

const useUnsentWords = createUnsent<string>({
  name: 'words to the invited',
  isPersonal: true,
  lasting: words => words,
});

const farewell = 500; // ms in which the member sees that the invitations are on their way

/** Those who have been chosen, and a few words to them. */
export function SubmitInvite({ navigation, route: { params } }: Props) {
  const { groupId, createForm } = params;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const { isFocused } = useNavigation();
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId))) ?? params.group;
  // Ordered by the time of picking. The remove button dispatches groupSelectUser, the same toggle
  // that picked the person, so it takes out somebody who is in the map.
  const members = useAppSelector(state => getPickedMembers(state, groupId));
  const shared = sharedNames(members.values());
  const { loading: isSending, success: isSent } = useAppSelector(state => state.groupInvites.create);
  const unsent = useUnsentWords(String(groupId));
  // The function form reads the draft at the first render only; from then on the state holds the
  // words. Without a draft the field starts empty.
  const [message, setMessage] = useState(() => unsent.read() ?? '');
  const isGivenUp = useRef(false);
  useLeaveGuard(message !== '', 'composer', () => {
    isGivenUp.current = true;
  });
  // Returning undefined leaves nothing to keep: when the guard's callback has given the words up,
  // or when the field is empty. The second case also covers words that have been sent, since
  // success clears the field.
  useKeptOnLeaving(unsent, () => (isGivenUp.current ? undefined : message || undefined));

  // The wait before leaving gives the user time to go elsewhere, and going back would then close
  // the wrong screen, hence the check of the focus. The flags are reset in either case; otherwise
  // success would still be set at the next visit.
  const leave = () => {
    if (isFocused()) {
      if (createForm && group) openGroupAndResetStack(group, navigation);
      else navigation.dispatch(CommonActions.goBack());
    }
    dispatch(groupInviteCreateReset());
  };
  // The timer fires after later renders may have taken place. Through this ref it calls the newest
  // leave, with the current group and params, without being restarted whenever the function
  // changes.
  const latest = useRef(leave);
  useEffect(() => {
    latest.current = leave;
  });
  // True from the press until the outcome is known. The flags in the store are the same for all
  // groups, so without this mark a success left by another sending would close the screen.
  const hasAsked = useRef(false);
  useEffect(() => {
    if (!isSent || !hasAsked.current) return undefined;
    hasAsked.current = false;
    // Emptying the field comes before leaving: it switches the leave guard off by the time the
    // timer navigates.
    setMessage('');
    const timer = setTimeout(() => latest.current(), farewell);
    return () => clearTimeout(timer);
  }, [isSent]);
  // Runs only when one of the flags changes, so not between the press and the start of loading,
  // when both are still false and the mark has to stay. A failure goes from loading true back to
  // both false, and that change clears it.
  useEffect(() => {
    if (!isSending && !isSent) hasAsked.current = false; // It has failed: the member may try again.
  }, [isSending, isSent]);

  // The loading flag is seen only after another render, whereas the ref changes at once, so two
  // quick presses send one request.
  const send = () => {
    if (isSending || hasAsked.current) return;
    hasAsked.current = true;
    dispatch(groupInviteCreate(groupId, message, [...members.keys()]));
  };
  return (
    <ManageFrame navigation={navigation} title="group:sendInvites">
      <FormScrollView contentContainerStyle={styles.body}>
        {members
          .valueSeq()
          .map(member => (
            <PersonRow key={member.id} member={member} hasNamesake={shared.has(member.fullname)}>
              <IconButton
                icon={{ fontIconName: 'times', weight: 300 }}
                accessibilityLabel={`${withColon(t('common:delete'))}${member.fullname}`}
                tintColor={colors.descLightTextColor}
                pressHandler={() => dispatch(groupSelectUser(groupId, member))}
                touchableStyle={styles.remove}
              />
            </PersonRow>
          ))
          .toArray()}
        <Field
          value={message}
          placeholder={t('group:inviteMessagePlaceholder')}
          multiline
          onChangeText={setMessage}
          style={styles.side}
        />
        <AppButton
          global={global}
          label={t('group:inviteSend')}
          loading={isSending}
          onPress={send}
          style={styles.side}
        />
      </FormScrollView>
    </ManageFrame>
  );
}

const styles = StyleSheet.create({
  body: { paddingVertical: 10, paddingBottom: 40 },
  remove: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  side: { marginHorizontal: GUTTER, marginTop: 16 },
});
