/*
 * Lets the member pick from their hosted photos or videos and then does one of two things with the
 * choice. With a handleSubmit in the route the picked items are handed to that form as view
 * models; without one they are moved into the album by a request. The kind in the route decides
 * which slice is read and which requests are dispatched, and PhotosGrid does the showing and
 * picking.
 */
import { useCallback } from 'react';

import type { Id } from '@/common/records';
import { i18n, t } from '@/config/languages/i18n';
import { getGroupsMap } from '@/kits/groups/groupsCache';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector, useAppStore } from '@/store/hooks';
import { getListState } from '@/store/listState';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { getMediaMap } from '../cache/mediaCache';
import { photoToViewModel, type PhotoViewModel } from '../cache/viewModels';
import { PhotosGrid } from '../grid/PhotosGrid';
import { defaultFilter } from '../single/hostedMedia';
import {
  fetchHostedPhotos,
  fetchHostedVideos,
  movePhotosRequest,
  moveVideosRequest,
} from '../single/mediaActions';
import { useMediaCreation } from './useMediaCreation';

/** What a form gets that wanted the choice for itself. */
export interface ChosenMedia {
  groupId?: Id;
  selectedPhotosWithMeta: Readonly<Record<string, PhotoViewModel>>;
}

export interface AddPhotosParams {
  type?: 'photo' | 'video';
  groupId?: Id;
  albumId?: Id;
  /**
   * When this is given no request is sent and the screen does not close itself: the handler has to
   * navigate back.
   */
  handleSubmit?(chosen: ChosenMedia): void;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    AlbumAddPhotosScreen: AddPhotosParams;
  }
}

interface Props extends Omit<ListScreenProps, 'route'> {
  route: { name: string; params?: AddPhotosParams };
}

/**
 * The entries of a row belong together: the ids are read from slice while fetch and move are
 * dispatched for the same kind.
 */
const kinds = {
  photo: {
    slice: 'hostedPhotos',
    fetch: fetchHostedPhotos,
    move: movePhotosRequest,
    count: 'photos:photoCount',
  },
  video: {
    slice: 'hostedVideos',
    fetch: fetchHostedVideos,
    move: moveVideosRequest,
    count: 'videos:videoCount',
  },
} as const;

/** The member chooses among photos or videos of their own that lie in no album. */
export function AlbumAddPhotosScreen({ route, ...props }: Props) {
  const { navigation } = props;
  const { type, groupId, albumId, handleSubmit } = route.params ?? {};
  const isVideo = type === 'video';
  // Whatever is not 'video', a missing type included, means photos.
  const { slice, fetch, move, count } = kinds[isVideo ? 'video' : 'photo'];
  const store = useAppStore();
  const userId = useAppSelector(state => state.user.userObject?.id);
  const group = useAppSelector(state => getGroupsMap(state).get(String(groupId)));
  const getters = useListGetters(defaultFilter, state => getListState(state, slice));
  const data = useAppSelector(state => state[slice][defaultFilter].ids);
  const { isSending, begin } = useMediaCreation(navigation);
  // Keeps its identity until the kind, the member or the group changes, so the grid does not get a
  // new function with each render.
  const fetchRequest = useCallback<FetchRequest>(
    (filter, subfilters, refresh, searchTerm) =>
      store.dispatch(fetch(filter, subfilters, refresh, searchTerm, userId, groupId)),
    [store, fetch, userId, groupId],
  );

  const done = (ids: readonly number[]) => {
    if (ids.length === 0) {
      dialogs.alert(t('album:selectedPhotosEmptyTitle'), t('album:selectedPhotosEmptyMessage'));
    } else if (handleSubmit) {
      // No currentUser and no group are passed, so can_edit comes out false for each chosen item,
      // even though the photos are the member's own.
      const toViewModel = photoToViewModel({ config: i18n });
      // The cache is read at the moment of the press, so the screen need not render again whenever
      // some photo in it changes.
      const chosen = entitiesFromCache(ids, getMediaMap(store.getState())).map(toViewModel);
      // Whole-number keys of an object are listed in ascending order, not in the order of picking:
      // choosing 9 and then 4 gives the form 4 and then 9.
      const selectedPhotosWithMeta = Object.fromEntries(chosen.map(photo => [photo.id, photo]));
      handleSubmit({ groupId, selectedPhotosWithMeta });
    } else {
      // Sending starts on this path alone; the other two leave isSending as it was.
      begin();
      store.dispatch(move({ uploadIds: ids.map(String), userId, albumId, groupId }));
    }
  };
  // The props set after the two spreads override what came in. The route is cut down to its name,
  // so the grid does not see the parameters or the handler in them.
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
      onlyVideos={isVideo}
      countText={count}
      isManager={Boolean(group?.is_admin || group?.is_mod)}
      picking={{ isSending, cancel: () => navigation.goBack(), done }}
    />
  );
}
