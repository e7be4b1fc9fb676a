import { memo, useCallback, useMemo, useState } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import type { GroupRecord } from '@/api/records/groups';
import type { GroupMemberRecord } from '@/api/records/members';
import { t } from '@/config/languages/i18n';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import { useTheme } from '@/store/useTheme';
import { memberToViewModel } from '@/store/viewModels/members';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { FilterSegmented } from '@/ui/filters/FilterSegmented';
import { Icon } from '@/ui/icons/Icon';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { useListGetters } from '../../activity/screens/useListGetters';
import { getGroupsMap } from '../groupsCache';
import { ManageFrame } from '../manage/ManageFrame';
import { openGroupAndResetStack, type StepParams } from '../manage/wizard';
import { getMembers } from '../single/members/groupMembers';
import { groupMembersRequested } from '../single/members/memberActions';
import { getPickedMembers } from './groupInvites';
import { groupSelectUser } from './inviteActions';
import { InvitesList } from './InvitesList';
import { PersonRow } from './PersonRow';

const filters = ['invite', 'inviteFriends'] as const;
type Filter = (typeof filters)[number];
const picked = { fontIconName: 'check', weight: 200 };
const open = { fontIconName: 'circle', weight: 400 };
const noProfile = () => undefined;

interface RowProps {
  record: GroupMemberRecord;
  groupId: number | string;
}

const MemberRow = memo(function MemberRow({ record, groupId }: RowProps) {
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const isPicked = useAppSelector(state => getPickedMembers(state, groupId).has(record.id));
  const member = memberToViewModel(record, noProfile, false);
  return (
    <AppTouchableOpacity
      role="checkbox"
      aria-checked={isPicked}
      accessibilityLabel={member.fullname}
      onPress={() => dispatch(groupSelectUser(groupId, member))}
    >
      <PersonRow member={member}>
        <Icon
          icon={isPicked ? picked : open}
          size={25}
          tintColor={isPicked ? colors.highlightColor : colors.descLightTextColor}
        />
      </PersonRow>
    </AppTouchableOpacity>
  );
});

interface Props {
  navigation: ScreenNavigation;
  route: { params: StepParams & { groupId: number | string; group?: GroupRecord } };
}

/** Whom to invite: anybody, or of those whom the member knows. */
export function SelectGroupMembers({ navigation, route: { params } }: Props) {
  const { groupId, createForm, backLabel, screenTitle = 'group:sendInviteLabel' } = params;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const [filter, setFilter] = useState<Filter>('invite');
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId))) ?? params.group;
  const hasPicked = useAppSelector(state => !getPickedMembers(state, groupId).isEmpty());
  const members = useAppSelector(state => getMembers(state, filter, groupId));
  const data = useMemo(() => members.toArray(), [members]);
  const getters = useListGetters(filter, state => getNestedListState(state, 'groupMembers', groupId));
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(groupMembersRequested(of as Filter, subfilters, refresh, searchTerm, groupId, true)),
    [dispatch, groupId],
  );
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<GroupMemberRecord>) => <MemberRow record={item} groupId={groupId} />,
    [groupId],
  );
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
