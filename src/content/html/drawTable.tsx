/*
 * Lays out a table as rows of cells with widths computed beforehand, so that columns line up
 * although each row is a view of its own. The direction of the whole table is decided once and
 * then governs the order of cells, the side of gaps and where scrolling starts. Cell contents go
 * back to the painter, with the width that is left for them.
 */
import { type ReactNode, useRef } from 'react';
import { PixelRatio, ScrollView, StyleSheet, View } from 'react-native';

import { toSidewaysEnd } from '@/platform/controls/scrollSideways';
import { languages } from '@/platform/languages';

import { isReadBackwards } from './direction';
import type { HtmlElement } from './dom';
import { lookOf, type TextLook } from './htmlStyle';
import type { Painter, Place } from './painter';
import { type Cell, columnWidths, readTable, sum } from './tables';

const padding = 8;
const letterWidth = 0.55; // of a usual letter, as a share of its height

/** Opens at the column that is read first. */
function SidewaysTable({ isBackwards, children }: { isBackwards: boolean; children: ReactNode }) {
  const scroll = useRef<ScrollView>(null);
  // In a reversed row the first column is at the far end, which is known only when the content has
  // its size. Hence the call on a change of size.
  const toFirst = () => toSidewaysEnd(scroll.current);
  return (
    <ScrollView
      horizontal
      keyboardShouldPersistTaps="handled"
      ref={scroll}
      onContentSizeChange={isBackwards ? toFirst : undefined}
    >
      <View>{children}</View>
    </ScrollView>
  );
}

/** A table as wide as its texts need; one that is wider than the screen scrolls sideways. */
export function drawTable(element: HtmlElement, place: Place, painter: Painter) {
  const { declared, rootSize, lineColor } = painter;
  const table = readTable(element);
  // The system's font scale enlarges letters when they are drawn, so the estimate of their width
  // has to grow with it.
  const letter = place.look.fontSize * letterWidth * PixelRatio.getFontScale();
  const widths = columnWidths(table, place.width, letter, padding * 2);
  const isBackwards = isReadBackwards(element, place.look);
  // Numbers have no direction, and stand with the words above them.
  const outer: TextLook =
    isBackwards && !languages.isRTL()
      ? { ...place.look, style: { ...place.look.style, textAlign: 'right' } }
      : place.look;

  const drawCell = ({ element: cell, column, span }: Cell, at: number, cells: readonly Cell[]) => {
    const before = cells[at - 1];
    const look = lookOf(declared(cell), outer, rootSize);
    const width = sum(widths.slice(column, column + span));
    // Columns between the previous cell and this one belong to cells that reach down from rows
    // above. With widths 100, 80 and 60, a row that begins at column 1 gets a gap of 100.
    const gap = sum(widths.slice(before ? before.column + before.span : 0, column));
    // The cell's width includes its padding at both sides: a cell of 100 leaves 84 for its
    // content.
    const inner = { ...place, look: look.text, width: width - padding * 2 };
    // Reversing the row puts the previous cell at this one's end, whichever way the app reads, so
    // the gap changes sides too.
    return (
      <View
        key={at}
        style={[styles.cell, look.box, { width, [isBackwards ? 'marginEnd' : 'marginStart']: gap }]}
      >
        {painter.drawPieces(cell.children, inner)}
      </View>
    );
  };
  const rows = table.rows.map((cells, row) => (
    <View
      key={row}
      style={[
        styles.row,
        isBackwards && styles.reversed,
        { borderColor: lineColor },
        row === 0 && styles.first,
      ]}
    >
      {cells.map(drawCell)}
    </View>
  ));
  // What stands above the rows stays out of the scrolling part and keeps the full width. One point
  // of tolerance keeps rounded widths from making a table scroll.
  return (
    <>
      {painter.drawPieces(table.above, place)}
      {sum(widths) > place.width + 1 ? <SidewaysTable isBackwards={isBackwards}>{rows}</SidewaysTable> : rows}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth },
  reversed: { flexDirection: 'row-reverse' },
  first: { borderTopWidth: 0 },
  cell: { padding },
});
