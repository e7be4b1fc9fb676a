/*
 * Draws options as a list of rows and turns a tap into the next choice for the parent. Most lists
 * hold one value, while the categories list holds several ids in one comma-joined value, which
 * pickCategory works out from the earlier choice. Where the options come in pages, OptionPages
 * sits below the rows and asks for one page after another, steered by the loading state that the
 * parent passes in.
 */
import { useEffect, useRef } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useEffectEvent } from '@/platform/useEffectEvent';
import type { LoadingState } from '@/store/listState';
import { useTheme } from '@/store/useTheme';

import { idsOf, pickCategory } from './categories';
import { FilterItem } from './FilterItem';
import { CATEGORIES_KEY, hasValue, labelOf, type SubFilterOption } from './subFilters';

/** How far a list of options has come that loads page by page. */
export interface OptionListState {
  loadingState: LoadingState;
  isLastPage: boolean;
  lastLoadedPage: number;
  error: unknown;
}

interface Paging {
  loadMore?: (isRefresh: boolean) => void;
  filterListProps?: OptionListState;
}

/**
 * The flag settles what the callback gets: the bare value or the whole option. For categories that
 * value is the joined one, such as '5,7', not the tapped id.
 */
type Callback =
  | { selectValue: true; filterClickCallBack: (value: SubFilterOption['value']) => void }
  | { selectValue?: false; filterClickCallBack: (option: SubFilterOption) => void };

type Props = {
  filters: readonly SubFilterOption[];
  filterName?: string;
  selectedFilter?: SubFilterOption['value'];
  style?: StyleProp<ViewStyle>;
  isListHasLoadMoreOptions?: boolean;
} & Paging &
  Callback;

/** Fetches all pages in turn while it is shown; one that fails is the last. */
export function OptionPages({ loadMore, filterListProps: list }: Required<Paging>) {
  const { colors } = useTheme();
  // Kept out of the dependency lists below, so a new loadMore function doesn't start again from
  // the first page.
  const load = useEffectEvent(loadMore);
  useEffect(() => {
    load(true);
  }, []);
  const isLoading = list.loadingState !== 'idle';
  // A page count of 0 means that the first page is still to come, which the effect above has asked
  // for.
  const isNextWanted = !isLoading && !list.isLastPage && !list.error && list.lastLoadedPage > 0;
  // A list that already has pages wants its next one at mount. Without this flag the refresh and
  // the next page would be requested together.
  const isFirst = useRef(true); // when the first page is asked for already
  // The page number is a dependency as well, because isNextWanted may stay true from one page to
  // the next.
  useEffect(() => {
    if (isNextWanted && !isFirst.current) load(false);
    isFirst.current = false;
  }, [isNextWanted, list.lastLoadedPage]);
  return isLoading ? (
    <ActivityIndicator size="small" color={colors.primaryColor} style={styles.loading} />
  ) : null;
}

/** Options below each other. Of categories several may be chosen. */
export function SubFilterList(props: Props) {
  const { filters, filterName, selectedFilter, style, loadMore, filterListProps } = props;
  const { global } = useTheme();
  const isCategories = filterName === CATEGORIES_KEY;
  const ids = isCategories ? idsOf(selectedFilter) : [];
  const isSelected = ({ value }: SubFilterOption) => {
    if (!isCategories) return value === selectedFilter;
    // Ids are compared as text, so the option value 5 matches the '5' in '5,7'. The option without
    // a value stands for no restriction and is marked while no id is chosen.
    return hasValue(value) ? ids.includes(String(value)) : ids.length === 0;
  };
  // Of two quick taps the second comes before the first one's choice has been drawn.
  const chosen = useRef(selectedFilter);
  useEffect(() => {
    chosen.current = selectedFilter;
  }, [selectedFilter]);
  const pick = (option: SubFilterOption) => {
    const picked = isCategories ? pickCategory(chosen.current, option, filters) : option;
    // Tapping the only chosen category, or the option without a value when no id is chosen,
    // changes nothing and isn't reported.
    if (!picked) return;
    // Noted at once for the next tap: from '5', quick taps on 7 and 9 give '5,7' and then '5,7,9'.
    // Working from the prop, the second would give '5,9' and lose 7.
    chosen.current = picked.value;
    if (props.selectValue) props.filterClickCallBack(picked.value);
    else props.filterClickCallBack(picked);
  };
  return (
    <View role={isCategories ? 'group' : 'radiogroup'} style={[global.roundBox, styles.box, style]}>
      {filters.map((option, index) => (
        <FilterItem
          key={index}
          index={index}
          style={global.filterListItem}
          icon={option.icon}
          note={option.note}
          text={labelOf(option)}
          isSelected={isSelected(option)}
          isMultiple={isCategories}
          onPress={() => pick(option)}
        />
      ))}
      {props.isListHasLoadMoreOptions && loadMore && filterListProps ? (
        <OptionPages loadMore={loadMore} filterListProps={filterListProps} />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { padding: 0, paddingHorizontal: 16, paddingVertical: 4 },
  loading: { paddingVertical: 20, alignSelf: 'center' },
});
