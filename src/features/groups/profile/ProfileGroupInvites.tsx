/*
 * Lists the pending group invitations of one member, each as a row that can be answered in place.
 * The list state comes from useInvites for the given userId and is spread into ListPure, whose
 * renderItem hands each invite to a memoised row. The row takes the embedded group out of the
 * invite, joins the view models of both into one item and passes it on to GroupItem or to the
 * component that external code has set.
 */
import { memo, useCallback, useMemo } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { useHasGroupPictures } from '@/kits/groups/groupPictures';
import type { ListScreenProps } from '@/kits/lists/types';
import type { GroupInviteRecord, GroupRecord } from '@/records/groups';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { groupInviteToViewModel, groupToViewModel } from '@/store/viewModels/groups';
import { ListPure } from '@/ui/lists/ListPure';
import { WaitingRows } from '@/ui/lists/WaitingRows';

import { useInvites } from '../invites/useInvites';
import { groupInviteActionButtons } from '../itemActions/inviteActionButtons';
import { GroupItem } from '../rows/GroupItem';
import { useGroupOpener } from '../rows/useGroupOpener';

/** Whoever is only invited to a hidden group can't look into it. */
const mayOpen = ({ status, is_admin: isAdmin, is_member: isMember }: GroupRecord) =>
  status !== 'hidden' || isAdmin || isMember;

interface RowProps {
  invite: GroupInviteRecord;
  index: number;
  open(group: GroupRecord): void;
}

/**
 * The store is read in each row, so renderItem needs nothing but the opener.
 */
const InviteRow = memo(function InviteRow({ invite, index, open }: RowProps) {
  const { global, colors } = useTheme();
  const config = useAppSelector(state => state.config);
  const currentUserId = useAppSelector(state => state.user.userObject?.id);
  const hasPictures = useHasGroupPictures();
  // The group comes embedded as an array; with no first entry the row renders nothing. The hooks
  // have to stay above this return, or their order would differ between renders.
  const group = invite._embedded?.group?.[0];
  if (!group) return null;
  // Spread order matters: fields of the invite win over those of the group with the same key, and
  // onClick comes last.
  const item = {
    ...groupToViewModel(t, group, currentUserId),
    ...groupInviteToViewModel({ config })(invite),
    onClick() {
      // A tap on a hidden group does nothing while the member is neither its admin nor in it; the
      // buttons of the row don't depend on this check.
      if (mayOpen(group)) open(group);
    },
  };
  return (
    <HookComponent
      Custom={getExternalCodeSetup().groupsListHooksApi.GroupItemComponent}
      Default={GroupItem}
      item={item}
      index={index}
      actions={groupInviteActionButtons(invite)}
      isInvite
      disableGroupAvatarUpload={!hasPictures}
      currentUserId={currentUserId}
      t={t}
      global={global}
      colors={colors}
    />
  );
});

const waiting = <WaitingRows width={64} radius={12} rowHeight={104} />;

/** Groups that would like to have the member. */
export function ProfileGroupInvites(props: ListScreenProps & { userId: number }) {
  const { navigation, userId } = props;
  const invites = useInvites('pendingGroups', userId);
  const open = useGroupOpener(navigation);
  // Stays the same function as long as open does, which keeps the memo of the rows effective.
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<GroupInviteRecord>) => (
      <InviteRow invite={item} index={index} open={open} />
    ),
    [open],
  );
  const emptyText = useMemo(
    () => ({
      title: t('empty:groupInvites'),
      text: t('empty:groupInvitesText'),
      icon: { fontIconName: 'user-friends-slash', weight: 300 },
    }),
    [],
  );
  // The invites' state is spread after the props and so wins over props of the same name.
  return (
    <ListPure {...props} {...invites} getListProps={list => ({ ...list, renderItem, waiting, emptyText })} />
  );
}
