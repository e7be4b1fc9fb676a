/*
 * Shows a survey's choices as rows to drag and reports the new order as one string of values
 * joined by commas. The order lives with the caller: value comes in, inOrder turns it into rows,
 * and a drag sends the changed string out through onChange, to return as the next value. The list
 * itself doesn't scroll, as it sits inside the form's own scroll view.
 */
import { useMemo } from 'react';
import { StyleSheet, Text } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { MovableRow } from '@/ui/inputs/sorting/MovableRow';
import { AppSortableList } from '@/ui/SortableList';

import { inOrder } from './answers';

interface Choice {
  text: string;
  value: string;
}

interface Props {
  choices: readonly Choice[];
  value: string; // the choices' values in their order, joined by commas
  onChange(value: string): void;
}

/** Choices to drag into an order. */
export function DraggableList({ choices, value, onChange }: Props) {
  const { global, colors } = useTheme();
  // The value may be empty or name only some choices, as inOrder puts the rest last: choices a, b,
  // c with the value "c,a" give the rows c, a, b.
  const rows = useMemo(() => inOrder(choices, value), [choices, value]);
  return (
    <AppSortableList
      data={rows}
      keyExtractor={choice => choice.value}
      scrollEnabled={false}
      nestedScrollEnabled
      onChangeOrder={changed => onChange(changed.map(choice => choice.value).join(','))}
      renderItem={({ item, index, active, moveRow }) => (
        <MovableRow
          label={item.text}
          index={index}
          moveRow={moveRow}
          style={[
            styles.row,
            { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg },
            active && styles.held,
          ]}
        >
          <Text style={[global.textSmall, styles.text]}>{item.text}</Text>
          <Icon fontIconName="grid-v" weight={400} size={20} tintColor={colors.textIconColor} />
        </MovableRow>
      )}
    />
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 48,
    paddingHorizontal: 12,
    marginBottom: 8,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: 8,
  },
  held: { boxShadow: '0 4px 10px rgba(0, 0, 0, 0.25)' },
  text: { flex: 1 },
});
