/*
 * Builds what a filtered list registers with the app's filter sheet: one function that draws the
 * content and one that draws the header. Both receive the view that was opened and a function to
 * close the sheet, and both draw from the config they were created with. Taps in the content go
 * back through the config's setters. The new values appear in the sheet after the list has
 * registered again with a fresh config.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { inWords, t } from '@/config/languages/i18n';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { useTheme } from '@/store/useTheme';

import { BottomSheetHeader } from '../sheets/BottomSheetHeader';
import { mainFilterOptions, mainFilterText, subFilterText, viewText } from './filterRules';
import type { FilterRegistration, FilterView } from './FilterSheetHost';
import { type OptionListState, SubFilterList } from './SubFilterList';
import {
  type ActiveSubFilters,
  CATEGORIES_KEY,
  type DirectoryDetails,
  pickSubFilter,
  type SubFilterDefinitions,
  type SubFilterOption,
} from './subFilters';

interface SheetValues {
  filters: readonly string[];
  filterType?: string;
  subfilters?: SubFilterDefinitions;
  details?: DirectoryDetails;
  activeFilter: string;
  activeSubFilters: ActiveSubFilters;
  setActiveFilter(filter: string): void;
  /**
   * Takes a function of the earlier choices instead of a finished object, so that picks made in
   * quick succession build on each other.
   */
  setActiveSubFilters(change: (before: ActiveSubFilters) => ActiveSubFilters): void;
  labels: { course: string; courses: string };
  /**
   * This map and loadMoreMap use the same keys as subfilters. A list loads page by page only if
   * both have an entry for its key.
   */
  filterListPropsMap?: Readonly<Record<string, OptionListState | undefined>>;
  loadMoreMap?: Readonly<Record<string, ((isRefresh: boolean) => void) | undefined>>;
  hideFilterModalOnSelectionChange?: boolean;
}

export interface FilterConfig extends SheetValues {
  setFilterProps?(registration: FilterRegistration): void;
  detailsRequest?(): void;
  isProfileList?: boolean;
  screenTitle?: string;
  disableCardModalBG?: boolean;
  bottomSheetCallbackEnabled?: boolean;
  dismissKeyboardOnFilterModalOpen?: boolean;
  getFilterHeaderLabel?(view: FilterView, filterType?: string): string;
}

/**
 * True tells the host that a choice closed the sheet; the header's close button passes nothing.
 */
type Close = (isSelection?: boolean) => void;

function Subtitle({ children }: { children: string }) {
  const { global } = useTheme();
  return (
    <View style={[global.panelSubtitleAlt, styles.subtitle]}>
      <Text role="heading" style={global.panelSubtitleText}>
        {children}
      </Text>
    </View>
  );
}

/**
 * The view 'all' shows the main filters and every further list, each under a subtitle.
 * 'mainFilter' shows the main filters alone, and another view shows the list whose key it names,
 * without a subtitle because the header already has the title.
 */
function SheetContent({ view, close, ...values }: SheetValues & { view: FilterView; close: Close }) {
  const { filterType = '', subfilters = {}, activeFilter, activeSubFilters, labels } = values;
  const { global, colors } = useTheme();
  const insets = useSafeAreaInsets();
  const isAll = view === 'all';
  // Holds just the filters that the site offers too, in the site's order. With fewer than two
  // there is nothing to choose, and the block is left out below.
  const mainOptions = mainFilterOptions(values.filters, values.details, value =>
    mainFilterText(filterType, value, labels, values.details),
  );
  const keys = Object.keys(subfilters);
  const shownKeys = isAll ? keys : keys.filter(key => key === view);
  const pick = (key: string) => (option: SubFilterOption) => {
    values.setActiveSubFilters(before => pickSubFilter(before, key, option));
    // Categories keep the sheet open, since several may be picked in one go. Picking a main filter
    // doesn't pass through here and so doesn't close the sheet either.
    if (key !== CATEGORIES_KEY && values.hideFilterModalOnSelectionChange) close(true);
  };
  return (
    <View style={{ backgroundColor: colors.filterBottomSheetBg }}>
      <View
        style={[global.panelInner, styles.panel, { paddingBottom: correctBottomSafeArea(insets.bottom) }]}
      >
        {(isAll || view === 'mainFilter') && mainOptions.length > 1 ? (
          <View style={[global.panelSubtitleAlt, keys.length > 0 && styles.apart]}>
            {isAll ? <Subtitle>{viewText(filterType, labels)}</Subtitle> : null}
            <SubFilterList
              selectValue
              filters={mainOptions}
              selectedFilter={activeFilter}
              filterClickCallBack={value => values.setActiveFilter(String(value))}
            />
          </View>
        ) : null}
        {shownKeys.map((key, at) => {
          // A default option in first place gets no row: of a default, 'a' and 'b' only 'a' and
          // 'b' are listed, while a list that starts with an ordinary option is shown whole. A
          // missing or empty list gives no rows.
          const [first, ...others] = subfilters[key] ?? [];
          const loadMore = values.loadMoreMap?.[key];
          const filterListProps = values.filterListPropsMap?.[key];
          return (
            <View key={key} style={at < shownKeys.length - 1 && styles.apart}>
              {isAll ? (
                <Subtitle>{key === 'topic_id' ? t('profile:filterTopics') : subFilterText(key)}</Subtitle>
              ) : null}
              <SubFilterList
                filters={first && !first.isDefault ? [first, ...others] : others}
                filterName={key}
                selectedFilter={activeSubFilters[key]?.value}
                filterClickCallBack={pick(key)}
                loadMore={loadMore}
                filterListProps={filterListProps}
                isListHasLoadMoreOptions={Boolean(loadMore && filterListProps)}
              />
            </View>
          );
        })}
      </View>
    </View>
  );
}

/**
 * The caller's own function goes before all the rest and gets the filter type as it was
 * configured, possibly undefined. Otherwise the title follows the view, and an empty view gives an
 * empty title.
 */
function titleOf(view: FilterView, config: FilterConfig): string {
  const { filterType = '', labels, getFilterHeaderLabel, screenTitle } = config;
  if (getFilterHeaderLabel) return getFilterHeaderLabel(view, config.filterType);
  // Trimmed because the screen title may be missing, which can leave a space at the edge of the
  // translated text.
  if (view === 'all')
    return t('common:filterText', {
      filterType: filterType === 'courses' ? labels.courses : inWords(screenTitle ?? ''),
    }).trim();
  if (view === 'mainFilter') return viewText(filterType, labels);
  return view ? subFilterText(view) : '';
}

function SheetHeader({ title, close }: { title: string; close: Close }) {
  const { global, colors } = useTheme();
  return (
    <BottomSheetHeader
      global={global}
      colors={colors}
      title={title}
      containerStyle={styles.header}
      onClose={() => close()}
    />
  );
}

/** What a filtered list hands to the app's filter sheet, and what it does when it appears. */
export function getFilterUtils(config: FilterConfig) {
  return {
    initialiseBottomSheet() {
      // The functions below hold on to this config, so whoever changes a value must call this
      // again, or the sheet goes on drawing the old one.
      config.setFilterProps?.({
        renderContent: (view, close) => <SheetContent {...config} view={view} close={close} />,
        renderHeader: (view, close) => <SheetHeader title={titleOf(view, config)} close={close} />,
        bottomSheetCallbackEnabled: config.bottomSheetCallbackEnabled,
        dismissKeyboardOnFilterModalOpen: config.dismissKeyboardOnFilterModalOpen,
        disableCardModalBG: config.disableCardModalBG,
      });
    },
    onFilterMount() {
      // Profile lists don't request the site's description of filters and orders.
      if (!config.isProfileList) config.detailsRequest?.();
    },
  };
}

const styles = StyleSheet.create({
  header: { justifyContent: 'space-between' },
  panel: { paddingTop: 16 },
  subtitle: { marginBottom: 10 },
  apart: { marginBottom: 22 },
});
