import { useCallback, useEffect, useRef } from 'react';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import type { ListScreenProps } from '../../activity/screens/types';
import { useListGetters } from '../../activity/screens/useListGetters';
import { getGroupsMap } from '../../groups/groupsCache';
import { memberHasPermission, Permissions } from '../../members/permissions';
import { PhotosGrid } from '../grid/PhotosGrid';
import type { Id } from '../records';
import { deleteProfileAlbumPhoto, fetchAlbumPhotos } from './albumActions';
import { AlbumRow, albumRowHeight } from './AlbumRow';
import { defaultFilter, getAlbumPhotoIds } from './albumSlices';

interface Props extends Omit<ListScreenProps, 'route'> {
  route: { name: string; params?: { albumId?: Id; groupId?: Id; isOwnAccount?: boolean } };
}

/** The album's own member changes it, in a group those who lead it. */
function useMayChange({ groupId, isOwnAccount }: NonNullable<Props['route']['params']>): boolean {
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId)));
  const isAllowed = useAppSelector(state => memberHasPermission(state)(Permissions.canCreateMedia) !== false);
  return groupId ? Boolean(group?.is_admin || group?.is_mod) : Boolean(isOwnAccount) && isAllowed;
}

/** The photos and videos of one album. */
export function AlbumSingleScreen({ route, ...props }: Props) {
  const { navigation } = props;
  const params = route.params ?? {};
  const { albumId = 0, groupId } = params;
  const dispatch = useAppDispatch();
  const mayChange = useMayChange(params);
  const getters = useListGetters(defaultFilter, state =>
    getNestedListState(state, 'singleAlbumPhotos', albumId),
  );
  const data = useAppSelector(state => getAlbumPhotoIds(state, albumId));
  const deletion = useAppSelector(state => state.singleAlbumPhotos.deleteState);
  const { error } = useAppSelector(state => state.albums.editAlbum);
  const lastError = useRef(error);
  useEffect(() => {
    if (error && error !== lastError.current) dialogs.alert(t('common:errorAlertTitle'), error as string);
    lastError.current = error;
  }, [error]);

  const fetchRequest = useCallback<FetchRequest>(
    (filter, subfilters, refresh, searchTerm) =>
      dispatch(fetchAlbumPhotos(filter, subfilters, refresh, searchTerm, albumId)),
    [dispatch, albumId],
  );
  const After = useCallback(
    () => <AlbumRow albumId={albumId} mayChange={mayChange} navigation={navigation} />,
    [albumId, mayChange, navigation],
  );
  return (
    <PhotosGrid
      {...props}
      {...getters}
      route={{ name: route.name }}
      isProfileList
      headerProps={undefined}
      filter={defaultFilter}
      data={data}
      fetchRequest={fetchRequest}
      After={After}
      headerExtraHeight={albumRowHeight}
      isManager={Boolean(groupId) && mayChange}
      deletion={
        mayChange
          ? {
              isRunning: deletion.loading,
              error: deletion.error,
              run: ids => dispatch(deleteProfileAlbumPhoto(ids, albumId)),
            }
          : undefined
      }
    />
  );
}
