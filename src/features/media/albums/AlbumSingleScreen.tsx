/*
 * Shows one album's photos and videos in a grid, with the album row above them and, for those who
 * may add, ways to upload and delete. The photo ids come from the album's own nested list, while
 * the album itself is read from the shared cache. When it disappears from that cache after having
 * been there, the grid gives way to a notice. Group albums also need the group and its settings,
 * which the screen requests when they are missing.
 */
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { View } from 'react-native';

import { messageToShow } from '@/common/errors';
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { groupSettingsRequest, socialGroupRequested } from '@/kits/groups/groupActions';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import { getGroupAlbumsWritePermission, getGroupSettings } from '@/kits/groups/groupSettings';
import { isUserAuthorisedForGroupActions } from '@/kits/groups/rights';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { memberHasPermission, Permissions } from '@/kits/people/permissions';
import type { ParamsIn } from '@/navigation/routes';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { RootState } from '@/store/state';
import { useTheme } from '@/store/useTheme';
import { backButtonProfile } from '@/ui/buttons/backButtonProfile';
import { Header } from '@/ui/header/Header';
import type { FetchRequest } from '@/ui/lists/listUtils';
import { GoneNotice } from '@/ui/loaders/GoneNotice';
import { tell } from '@/ui/toasts/tell';

import { getAlbumsMap } from '../cache/albumsCache';
import { PhotosGrid } from '../grid/PhotosGrid';
import { deleteProfileAlbumPhoto, fetchAlbumPhotos } from './albumActions';
import { AlbumRow, albumRowHeight } from './AlbumRow';
import { defaultFilter, getAlbumPhotoIds } from './albumSlices';
import { useAddToAlbum } from './useAddToAlbum';

interface Props extends Omit<ListScreenProps, 'route'> {
  /**
   * Links and other screens may leave out any of these; the component supplies defaults for what
   * it needs.
   */
  route: { name: string; params?: { albumId?: Id; groupId?: Id; isOwnAccount?: boolean } };
}

/**
 * Adds this screen to the shared route types, so its parameters are checked wherever those types
 * are used.
 */
declare module '@/navigation/routes' {
  interface RouteParams {
    AlbumSingleScreen: ParamsIn<Props>;
  }
}

/** The album's own member adds to it; in a group its settings tell who does. */
const mayAddTo =
  ({ groupId, isOwnAccount }: NonNullable<Props['route']['params']>) =>
  (state: RootState): boolean => {
    // Outside a group, only an explicit false forbids it: a permission that is not known yet
    // counts as granted, though the account must be the member's own.
    if (!groupId)
      return Boolean(isOwnAccount) && memberHasPermission(state)(Permissions.canCreateMedia) !== false;
    const group = getGroupsMap(state).get(String(groupId));
    // The least role that may add is taken from the group's settings and then compared with the
    // member's standing in the group.
    const least = getGroupAlbumsWritePermission(state.groupSettings, groupId);
    return isUserAuthorisedForGroupActions(group, least as string | undefined);
  };

/** The photos and videos of one album. */
export function AlbumSingleScreen({ route, ...props }: Props) {
  const { navigation } = props;
  const params = route.params ?? {};
  const { albumId = 0, groupId } = params;
  const { global } = useTheme();
  const dispatch = useAppDispatch();
  const isHere = useAppSelector(state => getAlbumsMap(state).has(String(albumId)));
  // Tells an album that has gone from one that hasn't arrived yet. Both are missing from the
  // cache, but only the first was here before. Once true it stays true while the screen is
  // mounted.
  const [wasHere, setWasHere] = useState(isHere);
  if (isHere && !wasHere) setWasHere(true);
  // The rights alone aren't enough: without the album in the cache there is nothing to add to, and
  // neither adding nor deleting is offered.
  const mayAdd = useAppSelector(mayAddTo(params)) && isHere;
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId)));
  // Opened by a link, it is the first to need them.
  const isGroupWanted = useAppSelector(
    state => Boolean(groupId) && getGroupSettings(state.groupSettings, groupId ?? 0) === undefined,
  );
  useEffect(() => {
    // Once the settings arrive the flag turns false and nothing more is sent. If they don't, the
    // dependencies stay as they were, so a failure doesn't set off a loop of requests.
    if (!isGroupWanted || !groupId) return;
    dispatch(socialGroupRequested(groupId));
    dispatch(groupSettingsRequest(groupId));
  }, [dispatch, isGroupWanted, groupId]);
  const { modal, open } = useAddToAlbum(navigation, { albumId, groupId });
  const getters = useListGetters(defaultFilter, state =>
    getNestedListState(state, 'singleAlbumPhotos', albumId),
  );
  const data = useAppSelector(state => getAlbumPhotoIds(state, albumId));
  const deletion = useAppSelector(state => state.singleAlbumPhotos.deleteState);
  const { error } = useAppSelector(state => state.albums.editAlbum);
  // Starts with the error already in the store, so a failed edit from an earlier visit isn't told
  // again on opening.
  const lastError = useRef(error);
  useEffect(() => {
    if (error && error !== lastError.current) tell(messageToShow(error, t), 'error');
    // Also records that an error was cleared. The same message can then be told a second time:
    // error, none, error gives two toasts, while an unchanged error gives one.
    lastError.current = error;
  }, [error]);

  const fetchRequest = useCallback<FetchRequest>(
    (filter, subfilters, refresh, searchTerm) =>
      dispatch(fetchAlbumPhotos(filter, subfilters, refresh, searchTerm, albumId)),
    [dispatch, albumId],
  );
  // Kept stable for the grid, and its back button is used again in the header above the notice.
  const headerProps = useMemo(
    () => ({
      getHeaderLeft: () => backButtonProfile({ navigation, global, name: t('album:listTitle') }),
    }),
    [navigation, global],
  );
  // The grid gets this as a component, so a new function on each render would be a new type to
  // React and remount the row, closing whatever its menu had open.
  const After = useCallback(
    () => <AlbumRow albumId={albumId} navigation={navigation} />,
    [albumId, navigation],
  );
  // Before the album has first arrived this doesn't apply, and the grid below handles the loading.
  if (wasHere && !isHere)
    return (
      <View style={global.container}>
        <Header
          global={global}
          style={[global.header, global.headerBorder]}
          headerLeft={headerProps.getHeaderLeft()}
        />
        <GoneNotice />
      </View>
    );
  return (
    <>
      <PhotosGrid
        {...props}
        {...getters}
        route={{ name: route.name }}
        isProfileList
        headerProps={headerProps}
        filter={defaultFilter}
        data={data}
        fetchRequest={fetchRequest}
        After={After}
        headerExtraHeight={albumRowHeight}
        isAlbum
        countText="photos:photoCount"
        isManager={Boolean(group?.is_admin || group?.is_mod)}
        onCreatePress={mayAdd ? open : undefined}
        deletion={
          mayAdd
            ? {
                isRunning: deletion.loading,
                error: deletion.error,
                // The grid supplies the chosen ids and this adds the album they are taken from.
                // Progress and error come back through the deletion state read above.
                run: ids => dispatch(deleteProfileAlbumPhoto(ids, albumId)),
              }
            : undefined
        }
      />
      {modal}
    </>
  );
}
