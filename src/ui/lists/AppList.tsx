/*
 * Draws flat or sectioned records through one virtualized list and decides what stands at its
 * ends: waiting rows, an empty text, a failure notice, a spinner or a button for more. The props
 * first settle which rows still count; listEnds then names what goes in the empty place and in the
 * footer, and useListEnd supplies the props that concern reaching the end. A failed request stops
 * automatic paging when it can be retried, and is asked again on a press or once the connection is
 * back.
 */
import { type ComponentType, type ReactElement, type Ref, useImperativeHandle, useMemo, useRef } from 'react';
import {
  type ScrollViewProps,
  type SectionListData,
  VirtualizedList,
  type VirtualizedListProps,
  type ViewStyle,
} from 'react-native';

import type { Translate } from '@/common/text';
import { t as translate } from '@/config/languages/i18n';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { useAppSelector } from '@/store/hooks';

import { EmptyList, type EmptyText } from '../loaders/EmptyList';
import { makeScrollViewRefreshFromProps, type RefreshProps } from '../refresh';
import { useReconnected } from '../sharedHooks/useReconnected';
import { distinctKeys, type ListData, rowAt, rowCount, rowKey } from './listData';
import { listEnds } from './listEnds';
import { FailureNotice } from './ListFailure';
import { createListHandle, type ListHandle } from './listHandle';
import { ListSpinner } from './ListSpinner';
import { LoadMoreButton } from './LoadMoreButton';
import { rowWindow } from './rowWindow';
import { useListEnd } from './useListEnd';
import { useRefreshFailure } from './useRefreshFailure';
import { WaitingRows } from './WaitingRows';

type FromToolkit<T> = Omit<
  VirtualizedListProps<T>,
  | 'data'
  | 'getItem'
  | 'getItemCount'
  | 'renderItem'
  | 'ListEmptyComponent'
  | 'ListFooterComponent'
  | 'refreshing'
  | 'windowSize'
  | 'onScroll'
>;

export interface AppListProps<T> extends FromToolkit<T>, Omit<RefreshProps, 'onRefresh'> {
  innerRef?: Ref<ListHandle>;
  data?: ListData<T> | null;
  sections?: readonly SectionListData<T>[];
  renderSectionHeader?(info: { section: SectionListData<T> }): ReactElement | null;
  stickySectionHeadersEnabled?: boolean;
  renderItem?: VirtualizedListProps<T>['renderItem'];
  ListComponent?: unknown; // a list of the toolkit's kind, or one that takes animated values
  ListFooterComponent?: ReactElement | null; // in place of the spinner
  waiting?: ReactElement; // in place of the usual grey rows, until the first page comes
  contentContainerStyleForAndroidContentOffsetFix?: ViewStyle;
  emptyText?: EmptyText;
  global: GlobalStyles;
  colors?: ThemeColors;
  t?: Translate;
  loaded?: boolean;
  loading?: boolean; // the next page
  isLastPage?: boolean;
  pullRefreshing?: boolean;
  errorMessage?: unknown; // of the last request
  isAnswered?: boolean; // false: the rows answer an older search or filter
  /**
   * Without it an error isn't given to listEnds, and onEndReached stays in force after a failure.
   */
  onRetry?(): void;
  enableManualLoad?: boolean;
  onManualLoadMore?(): void;
  isRenderedInMainNavigator?: boolean;
  hideRefreshControlOnLiveEvents?: boolean;
  forceHideRefreshControlLoaderAfterMillis?: number;
  onScroll?: ScrollViewProps['onScroll'] | object; // a function, or a handler of the animation runtime
  headerInList?: boolean;
  windowSize?: number; // ours holds
}

/**
 * One shared array, so that a list without data doesn't get new keys on each render.
 */
const noRows: readonly never[] = [];

/**
 * Keeps the same scroll component but takes the refresh handler away, for lists that report no
 * refreshing state.
 */
const withoutPull = (props: ScrollViewProps) => makeScrollViewRefreshFromProps({ ...props, onRefresh: null });

/** Every scrolling list of records. */
export function AppList<T>(props: AppListProps<T>): ReactElement {
  const {
    innerRef,
    data: given,
    sections: givenSections,
    keyExtractor = rowKey,
    ListComponent = VirtualizedList,
    ListFooterComponent,
    waiting = <WaitingRows />,
    contentContainerStyleForAndroidContentOffsetFix,
    contentContainerStyle,
    emptyText,
    global,
    loaded,
    loading,
    isLastPage,
    refreshing,
    pullRefreshing,
    errorMessage,
    isAnswered = true,
    hideRefreshControlOnLiveEvents,
    onRetry,
    enableManualLoad,
    onManualLoadMore,
    isRenderedInMainNavigator,
    t = translate,
    colors: _colors,
    windowSize: _windowSize,
    headerInList: _headerInList,
    onEndReachedThreshold,
    ...rest
  } = props;
  // After a search that failed they don't pass for what it has found.
  const areRowsOlder = !isAnswered && Boolean(errorMessage);
  const data = areRowsOlder ? noRows : given;
  // Stays undefined for a flat list, because `sections ?? data` below tells by that which kind it
  // is.
  const sections = areRowsOlder ? givenSections && noRows : givenSections;
  const online = useAppSelector(state => state.network.online);
  // Keys are made distinct over all sections together, not within each, since one list draws them
  // all.
  const keyOf = useMemo(
    () => distinctKeys(sections?.flatMap(section => section.data) ?? data ?? noRows, keyExtractor),
    [sections, data, keyExtractor],
  );
  const list = useRef<unknown>(null);
  // The handle is made once and given the ref itself, not the list in it, so it needn't be renewed
  // when the list is.
  useImperativeHandle(innerRef, () => createListHandle(list), []);

  const ends = listEnds({
    data: sections ?? data,
    hasEmptyText: Boolean(emptyText),
    loaded,
    loading,
    isLastPage,
    refreshing,
    pullRefreshing,
    online,
    hasError: Boolean(errorMessage && onRetry),
    enableManualLoad,
  });
  // Only an explicit false for isLastPage counts as more to come. An error or manual loading rules
  // it out too, so that nothing waits for a page that won't be fetched by itself.
  const hasMore = Boolean(loaded && isLastPage === false && !errorMessage && !enableManualLoad);
  // Counts records and not sections: two sections of 3 and 2 rows give 5.
  const rows = sections ? sections.reduce((sum, section) => sum + section.data.length, 0) : rowCount(data);
  useReconnected(() => {
    if (errorMessage) onRetry?.();
  });
  // Counts as failed here only while rows are still on the screen; without rows there is room for
  // a notice in the list itself.
  useRefreshFailure(Boolean(refreshing), Boolean(errorMessage) && rows > 0);
  // `rest` goes in first so that the onEndReached below replaces the caller's. With an error and
  // onRetry it is undefined, or scrolling at the end could repeat the failing request.
  const end = useListEnd({
    ...rest,
    onEndReached: errorMessage && onRetry ? undefined : rest.onEndReached, // then the member asks
    rows,
    isBusy: Boolean(loading || refreshing),
    hasMore,
  });
  const isWaiting = ends.empty === 'waiting';
  // Serves both the empty place and the footer, as listEnds may name the same kinds for either. A
  // kind other than waiting or failed draws nothing without an emptyText.
  const notice = (kind: typeof ends.empty) => {
    if (kind === 'waiting') return waiting;
    if (kind === 'failed') return <FailureNotice t={t} error={errorMessage} onRetry={() => onRetry?.()} />;
    return kind && emptyText ? <EmptyList global={global} emptyText={emptyText} online={online} /> : null;
  };
  const footer = () => {
    if (ends.footer === 'more')
      return (
        <LoadMoreButton
          t={t}
          onPress={onManualLoadMore}
          loading={loading}
          isAboveTabs={isRenderedInMainNavigator}
        />
      );
    // The caller's ListFooterComponent shows only while loading; it is no lasting footer.
    if (ends.footer === 'loading') return ListFooterComponent ?? <ListSpinner />;
    if (ends.footer === 'failedPage') return <FailureNotice isRow t={t} onRetry={() => onRetry?.()} />;
    return notice(ends.footer);
  };

  // A boolean in either prop, even false, means that the owner handles refreshing. With neither,
  // the list gets a scroll view without the pull.
  const isPulled = typeof pullRefreshing === 'boolean' || typeof refreshing === 'boolean';
  const Drawn = ListComponent as ComponentType<object>;
  // Later entries win: a caller may change the tap handling and rowWindow's values, but not what
  // useListEnd returns or anything from `ref` down. For `refreshing`, pullRefreshing goes first,
  // so false there keeps the control still while `refreshing` is true. A threshold of 0 becomes
  // 0.5, just as a missing one does.
  const drawn = {
    keyboardShouldPersistTaps: 'always',
    ...rowWindow,
    ...rest,
    ...end,
    ref: list,
    data: data ?? noRows,
    sections,
    hideRefreshControlOnLiveEvents: isWaiting || (hideRefreshControlOnLiveEvents && isAnswered),
    getItem: rowAt,
    getItemCount: rowCount,
    keyExtractor: keyOf,
    refreshing: isPulled ? (pullRefreshing ?? refreshing) : undefined,
    renderScrollComponent: isPulled ? makeScrollViewRefreshFromProps : withoutPull,
    contentContainerStyle: [contentContainerStyleForAndroidContentOffsetFix, contentContainerStyle],
    onEndReachedThreshold: onEndReachedThreshold || 0.5,
    ListEmptyComponent: notice(ends.empty),
    ListFooterComponent: footer(),
    nestedScrollEnabled: true,
  };
  return <Drawn {...drawn} />;
}
