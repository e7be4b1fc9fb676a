/*
 * Reads the settings of a directory block and combines them with the site's filter answer. The
 * labels from taxonomyLabels feed toSubFilters, which makes the choices that the page's filter
 * shows.
 */
import { fromPhp } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { dataOf } from '@/kits/blocks/data/dataOf';
import type { BlockRecord, DirectoryFilterRecord } from '@/records/pages';
import type { SubFilterDefinitions } from '@/ui/filters/subFilters';

/**
 * PHP encodes an empty keyed array as a list, so the settings go through fromPhp before a field is
 * read.
 */
export const settingsOf = (block: BlockRecord) => fromPhp(dataOf(block).directory_settings);

/** Older editors save the label of their switch. */
export const isSearchable = (block: BlockRecord): boolean => {
  const { show_search: isShown } = settingsOf(block);
  return typeof isShown === 'boolean' ? isShown : isShown === 'Show Search Bar';
};

/** How the site calls its taxonomies. */
export const taxonomyLabels = (block: BlockRecord): Readonly<Record<string, string>> =>
  Object.fromEntries((settingsOf(block).filter_options ?? []).map(({ name, label }) => [name, label]));

/** The terms of each taxonomy, below one that stands for all. */
export const toSubFilters = (
  answer: DirectoryFilterRecord | undefined,
  labels: Readonly<Record<string, string>>,
): SubFilterDefinitions =>
  Object.fromEntries(
    Object.entries(fromPhp(answer)).flatMap(([taxonomy, terms]) => {
      // A taxonomy without a list of terms is left out entirely, without even the entry for all.
      // An empty list still yields that entry.
      if (!Array.isArray(terms)) return [];
      // A missing or blank label falls back to the taxonomy's own name, for instance "quay".
      const filterType = labels[taxonomy] || taxonomy;
      const all = { value: '', label: t('subFilter:directory_all_filter_label', { filterType }) };
      return [[taxonomy, [all, ...terms.map(({ slug, name }) => ({ value: slug, label: name }))]]];
    }),
  );
