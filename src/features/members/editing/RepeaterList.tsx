import { useMemo } from 'react';
import { StyleSheet } from 'react-native';

import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { formatRepeaterData, type RepeaterSet } from '@/kits/forms/fields/repeaterSets';
import type { ProfileGroupRecord } from '@/records/profile';
import { AddButton } from '@/ui/buttons/AddButton';
import { SortableInput } from '@/ui/inputs/SortableInput';

import { RepeaterItem } from './RepeaterItem';

interface Props {
  group: ProfileGroupRecord;
  editing: boolean;
  deleted: readonly number[]; // ids of what the fields hold in the marked entries
  order: readonly RepeaterSet[] | null; // after the last drag
  loading: boolean;
  addRepeaterLoading: boolean;
  onSelect(set: RepeaterSet): void;
  onAdd(): void;
  onDelete(set: RepeaterSet): void;
  onOrderChange(sets: RepeaterSet[]): void;
}

/** New entries have one title and one group: what tells them apart are the ids of their own values. */
const keyOf = ({ fields }: RepeaterSet) => fields.map(({ id }) => id).join();

/** The entries as they were dragged, without those that have gone since. */
function inOrder(sets: readonly RepeaterSet[], order: Props['order']): readonly RepeaterSet[] {
  if (!order) return sets;
  const places = new Map(order.map((set, at) => [keyOf(set), at]));
  const placeOf = (set: RepeaterSet) => places.get(keyOf(set)) ?? places.size;
  return [...sets].sort((one, other) => placeOf(one) - placeOf(other));
}

/** The entries of a group that members fill in several times. */
export function RepeaterList(props: Props) {
  const { group, editing, deleted, order, loading, addRepeaterLoading } = props;
  const sets = useMemo(() => formatRepeaterData(group, deleted), [group, deleted]);
  const rows = useMemo(() => inOrder(sets, order), [sets, order]);
  const addButton = (
    <AddButton
      label={t('repeater:addAnother')}
      isBusy={addRepeaterLoading}
      disabled={loading || addRepeaterLoading}
      onPress={props.onAdd}
      style={loading && styles.dim}
    />
  );
  return (
    <SortableInput
      data={rows}
      disableSort={!editing}
      keyExtractor={keyOf}
      callback={props.onOrderChange}
      renderRow={({ item, active }) => (
        <RepeaterItem
          data={item}
          active={active}
          editing={editing}
          onDelete={() => props.onDelete(item)}
          onSelect={() => props.onSelect(item)}
        />
      )}
      renderFooter={() => (editing ? null : addButton)}
      style={styles.list}
      contentContainerStyle={styles.content}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1 },
  content: { padding: GUTTER, paddingBottom: 60 },
  dim: { opacity: 0.4 },
});
