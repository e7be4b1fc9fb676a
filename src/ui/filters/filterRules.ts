import { isTextKey, t } from '@/config/languages/i18n';

import {
  type DirectoryDetails,
  hasValue,
  labelOf,
  type SubFilterDefinitions,
  type SubFilterOption,
} from './subFilters';

interface CourseLabels {
  course: string;
  courses: string;
}

const noTabs: Readonly<Record<string, never>> = {};

/** Those that the site offers, too, in its order. */
const offeredFilters = (filters: readonly string[], details?: DirectoryDetails): readonly string[] =>
  details?.filters ? Object.keys(details.filters).filter(value => filters.includes(value)) : filters;

export const isMainFilterDisabled = (filters: readonly string[], details?: DirectoryDetails): boolean =>
  offeredFilters(filters, details).length < 2;

export const hasSubFilters = (subfilters?: SubFilterDefinitions): boolean =>
  Object.keys(subfilters ?? noTabs).length > 0;

/** A row of the main filters, a row of the only other choice, or chips that open a sheet. */
export function barKind(options: {
  isMainDisabled: boolean;
  subFilterCount: number;
  disableInlineFilter?: boolean;
}): 'mainRow' | 'optionRow' | 'chips' {
  if (options.disableInlineFilter) return 'chips';
  if (options.subFilterCount === 0) return 'mainRow';
  return options.isMainDisabled && options.subFilterCount === 1 ? 'optionRow' : 'chips';
}

/** A tab that only the site knows keeps the site's title. */
export function mainFilterText(
  filterType: string,
  value: string,
  { courses }: CourseLabels,
  details?: DirectoryDetails,
): string {
  const key = `${filterType}:${value}`;
  const title = details?.filters?.[value]?.title;
  return isTextKey(key) ? t(key, { courses, label: courses }) : title || value;
}

/** As the inline row shows it, where the site's own title goes before ours. */
export const getFilterLabel = (
  value: string,
  options: {
    filterType: string;
    labels: CourseLabels;
    filterLabels?: Readonly<Record<string, string>>;
    details?: DirectoryDetails;
  },
): string =>
  options.filterLabels?.[value] ||
  options.details?.filters?.[value]?.title ||
  mainFilterText(options.filterType, value, options.labels);

export const mainFilterOptions = (
  filters: readonly string[],
  details: DirectoryDetails | undefined,
  textOf: (value: string) => string,
): SubFilterOption[] => offeredFilters(filters, details).map(value => ({ value, label: textOf(value) }));

export const viewText = (filterType: string, { course, courses }: CourseLabels): string => {
  const key = `${filterType}:viewText`;
  const values = filterType === 'courses' ? { courses } : { label: course.toLowerCase() };
  return t(isTextKey(key) ? key : 'subFilter:title', values);
};

export const subFilterText = (key: string): string => t([`subFilter:${key}`, 'subFilter:title']);

/** What is chosen, or the kind of choice while nothing special is. */
export function chipLabel(
  key: string,
  options: readonly SubFilterOption[],
  active?: SubFilterOption,
): string {
  if (!active || active.isDefault || options.some(option => option.forceToShow)) return subFilterText(key);
  const offered = options.find(({ value }) => value === active.value);
  // The app's own first choice may be none of the site's, and the sheet names it as the site does.
  return !offered && !active.label && options.length > 0 ? subFilterText(key) : labelOf(offered ?? active);
}

export const isChipActive = (options: {
  key: string;
  view?: string | null;
  active?: SubFilterOption;
  isHeld?: boolean; // highlighted as long as something is chosen
}): boolean => (options.isHeld ? hasValue(options.active?.value) : options.view === options.key);
