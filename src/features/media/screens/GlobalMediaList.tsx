/*
 * Draws the site-wide grid of photos or of videos; `list` names the store slice that everything
 * here reads and fills. The grid asks for pages through `fetchRequest`, which dispatches
 * `mediaPageRequest`, and the ids in the store come back to it as `data`. The subfilters and
 * search term of the latest request are kept in a ref, so that the second page, asked for without
 * the grid, belongs to the same query as the first.
 */
import { useCallback, useEffect, useRef } from 'react';

import type { Query } from '@/hooks/define';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { memberHasPermission, Permissions } from '@/kits/people/permissions';
import { navigateAction } from '@/navigation/navigateAction';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import { useTheme } from '@/store/useTheme';
import type { FetchRequest } from '@/ui/lists/listUtils';

import { PhotosGrid } from '../grid/PhotosGrid';
import { mediaPageRequest } from '../lists/listActions';
import type { SiteListName } from '../lists/mediaLists';
import { defaultFilter, filters } from '../lists/siteLists';
import { PhotoHeaderButtons } from './PhotoHeaderButtons';

interface Props extends ListScreenProps {
  filter: string;
}

/**
 * A name that isn't among `filters` falls back to the default, so the store is never read under an
 * unknown key.
 */
const scopeOf = (filter: string) => filters.find(scope => scope === filter) ?? defaultFilter;

/** The first page is soon seen: the next one is asked for at once. */
function useSecondPage(lastLoadedPage: number, loadMore: () => void) {
  // The caller passes a new function at each render. As a dependency it would restart the effect
  // every time, so the effect calls it through this wrapper.
  const loadNext = useEffectEvent(loadMore);
  useEffect(() => {
    // Page 2 stops here, so one extra page is asked for and not the whole list. A refresh that
    // ends on page 1 again runs this only if the number had been another in between.
    if (lastLoadedPage !== 1) return undefined;
    const frame = requestAnimationFrame(() => loadNext());
    return () => cancelAnimationFrame(frame);
  }, [lastLoadedPage]);
}

/** What a customer's header may draw in place of the usual button. */
function useCustomHeader(list: SiteListName, { navigation }: Props) {
  const { colors } = useTheme();
  // Anything but a plain false counts as a yes, undefined too. Either right is enough, on both
  // lists.
  const mayAdd = useAppSelector(
    state =>
      memberHasPermission(state)(Permissions.canCreateMedia) !== false ||
      memberHasPermission(state)(Permissions.canCreateVideo) !== false,
  );
  const onlyVideos = list === 'globalVideos';
  const open = (name: 'CreateNewVideosScreen' | 'CreateNewPhotosScreen' | 'CreateNewAlbum', params = {}) =>
    navigation.dispatch(navigateAction({ name, params }));
  return {
    renderHeaderAction: () =>
      mayAdd ? (
        <PhotoHeaderButtons
          onlyVideos={onlyVideos}
          tintColor={colors.headerIconColor}
          onCreatePhoto={() => open(onlyVideos ? 'CreateNewVideosScreen' : 'CreateNewPhotosScreen')}
          onCreateAlbum={() => open('CreateNewAlbum', { showMediaUpload: false })}
        />
      ) : null,
  };
}

function GlobalMediaList({ list, ...props }: Props & { list: SiteListName }) {
  const filter = scopeOf(props.filter);
  const dispatch = useAppDispatch();
  const getters = useListGetters(filter, state => getListState(state, list));
  const data = useAppSelector(state => state[list][filter].ids);
  const asked = useRef<{ subfilters: Query; searchTerm: string }>({ subfilters: {}, searchTerm: '' });
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, searchTerm) => {
      // Noted before the dispatch, so the query is in place by the time its first page arrives.
      asked.current = { subfilters, searchTerm };
      dispatch(mediaPageRequest(list, scopeOf(of), subfilters, refresh, searchTerm));
    },
    [dispatch, list],
  );
  useSecondPage(getters.getLastLoadedPage(filter), () => {
    // A request already under way, or a first page that is also the last, needs no second one.
    const isOpen = getters.getLoadingState(filter) === 'idle' && !getters.getIsLastPage(filter);
    if (isOpen) fetchRequest(filter, asked.current.subfilters, false, asked.current.searchTerm);
  });
  // The order of the props matters: `filter` comes after the spread, so the grid gets the checked
  // name and not the one passed in.
  return (
    <PhotosGrid
      {...props}
      {...useCustomHeader(list, props)}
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
