/*
 * Turns a page number, an order, a search term and the chosen filters into the query string for a
 * request for courses.
 */
import { withQuery } from '@/api/query';

import type { CourseSubFilters } from './courseActions';

export const coursesPerPage = 10;

interface Asked {
  page: number;
  order?: string;
  searchTerm?: string;
  subfilters?: CourseSubFilters | null;
}

const narrowings = ['type', 'category', 'tag', 'level', 'price'] as const;

/** What a page of courses is asked with; a selection without entries isn't sent. */
export function courseQuery({ page, order, searchTerm, subfilters }: Asked): string {
  const selections = narrowings.flatMap(name => {
    // Missing filters count as empty. With only level ['beginner'] chosen, the one entry is
    // 'tutor-course-filter-level[]'.
    const values = subfilters?.[name] ?? [];
    return values.length > 0 ? [[`tutor-course-filter-${name}[]`, values]] : [];
  });
  const query = { page, per_page: coursesPerPage, course_order: order, search: searchTerm };
  // No address is given to withQuery, so slice(1) cuts off the leading separator.
  return withQuery('', { ...query, ...Object.fromEntries(selections) }).slice(1);
}
