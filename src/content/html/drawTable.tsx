import { PixelRatio, ScrollView, StyleSheet, View } from 'react-native';

import type { HtmlElement } from './dom';
import { lookOf } from './htmlStyle';
import type { Painter, Place } from './painter';
import { type Cell, columnWidths, readTable } from './tables';

const padding = 8;
const letterWidth = 0.55; // of a usual letter, as a share of its height
const sum = (widths: readonly number[]) => widths.reduce((all, width) => all + width, 0);

/** A table as wide as its texts need; one that is wider than the screen scrolls sideways. */
export function drawTable(element: HtmlElement, place: Place, painter: Painter) {
  const { declared, rootSize, lineColor } = painter;
  const table = readTable(element);
  const letter = place.look.fontSize * letterWidth * PixelRatio.getFontScale();
  const widths = columnWidths(table, place.width, letter, padding * 2);

  const drawCell = ({ element: cell, column, span }: Cell, at: number, cells: readonly Cell[]) => {
    const before = cells[at - 1];
    const look = lookOf(declared(cell), place.look, rootSize);
    const width = sum(widths.slice(column, column + span));
    const marginStart = sum(widths.slice(before ? before.column + before.span : 0, column));
    const inner = { ...place, look: look.text, width: width - padding * 2 };
    return (
      <View key={at} style={[styles.cell, look.box, { width, marginStart }]}>
        {painter.drawPieces(cell.children, inner)}
      </View>
    );
  };
  const rows = table.rows.map((cells, row) => (
    <View key={row} style={[styles.row, { borderColor: lineColor }, row === 0 && styles.first]}>
      {cells.map(drawCell)}
    </View>
  ));
  return (
    <>
      {painter.drawPieces(table.above, place)}
      {sum(widths) > place.width + 1 ? (
        <ScrollView horizontal>
          <View>{rows}</View>
        </ScrollView>
      ) : (
        rows
      )}
    </>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', borderTopWidth: StyleSheet.hairlineWidth },
  first: { borderTopWidth: 0 },
  cell: { padding },
});
