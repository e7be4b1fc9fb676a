/*
 * Turns route params into the blog's filter screen. A filter or category chosen beforehand is read
 * once into a starting subfilter, laid over the unfiltered defaults; Filter gets it along with the
 * choices from the store and has BlogList as its renderer. Categories for the sheet come from
 * their own paged list, and loading more of them dispatches a request whose result returns through
 * the same selector. BlogScreen keys News by the filter param, so a changed filter remounts it.
 */
import { useMemo, useState } from 'react';

import type { Id } from '@/common/records';
import { getExternalCodeSetup } from '@/hooks/registry';
import { blogCategoriesRequested } from '@/kits/blog/postActions';
import type { ListScreenProps } from '@/kits/lists/types';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getInitialSubFiltersLabelForCategories } from '@/ui/filters/categories';
import { Filter } from '@/ui/filters/Filter';
import type { ActiveSubFilters } from '@/ui/filters/subFilters';

import { filters, slotOf } from '../posts/blogSlice';
import { getBlogCategoriesListState } from '../posts/categoryList';
import { getBlogSubFilters, unfiltered } from '../posts/postSelectors';
import { BlogList } from './BlogList';

interface Params {
  categories?: Id | readonly number[];
  categoriesList?: readonly string[] | Readonly<Record<string, string>>; // their names
  relatedPostId?: string;
  filter?: ActiveSubFilters;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    BlogScreen: Omit<Params, 'filter'>;
    HomeBlogScreen: Omit<Params, 'filter'>;
  }
}

/** What links and other screens have chosen beforehand. */
export function initialSubFilterOf({
  filter,
  categories,
  categoriesList,
}: Params): ActiveSubFilters | undefined {
  if (filter) return filter;
  // Categories without their names give no filter, since the label is made from the names. An
  // empty string counts as no category.
  if (categories === undefined || categories === '' || !categoriesList) return undefined;
  // An array of names becomes a record by position, ['A', 'B'] giving { 0: 'A', 1: 'B' }, so both
  // accepted shapes reach the label function alike.
  const label =
    getInitialSubFiltersLabelForCategories(Object.fromEntries(Object.entries(categoriesList))) ?? '';
  // A number stays a number; a list is joined by String, so [3, 7] becomes '3,7'.
  return { categories: { value: typeof categories === 'number' ? categories : String(categories), label } };
}

function News(props: ListScreenProps) {
  const dispatch = useAppDispatch();
  const params = (props.route.params ?? {}) as Params;
  // The initialiser runs on mount, so a rerender with the same key keeps the first value even if
  // the params object is a new one.
  const [initialSubFilter] = useState(() => {
    const chosen = initialSubFilterOf(params);
    return chosen && { ...unfiltered, ...chosen };
  });
  const categoryList = useAppSelector(getBlogCategoriesListState);
  const filterListPropsMap = useMemo(() => ({ categories: categoryList }), [categoryList]);
  const loadMoreMap = useMemo(
    () => ({ categories: (isRefresh: boolean) => void dispatch(blogCategoriesRequested(isRefresh)) }),
    [dispatch],
  );
  return (
    <Filter
      {...props}
      screenTitle="blog:title"
      showSearch={getExternalCodeSetup().blogApi.showSearch}
      relatedPostId={slotOf(params.relatedPostId)}
      filterType="blog"
      filters={filters}
      subfilters={useAppSelector(getBlogSubFilters)}
      initialSubFilter={initialSubFilter}
      filterListPropsMap={filterListPropsMap}
      loadMoreMap={loadMoreMap}
      disableInlineFilter
      hideFilterModalOnSelectionChange
      keepSubFilterHighlightedOnSelection
      dismissKeyboardOnFilterModalOpen
      disableCardModalBG
      bottomSheetCallbackEnabled
      defaultRenderer={BlogList}
    />
  );
}

/** The news of the site, to search and to filter by category and year. A link to another category begins anew. */
export const BlogScreen = (props: ListScreenProps) => (
  <News key={JSON.stringify((props.route.params as Params | undefined)?.filter)} {...props} />
);
