/*
 * Shows the photos or videos of one owner in the grid, with upload and deletion where they are
 * allowed. The entry of `list` in `mediaLists` gives the kind and the sort of owner, and these
 * decide the filter, the form to open and the delete action. Page requests carry the owner's id,
 * and the same id picks the part of the store that is read back.
 */
import { useCallback } from 'react';

import type { Id } from '@/common/records';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getNestedListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { PhotosGrid } from '../grid/PhotosGrid';
import { deleteGroupPhoto, deleteProfilePhoto, mediaPageRequest } from '../lists/listActions';
import { mediaLists, type OwnerListName } from '../lists/mediaLists';
import { defaultPhotoFilter, defaultVideoFilter, getOwnerMediaIds } from '../lists/ownerLists';

interface Props extends ListScreenProps {
  list: OwnerListName;
  owner: Id; // a member or a group
  /**
   * Governs deletion as well as the create button.
   */
  mayUpload: boolean;
  isManager?: boolean;
}

/** The photos or videos of one member or group. */
export function OwnerMediaList({ list, owner, mayUpload, ...props }: Props) {
  const onlyVideos = mediaLists[list].kind === 'video';
  // The entry holds the name of the id's field: `userId` means a member, anything else is treated
  // as a group.
  const isOfMember = mediaLists[list].owner === 'userId';
  const filter = onlyVideos ? defaultVideoFilter : defaultPhotoFilter;
  const dispatch = useAppDispatch();
  const getters = useListGetters(filter, state => getNestedListState(state, list, owner));
  const data = useAppSelector(state => getOwnerMediaIds(state, list, owner));
  // Running state and error are kept once for all members and once for all groups, not for each
  // owner.
  const deletion = useAppSelector(
    state => state[isOfMember ? 'profilePhotos' : 'groupPhotos'].deleteState, // of videos too
  );
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(mediaPageRequest(list, of, subfilters, refresh, searchTerm, owner)),
    [dispatch, list, owner],
  );
  // Only a group has to be named. Without a `groupId` new media are the signed-in member's own.
  const create = () =>
    props.navigation.dispatch(
      navigateAction({
        name: onlyVideos ? 'CreateNewVideosScreen' : 'CreateNewPhotosScreen',
        params: isOfMember ? {} : { groupId: owner },
      }),
    );
  const remove = isOfMember ? deleteProfilePhoto : deleteGroupPhoto;
  // Both handlers stay undefined when uploading isn't allowed. `isManager` isn't read here: it
  // reaches the grid with the other props.
  return (
    <PhotosGrid
      {...props}
      {...getters}
      filter={filter}
      data={data}
      fetchRequest={fetchRequest}
      onlyVideos={onlyVideos}
      onCreatePress={mayUpload ? create : undefined}
      deletion={
        mayUpload
          ? {
              isRunning: deletion.loading,
              error: deletion.error,
              run: ids => dispatch(remove(ids, filter, true, owner)),
            }
          : undefined
      }
    />
  );
}
