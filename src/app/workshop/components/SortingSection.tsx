/*
 * Shows three sortable lists: one whose order is kept in state, one that scrolls inside a limited
 * height and prints its order in the footer, and one that is locked and marked with right and
 * wrong answers. New orders arrive through `callback`; the locked list has none.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { useTheme } from '@/store/useTheme';
import { SortableInput } from '@/ui/inputs/SortableInput';

import { Section } from './Section';

/**
 * `value` is the starting index and travels with its row, so it still identifies "Set course" as 2
 * after the row has moved.
 */
const steps = [
  'Cast off',
  'Hoist the sail, when the wind is right and everybody has found a place',
  'Set course',
  'Drop anchor',
].map((title, value) => ({ title, value }));
/**
 * Values run from 0 to 19 while the titles run from "1" to "20".
 */
const many = Array.from({ length: 20 }, (_, value) => ({ value, title: String(value + 1) }));
const answered = [
  { title: 'Cast off', value: 1, isRight: true },
  { title: 'Drop anchor', value: 2, isWrong: true },
];

export function SortingSection() {
  const { global, colors } = useTheme();
  // Holds a hint until the first callback, then the titles joined by spaces, such as "2 1 3". It
  // is display text: the long list keeps receiving the unchanged `many`.
  const [order, setOrder] = useState('Hold one at the edge');
  // Fed back as `data`, so the new order survives a re-render of the section.
  const [rows, setRows] = useState(steps);
  return (
    <Section title="Sorting">
      <SortableInput data={rows} callback={setRows} scrollEnabled={false} />
      <SortableInput
        data={many}
        nestedScrollEnabled
        style={styles.scrolling}
        callback={rowsNow => setOrder(rowsNow.map(({ title }) => title).join(' '))}
        renderFooter={() => <Text style={global.inputDesc}>{order}</Text>}
      />
      <SortableInput
        data={answered}
        disableSort
        scrollEnabled={false}
        rightColor={colors.successColor}
        wrongColor={colors.warningColor}
      />
    </Section>
  );
}

/**
 * The cap makes the twenty rows scroll within the list, which goes together with
 * `nestedScrollEnabled` inside a scrolling page.
 */
const styles = StyleSheet.create({ scrolling: { maxHeight: 260 } });
