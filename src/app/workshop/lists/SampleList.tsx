/*
 * Shows the app's list screen with rows, with nothing or with a failure, and in three layouts. Two
 * segmented controls set the answer and the shape; the answer goes to `useRows`, which returns the
 * list's state and the function that fetches. ListPure reads that state through small getter
 * functions and calls `fetchRequest` for data. Pressing a row navigates to the route `Row` with
 * the row's title.
 */
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { memo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { LIST_FILTER_HEIGHT } from '@/config/theme/dimensions';
import { useTheme } from '@/store/useTheme';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { SegmentedControl } from '@/ui/inputs/SegmentedControl';
import { ListPure } from '@/ui/lists/ListPure';

import { type Answer, type SampleRow, useRows } from './useRows';

/**
 * The order sets the segments, and the control works with indexes: `indexOf` turns the current
 * answer into one, and the change handler looks the new one up here.
 */
const answers: readonly Answer[] = ['rows', 'nothing', 'failure'];
/**
 * Positions matter, because the layout below compares the index: 0 hides the filters, 1 makes them
 * stick, 2 adds sections. Reordering these names means changing those comparisons.
 */
const shapes = ['plain', 'sticky filters', 'sections'];
const filters = ['all'];

const Row = memo(function Row({ row, onPress }: { row: SampleRow; onPress(): void }) {
  const { global } = useTheme();
  return (
    <AppTouchableOpacity onPress={onPress} style={[styles.row, global.bottomBorder]}>
      <Text style={global.itemTitle}>{row.title}</Text>
      <Text style={global.text}>{row.text}</Text>
    </AppTouchableOpacity>
  );
});

function FilterBar() {
  const { global } = useTheme();
  return (
    <View style={[styles.filters, global.bottomBorder]}>
      <Text style={global.link}>The filters</Text>
    </View>
  );
}

/**
 * The opaque background keeps rows from showing through wherever the title lies over them.
 */
function SectionTitle({ title }: { title: string }) {
  const { global, colors } = useTheme();
  return (
    <Text style={[global.itemTitle, styles.section, { backgroundColor: colors.bodyFrontBg }]}>{title}</Text>
  );
}

/**
 * Groups rows by ten and names each group after its first row. With 25 rows, ceil(25 / 10) gives
 * three groups, "From row 1", "From row 11" and "From row 21", and the last holds five because
 * `slice` stops at the end. No rows give no groups.
 */
const tens = (rows: readonly SampleRow[]) =>
  Array.from({ length: Math.ceil(rows.length / 10) }, (_, at) => ({
    title: `From row ${at * 10 + 1}`,
    data: rows.slice(at * 10, at * 10 + 10),
  }));

const icon = { fontIconName: 'search', weight: 400 };

/** A list screen in its shapes, over a site that answers as it is told to. */
export function SampleList({ navigation }: { navigation: NavigationProp<ParamListBase> }) {
  const [answer, setAnswer] = useState<Answer>('rows');
  const [shape, setShape] = useState(0);
  // Called here and not inside the keyed view, so the rows already loaded outlive a change of
  // shape.
  const { list, fetchRequest } = useRows(answer);
  // The view's `key` is the shape, so switching layouts mounts a fresh list instead of changing a
  // live one between flat and sectioned; its scroll position and inner state start anew.
  // `sections` stays undefined outside the third shape, while `data` is passed in each. An index
  // without an answer falls back to 'rows'. In `getListProps` the given props are spread first, so
  // the entries after them win.
  return (
    <View style={styles.screen}>
      <SegmentedControl
        values={answers}
        selectedIndex={answers.indexOf(answer)}
        onChange={({ nativeEvent }) => setAnswer(answers[nativeEvent.selectedSegmentIndex] ?? 'rows')}
      />
      <SegmentedControl
        values={shapes}
        selectedIndex={shape}
        onChange={({ nativeEvent }) => setShape(nativeEvent.selectedSegmentIndex)}
      />
      <View key={shape} style={styles.list}>
        <ListPure<SampleRow>
          navigation={navigation}
          screenTitle="A thousand rows"
          showSearch
          filterType="sample"
          filters={filters}
          hideFilters={shape === 0}
          renderFilter={() => <FilterBar />}
          stickyFilters={shape === 1}
          getLoadingState={() => list.state}
          getLastLoadedPage={() => list.page}
          getIsLastPage={() => list.isLast}
          getErrorMessage={() => list.error}
          fetchRequest={fetchRequest}
          data={list.rows}
          sections={shape === 2 ? tens(list.rows) : undefined}
          getListProps={listProps => ({
            ...listProps,
            emptyText: { icon, title: t('empty:noResultsTitle'), text: t('empty:noResultsText') },
            // `String` makes sure the title is text, whatever type the list gives its sections.
            renderSectionHeader: ({ section }) => <SectionTitle title={String(section.title)} />,
            renderItem: ({ item }) => (
              <Row row={item} onPress={() => navigation.navigate('Row', { title: item.title })} />
            ),
          })}
        />
      </View>
    </View>
  );
}

/**
 * The filter bar takes its height from the shared constant, so it changes along with other users
 * of that constant. `flex: 1` on screen and list gives the list the height left under the two
 * controls, which it needs in order to scroll.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  list: { flex: 1, overflow: 'hidden' },
  row: { padding: 16, gap: 4 },
  filters: { height: LIST_FILTER_HEIGHT, justifyContent: 'center', paddingHorizontal: 16 },
  section: { paddingHorizontal: 16, paddingVertical: 8 },
});
