import type { SubFilterOption } from '@/ui/filters/subFilters';

type Order = 'title' | 'date_modified' | 'group_id';

/** What documents can be sorted by. */
export const orders = (...values: readonly Order[]): SubFilterOption[] =>
  values.map(value => ({ value, translatedLabel: `documents:${value}` }));
