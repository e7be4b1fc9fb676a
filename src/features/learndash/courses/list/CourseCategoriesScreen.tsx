/*
 * Lists course categories, each as a widget with its courses, under a filter bar. Filter receives
 * CategoriesList as its default renderer, which reads the categories of the current filter from
 * the store and hands ListPure a function that dispatches the request for them. A tapped course
 * opens directly, while "see all" leads to CoursesCategorySingleScreen with the id and title of
 * the category.
 */
import { useCallback } from 'react';
import type { ListRenderItemInfo } from 'react-native';

import { titleTrim } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { FadingCourseItem } from '@/kits/blocks/widgets/placeholders';
import { CoursesWidget } from '@/kits/courses/cards/CoursesWidget';
import { useLearnDashLabels } from '@/kits/courses/labels';
import { useCourseOpener } from '@/kits/courses/useCourseOpener';
import { useNoCourses } from '@/kits/courses/useNoCourses';
import type { ListScreenProps } from '@/kits/lists/types';
import { useListGetters } from '@/kits/lists/useListGetters';
import { navigateAction } from '@/navigation/navigateAction';
import type { CourseCategoryRecord } from '@/records/learndash';
import type { MenuItemRecord } from '@/records/settings';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getListState } from '@/store/listState';
import { useTheme } from '@/store/useTheme';
import { IntercomButton } from '@/ui/buttons/IntercomButton';
import { Filter } from '@/ui/filters/Filter';
import { ListPure } from '@/ui/lists/ListPure';
import type { FetchRequest } from '@/ui/lists/listUtils';
import { waitingDelay } from '@/ui/lists/WaitingRows';

import { requestCourseCategories } from '../data/courseActions';
import { getCourseCategories, getCourseCategoriesSubFilters } from '../data/courseSelectors';
import { useCourseFilters } from './CourseListScreens';

/** Each with its first courses. */
function CategoriesList(props: ListScreenProps & { filter: string }) {
  const { filter, navigation } = props;
  const { global, colors } = useTheme();
  const dispatch = useAppDispatch();
  const data = useAppSelector(state => getCourseCategories(state, filter));
  const getters = useListGetters(filter, state => getListState(state, 'courseCategories'));
  const emptyText = useNoCourses();
  const open = useCourseOpener(navigation);
  // Memoized on dispatch, which the store keeps the same, so ListPure gets one function over all
  // renders. The filter arrives as an argument and need not be a dependency.
  const fetchRequest = useCallback<FetchRequest>(
    (of, subfilters, refresh, term) => dispatch(requestCourseCategories(of, subfilters, refresh, term)),
    [dispatch],
  );
  // Made anew on each render because it closes over data.length: with five categories index 4 is
  // the last item, and after three more arrive it has to be index 7.
  const renderItem = ({ item, index }: ListRenderItemInfo<CourseCategoryRecord>) => {
    const title = titleTrim(item.name);
    // The trimmed title travels with the id, so the next screen can show its heading without
    // looking up the category.
    const params = { title, categoryId: item.id };
    return (
      <HookComponent
        Custom={getExternalCodeSetup().appPagesHooksApi.CoursesWidgetComponent}
        Default={CoursesWidget}
        coursesIds={item.courses}
        category={item}
        icon={item.icon?.large}
        title={title}
        bgColor={colors.bodyFrontBg}
        onCourseClick={({ id }) => open(id)}
        onCourseSeeAllClick={() =>
          navigation.dispatch(navigateAction({ name: 'CoursesCategorySingleScreen', params }))
        }
        index={index}
        lastItem={index === data.length - 1}
        t={t}
        navigation={navigation}
      />
    );
  };
  // Both placeholders share these props, the delay of the other waiting rows among them, so they
  // appear together.
  const look = { global, colors, delay: waitingDelay, title: '', count: 2 };
  const waiting = (
    <>
      <FadingCourseItem {...look} />
      <FadingCourseItem {...look} />
    </>
  );
  // Order matters: the getters override equal names in props, and data and fetchRequest override
  // both. The same holds in getListProps, where the row, placeholder and empty text replace what
  // the list brought along.
  return (
    <ListPure
      {...props}
      {...getters}
      data={data}
      fetchRequest={fetchRequest}
      hasIntercomButton
      getListProps={list => ({ ...list, renderItem, waiting, emptyText })}
    />
  );
}

interface Props extends ListScreenProps {
  route: ListScreenProps['route'] & { params?: { item?: Partial<MenuItemRecord> } };
}

/**
 * useCourseFilters is a hook even though it is called within the JSX, so it must run on every
 * render and cannot move behind a condition. An empty menu label gives way to the site's own word
 * for courses.
 */
export function CourseCategoriesScreen(props: Props) {
  const { labels } = useLearnDashLabels();
  return (
    <>
      <Filter
        {...props}
        screenTitle={props.route.params?.item?.label || labels.courses}
        filterType="courseCategories"
        filters={useCourseFilters()}
        subfilters={getCourseCategoriesSubFilters()}
        defaultRenderer={CategoriesList}
      />
      <IntercomButton />
    </>
  );
}
