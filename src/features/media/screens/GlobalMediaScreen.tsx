/*
 * Puts the site-wide photos and videos into the shared filter screen, with a title, search and an
 * add button. `looks` holds what differs between the two, and the list component found there is
 * handed to `Filter` to draw the content. The details are read from the same store slice that
 * `detailsRequest` asks to have filled.
 */
import { useCallback } from 'react';

import type { ListScreenProps } from '@/kits/lists/types';
import { memberHasPermission, Permissions } from '@/kits/people/permissions';
import { navigateAction } from '@/navigation/navigateAction';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { isFirstAwaited } from '@/ui/filters/directoryDetails';
import { Filter } from '@/ui/filters/Filter';
import { HeaderAction } from '@/ui/header/HeaderAction';

import { mediaDetailsRequest } from '../lists/listActions';
import { filters } from '../lists/siteLists';
import { GlobalPhotosList, GlobalVideosList } from './GlobalMediaList';

/**
 * The keys are names of store slices too: `state[list]` and `mediaDetailsRequest(list)` rely on
 * it.
 */
const looks = {
  globalPhotos: {
    title: 'profile:filterPhotos',
    type: 'photos',
    List: GlobalPhotosList,
    right: Permissions.canCreateMedia,
    form: 'CreateNewPhotosScreen',
  },
  globalVideos: {
    title: 'profile:filterVideos',
    type: 'videos',
    List: GlobalVideosList,
    right: Permissions.canCreateVideo,
    form: 'CreateNewVideosScreen',
  },
} as const;

/** Guests have nothing of their own. */
const forGuests = ['all'] as const;

function GlobalMediaScreen({ list, ...props }: ListScreenProps & { list: keyof typeof looks }) {
  const { title, type, List, right, form } = looks[list];
  const dispatch = useAppDispatch();
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  // Only the right for this kind counts here: a member who may add videos but not photos gets no
  // button above the photos.
  const mayCreate = useAppSelector(state => memberHasPermission(state)(right) !== false);
  const create = () => props.navigation.dispatch(navigateAction({ name: form, params: {} }));
  const details = useAppSelector(state => state[list].details);
  // Its identity changes only with the list, so an effect that depends on it doesn't run at each
  // render.
  const detailsRequest = useCallback(() => void dispatch(mediaDetailsRequest(list)), [dispatch, list]);
  // A guest is offered the single filter `all`. Without the right to create, `headerProps` is
  // undefined and no add action is passed.
  return (
    <Filter
      {...props}
      screenTitle={title}
      showSearch
      filterType={type}
      filters={isLoggedIn ? filters : forGuests}
      showDirectoryCount={false}
      details={details}
      filterLoading={isFirstAwaited(details)}
      detailsRequest={detailsRequest}
      headerProps={mayCreate ? { headerAction: { key: HeaderAction.addNew, handler: create } } : undefined}
      defaultRenderer={List}
    />
  );
}

/** All photos that the member may see, whoever shared them. */
export const GlobalPhotosScreen = (props: ListScreenProps) => (
  <GlobalMediaScreen {...props} list="globalPhotos" />
);
export const GlobalVideosScreen = (props: ListScreenProps) => (
  <GlobalMediaScreen {...props} list="globalVideos" />
);
