/*
 * Lists the options of one kind as check boxes and reports each change as a whole new set of
 * selections. Categories and tags come from the store, page by page, while levels, prices and
 * types are fixed lists. The component keeps no state: a press goes out through `onChange`, and
 * the tick appears once the new `selections` come back as a prop.
 */
import { StyleSheet, View } from 'react-native';

import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { MoreLink } from '@/ui/buttons/MoreLink';
import { OptionPages } from '@/ui/filters/SubFilterList';

import { fetchCategory, fetchTag } from '../data/courseActions';
import { levelFilters, priceFilters, type TermList, typeFilters } from '../data/courseLists';
import { getTutor } from '../data/tutorSlice';
import { CheckBoxListItem } from './CheckBoxListItem';
import { noSelections, type SelectionKind, type Selections, toggled } from './courseFilter';

/**
 * The fixed kinds, whose values serve as their own titles.
 */
const values = { level: levelFilters, price: priceFilters, type: typeFilters } as const;
/**
 * For kinds that the site defines: where the store keeps their list, and the action that loads
 * more of it.
 */
const terms = {
  category: { read: 'categories', load: fetchCategory },
  tag: { read: 'tags', load: fetchTag },
} as const;

/**
 * The keys of `noSelections` decide, so a kind added there is taken for a selection by the sheet
 * as well.
 */
export const isSelectionKind = (view: string | null): view is SelectionKind =>
  view !== null && view in noSelections;

/**
 * Translates the store's list state into the props that the shared paging component reads, and its
 * request for more into the action for this kind.
 */
function MoreTerms({ kind, state }: { kind: 'category' | 'tag'; state: TermList }) {
  const dispatch = useAppDispatch();
  return (
    <OptionPages
      loadMore={isRefresh => void dispatch(terms[kind].load(isRefresh))}
      filterListProps={{
        loadingState: state.loading ? 'loading' : 'idle',
        isLastPage: state.lastPageLoaded,
        lastLoadedPage: state.lastLoadedPage,
        error: state.error,
      }}
    />
  );
}

interface Props {
  kind: SelectionKind;
  selections: Selections;
  onChange(selections: Selections): void;
}

/** Everything that the courses can be narrowed to in one way. */
export function TutorSubFilterList({ kind, selections, onChange }: Props) {
  const { global, colors } = useTheme();
  const lists = useAppSelector(state => getTutor(state).courses);
  // Narrows the type as well: inside the branches below, `terms[termKind]` is known to exist.
  const termKind = kind === 'category' || kind === 'tag' ? kind : undefined;
  // Once category and tag are ruled out, only level, price and type are left, which are the keys
  // of `values`; that is what the cast relies on.
  const rows: readonly { value: Id; title: string }[] = termKind
    ? lists[terms[termKind].read].list.map(({ id, name }) => ({ value: id, title: name }))
    : values[kind as keyof typeof values].map(value => ({ value, title: value }));
  // Ids from links are texts.
  const selected = (selections[kind] as readonly Id[]).map(String);
  // Replaces one kind and copies the others, so clearing the tags leaves a chosen category alone.
  const select = (selection: readonly Id[]) => onChange({ ...selections, [kind]: selection });
  return (
    <View>
      <MoreLink label={t('subFilter:clearFilter')} onPress={() => select([])} style={styles.clear} />
      {rows.map(({ value, title }, index) => (
        <CheckBoxListItem
          key={value}
          index={index}
          title={title}
          isSelected={selected.includes(String(value))}
          onPress={() => select(toggled(selected, String(value)))}
          colors={colors}
          global={global}
        />
      ))}
      {termKind ? <MoreTerms kind={termKind} state={lists[terms[termKind].read]} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({ clear: { alignSelf: 'flex-end' } });
