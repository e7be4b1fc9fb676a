/*
 * Draws a list of group ids for whichever screen supplies the ids, the getters and the request.
 * The list carries numbers alone; each row looks its record up in the store, turns it into a view
 * model and hands it to a custom row component or the default one. A tap goes through the callback
 * from useGroupOpener, which is passed down to the rows. Where the site has group types, those are
 * requested as well.
 */
import type { List } from 'immutable';
import { memo, useCallback, useEffect, useMemo } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { groupTypesRequest } from '@/kits/groups/groupActions';
import { useHasGroupPictures } from '@/kits/groups/groupPictures';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import type { ListScreenProps } from '@/kits/lists/types';
import type { GroupRecord } from '@/records/groups';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Settings } from '@/store/platformSettingNames';
import { getPlatformSettings } from '@/store/platformSettings';
import { useTheme } from '@/store/useTheme';
import { groupToViewModel } from '@/store/viewModels/groups';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';
import { WaitingRows } from '@/ui/lists/WaitingRows';

import { groupActionButtons } from '../itemActions/groupActionButtons';
import { GroupItem } from './GroupItem';
import { useGroupOpener } from './useGroupOpener';

export interface GroupsListProps extends ListScreenProps, ListGetters {
  data: List<number>; // ids: each row reads its own record
  filter: string;
  getCount(filter: string): number;
  fetchRequest: FetchRequest;
  listProps?: object;
}

type Open = (group: GroupRecord) => void;

/**
 * With the same id, index and `open`, a render of the list leaves the row alone; changes to its
 * record still arrive through the selectors.
 */
const GroupRow = memo(function GroupRow({ id, index, open }: { id: number; index: number; open: Open }) {
  const { global, colors } = useTheme();
  // Records are looked up by string, so id 12 is asked for as '12'.
  const record = useAppSelector(state => getGroupsMap(state).get(String(id)));
  const currentUserId = useAppSelector(state => state.user.userObject?.id);
  const permissions = useAppSelector(state => state.permissions.data);
  const hasPictures = useHasGroupPictures();
  // An id without a record draws nothing. The check has to follow the hooks above, because React
  // needs the same hooks to run on every render.
  if (!record) return null;
  // The row shows the view model, but what opens is the record itself, as `Open` demands.
  const item = { ...groupToViewModel(t, record, currentUserId), onClick: () => open(record) };
  return (
    <HookComponent
      Custom={getExternalCodeSetup().groupsListHooksApi.GroupItemComponent}
      Default={GroupItem}
      item={item}
      index={index}
      actions={groupActionButtons({ group: item, permissions })}
      disableGroupAvatarUpload={!hasPictures}
      currentUserId={currentUserId}
      t={t}
      global={global}
      colors={colors}
    />
  );
});

/**
 * Width and radius match the default size and the corners of GroupPicture, so that the
 * placeholders have the shape of what replaces them.
 */
const waiting = <WaitingRows width={64} radius={12} rowHeight={104} />;

/** Groups of any list, with what the member can do about them. */
export function GroupsList(props: GroupsListProps) {
  const { navigation, filter, listProps } = props;
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const hasTypes = useAppSelector(state =>
    Boolean(getPlatformSettings(state)[Settings.ENABLE_GROUP_TYPE_CREATION]),
  );
  useEffect(() => {
    if (!hasTypes) return undefined;
    // The request waits for the next frame; if the list is gone by then, the cleanup cancels it
    // unsent.
    const frame = requestAnimationFrame(() => dispatch(groupTypesRequest()));
    return () => cancelAnimationFrame(frame);
  }, [dispatch, hasTypes]);

  const open = useGroupOpener(navigation);
  // `open` is the sole dependency, so the function stays the same between renders as long as the
  // navigation does.
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<number>) => <GroupRow id={item} index={index} open={open} />,
    [open],
  );
  const emptyText = useMemo(
    () => ({
      title: t(filter === 'my-groups' ? 'empty:groupsMembershiptTitle' : 'empty:groupsInvitationsTitle'),
      text: t(filter === 'my-groups' ? 'empty:groupsMembershipText' : 'empty:groupsText'),
      icon: { fontIconName: 'user-friends-slash', weight: 300 },
      iconColor: colors.borderColor,
    }),
    [filter, colors],
  );
  // `listProps` is spread last, so a caller can replace the list's own `renderItem`, `waiting` or
  // `emptyText`.
  return (
    <ListPure
      {...props}
      shouldRefreshOnReturn
      getListProps={list => ({ ...list, renderItem, waiting, emptyText, ...listProps })}
    />
  );
}
