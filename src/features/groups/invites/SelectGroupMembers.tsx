/*
 * Lets the user pick people for a group and go on to writing the invitation. The rows come from
 * the store's member list for the chosen filter and the group, and InvitesList asks for more
 * through fetchRequest. Picks aren't kept in this component: a press dispatches groupSelectUser,
 * the reducer toggles the person in the group's map of picks, and each row reads its own mark back
 * from there. The same map decides whether the header leads to SubmitInvite, which reads the picks
 * from the store as well.
 */
import { memo, useCallback, useMemo, useState } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { groupMembersRequested } from '@/kits/groups/memberActions';
import { useListGetters } from '@/kits/lists/useListGetters';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import type { GroupRecord } from '@/records/groups';
import type { GroupMemberRecord } from '@/records/members';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import { useTheme } from '@/store/useTheme';
import { memberToViewModel, type MemberViewModel } from '@/store/viewModels/members';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { FilterSegmented } from '@/ui/filters/FilterSegmented';
import { ManageFrame } from '@/ui/header/ManageFrame';
import { Icon } from '@/ui/icons/Icon';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { openGroupAndResetStack, type StepParams } from '../manage/wizard';
import { getMembers } from '../single/members/groupMembers';
import { getPickedMembers } from './groupInvites';
import { groupSelectUser } from './inviteActions';
import { InvitesList } from './InvitesList';
import { PersonRow, sharedNames } from './PersonRow';

/**
 * These values name the lists in the store, go into the request and end the translation keys, as
 * in members:inviteFriends. Changing one means changing all of these.
 */
const filters = ['invite', 'inviteFriends'] as const;
type Filter = (typeof filters)[number];
const picked = { fontIconName: 'check', weight: 200 };
const open = { fontIconName: 'circle', weight: 400 };
const noProfile = () => undefined;

interface PickedProps {
  item: MemberViewModel;
  isPicked: boolean;
  hasNamesake: boolean;
}

const PickedMember = ({ item, isPicked, hasNamesake }: PickedProps) => {
  const { colors } = useTheme();
  return (
    <AppTouchableOpacity
      role="checkbox"
      aria-checked={isPicked}
      accessibilityLabel={hasNamesake ? `${item.fullname}, @${item.nicename}` : item.fullname}
      onPress={item.onClick}
    >
      <PersonRow member={item} hasNamesake={hasNamesake}>
        <Icon
          icon={isPicked ? picked : open}
          size={25}
          rtlStyleFix="handled"
          tintColor={isPicked ? colors.highlightColor : colors.descLightTextColor}
        />
      </PersonRow>
    </AppTouchableOpacity>
  );
};

interface RowProps {
  record: GroupMemberRecord;
  index: number;
  shared: ReadonlySet<string>; // names
  groupId: Id;
  navigation: ScreenNavigation;
}

/** A press on the row picks the member, whoever draws it. */
const MemberRow = memo(function MemberRow({ record, index, shared, groupId, navigation }: RowProps) {
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // Selects a boolean rather than the map of picks: a pick makes a new map, but the answer changes
  // only for the person concerned, so the other rows needn't render again.
  const isPicked = useAppSelector(state => getPickedMembers(state, groupId).has(record.id));
  const member = memberToViewModel(record, noProfile, false);
  // Only makes the action and doesn't dispatch it. The default row dispatches it through onClick,
  // while a custom component gets the bare function as doFunction.
  const pick = (chosen: MemberViewModel) => groupSelectUser(groupId, chosen);
  return (
    <HookComponent
      Custom={getExternalCodeSetup().membersListHooksApi.MemberItemComponent}
      Default={PickedMember}
      item={{ ...member, onClick: () => void dispatch(pick(member)) }}
      isPicked={isPicked}
      hasNamesake={shared.has(member.fullname)}
      actions={{ checkbox: { doFunction: pick } }}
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
  route: { params: StepParams & { groupId: Id; group?: GroupRecord } };
}

declare module '@/navigation/routes' {
  interface RouteParams {
    /**
     * Callers may pass any object as the group; GroupInvite, for one, has only a partial record.
     * Inside the screen it is read as a GroupRecord, but only when the cache has none.
     */
    SelectGroupMembers: Omit<ParamsIn<Props>, 'group'> & { group?: object };
  }
}

/** Whom to invite: anybody, or of those whom the member knows. */
export function SelectGroupMembers({ navigation, route: { params } }: Props) {
  const { groupId, createForm, backLabel, screenTitle = 'group:sendInviteLabel' } = params;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  // Changing the filter changes the list and its getters but not the picks, which are stored by
  // group, so people from both tabs can be invited together.
  const [filter, setFilter] = useState<Filter>('invite');
  // The cached record comes first, since the one in the params is a snapshot from the time of
  // navigation and may be partial.
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId))) ?? params.group;
  const hasPicked = useAppSelector(state => !getPickedMembers(state, groupId).isEmpty());
  const members = useAppSelector(state => getMembers(state, filter, groupId));
  // Calling toArray gives a new array each time. Keeping it until members changes also keeps
  // shared and renderItem, which are derived from it.
  const data = useMemo(() => members.toArray(), [members]);
  const shared = useMemo(
    () => sharedNames(data.map(record => memberToViewModel(record, noProfile, false))),
    [data],
  );
  const getters = useListGetters(filter, state => getNestedListState(state, 'groupMembers', groupId));
  // The list machinery knows only filter, subfilters, refresh and search term; the group is added
  // here.
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(groupMembersRequested(of as Filter, subfilters, refresh, searchTerm, groupId, true)),
    [dispatch, groupId],
  );
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<GroupMemberRecord>) => (
      <MemberRow record={item} index={index} shared={shared} groupId={groupId} navigation={navigation} />
    ),
    [shared, groupId, navigation],
  );
  // With picks it goes on to SubmitInvite. Without any, the button is there only under createForm,
  // and pressing it skips the inviting and opens the group. If there are no picks and the group is
  // neither cached nor in the params, nothing happens.
  const goOn = () => {
    if (hasPicked)
      navigation.dispatch(navigateAction({ name: 'SubmitInvite', params: { groupId, group, createForm } }));
    else if (group) openGroupAndResetStack(group, navigation, dispatch);
  };
  return (
    <ManageFrame
      navigation={navigation}
      title={screenTitle}
      backLabel={backLabel}
      action={
        createForm || hasPicked
          ? { label: createForm ? 'group:next' : 'common:next', onPress: goOn }
          : undefined
      }
    >
      <InvitesList
        {...getters}
        filter={filter}
        fetchRequest={fetchRequest}
        data={data}
        renderItem={renderItem}
        emptyTitle="empty:groupMembers"
        tabs={
          <FilterSegmented<Filter>
            filters={filters.map(value => ({ value, label: t(`members:${value}`) }))}
            selectedFilter={filter}
            filterClickCallBack={setFilter}
            global={global}
            colors={colors}
          />
        }
      />
    </ManageFrame>
  );
}
