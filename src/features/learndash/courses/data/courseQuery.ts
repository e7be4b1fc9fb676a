import { removeEmptyValues } from '@/common/records';
import type { Query } from '@/hooks/define';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { SettingsRecord } from '@/records/settings';

type Settings = Partial<SettingsRecord>;

interface ListRequest {
  filter: string;
  subfilters?: Query | null;
}

/** What a list of courses asks for. Only what the member has chosen goes before the newest first. */
export const getCourseParamFactory = ({ filter, subfilters }: ListRequest, params: Query): Query => ({
  ...getExternalCodeSetup().coursesHooksApi.fetchParamsFilter(params),
  orderby: 'date',
  order: 'desc',
  mycourses: filter === 'my-courses' ? 1 : 0,
  ...subfilters,
});

/** What the site leaves out of its lists. */
export const paramsForGetAllCourses = ({ courses }: Settings): Query =>
  removeEmptyValues(
    courses && { order: courses.order, orderby: courses.orderby, exclude: courses.exclude },
    true,
  );

export const paramsForGetCategories = ({ courses, course_categories: categories }: Settings): Query =>
  removeEmptyValues(
    courses &&
      categories && {
        order: categories.order,
        orderby: categories.orderby,
        exclude: categories.exclude,
        courses_exclude: courses.exclude,
      },
    true,
  );
