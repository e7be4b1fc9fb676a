/*
 * Draws a list of posts from ids and guards the posts shown before a search or filter. useSnapshot
 * wraps the caller's fetch and listens to search, sheet and filter changes, then asks the caller's
 * snapshot to open, close or clear; the resulting ids come back through data. Rows look up their
 * own records by id, while footer, empty text and filter visibility are worked out here and handed
 * to ListPure. The sheet callbacks are registered while the screen is focused.
 */
import { useIsFocused } from '@react-navigation/native';
import type { List } from 'immutable';
import { memo, useCallback, useEffect, useRef, useState } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getBlogCache } from '@/kits/blog/blogCache';
import type { ListScreenProps } from '@/kits/lists/types';
import { navigateAction } from '@/navigation/navigateAction';
import type { ScreenNavigation } from '@/navigation/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { isBlogPostsBookmarkEnabled } from '@/store/site/settings';
import { useTheme } from '@/store/useTheme';
import { blogToViewModel } from '@/store/viewModels/articles';
import { useFilterBottomSheet } from '@/ui/filters/FilterSheetHost';
import {
  type ActiveSubFilters,
  getActiveSubFiltersCount,
  type SubFilterDefinitions,
} from '@/ui/filters/subFilters';
import type { AppListProps } from '@/ui/lists/AppList';
import { ListPure } from '@/ui/lists/ListPure';
import type { ListPropsRecord } from '@/ui/lists/listPureProps';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import { toggleBookmark } from '../bookmarks/toggleBookmark';
import { BlogItem } from './BlogItem';
import { FadingBlogItem } from './FadingBlogItem';
import { areFiltersHidden } from './filterVisibility';

/** What the list does so that a search ends where it began. */
export interface SearchSnapshot {
  isKept: boolean;
  open(): void;
  close(): void;
  clear?(): void;
}

interface Props extends ListScreenProps, ListGetters {
  filter: string;
  data: List<number>; // ids: each row reads its own record
  fetchRequest: FetchRequest;
  fetchBlogDetails?(): void;
  snapshot?: SearchSnapshot;
  isSavedItems?: boolean;
  hideFilters?: boolean;
  filterLoading?: boolean;
  filterError?: boolean;
  subFilters?: SubFilterDefinitions;
  activeSubFilters?: ActiveSubFilters;
  areTabsShown?: boolean; // a member's posts: the bar stays
}

interface RowProps {
  id: number;
  index: number;
  isSavedItems: boolean;
  isOfSearch: boolean;
  navigation: ScreenNavigation;
}

/**
 * Memoised on its id and flags, so a longer list leaves rows with unchanged props alone, while a
 * change of its record still redraws it through the selector. The cache is keyed by string, hence
 * String(id).
 */
const BlogRow = memo(function BlogRow({ id, index, isSavedItems, isOfSearch, navigation }: RowProps) {
  const dispatch = useAppDispatch();
  const { global, colors } = useTheme();
  const config = useAppSelector(state => state.config);
  const blog = useAppSelector(state => getBlogCache(state).get(String(id)));
  const allowBookmark = Boolean(useAppSelector(isBlogPostsBookmarkEnabled));
  const currentUserId = useAppSelector(state => state.user.userObject?.id);
  // An id may have no record in the cache; the row then draws nothing. The hooks above have to run
  // before this return.
  if (!blog) return null;
  const onClick = () =>
    navigation.dispatch(
      navigateAction({ name: 'BlogSingleScreen', params: { id, blog }, key: `BlogSingleScreen-${id}` }),
    );
  return (
    <HookComponent
      Custom={getExternalCodeSetup().blogApi.BlogItemComponent}
      Default={BlogItem}
      item={{ ...blogToViewModel(blog, config), onClick }}
      index={index}
      global={global}
      colors={colors}
      t={t}
      currentUserId={currentUserId}
      allowBookmark={allowBookmark}
      isSavedItems={isSavedItems}
      navigation={navigation}
      bookmarkActions={item => dispatch(toggleBookmark(item, isOfSearch))}
    />
  );
});

/** Keeps what the list shows while it is searched or filtered, and brings it back afterwards. */
function useSnapshot({ snapshot, activeSubFilters, fetchRequest }: Props) {
  // Read from the props on mount alone; later changes come through filtersChangedCallback.
  const [count, setCount] = useState(getActiveSubFiltersCount(activeSubFilters) ?? 0);
  const [isSheetOpen, setSheetOpen] = useState(false);
  const isSearching = useRef(false);
  // The callbacks below read through this ref, so they keep their identity across renders and
  // still see the current snapshot, count and sheet.
  const latest = useLatest({ snapshot, count, isSheetOpen });
  const { setCallbackProps } = useFilterBottomSheet();
  const open = useCallback(() => {
    const { snapshot: now } = latest.current;
    // What a search has found is not what the list began with.
    if (!now?.isKept && !isSearching.current) now?.open();
  }, [latest]);
  // Closing the search restores the kept posts when nothing else still needs the backup: with one
  // filter active, or with the sheet open, the backup stays.
  const searchClosed = useCallback(() => {
    const { snapshot: now, count: active, isSheetOpen: isChoosing } = latest.current;
    if (now?.isKept && active === 0 && !isChoosing) now.close();
  }, [latest]);
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return; // the sheet is another list's now
    setCallbackProps?.({
      bottomSheetOpenCallback() {
        setSheetOpen(true);
        open();
      },
      bottomSheetClosedCallback(isBySelection) {
        setSheetOpen(false);
        const { snapshot: now, count: active } = latest.current;
        // A sheet dismissed without a choice restores the kept posts, unless a filter or a search
        // still narrows the list. After a selection the backup stays.
        if (!isBySelection && now?.isKept && active === 0 && !isSearching.current) now.close();
      },
    });
  }, [isFocused, setCallbackProps, open, latest]);
  const ask = useCallback<FetchRequest>(
    (filter, params, refresh, searchTerm) => {
      // Set before the request goes out, so that a sheet opened over search results does not keep
      // those results as the starting list.
      isSearching.current = searchTerm !== '';
      return fetchRequest(filter, params, refresh, searchTerm);
    },
    [fetchRequest],
  );
  return {
    count,
    fetchRequest: ask,
    searchOpenedCallback: open,
    searchClosedCallback: searchClosed,
    filtersChangedCallback(next = 0) {
      // The ref still holds the count from before this change, so going from 2 filters to 0
      // clears, while 0 to 0 or 2 to 1 does not.
      if (next === 0 && latest.current.count > 0) latest.current.snapshot?.clear?.();
      setCount(next);
    },
  };
}

/** Posts page by page: the site's, a member's, or those that were kept. */
export function BlogListPure(props: Props) {
  const { data, navigation, snapshot, isSavedItems = false, filter, fetchBlogDetails } = props;
  const { global, colors } = useTheme();
  const { count, ...callbacks } = useSnapshot(props);

  const details = useEffectEvent(() => fetchBlogDetails?.());
  // Waits a frame after mounting, and a list unmounted before then asks for nothing. The effect
  // event keeps the dependencies empty yet calls the current fetchBlogDetails.
  useEffect(() => {
    const frame = requestAnimationFrame(() => details());
    return () => cancelAnimationFrame(frame);
  }, []);

  const isOfSearch = isSavedItems && snapshot?.isKept === true;
  const renderItem = useCallback(
    ({ item, index }: ListRenderItemInfo<number>) => (
      <BlogRow
        id={item}
        index={index}
        isSavedItems={isSavedItems}
        isOfSearch={isOfSearch}
        navigation={navigation}
      />
    ),
    [isSavedItems, isOfSearch, navigation],
  );
  const isEmpty = data.isEmpty();
  const footer = ({ loading, refreshing, isLastPage }: AppListProps<number>) => {
    // Placeholder rows: 3 while an empty list loads or refreshes, 2 below posts while further
    // pages remain, even between loads, and 0 once the last page is in. An empty list at rest gets
    // 0, which leaves the space to the empty text.
    const isMore = loading || !(isLastPage || isEmpty);
    const rows = isMore ? (isEmpty ? 3 : 2) : isEmpty && refreshing ? 3 : 0;
    return rows ? (
      <FadingBlogItem colors={colors} global={global} navigation={navigation} count={rows} />
    ) : null;
  };
  const emptyText = (isSearching: boolean) => ({
    title: t(isSavedItems ? 'empty:savedBlogsPostsItems' : 'empty:blogPosts'),
    text: isSearching
      ? t('empty:blogSearchText')
      : isSavedItems
        ? t('empty:savedBlogPostsItemsText')
        : undefined,
    icon: { fontIconName: isSavedItems ? 'bookmark' : 'article-slash', weight: 400 },
  });
  const hideFilters = areFiltersHidden({
    isHidden: props.hideFilters,
    areTabsShown: props.areTabsShown,
    isLoading: props.filterLoading,
    activeCount: count,
    isFailed: props.filterError,
    choices: Object.keys(props.subFilters ?? {}).length,
    isEmpty,
    isLoaded: props.getLastLoadedPage(filter) > 0,
  });
  // The callbacks have to follow the props: both carry fetchRequest, and the wrapped one is what
  // records whether a search is on.
  return (
    <ListPure
      {...props}
      {...callbacks}
      smallInitialSpinner // with our placeholders in place of the spinner
      holdSearchAnimationWhileRefreshing={false}
      hideFilters={hideFilters}
      shouldRefreshOnReturn={isSavedItems && props.getLastLoadedPage(filter) < 2}
      getListProps={(list: ListPropsRecord<number>) => ({
        ...list,
        renderItem,
        ListFooterComponent: footer(list),
        emptyText: emptyText(false),
        emptySearchText: emptyText(true),
        hideRefreshControlOnLiveEvents: !props.areTabsShown && (!list.isSearch || isEmpty),
      })}
    />
  );
}
