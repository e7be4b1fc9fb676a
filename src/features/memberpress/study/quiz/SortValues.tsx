/*
 * Draws the answers to a sorting question as a draggable list. A finished move passes the list's
 * new order to save, and the saved value then comes back in as the rows to draw. With a review
 * present sorting is switched off, and the grip icon goes from each row.
 */
import { StyleSheet, Text, View } from 'react-native';

import { answerCard } from '@/kits/courses/AnswerCard';
import { useTheme } from '@/store/useTheme';
import { Icon } from '@/ui/icons/Icon';
import { MovableRow } from '@/ui/inputs/sorting/MovableRow';
import { AppSortableList } from '@/ui/SortableList';

import type { InputProps } from './inputProps';
import { listOf } from './questions';

function Row({ text, isHeld, isFixed }: { text: string; isHeld: boolean; isFixed: boolean }) {
  const { global, colors } = useTheme();
  return (
    <View style={styles.row}>
      <View
        style={[
          answerCard,
          { borderColor: colors.borderColor, backgroundColor: colors.bodyFrontBg },
          isHeld && styles.held,
        ]}
      >
        <Text style={[global.text, styles.text]}>{text}</Text>
        {isFixed ? null : (
          <Icon fontIconName="grip-v" weight={400} size={20} tintColor={colors.textIconColor} />
        )}
      </View>
    </View>
  );
}

/** Rows to drag into their order. Untouched they are no answer. */
export function SortValues({ value, save, order, review }: InputProps) {
  const given = listOf(value);
  // The shuffled order stands in only while nothing is saved and the quiz isn't graded. In a
  // review an empty answer stays an empty list, so the shuffled rows don't pass for something the
  // member chose.
  const rows = given.length > 0 || review ? given : order;
  return (
    <AppSortableList
      data={rows}
      keyExtractor={text => text}
      scrollEnabled={false}
      sortingEnabled={!review}
      onChangeOrder={save}
      renderItem={({ item, index, active, moveRow }) => (
        <MovableRow label={item} index={index} moveRow={moveRow} isFixed={Boolean(review)}>
          <Row text={item} isHeld={active} isFixed={Boolean(review)} />
        </MovableRow>
      )}
    />
  );
}

const styles = StyleSheet.create({
  row: { paddingBottom: 10 },
  held: { boxShadow: '0 4px 10px rgba(0, 0, 0, 0.3)' },
  text: { flex: 1 },
});
