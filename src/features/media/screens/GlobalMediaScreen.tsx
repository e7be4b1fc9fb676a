import { useCallback } from 'react';

import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { Filter } from '@/ui/filters/Filter';

import type { ListScreenProps } from '../../activity/screens/types';
import { mediaDetailsRequest } from '../lists/listActions';
import { filters } from '../lists/siteLists';
import { GlobalPhotosList, GlobalVideosList } from './GlobalMediaList';

const looks = {
  globalPhotos: { title: 'profile:filterPhotos', type: 'photos', List: GlobalPhotosList },
  globalVideos: { title: 'profile:filterVideos', type: 'videos', List: GlobalVideosList },
};

/** Guests have nothing of their own. */
const forGuests = ['all'] as const;

function GlobalMediaScreen({ list, ...props }: ListScreenProps & { list: keyof typeof looks }) {
  const { title, type, List } = looks[list];
  const dispatch = useAppDispatch();
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const detailsRequest = useCallback(() => void dispatch(mediaDetailsRequest(list)), [dispatch, list]);
  return (
    <Filter
      {...props}
      screenTitle={title}
      showSearch
      filterType={type}
      filters={isLoggedIn ? filters : forGuests}
      showDirectoryCount={false}
      details={useAppSelector(state => state[list].details)}
      detailsRequest={detailsRequest}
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
