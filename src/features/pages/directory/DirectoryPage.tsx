/*
 * Draws a directory as a filter frame around a list whose items live in the store. DirectoryPage
 * turns the block's settings and the stored filter answer into choices for Filter, which takes
 * DirectoryList as its default renderer. DirectoryList dispatches the requests for items and for
 * filter terms, then reads ids and loading state back under the block's id. Rows are handed an id
 * and look up the record themselves, so a changed bookmark reaches the row through the store and
 * not through the list's data.
 */
import { type ComponentProps, memo, useCallback, useMemo } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { formatDate } from '@/common/dates';
import { type Id, isEmptyObject } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { getBlockId, getDirectoryList } from '@/kits/blocks/data/directoryState';
import { getPageError } from '@/kits/blocks/data/pageSelectors';
import { paramsOf } from '@/kits/blocks/data/widgetRequests';
import { addNewBookmark, deleteBookmark } from '@/kits/blog/bookmarkActions';
import { useListGetters } from '@/kits/lists/useListGetters';
import { useLinking } from '@/navigation/links/useLinking';
import type { ScreenNavigation } from '@/navigation/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import type { IdentifiedBlock } from '@/store/viewModels/blocks';
import { Filter } from '@/ui/filters/Filter';
import type { HeaderProps } from '@/ui/header/ScrollHeader';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest } from '@/ui/lists/listUtils';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { PageRoute } from '../screens/types';
import { fetchDirectoryFilterRequest, fetchDirectoryListRequest } from './directoryActions';
import { DirectoryItem } from './DirectoryItem';
import { isSearchable, settingsOf, taxonomyLabels, toSubFilters } from './directorySettings';

interface Props {
  block: IdentifiedBlock;
  pageId: Id;
  navigation: ScreenNavigation & { isFocused(): boolean; goBack(): void };
  route: PageRoute;
  screenTitle?: string;
  headerProps?: HeaderProps;
  hideNavigationHeader?: boolean;
}

type RowProps = Omit<ComponentProps<typeof DirectoryItem>, 'item'> & { id: number };

/**
 * With memo and a stable set of shared props, a row is drawn anew when its own record changes, not
 * when its neighbours do. The records are keyed by string, hence String(id); an id without a
 * record draws nothing.
 */
const Row = memo(function Row({ id, ...props }: RowProps) {
  const item = useAppSelector(({ blockData }) => blockData.directory.byId.get(String(id)));
  return item ? <DirectoryItem {...props} item={item} /> : null;
});

function DirectoryList(props: Props & { hideFilters: boolean; showSearch: boolean }) {
  const { block, pageId, navigation, route } = props;
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  // The epics store lists and filter answers under this same getBlockId value, so both sides must
  // go on deriving it alike.
  const key = getBlockId(block);
  const data = useAppSelector(state => getDirectoryList(state, key).ids);
  const getters = useListGetters('', state => {
    const list = getDirectoryList(state, key);
    return {
      getLoadingState: () => list.loadingState,
      getLastLoadedPage: () => list.lastLoadedPage,
      getIsLastPage: () => list.isLastPage,
      getErrorMessage: () => list.errorMessage,
      getCount: () => list.count,
    };
  });
  // What the phone still has of the page will do when it can't be loaded anew.
  const isPageReady = useAppSelector(
    state => state.blockData.loaded.has(String(pageId)) || getPageError(state, pageId) !== undefined,
  );
  const language = useAppSelector(({ config }) => config.language);
  // Read through .current at the moment of a press, so the handler in row follows the newest
  // linking.
  const linking = useLatest(useLinking(navigation));

  // What can be chosen comes anew with the whole list.
  const fetchRequest = useCallback<FetchRequest>(
    (_filter, chosen, refresh, searchTerm) => {
      // Going to the next page, searching for "bread" or choosing { kind: 'food' } leaves the
      // terms as they are; a refresh with nothing searched or chosen asks for them again.
      if (refresh && !searchTerm && isEmptyObject(chosen)) dispatch(fetchDirectoryFilterRequest(block));
      dispatch(fetchDirectoryListRequest(block, pageId, chosen, refresh, searchTerm));
    },
    [dispatch, block, pageId],
  );
  // Holds what all rows share. renderItem depends on this object, so a value that changes at each
  // render would, if put here, defeat the memo of Row.
  const row = useMemo((): Omit<RowProps, 'id'> => {
    const params = paramsOf(block);
    return {
      settings: settingsOf(block),
      params,
      formatDate: formatDate(language, false, 'll'),
      navigation,
      onPress({ link }) {
        if (link) void linking.current.attemptDeepLink()(null, link);
      },
      // The item's state at the press decides the direction: a bookmarked one is deleted, and one
      // without app_bookmark counts as not bookmarked and is added.
      onBookmark({ id, app_bookmark }) {
        const change = app_bookmark?.is_bookmarked ? deleteBookmark : addNewBookmark;
        dispatch(change(String(params.post_type), id, false));
      },
    };
  }, [block, language, navigation, linking, dispatch]);
  // Whether the page is closed to the member is for the page itself to show.
  const listRoute = useMemo(
    () => ({ name: route.name, params: { isMainNavigator: route.params?.isMainNavigator } }),
    [route],
  );
  const renderItem = useCallback(({ item }: ListRenderItemInfo<number>) => <Row {...row} id={item} />, [row]);
  return (
    <ListPure<number>
      {...props}
      {...getters}
      route={listRoute}
      data={data}
      fetchRequest={fetchRequest}
      additionalCondition={isPageReady}
      getListProps={list => ({
        ...list,
        renderItem,
        emptyText: {
          title: t('empty:directoryPosts'),
          icon: { fontIconName: 'images-slash', weight: 300, tintColor: colors.borderColor },
        },
      })}
    />
  );
}

/**
 * One array for all renders, so Filter gets the same reference each time.
 */
const noFilters: readonly string[] = [];

/** A page that is one list of the site's items, to search and to filter. */
export function DirectoryPage(props: Props) {
  const { block } = props;
  const answer = useAppSelector(({ blockData }) => blockData.directory.filters.get(getBlockId(block)));
  const labels = useMemo(() => taxonomyLabels(block), [block]);
  const subfilters = useMemo(() => toSubFilters(answer, labels), [answer, labels]);
  // The filters have three cases: with show_filter off they are hidden; without an answer they are
  // shown as loading; with an answer they stay only if it names a taxonomy. A taxonomy with no
  // terms still counts, because toSubFilters gives it the entry for all.
  const hasChoices = !isEmptyObject(subfilters);
  return (
    <Filter
      {...props}
      filterType="posts"
      filters={noFilters}
      subfilters={subfilters}
      filterLoading={!answer}
      hideFilters={!settingsOf(block).show_filter || (answer !== undefined && !hasChoices)}
      showSearch={isSearchable(block)}
      getFilterHeaderLabel={view => labels[view ?? ''] || (view ?? '')}
      disableInlineFilter
      disableCardModalBG
      defaultRenderer={DirectoryList}
    />
  );
}
