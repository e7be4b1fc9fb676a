import { t } from '@/config/languages/i18n';

import { CATEGORIES_KEY, hasValue, type SubFilterOption } from './subFilters';

type Value = SubFilterOption['value'];

/** Several categories may be chosen at once: their ids, joined by commas. */
export const idsOf = (value: Value): string[] =>
  String(value ?? '')
    .split(',')
    .filter(Boolean);

export const removeExtraComma = (text: string): string =>
  text.replace(/,+/g, ',').replace(/^,/, '').replace(/,$/, '');

/** The chosen categories as one option: the first one's name, and how many more there are. */
export function getUpdatedSubFiltersForCategories(
  selection: { categories: { value?: Value } },
  lists: { categories: readonly SubFilterOption[] },
): { categories: SubFilterOption } {
  const { value } = selection[CATEGORIES_KEY];
  const ids = idsOf(value);
  const category = lists[CATEGORIES_KEY].find(option => String(option.value) === ids[0])?.label;
  const label =
    ids.length > 1 ? t('subFilter:categories_filter_label', { category, count: ids.length - 1 }) : category;
  return { categories: { value, label } };
}

export function getInitialSubFiltersLabelForCategories(
  names?: Readonly<Record<string, string>> | null,
): string | null | undefined {
  if (!names) return null;
  const [first, ...others] = Object.values(names);
  return others.length > 0 ? `${first} & ${others.length} more` : first;
}

/** What picking a category leaves chosen; nothing where the pick changes nothing. */
export function pickCategory(
  selected: Value,
  option: SubFilterOption,
  options: readonly SubFilterOption[],
): SubFilterOption | undefined {
  const ids = idsOf(selected);
  if (!hasValue(option.value)) return ids.length > 0 ? option : undefined;
  const id = String(option.value);
  const isSelected = ids.includes(id);
  if (isSelected && ids.length === 1) return undefined;
  const left = isSelected ? ids.filter(each => each !== id) : [...ids, id];
  const value = removeExtraComma(left.join(','));
  return getUpdatedSubFiltersForCategories({ categories: { value } }, { categories: options }).categories;
}
