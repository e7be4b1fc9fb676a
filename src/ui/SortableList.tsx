/*
 * Draws rows that can be put into another order by dragging or by a call to moveRow. The state
 * holds the drawn order: new data is matched with the present rows, while a drop or a move
 * replaces them and reports the items through onChangeOrder. During a drag the order lives in
 * shared values from useSorting, and layout effects copy ids and heights from the React state into
 * them. The row events read props and rows through `latest`, so they needn't be rebuilt when
 * either changes.
 */
import { type ReactElement, useCallback, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { type ScrollViewProps, View } from 'react-native';

import { Animated } from '@/platform/animation';

import { type RowEvents, SortableRow } from './inputs/sorting/SortableRow';
import { type Heights, matchRows } from './inputs/sorting/sortedRows';
import { useHeldScroll } from './inputs/sorting/useHeldScroll';
import { useSorting } from './inputs/sorting/useSorting';
import { useLatest } from './sharedHooks/useLatest';

export interface RowMove {
  from: number;
  to: number;
}

interface RowRecord<T> {
  item: T;
  index: number;
  active: boolean; // in the finger's hold
  height?: number;
  moveRow(from: number, to: number): void; // for members who can't drag
}

export type SortableListProps<T> = {
  data: readonly T[];
  renderItem(row: RowRecord<T>): ReactElement | null;
  keyExtractor?(item: T, index: number): string;
  onChangeOrder?(rows: T[]): void;
  onActivateRow?(index: number): void;
  onRowMove?(move: RowMove): void;
  onDragEnd?(index: number): void;
  sortingEnabled?: boolean;
  ListHeaderComponent?: ReactElement | null;
  ListFooterComponent?: ReactElement | null;
} & Pick<ScrollViewProps, 'style' | 'contentContainerStyle' | 'scrollEnabled' | 'nestedScrollEnabled'>;

/**
 * Without a keyExtractor an item is known only by its place, not by what it is.
 */
const byPlace = (_item: unknown, index: number) => String(index);

/** Rows that a long press picks up and drags into a new order, which stays until new data comes. */
export function AppSortableList<T>(props: SortableListProps<T>) {
  const { data, renderItem, keyExtractor = byPlace, sortingEnabled = true, scrollEnabled = true } = props;
  const [drawn, setDrawn] = useState(() => ({ data, rows: matchRows<T>([], data, keyExtractor) }));
  // Setting state while rendering makes React start this component again before it draws the
  // children, so old rows don't appear with new data. Arrays are compared by identity: a new array
  // with equal items is matched again too.
  if (drawn.data !== data) setDrawn({ data, rows: matchRows(drawn.rows, data, keyExtractor) });
  const { rows } = drawn;
  const ids = useMemo(() => rows.map(({ id }) => id), [rows]);
  const [heights, setHeights] = useState<Heights>({});
  const [activeId, setActive] = useState<string>();

  const latest = useLatest({ props, rows, ids });
  const from = useRef(0); // place of the held row before
  const move = useCallback(
    (order: readonly string[]) => {
      // With ids a, b, c and a picked up, `from` is 0; the order b, c, a gives `to` 2. A held row
      // that has left the order gives -1 and isn't reported.
      const id = latest.current.ids[from.current];
      const to = id === undefined ? -1 : order.indexOf(id);
      if (to >= 0) latest.current.props.onRowMove?.({ from: from.current, to });
    },
    [latest],
  );
  const { list, sorting, frames, measuring } = useSorting(ids, scrollEnabled, move);
  const { order, heights: shared, active, isHeld } = sorting;

  const events = useMemo<RowEvents>(
    () => ({
      pickUp(id) {
        from.current = latest.current.ids.indexOf(id);
        frames.setActive(true);
        setActive(id);
        latest.current.props.onActivateRow?.(from.current);
      },
      drop(id, dropped) {
        const { props: current, rows: before } = latest.current;
        frames.setActive(false);
        current.onDragEnd?.(from.current);
        const after = dropped.flatMap(each => before.find(row => row.id === each) ?? []);
        // The lengths differ when a present row is absent from the dropped order, as after an
        // addition during the drag; the drop then changes nothing. Nor does a row that is back
        // where it began: with `from` 0, the order b, c, a puts b at 0 and counts, while a, b, c
        // doesn't.
        if (after.length !== before.length || after[from.current]?.id === id) return;
        // Stored with the current data, so the check during render finds nothing new and leaves
        // the dropped order alone.
        setDrawn({ data: current.data, rows: after });
        current.onChangeOrder?.(after.map(({ item }) => item));
      },
      // The drop leaves the row marked as active; the mark goes only here.
      rest: () => setActive(undefined),
      measure: (id, height) =>
        setHeights(before => (before[id] === height ? before : { ...before, [id]: height })),
    }),
    [frames, latest],
  );

  useLayoutEffect(() => {
    shared.set(heights);
  }, [shared, heights]);
  useLayoutEffect(() => {
    // A held row keeps its order until it is dropped, unless rows came or went.
    const held = order.get();
    // Equal length alone isn't enough: a row exchanged for another keeps the count, but its id
    // isn't found in the held order.
    if (isHeld.get() && held.length === ids.length && ids.every(id => held.includes(id))) return;
    order.set(ids);
    if (!ids.includes(active.get() ?? '')) active.set(null);
  }, [order, active, isHeld, ids]);

  const moveRow = useCallback(
    (place: number, to: number) => {
      const { props: current, rows: before } = latest.current;
      const row = before[place];
      // These are the raw props, without the default from above, so undefined has to count as
      // enabled. A place outside the list ends the call as well.
      if (!row || !before[to] || current.sortingEnabled === false) return;
      const others = before.filter(each => each !== row);
      // `to` is the place in the finished list: moving place 0 to 2 in a, b, c, d leaves b, c, d,
      // cut after c, which gives b, c, a, d.
      const after = [...others.slice(0, to), row, ...others.slice(to)];
      setDrawn({ data: current.data, rows: after });
      current.onChangeOrder?.(after.map(({ item }) => item));
    },
    [latest],
  );

  const box = useRef<View>(null);
  useHeldScroll(box, () => isHeld.get());
  // Rows not measured yet count as 0, so the box grows as their heights come in.
  const fullHeight = ids.reduce((sum, id) => sum + (heights[id] ?? 0), 0);
  const content = (
    <>
      <View onLayout={measuring.onHeaderLayout}>{props.ListHeaderComponent}</View>
      <View ref={box} style={{ height: fullHeight }}>
        {rows.map(({ id, item }, index) => (
          <SortableRow
            key={id}
            id={id}
            sorting={sorting}
            isActive={id === activeId}
            isEnabled={sortingEnabled}
            events={events}
          >
            {renderItem({
              item,
              index,
              active: id === activeId,
              height: heights[id],
              moveRow,
            })}
          </SortableRow>
        ))}
      </View>
      {props.ListFooterComponent}
    </>
  );
  // A scroll view that may not scroll would keep the page around it from scrolling too.
  if (!scrollEnabled) return <View style={[props.style, props.contentContainerStyle]}>{content}</View>;
  return (
    <Animated.ScrollView
      ref={list}
      style={props.style}
      contentContainerStyle={props.contentContainerStyle}
      nestedScrollEnabled={props.nestedScrollEnabled}
      onLayout={measuring.onLayout}
      onContentSizeChange={measuring.onContentSizeChange}
    >
      {content}
    </Animated.ScrollView>
  );
}

export { AppSortableList as SortableListView };
