/*
 * Holds what the member chose, an order and a selection for each kind, and hands it to the `List`
 * component it is given. The state lives in `TutorFilter` and leaves it three ways: as props for
 * the list, through a context for the bar of chips, and through `useSheet` for the app's shared
 * bottom sheet. A tick in the sheet calls a setter from here, the new state renders the list
 * again, and the effect hands the sheet fresh content. The site's settings decide whether sorting
 * and narrowing are offered at all.
 */
import { useIsFocused, useNavigation } from '@react-navigation/native';
import { type ComponentType, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import type { ListScreenProps } from '@/kits/lists/types';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { type FilterView, useFilterBottomSheet } from '@/ui/filters/FilterSheetHost';
import { SubFilterList } from '@/ui/filters/SubFilterList';
import type { ActiveSubFilters } from '@/ui/filters/subFilters';
import { BottomSheetHeader } from '@/ui/sheets/BottomSheetHeader';

import type { CourseSubFilters } from '../data/courseActions';
import { type CourseOrder, filters } from '../data/courseLists';
import { getTutorSettings, isTutorFeaturedEnabled, TUTOR_FEATURES } from '../data/tutorSelectors';
import { CourseFilterContext, noSelections, type Selections } from './courseFilter';
import { useCoursesLabel } from './labels';
import { TutorFilterHeader } from './TutorFilterHeader';
import { isSelectionKind, TutorSubFilterList } from './TutorSubFilterList';

/** What the list below the bar gets besides everything that its screen was given. */
export interface FilteredCoursesProps extends ListScreenProps {
  /**
   * One of the values in `filters`; the first of them until the member picks another.
   */
  order: CourseOrder;
  narrowedTo: CourseSubFilters;
  /**
   * Derived from the same selections as `narrowedTo`, with the chosen values of a kind joined to
   * one text.
   */
  activeSubFilters: ActiveSubFilters; // a change of them asks the site anew
  filterType: string;
  filters: readonly string[];
  hideFilters: boolean;
  renderFilter(): React.ReactNode;
}

/**
 * State and setters travel together, so that the sheet can both show the current choice and change
 * it.
 */
interface Choice {
  order: CourseOrder;
  setOrder(order: CourseOrder): void;
  selections: Selections;
  setSelections(selections: Selections): void;
}

/**
 * The view's name picks the body: a kind of selection gets check boxes, and any other view, such
 * as "mainFilter", gets the list of orders.
 */
function SheetContent({ view, ...choice }: Choice & { view: FilterView }) {
  const { global, colors } = useTheme();
  const label = useCoursesLabel();
  const bottom = correctBottomSafeArea(useSafeAreaInsets().bottom);
  // Only the label is translated. The value stays as it is in `filters`, which is why the cast to
  // `CourseOrder` below holds.
  const options = filters.map(value => ({ value, label: t(`courses:${value}`, { label }) }));
  return (
    <View style={{ backgroundColor: colors.filterBottomSheetBg }}>
      <View style={[global.panelInner, styles.panel, { paddingBottom: bottom }]}>
        {isSelectionKind(view) ? (
          <View style={[global.roundBox, styles.box]}>
            <TutorSubFilterList kind={view} selections={choice.selections} onChange={choice.setSelections} />
          </View>
        ) : (
          <SubFilterList
            selectValue
            filters={options}
            selectedFilter={choice.order}
            filterClickCallBack={value => choice.setOrder(value as CourseOrder)}
          />
        )}
      </View>
    </View>
  );
}

/**
 * Uses the same test as the content, so title and body speak of the same view.
 */
function SheetHeader({ view, onClose }: { view: FilterView; onClose(): void }) {
  const { global, colors } = useTheme();
  return (
    <BottomSheetHeader
      title={t(isSelectionKind(view) ? `subFilter:${view}` : 'courses:orderBy')}
      global={global}
      colors={colors}
      containerStyle={styles.header}
      onClose={onClose}
    />
  );
}

/** The app has one filter sheet: it belongs to the screen that has the focus. */
function useSheet(choice: Choice) {
  const { order, selections } = choice;
  const { setFilterProps, closeFilter } = useFilterBottomSheet();
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  // A sheet left open elsewhere must not stay over this screen when it gains the focus.
  // `addListener` returns the function that unsubscribes, and the effect passes it on as its
  // cleanup.
  useEffect(() => navigation.addListener('focus', () => closeFilter()), [navigation, closeFilter]);
  useEffect(() => {
    // A screen in the background would otherwise replace the content that the focused one has set.
    // Since `isFocused` is a dependency, the content is set again when the focus returns.
    if (!isFocused) return;
    // These functions close over `choice` as it is now. Without `order` and `selections` among the
    // dependencies the sheet would go on showing old ticks, and a further tick would start from an
    // old selection.
    setFilterProps?.({
      renderContent: view => <SheetContent {...choice} view={view} />,
      renderHeader: (view, close) => <SheetHeader view={view} onClose={close} />,
    });
    // oxlint-disable-next-line react/exhaustive-deps -- The setters stay the same.
  }, [isFocused, order, selections, setFilterProps]);
}

interface Props extends ListScreenProps {
  categoryId?: Id; // chosen from the start
  hideFilters?: boolean;
  List: ComponentType<FilteredCoursesProps>;
}

/**
 * Made once, outside the component: a new object at each render would change `supportedFilters`
 * and so defeat the memo around the context.
 */
const noFilters = {};
/**
 * Takes no props, so the function stays the same between renders; the bar reads what changes from
 * the context.
 */
const renderFilter = () => <TutorFilterHeader />;

/** Courses under a bar that orders and narrows them, as far as the site wants it. */
export function TutorFilter({ List, categoryId, hideFilters = false, ...props }: Props) {
  const settings = useAppSelector(getTutorSettings);
  const [order, setOrder] = useState<CourseOrder>(filters[0]);
  // The initialiser runs at the first render only, so a later change of `categoryId` doesn't touch
  // the selection. The id is kept as text, 12 as "12", because the check boxes compare texts.
  const [selections, setSelections] = useState<Selections>(() =>
    categoryId ? { ...noSelections, category: [String(categoryId)] } : noSelections,
  );
  useSheet({ order, setOrder, selections, setSelections });

  const showSort = settings.course_archive_filter_sorting === 'on';
  const hasFilters = isTutorFeaturedEnabled(settings, TUTOR_FEATURES.SHOW_COURSE_FILTER);
  // Without the feature, or without a list from the settings, the shared empty object stands in,
  // and later `in` and `Object.keys` work without a check for null.
  const supportedFilters: object = (hasFilters && settings.supported_course_filters) || noFilters;
  const context = useMemo(() => ({ order, showSort, supportedFilters }), [order, showSort, supportedFilters]);
  // Each kind keeps an entry, even with nothing chosen. Categories "12" and "7" become `{
  // category: { value: '12,7' } }`, next to the entries of the other kinds.
  const activeSubFilters = useMemo(
    () =>
      Object.fromEntries(
        Object.entries(selections).map(([kind, chosen]) => [kind, { value: chosen.join() }]),
      ),
    [selections],
  );
  // The list's own props come after the spread and win over equal names in it. The bar is hidden
  // when the caller asks for it, or when there is neither sorting nor a supported filter.
  return (
    <CourseFilterContext value={context}>
      <List
        {...props}
        order={order}
        narrowedTo={selections}
        activeSubFilters={activeSubFilters}
        filterType="courses"
        filters={filters}
        hideFilters={hideFilters || (!showSort && Object.keys(supportedFilters).length === 0)}
        showSearch={'search' in supportedFilters}
        renderFilter={renderFilter}
      />
    </CourseFilterContext>
  );
}

const styles = StyleSheet.create({
  header: { justifyContent: 'space-between' },
  panel: { paddingTop: 16 },
  box: { padding: 0, paddingHorizontal: 16, paddingVertical: 4 },
});
