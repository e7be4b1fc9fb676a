/*
 * Lists a group's members under headers for their roles, with search, paging and a menu for each
 * row. ListPure calls fetchRequest, the epic loads the page into the groupMembers state, and a
 * selector owned by this list cuts the records into sections. With manageMembers set, rows offer
 * the organiser's actions, and the list loads itself again after a change. The rights are checked
 * on each state, so records still in the store aren't shown to somebody who may no longer read
 * them.
 */
import { memo, useCallback, useEffect, useMemo, useRef, useState } from 'react';
import type { ListRenderItemInfo, SectionListData } from 'react-native';

import { formatDate } from '@/common/dates';
import { i18n, t } from '@/config/languages/i18n';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { groupMembersRequested } from '@/kits/groups/memberActions';
import { mayReadGroup } from '@/kits/groups/rights';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { memberActionButtons } from '@/kits/people/itemActions/memberActionButtons';
import { ListedMember } from '@/kits/people/ListedMember';
import { WaitingMembers } from '@/kits/people/MemberItem';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { GroupRecord } from '@/records/groups';
import type { GroupMemberRecord } from '@/records/members';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import { getPlatformSettings } from '@/store/platformSettings';
import { getGamipressBadgesSettings } from '@/store/site/settings';
import { getGamipressBadgeData } from '@/store/viewModels/gamipress';
import { memberToViewModel, type OpenProfile } from '@/store/viewModels/members';
import { ListHeader } from '@/ui/header/ListHeader';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { createRoleSections, type RoleSection } from './groupMembers';
import { groupMemberManageActionButtons } from './memberActionButtons';

const filter = 'all';
/**
 * One shared array, so that a list hidden by the rights gets the same sections on each render
 * instead of a new empty array.
 */
const nobody: readonly RoleSection[] = [];

interface RowProps {
  record: GroupMemberRecord;
  index: number;
  groupId: number;
  managed?: GroupRecord; // the group whose organiser looks at the list
  open: OpenProfile;
  navigation: ScreenNavigation;
}

const MemberRow = memo(function MemberRow({ record, index, groupId, managed, open, navigation }: RowProps) {
  // Selects a yes or no rather than the user object, so other changes to the signed-in user don't
  // redraw the row through this selector.
  const isOwn = useAppSelector(state => state.user.userObject?.id === record.id);
  const settings = useAppSelector(getPlatformSettings);
  const { membersList } = useAppSelector(getGamipressBadgesSettings);
  // The record may lack the three flags, while the manage buttons need real booleans, so whatever
  // is missing counts as false.
  const item = {
    ...memberToViewModel(record, open, isOwn, false, true),
    isAdmin: record.is_admin ?? false,
    isMod: record.is_mod ?? false,
    isBanned: record.is_banned ?? false,
  };
  const { groupJoiningDate: joined } = item;
  // The signed-in member's own row gets the ordinary buttons even in the managed list, so
  // organisers don't manage themselves here.
  const actions =
    managed && !isOwn
      ? groupMemberManageActionButtons({ groupId: managed.id, group: managed, member: item })
      : memberActionButtons(item, settings, navigation);
  return (
    <ListedMember
      item={item}
      actions={actions}
      badges={getGamipressBadgeData(membersList, record)}
      line={joined && `${t('members:joined')} ${formatDate(i18n.language)(joined)}`}
      index={index}
      rawData={record}
      groupId={groupId}
      groupMember
      navigation={navigation}
    />
  );
});

const waiting = <WaitingMembers />;

const renderSectionHeader = ({ section }: { section: SectionListData<GroupMemberRecord> }) => {
  // The count covers the members loaded so far: one organiser gives the singular title, and a
  // second one arriving with a later page turns it into the plural.
  const { title, titlePlural, data } = section as unknown as RoleSection;
  return <ListHeader title={(data.length === 1 ? title : titlePlural).toUpperCase()} />;
};

/** Whoever has got another role stands elsewhere, and after somebody has gone the next page would miss one. */
function useRefreshAfterChange(refresh: () => void) {
  const isChanged = useAppSelector(state => state.singleGroup.updated);
  // Starts with the present value, so a flag that is already up when the list opens doesn't cause
  // a second load.
  const wasChanged = useRef(isChanged);
  const load = useEffectEvent(refresh);
  useEffect(() => {
    // Loads on the step from false to true alone. The flag has to fall before another change can
    // be noticed, which is why the last value is stored on each run.
    if (isChanged && !wasChanged.current) load();
    wasChanged.current = isChanged;
  }, [isChanged]);
}

interface Props extends ListScreenProps {
  groupId: number;
  manageMembers?: boolean;
}

/** Everybody in a group, by role. */
export function GroupMembersList(props: Props) {
  const { navigation, groupId, manageMembers } = props;
  const dispatch = useAppDispatch();
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId)));
  // React calls createRoleSections once as the initialiser and keeps the selector it returns.
  // Creating it during each render would throw away its memory and build new sections every time.
  const [getSections] = useState(createRoleSections);
  const found = useAppSelector(state => getSections(state, filter, groupId));
  // A group that isn't in the cache is judged as an empty object.
  const mayRead = useAppSelector(state => mayReadGroup(group ?? {}, state.user.userObject));
  const sections = mayRead ? found : nobody;
  const getters = useListGetters(filter, state => getNestedListState(state, 'groupMembers', groupId));
  // Kept in a ref because it is needed at the next refresh and nothing on the screen is drawn from
  // it.
  const term = useRef('');
  const fetchRequest = useCallback<FetchRequest>(
    (_filter, subfilters, refresh, searchTerm) => {
      // Remembers the search before asking, so that a refresh after a change repeats the same
      // search instead of filling the list with everybody.
      term.current = searchTerm;
      dispatch(groupMembersRequested(filter, subfilters, refresh, searchTerm, groupId));
    },
    [dispatch, groupId],
  );
  // Does nothing in the plain list. In the managed one it asks for a refresh, which begins again
  // at page 1 and replaces the loaded rows.
  useRefreshAfterChange(() => manageMembers && fetchRequest(filter, {}, true, term.current));

  const open = useToUserBasedOnSettings(navigation);
  // Stays undefined in the plain list, and also while the group isn't cached; rows then fall back
  // to the ordinary buttons.
  const managed = manageMembers ? group : undefined;
  // MemberRow is memoised, so this function and the values it passes should keep their identity
  // between renders.
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<GroupMemberRecord>) => (
      <MemberRow
        record={item}
        index={index}
        groupId={groupId}
        managed={managed}
        open={open}
        navigation={navigation}
      />
    ),
    [groupId, managed, open, navigation],
  );
  const emptyText = useMemo(
    () => ({
      title: t('empty:groupMembers'),
      text: t('empty:noResultsText'),
      icon: { fontIconName: 'user-friends-slash', weight: 300 },
    }),
    [],
  );
  // The order matters: the getters and the props after them win over equally named ones from the
  // screen.
  return (
    <ListPure<GroupMemberRecord>
      {...props}
      {...getters}
      fetchRequest={fetchRequest}
      filter={filter}
      sections={sections}
      getListProps={list => ({ ...list, renderItem, waiting, renderSectionHeader, emptyText })}
    />
  );
}
