import { useCallback } from 'react';

import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import type { FetchRequest } from '@/ui/lists/listUtils';

import type { ListScreenProps } from '../../activity/screens/types';
import { useListGetters } from '../../activity/screens/useListGetters';
import { PhotosGrid } from '../grid/PhotosGrid';
import { mediaPageRequests } from '../lists/listActions';
import type { SiteListName } from '../lists/mediaLists';
import { defaultFilter, filters } from '../lists/siteLists';

interface Props extends ListScreenProps {
  filter: string;
}

const scopeOf = (filter: string) => filters.find(scope => scope === filter) ?? defaultFilter;

function GlobalMediaList({ list, ...props }: Props & { list: SiteListName }) {
  const filter = scopeOf(props.filter);
  const dispatch = useAppDispatch();
  const getters = useListGetters(filter, state => getListState(state, list));
  const data = useAppSelector(state => state[list][filter].ids);
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) =>
      dispatch(mediaPageRequests[list](scopeOf(of), subfilters, refresh, searchTerm)),
    [dispatch, list],
  );
  return (
    <PhotosGrid
      {...props}
      {...getters}
      filter={filter}
      data={data}
      fetchRequest={fetchRequest}
      onlyVideos={list === 'globalVideos'}
    />
  );
}

export const GlobalPhotosList = (props: Props) => <GlobalMediaList {...props} list="globalPhotos" />;
export const GlobalVideosList = (props: Props) => <GlobalMediaList {...props} list="globalVideos" />;
