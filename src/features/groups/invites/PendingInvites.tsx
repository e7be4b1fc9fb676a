/*
 * Lists the invitations of a group that are still open, each with a button to withdraw it.
 * PendingInvites takes ids, records and getters from useInvites and hands them to InvitesList,
 * which draws an InviteRow per invitation. The row joins the invitation with the invited person
 * from the users cache and gives both to PendingMember or to a custom component. Withdrawing
 * dispatches groupInviteModify; its loading flag is shared by the whole store, so a row remembers
 * for itself whether it was pressed.
 */
import { memo, useCallback, useState } from 'react';
import { ActivityIndicator, type ListRenderItemInfo, StyleSheet, Text, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getUsersMap } from '@/kits/people/users/usersCache';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupInviteRecord } from '@/records/groups';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { memberToViewModel, type MemberViewModel } from '@/store/viewModels/members';
import { IconButton } from '@/ui/buttons/IconButton';
import { ManageFrame } from '@/ui/header/ManageFrame';

import { groupInviteModify } from './inviteActions';
import { InvitesList } from './InvitesList';
import { PersonAvatar, PersonRow } from './PersonRow';
import { useInvites } from './useInvites';

/**
 * Fills the callback argument of memberToViewModel with a function that does nothing.
 */
const noProfile = () => undefined;

interface ItemProps {
  /**
   * The inviter is null if the record embeds none; the row then leaves out the line about who
   * invited.
   */
  item: MemberViewModel & { inviter: MemberViewModel | null };
  groupInvite: GroupInviteRecord;
}

function PendingMember({ item, groupInvite }: ItemProps) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // True in all rows while any one invitation is being withdrawn, so it can't decide alone which
  // row shows the spinner.
  const isCancelling = useAppSelector(state => state.groupInvites.modify.cancelLoading);
  const [isPressed, setPressed] = useState(false);
  // Holds the flag as of the last render, so that a change is noticed while rendering. When the
  // flag goes from true to false, isPressed is cleared; otherwise a row whose withdrawal failed
  // would show the spinner again as soon as another row is pressed. Setting state during rendering
  // is allowed here because the condition turns false once both values agree, which ends the
  // repetition.
  const [wasCancelling, setWasCancelling] = useState(isCancelling);
  if (wasCancelling !== isCancelling) {
    setWasCancelling(isCancelling);
    if (!isCancelling) setPressed(false);
  }
  const { inviter } = item;
  const cancel = () => {
    setPressed(true);
    dispatch(groupInviteModify('cancel', groupInvite.group_id, groupInvite.id));
  };
  return (
    <PersonRow
      member={item}
      size={50}
      line={
        inviter ? (
          <View style={styles.inviter}>
            <Text style={global.itemMeta}>{t('group:invitedBy')}</Text>
            <PersonAvatar member={inviter} size={20} />
            <Text numberOfLines={1} style={[global.itemMeta, styles.name]}>
              {inviter.fullname}
            </Text>
          </View>
        ) : null
      }
    >
      {isPressed && isCancelling ? (
        <ActivityIndicator size="small" color={colors.textIconColor} style={styles.cancel} />
      ) : (
        <IconButton
          icon={{ fontIconName: 'times', weight: 300 }}
          accessibilityLabel={`${withColon(t('group:withdrawInvite'))}${item.fullname}`}
          tintColor={colors.descLightTextColor}
          pressHandler={cancel}
          touchableStyle={styles.cancel}
        />
      )}
    </PersonRow>
  );
}

interface RowProps {
  invite: GroupInviteRecord;
  index: number;
  navigation: ScreenNavigation;
}

/**
 * With memo, a row is drawn again only if its invite, index or navigation changes, or if the store
 * or the theme gives it something new.
 */
const InviteRow = memo(function InviteRow({ invite, index, navigation }: RowProps) {
  const { global, colors } = useTheme();
  // The users are kept under string keys, and a map treats 7 and '7' as different, hence the
  // conversion.
  const member = useAppSelector(state => getUsersMap(state).get(String(invite.user_id)));
  // Somebody missing from the cache gets an empty row until the record arrives. This return has to
  // stay below the hooks, which React needs in the same order on each render.
  if (!member) return null;
  const inviter = invite._embedded?.inviter?.[0];
  return (
    <HookComponent
      Custom={getExternalCodeSetup().groupsListHooksApi.GroupPendingMemberItemComponent}
      Default={PendingMember}
      item={{
        ...memberToViewModel(member, noProfile, false),
        inviter: inviter ? memberToViewModel(inviter, noProfile, false) : null,
      }}
      groupInvite={invite}
      index={index}
      navigation={navigation}
      colors={colors}
      global={global}
      t={t}
    />
  );
});

interface Props {
  navigation: ScreenNavigation;
  route: { params: { groupId: Id; screenTitle?: string } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    /**
     * GroupInvite sends the group along with both of its links, so the param has to be allowed,
     * although this screen reads only groupId and screenTitle.
     */
    PendingInvites: ParamsIn<Props> & { group?: object };
  }
}

/** Invitations that nobody has answered yet. */
export function PendingInvites({ navigation, route: { params } }: Props) {
  const { groupId, screenTitle = 'group:invites' } = params;
  const invites = useInvites('pendingUsers', groupId);
  // Stays the same function while navigation does, so a new render of the screen doesn't by itself
  // give the list a new renderItem.
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<GroupInviteRecord>) => (
      <InviteRow invite={item} index={index} navigation={navigation} />
    ),
    [navigation],
  );
  return (
    <ManageFrame navigation={navigation} title={screenTitle}>
      <InvitesList {...invites} renderItem={renderItem} emptyTitle="empty:groupInvites" />
    </ManageFrame>
  );
}

const styles = StyleSheet.create({
  inviter: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1 },
  cancel: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
