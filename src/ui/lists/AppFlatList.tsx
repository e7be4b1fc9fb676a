/*
 * Draws a paged flat list from an array or an Immutable list, with pull to refresh, a footer for
 * the next page and a text for when there is nothing. The data becomes a plain array first, and
 * both the keys and the toolkit's list work from that array.
 */
import { List } from 'immutable';
import { type ReactElement, type Ref, useMemo } from 'react';
import type { FlatList, FlatListProps, ScrollViewProps } from 'react-native';

import type { Translate } from '@/common/text';
import { t as translate } from '@/config/languages/i18n';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { Animated } from '@/platform/animation';
import { useAppSelector } from '@/store/hooks';

import { EmptyList, type EmptyText } from '../loaders/EmptyList';
import { makeScrollViewRefreshFromProps, type RefreshProps } from '../refresh';
import { distinctKeys, type ListData, rowKey } from './listData';
import { ListSpinner } from './ListSpinner';
import { LoadMoreButton } from './LoadMoreButton';
import { rowWindow } from './rowWindow';

type FromToolkit<T> = Omit<
  FlatListProps<T>,
  'data' | 'CellRendererComponent' | 'refreshing' | 'ListFooterComponent' | 'ListEmptyComponent' | 'onScroll'
>;

export interface AppFlatListProps<T> extends FromToolkit<T>, Omit<RefreshProps, 'onRefresh'> {
  innerRef?: Ref<FlatList<T>>;
  data?: ListData<T> | null;
  emptyText?: EmptyText;
  global: GlobalStyles;
  colors?: ThemeColors;
  t?: Translate;
  loaded?: boolean;
  loading?: boolean; // the next page
  isLastPage?: boolean;
  enableManualLoad?: boolean;
  onManualLoadMore?(): void;
  onScroll?: ScrollViewProps['onScroll'];
}

/** For screens that only page and may be empty. */
export function AppFlatList<T>(props: AppFlatListProps<T>): ReactElement {
  const {
    innerRef,
    data,
    keyExtractor = rowKey,
    emptyText,
    global,
    colors: _colors,
    t = translate,
    loaded,
    loading,
    isLastPage,
    enableManualLoad,
    onManualLoadMore,
    ...rest
  } = props;
  const online = useAppSelector(state => state.network.online);
  // Memoized so that the array, and with it the keys below, stays the same until the data changes;
  // null becomes an empty array.
  const rows = useMemo(() => (List.isList(data) ? data.toArray() : (data ?? [])), [data]);
  const keyOf = useMemo(() => distinctKeys(rows, keyExtractor), [rows, keyExtractor]);
  const footer = () => {
    // The button wins over the spinner and gets `loading` itself. An undefined isLastPage counts
    // as more to come.
    if (enableManualLoad && loaded && !isLastPage)
      return <LoadMoreButton t={t} onPress={onManualLoadMore} loading={loading} />;
    return loading ? <ListSpinner /> : null;
  };
  // Before the first answer an empty list stays blank, unless the device is offline and no answer
  // can be expected.
  const isEmptyShown = emptyText && (loaded || !online);
  // Props after `rest` can't be overridden by a caller, while those of rowWindow can.
  return (
    <Animated.FlatList<T>
      {...rowWindow}
      {...rest}
      ref={innerRef}
      data={rows}
      keyExtractor={keyOf}
      renderScrollComponent={makeScrollViewRefreshFromProps}
      showsVerticalScrollIndicator={false}
      ListFooterComponent={footer()}
      ListEmptyComponent={
        isEmptyShown ? <EmptyList global={global} emptyText={emptyText} online={online} /> : null
      }
    />
  );
}
