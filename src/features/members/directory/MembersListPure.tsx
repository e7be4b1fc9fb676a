import type { List } from 'immutable';
import { memo, useCallback, useEffect, useMemo } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getPlatformSettings } from '@/store/platformSettings';
import { getGamipressBadgesSettings } from '@/store/site/settings';
import { getGamipressBadgeData } from '@/store/viewModels/gamipress';
import { memberToViewModel, type OpenProfile } from '@/store/viewModels/members';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';

import type { ListScreenProps } from '../../activity/screens/types';
import { memberActionButtons } from '../itemActions/memberActionButtons';
import { profileTypesRequested } from '../list/memberActions';
import { getUsersMap } from '../users/usersCache';
import { MemberItem } from './MemberItem';

interface RowProps {
  id: number;
  open: OpenProfile;
  isInProfile: boolean; // among somebody's connections, where one's own row leads nowhere
  navigation: ScreenNavigation;
}

const MemberRow = memo(function MemberRow({ id, open, isInProfile, navigation }: RowProps) {
  const record = useAppSelector(state => getUsersMap(state).get(String(id)));
  const isOwn = useAppSelector(state => state.user.userObject?.id === id);
  const settings = useAppSelector(getPlatformSettings);
  const { membersList } = useAppSelector(getGamipressBadgesSettings);
  if (!record) return null;
  const item = memberToViewModel(record, open, isOwn, isInProfile);
  return (
    <MemberItem
      item={item}
      badges={getGamipressBadgeData(membersList, record)}
      actions={memberActionButtons(item, settings, navigation)}
      navigation={navigation}
    />
  );
});

const keyExtractor = (id: number) => String(id);

interface Props extends ListScreenProps, ListGetters {
  filter: string;
  data: List<number> | null | undefined; // ids: each row reads its own record
  fetchRequest: FetchRequest;
}

/** Members, page by page. */
export function MembersListPure(props: Props) {
  const { navigation, profileUser } = props;
  const dispatch = useAppDispatch();
  const open = useToUserBasedOnSettings(navigation);
  const isInProfile = Boolean(profileUser);

  useEffect(() => {
    const frame = requestAnimationFrame(() => dispatch(profileTypesRequested()));
    return () => cancelAnimationFrame(frame);
  }, [dispatch]);
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<number>) => (
      <MemberRow id={item} open={open} isInProfile={isInProfile} navigation={navigation} />
    ),
    [open, isInProfile, navigation],
  );
  const emptyText = useMemo(
    () => ({ title: t('empty:membersTitle'), icon: { fontIconName: 'user-friends-slash', weight: 300 } }),
    [],
  );
  return <ListPure {...props} getListProps={list => ({ ...list, keyExtractor, renderItem, emptyText })} />;
}
