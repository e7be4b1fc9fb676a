/*
 * Draws a table either with equal columns or with columns as wide as their contents. A table
 * without fixed layout is first drawn out of sight, under a waiting cover, while its cells report
 * their widths. If their sum fits the place, the table is drawn again with equal columns;
 * otherwise it keeps the measured widths and scrolls sideways. Each cell is a ParagraphBlock that
 * gets the table's letter styles beneath its own.
 */
import { useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { fromPhp } from '@/common/records';
import { FontWeights } from '@/config/theme/fontWeights';
import { useWindowWidth } from '@/config/theme/windowSize';
import type { BlockData, TableRow } from '@/records/pages';
import { GradientScrollView } from '@/ui/lists/GradientScrollView';

import { BlockCaption } from './BlockCaption';
import { BlockGround } from './BlockGround';
import { dataOf } from './data/dataOf';
import { ParagraphBlock } from './ParagraphBlock';
import { perBlock } from './sameBlock';
import type { BlockComponentProps } from './types';

/**
 * Only these pass from the table to its cells; a background or gradient of the table is not
 * repeated in each of them.
 */
const textFields = ['color', 'textTransform', 'fontSize', 'fontWeight', 'letterSpacing', 'textDecoration'];

/** Rows in which something stands. */
const filledRows = (rows: BlockData['rows'] = []): TableRow[] =>
  Object.values(rows).filter(({ columns }) => columns?.some(cell => cell.render));

interface RowsProps extends BlockComponentProps {
  rows: readonly TableRow[];
  width?: number; // shared by the columns; without it each is as wide as its text
  /**
   * One for each column, by its index. Undefined while measuring, so that cells take the width of
   * their text.
   */
  columnWidths?: readonly number[];
  /**
   * Called whenever a cell is laid out, so also after the widths are settled.
   */
  measure?(row: number, column: number, width: number): void;
}

/**
 * With a width the cells share it equally, and without one columnWidths decides. ParagraphBlock
 * gets the table's props with `block` replaced by the cell; there the cell's style wins over the
 * table's, and bold for head rows wins over both.
 */
function TableContent({ rows, width, columnWidths, measure, ...props }: RowsProps) {
  const { block, colors } = props;
  const own = fromPhp(block.style);
  const { layout = 'regular', gradient } = own;
  // Here what the block around it says comes first.
  const merged = { ...own, ...fromPhp(own.parent_style) };
  // Empty values are left out here, and the cells' own styles are spread over the result later.
  const text = Object.fromEntries(textFields.flatMap(name => (merged[name] ? [[name, merged[name]]] : [])));
  // Each cell draws its end and bottom line; only the first row adds a top and the first column a
  // start. Neighbours thus share one line instead of showing two.
  const line = layout === 'regular' ? 1 : 0;
  // Keeps a long text from stretching its column without end: in a window 390 wide a cell stops at
  // 273 and wraps. Cells that share a given width don't need it.
  const maxWidth = 0.7 * useWindowWidth();
  const borderColor = (text.color as string | undefined) ?? colors.borderColor;
  return (
    <BlockGround gradient={gradient}>
      {rows.map((row, rowIndex) => {
        const { is_head: isHead, 'background-color': backgroundColor } = fromPhp(row.style);
        return (
          <View
            key={rowIndex}
            style={[
              styles.row,
              { width, backgroundColor, borderColor, borderTopWidth: rowIndex === 0 ? line : 0 },
            ]}
          >
            {row.columns.map((cell, at) => (
              <View
                key={at}
                onLayout={event => measure?.(rowIndex, at, event.nativeEvent.layout.width)}
                style={[
                  styles.cell,
                  width ? styles.share : { width: columnWidths?.[at], maxWidth },
                  {
                    borderColor,
                    borderEndWidth: line,
                    borderBottomWidth: line,
                    borderStartWidth: at === 0 ? line : 0,
                  },
                ]}
              >
                <ParagraphBlock
                  {...props}
                  wrapStyle={styles.text}
                  block={{
                    ...cell,
                    style: {
                      ...text,
                      ...fromPhp(cell.style),
                      ...(isHead && { fontWeight: FontWeights.bold }),
                    },
                  }}
                />
              </View>
            ))}
          </View>
        );
      })}
    </BlockGround>
  );
}

/** Widths of the columns once every cell has told its own: the widest counts. */
function useColumnWidths(rows: readonly TableRow[]) {
  // A ref, so that reports gather without a new render for each cell.
  const seen = useRef(new Map<string, number>());
  const [widths, setWidths] = useState<readonly number[]>();
  // Counted row by row, as rows may differ in length.
  const cells = rows.reduce((count, { columns }) => count + columns.length, 0);
  const measure = (row: number, column: number, width: number) => {
    // Once set, the widths must stay. The cells are laid out again at these widths and report
    // them, and the added point would make the columns grow with every round.
    if (widths) return;
    // A width of 80.4 is kept as 81. The key is the cell's place, so a cell that reports twice
    // replaces its entry and isn't counted twice.
    seen.current.set(`${row} ${column}`, Math.floor(width) + 1); // browsers tell it without its fraction
    if (seen.current.size < cells) return;
    // The longest row sets the number of columns, and a cell missing from a shorter row counts as
    // 0. Rows measuring 81, 50 and 60, 90 give the widths 81 and 90.
    const columns = Math.max(...rows.map(each => each.columns.length));
    setWidths(
      Array.from({ length: columns }, (_, at) =>
        Math.max(...rows.map((_row, index) => seen.current.get(`${index} ${at}`) ?? 0)),
      ),
    );
  };
  return { widths, measure };
}

/** A table that is wider than its place scrolls sideways. */
function ScrollingTable(props: BlockComponentProps & { rows: readonly TableRow[]; width: number }) {
  const { rows, width, colors } = props;
  const { widths, measure } = useColumnWidths(rows);
  // Undefined until everything is measured. Columns of 81 and 90 make 171, which fits a place of
  // 360; a sum equal to the place fits as well.
  const isWider = widths && widths.reduce((sum, each) => sum + each, 0) > width;
  // A table that fits drops the measured widths: `width` is still among the props, so the columns
  // share the whole place equally.
  if (widths && !isWider) return <TableContent {...props} />;
  // Serves both the measuring round and the scrolling table. `width` is taken away so that cells
  // can be wider than the place allows; the cover hides them until the widths are known.
  return (
    <View style={{ width }}>
      <GradientScrollView color={colors.bodyFrontBg} scrollViewProps={{ horizontal: true, bounces: false }}>
        <TableContent {...props} width={undefined} columnWidths={widths} measure={measure} />
      </GradientScrollView>
      {widths ? null : (
        <View style={[styles.waiting, { backgroundColor: colors.bodyFrontBg }]}>
          <ActivityIndicator />
        </View>
      )}
    </View>
  );
}

export const TableBlock = perBlock(function TableBlock(props: BlockComponentProps) {
  const { block, viewWidth, wrapStyle } = props;
  const data = dataOf(block);
  const windowWidth = useWindowWidth();
  const { align, hasFixedLayout } = fromPhp(block.style);
  const rows = filledRows(data.rows);
  // Without a filled row the caption is left out too. The return has to follow useWindowWidth,
  // since hooks must run in the same order in every render.
  if (rows.length === 0) return null;
  const width = align === 'full' ? windowWidth : viewWidth;
  // Equal columns need no measuring, so a fixed layout skips that round and its waiting cover.
  const Table = hasFixedLayout ? TableContent : ScrollingTable;
  return (
    <View style={[styles.outer, wrapStyle]}>
      {/* Columns are measured once: another table has its own. */}
      <Table key={JSON.stringify(rows)} {...props} rows={rows} width={width} />
      <BlockCaption {...props} caption={data.caption} />
    </View>
  );
});

const styles = StyleSheet.create({
  outer: { alignItems: 'center' },
  row: { flexDirection: 'row' },
  cell: { overflow: 'hidden', justifyContent: 'center' },
  share: { flex: 1 },
  text: { marginHorizontal: 10, marginVertical: 8 },
  waiting: {
    ...StyleSheet.absoluteFill,
    opacity: 0.9,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
