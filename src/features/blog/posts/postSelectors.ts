import { List } from 'immutable';
import { createSelector } from 'reselect';

import { decodeHtmlEntities } from '@/common/text';
import { getExternalCodeSetup } from '@/hooks/registry';
import { getBlogCache } from '@/kits/blog/blogCache';
import { keptBy } from '@/kits/lists/keptBy';
import type { PostRecord } from '@/records/blog';
import { entitiesFromCache } from '@/store/reducerHelpers';
import type { RootState } from '@/store/state';
import {
  removeEmptySubFilters,
  type SubFilterDefinitions,
  type SubFilterOption,
} from '@/ui/filters/subFilters';

import { initialDetails } from './blogSlice';

const noIds = List<number>();
const postsOf = keptBy(entitiesFromCache<PostRecord>);

/** The known posts of a slot: of the list, or of what it showed before a search. */
export function getBlogs(state: RootState, list: 'all' | 'searchBackup', slot: string): PostRecord[] {
  const ids = state.blog[list].ids.get(slot, noIds);
  return postsOf(`${list} ${slot}`, ids, getBlogCache(state));
}

export const getBlogDetails = ({ blog }: RootState) => blog.details ?? initialDetails;
export const getCategories = (state: RootState) => getBlogDetails(state).subfilters?.blogCategories;

/** Years with posts, the latest first. */
export const getBlogYears = createSelector(
  [(state: RootState) => getBlogDetails(state).subfilters?.blogCreationTimes],
  archives =>
    archives ? [...new Set(archives.map(({ year }) => Number(year)))].sort((a, b) => b - a) : null,
);

/** The choices that leave nothing out. */
export const unfiltered = {
  categories: { value: '', translatedLabel: 'subFilter:all_blog_categories' },
  year: { value: '', translatedLabel: 'subFilter:all_years' },
} as const;

/** What the editor files posts under that nobody has sorted. */
const unsorted = 1;

export const getBlogSubFilters = createSelector([getCategories, getBlogYears], (categories, years) => {
  const byCategory: SubFilterOption[] = Array.isArray(categories)
    ? [
        unfiltered.categories,
        ...categories
          .filter(({ id }) => id !== unsorted)
          .map(({ id, name }) => ({ value: id, label: decodeHtmlEntities(name) })),
      ]
    : [];
  const byYear: SubFilterOption[] = years
    ? [unfiltered.year, ...years.map(year => ({ value: String(year), label: String(year) }))]
    : [];
  const choices = removeEmptySubFilters({ categories: byCategory, year: byYear });
  return getExternalCodeSetup().blogApi.subFilterProps(choices) as SubFilterDefinitions;
});
