/*
 * Gathers the points where lists and widgets of courses can be changed: the query of a request,
 * the choices of order, the view model and the drawn parts. Functions work on data, slots hold
 * components. Only the widget's row has a setter here; the other entries come without one.
 */
import type { CourseOptions, CourseViewModel } from '@/features/learndash/courses/courseViewModel';
import type { CourseRecord } from '@/records/learndash';

import { filter, hookApi, type Query, requestFilter, slot, step } from '../define';

/** Keys of the orders to choose from, or several such lists. */
type Orders = readonly string[] | readonly { key: string; values: readonly string[] }[];
/**
 * Gets the finished view model first and the course record second, for fields that the view model
 * lacks. `navigation` is optional, so test for it before use.
 */
type ViewModelFilter = (
  viewModel: CourseViewModel,
  course: CourseRecord,
  options: CourseOptions,
  navigation?: object,
) => CourseViewModel;

/** Lists and widgets of courses. */
export const createCoursesHooksApi = () =>
  hookApi(
    {
      courseViewModelFilter: filter<ViewModelFilter>(),
      /** The list sets its order and filters afterwards. */
      fetchParamsFilter: requestFilter<(query: Query) => Query>(),
      fetchCategoriesParamsFilter: requestFilter<(query: Query) => Query>(),
      // Read once.
      subFiltersFilter: filter<(orders: readonly string[]) => Orders>(),
      categoriesSubFiltersFilter: filter<(orders: readonly string[]) => readonly string[]>(),
      /** Choices in place of all others. */
      customCoursesSubfilter: step<() => object | undefined>(),

      CourseTitleComponent: slot<'styles title'>(),
      CourseAuthorComponent: slot<'global colors userId hideAuthor user?'>(),
      CourseDateComponent: slot<'showDate styles date'>(),
    },
    {
      WidgetItemCourseComponent: slot<
        | 'viewModel global colors textColor inList wStyles'
        | 'showDownloadIcon? locale? online? labels? iconContainerStyle? t? isLoggedIn?'
      >(),
    },
    api => ({
      // Keeps one component: a second call replaces the first. The arrow also returns the
      // component it stored.
      setWidgetItemCourseComponent: (component: typeof api.WidgetItemCourseComponent) =>
        (api.WidgetItemCourseComponent = component),
    }),
  );
