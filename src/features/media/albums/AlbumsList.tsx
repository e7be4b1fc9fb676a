/*
 * Lists the albums of a member or a group as rows of two covers. The ids come from the owner's
 * list in the store and the albums from the shared cache; ids without a cached album are dropped
 * before the rows are formed. A press opens the album with what its screen needs to decide who may
 * add to it, and the header offers a new album when mayCreate is set.
 */
import { useCallback, useMemo } from 'react';
import { type ListRenderItemInfo, StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useWindow } from '@/config/theme/windowSize';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { navigateAction } from '@/navigation/navigateAction';
import type { Size } from '@/platform/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import { HeaderAction } from '@/ui/header/HeaderAction';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { getAlbumsMap } from '../cache/albumsCache';
import { rowsOf } from '../grid/gridLayout';
import { type AlbumOwner, fetchAllAlbums } from './albumActions';
import { AlbumCover } from './AlbumCover';
import { defaultAlbumFilter, getAlbumIds } from './albumSlices';

interface Props extends ListScreenProps {
  owner: AlbumOwner;
  ownerId: Id;
  isOwnAccount: boolean;
  mayCreate: boolean;
}

/**
 * The space between covers and between rows. The width below and the row style both use it, so
 * they have to change together.
 */
const gap = 20;
/**
 * Takes off both margins and the gap, then halves the rest. With a gutter of 16 and a width of 390
 * that is (390 - 32 - 20) / 2 = 169. Rounding down keeps two covers from overflowing the row.
 */
const sizeIn = ({ width }: Size) => Math.floor((width - 2 * GUTTER - gap) / 2);
const emptyIcon = { fontIconName: 'images-slash', weight: 400 };

/** The albums of a member or a group, two in a row. */
export function AlbumsList({ owner, ownerId, isOwnAccount, mayCreate, ...props }: Props) {
  const size = useWindow(sizeIn);
  const { navigation } = props;
  const dispatch = useAppDispatch();
  const ids = useAppSelector(state => getAlbumIds(state, owner, ownerId));
  // The owner decides which list is read, and the fetch below gets the same owner and id, so both
  // speak of the same albums.
  const slice = owner === 'userId' ? 'profileAlbums' : 'groupAlbums';
  const getters = useListGetters(defaultAlbumFilter, state => getNestedListState(state, slice, ownerId));
  // Watching the whole map lets a removal regroup the rows at once: ids 5, 6, 7, 8 without album 6
  // become the rows 5, 7 and 8.
  const albums = useAppSelector(getAlbumsMap);
  // A deleted album leaves the cache first, and no gap behind.
  const rows = useMemo(
    () =>
      rowsOf(
        ids.toArray().filter(id => albums.has(String(id))),
        2,
      ),
    [ids, albums],
  );
  const fetchRequest = useCallback<FetchRequest>(
    (filter, subfilters, refresh, searchTerm) =>
      dispatch(fetchAllAlbums(owner, filter, subfilters, refresh, searchTerm, ownerId)),
    [dispatch, owner, ownerId],
  );
  // Undefined for a member's albums, which makes the album screen go by isOwnAccount instead of a
  // group's settings.
  const groupId = owner === 'groupId' ? ownerId : undefined;
  const open = useCallback(
    (albumId: number) => {
      const params = { albumId, groupId, isOwnAccount };
      // The key carries the album's id, so the screens of two albums are told apart.
      navigation.dispatch(navigateAction({ name: 'AlbumSingleScreen', params, key: `Album-${albumId}` }));
    },
    [navigation, groupId, isOwnAccount],
  );
  // Depends on the size, so the covers are drawn anew when the window changes its width.
  const renderItem = useCallback(
    ({ item }: ListRenderItemInfo<readonly number[]>) => (
      <View style={styles.row}>
        {item.map(id => (
          <AlbumCover key={id} id={id} size={size} onPress={open} />
        ))}
      </View>
    ),
    [open, size],
  );
  // For a member the group is left out of the parameters altogether, not passed as undefined.
  const create = () =>
    navigation.dispatch(navigateAction({ name: 'CreateNewAlbum', params: groupId ? { groupId } : {} }));
  return (
    <ListPure
      {...props}
      {...getters}
      headerProps={
        mayCreate
          ? { ...props.headerProps, headerAction: { key: HeaderAction.addNew, handler: create } }
          : props.headerProps
      }
      filter={defaultAlbumFilter}
      data={rows}
      fetchRequest={fetchRequest}
      smallInitialSpinner
      shouldRefreshOnReturn
      getListProps={list => ({
        ...list,
        keyExtractor,
        renderItem,
        emptyText: { title: t('empty:albumsTitle'), text: t('empty:albumsText'), icon: emptyIcon },
      })}
    />
  );
}

/**
 * The first album names its row, which is unique as long as no id is listed twice. Being outside
 * the component, the function stays the same between renders.
 */
const keyExtractor = (row: readonly number[]) => String(row[0]);

/**
 * The gap stands above each row, so the first one keeps its distance from the header as well.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap, marginTop: gap, marginHorizontal: GUTTER },
});
