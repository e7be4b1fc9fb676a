import { useMemo } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { AppSortableList } from '@/ui/SortableList';

interface Choice {
  text: string;
  value: string;
}

interface Props {
  choices: readonly Choice[];
  value: string; // the choices' values in their order, joined by commas
  onChange(value: string): void;
}

const steps = { moveUp: -1, moveDown: 1 } as const;
const stepNames = Object.keys(steps) as (keyof typeof steps)[];

/** Choices to drag into an order. */
export function DraggableList({ choices, value, onChange }: Props) {
  const { global, colors } = useTheme();
  const rows = useMemo(() => {
    const order = value.split(',');
    return choices.toSorted((a, b) => order.indexOf(a.value) - order.indexOf(b.value));
  }, [choices, value]);
  return (
    <AppSortableList
      data={rows}
      keyExtractor={choice => choice.value}
      scrollEnabled={false}
      nestedScrollEnabled
      onChangeOrder={changed => onChange(changed.map(choice => choice.value).join(','))}
      renderItem={({ item, index, active, moveRow }) => (
        <View
          accessible
          accessibilityLabel={`${index + 1}. ${item.text}`}
          accessibilityActions={stepNames.map(name => ({ name, label: t(`common:${name}`) }))}
          onAccessibilityAction={({ nativeEvent }) =>
            moveRow(index, index + steps[nativeEvent.actionName as keyof typeof steps])
          }
          style={[
            styles.row,
            { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg },
            active && styles.held,
          ]}
        >
          <Text style={[global.textSmall, styles.text]}>{item.text}</Text>
          <Icon fontIconName="grid-v" weight={400} size={20} tintColor={colors.textIconColor} />
        </View>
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
