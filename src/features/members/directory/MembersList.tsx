import type { List } from 'immutable';
import { memo, useCallback, useEffect, useMemo } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import type { SettingsRecord } from '@/api/records/settings';
import { t } from '@/config/languages/i18n';
import { useToUserBasedOnSettings } from '@/navigation/toUserBasedOnSettings';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import { getPlatformSettings } from '@/store/platformSettings';
import { memberToViewModel, type OpenProfile } from '@/store/viewModels/members';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest } from '@/ui/lists/listUtils';

import type { ListScreenProps } from '../../activity/screens/types';
import { useListGetters } from '../../activity/screens/useListGetters';
import { membersRequested, profileTypesRequested } from '../list/memberActions';
import { filters, type MembersFilter } from '../list/membersSlice';
import { getUsersMap } from '../users/usersCache';
import { memberActionButtons } from './memberActionButtons';
import { MemberItem } from './MemberItem';

const MemberRow = memo(function MemberRow({ id, open }: { id: number; open: OpenProfile }) {
  const record = useAppSelector(state => getUsersMap(state).get(String(id)));
  const isOwn = useAppSelector(state => state.user.userObject?.id === id);
  const settings = useAppSelector(getPlatformSettings);
  if (!record) return null;
  const item = memberToViewModel(record, open, isOwn);
  return <MemberItem item={item} actions={memberActionButtons(item, settings)} />;
});

const keyExtractor = (id: number) => String(id);
const idsOf = (filter: string): MembersFilter => filters.find(name => name === filter) ?? filters[0];

/** Members of the chosen tab. */
export function MembersList(props: ListScreenProps & { filter: string }) {
  const { navigation } = props;
  const filter = idsOf(props.filter);
  const dispatch = useAppDispatch();
  const config = useAppSelector(state => state.config);
  const siteSettings = useAppSelector(state => state.settings.settings);
  const data: List<number> = useAppSelector(state => state.members[filter].ids);
  const getters = useListGetters(filter, state => getListState(state, 'members'));
  const open = useToUserBasedOnSettings(navigation);

  useEffect(() => {
    const frame = requestAnimationFrame(() => dispatch(profileTypesRequested()));
    return () => cancelAnimationFrame(frame);
  }, [dispatch]);
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(membersRequested(idsOf(of), subfilters, refresh, searchTerm)),
    [dispatch],
  );
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<number>) => <MemberRow id={item} open={open} />,
    [open],
  );
  const emptyText = useMemo(
    () => ({
      title: t('empty:membersTitle'),
      icon: { fontIconName: 'user-friends-slash', weight: 300 },
    }),
    [],
  );
  return (
    <ListPure
      {...props}
      {...getters}
      t={t}
      config={config}
      settingsForAccessControl={siteSettings as SettingsRecord | null}
      fetchRequest={fetchRequest}
      filter={filter}
      data={data}
      getListProps={list => ({ ...list, keyExtractor, renderItem, emptyText })}
    />
  );
}
