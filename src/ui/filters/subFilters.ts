import { findOrderingParams } from '@/api/ordering';
import { inWords } from '@/config/languages/i18n';
import type { GroupTypeRecord } from '@/records/groups';
import type { MemberTypeRecord } from '@/records/members';

import type { GlyphName } from '../icons/glyphs/names';
import type { IconRecord } from '../icons/Icon';

/** One choice within a filter. */
export interface SubFilterOption {
  value?: string | number; // '' and none: no restriction
  label?: string;
  translatedLabel?: string; // key of the text where there is no label
  isDefault?: boolean;
  isInitialValue?: boolean;
  forceToShow?: boolean; // the filter's chip never shows what is chosen
  leftIcon?: GlyphName; // glyph on the chip
  icon?: IconRecord; // before the option's row
  note?: string; // after it
}

/** What there is to choose from, in the order in which it is shown. */
export type SubFilterDefinitions = Readonly<Record<string, readonly SubFilterOption[]>>;
/** What is chosen; a key without an option restricts nothing. */
export type ActiveSubFilters = Readonly<Record<string, SubFilterOption | undefined>>;

/** A tab of a directory, as the site lists them. */
export interface DirectoryTab {
  title?: string;
  count?: number | string;
  slug?: string;
  leftIcon?: GlyphName;
  rightIcon?: GlyphName;
}

export interface DirectoryDetails {
  filters?: Readonly<Record<string, DirectoryTab>>;
  subfilters?: Readonly<Record<string, string>>;
  loaded?: boolean;
}

export const CATEGORIES_KEY = 'categories';

type Value = SubFilterOption['value'] | null;
export const hasValue = (value: Value): boolean => value !== '' && value !== undefined && value !== null;

export const labelOf = ({ label, translatedLabel }: SubFilterOption): string =>
  label || inWords(translatedLabel ?? '');

export const mapDefaultSubFilters = (values: readonly string[], namespace: string): SubFilterOption[] =>
  values.map(value =>
    value === 'default' ? { isDefault: true } : { value, translatedLabel: `${namespace}:${value}` },
  );

/** For customers' code. */
export const subFiltersFromDetailFilters = (details?: DirectoryDetails | null): SubFilterOption[] =>
  Object.entries(details?.filters ?? {}).map(([value, { title }]) => ({ value, label: title }));

export const subFiltersFromDetailSubFilters = (details?: DirectoryDetails | null): SubFilterOption[] =>
  Object.entries(details?.subfilters ?? {}).map(([value, label]) => ({ value, label }));

export const removeEmptySubFilters = (definitions: SubFilterDefinitions): SubFilterDefinitions =>
  Object.fromEntries(Object.entries(definitions).filter(([, options]) => options.length > 0));

export function profileTypesToSubFilters(types: unknown): SubFilterOption[] {
  if (!Array.isArray(types)) return [];
  return [
    { value: '', translatedLabel: 'subFilter:all_member_type' },
    ...(types as MemberTypeRecord[]).map(({ name, labels }) => ({
      value: name,
      label: labels?.singular_name,
    })),
  ];
}

export function groupTypesToSubFilters(types: unknown): SubFilterOption[] {
  if (!Array.isArray(types)) return [];
  return [
    { value: '', translatedLabel: 'subFilter:all_group_type' },
    ...(types as GroupTypeRecord[])
      .filter(type => Number(type.enable_filter) !== 0 && !Number(type.enable_remove))
      .map(({ name, labels }) => ({ value: name, label: labels?.name })),
  ];
}

export function activeSubFiltersToRequestParams(active: ActiveSubFilters): Record<string, unknown> {
  const params: Record<string, unknown> = {};
  for (const [key, option] of Object.entries(active)) {
    if (!hasValue(option?.value)) continue;
    if (key === 'orderby') Object.assign(params, findOrderingParams(String(option?.value)));
    else params[key] = option?.value;
  }
  return params;
}

export const getActiveSubFiltersCount = (active?: ActiveSubFilters | null): number | undefined =>
  active ? Object.values(active).filter(option => hasValue(option?.value)).length : undefined;

/** The choices with which a list opens. */
export const getInitialActiveSubFilters = (definitions: SubFilterDefinitions = {}): ActiveSubFilters =>
  Object.fromEntries(
    Object.entries(definitions).map(([key, options]) => [
      key,
      options.find(option => option.isInitialValue) ?? options[0],
    ]),
  );

/** Keys that are new get their first option; what was chosen stays, even where its option has gone. */
export function updateActiveSubFilters(
  active: ActiveSubFilters,
  definitions: SubFilterDefinitions,
): ActiveSubFilters {
  const added = Object.entries(definitions).filter(([key]) => !active[key]);
  if (added.length === 0) return active;
  return { ...active, ...Object.fromEntries(added.map(([key, options]) => [key, options[0]])) };
}

/** Picking what is chosen already takes it back. */
export function pickSubFilter(
  active: ActiveSubFilters,
  key: string,
  option: SubFilterOption,
): ActiveSubFilters {
  const isFilled = hasValue(option.value);
  const isRemoved = isFilled ? active[key]?.value === option.value : key === CATEGORIES_KEY;
  if (!isRemoved) return { ...active, [key]: option };
  const { [key]: _removed, ...others } = active;
  return others;
}
