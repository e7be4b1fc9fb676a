import { type HtmlElement, type HtmlNode, numberOf, textOf } from './dom';

export interface Cell {
  element: HtmlElement;
  column: number;
  span: number;
}

export interface Table {
  rows: readonly (readonly Cell[])[];
  columnCount: number;
  above: readonly HtmlNode[]; // captions, and what stands between cells by mistake
}

const holdsRows = (node: HtmlNode): node is HtmlElement =>
  node.type === 'tag' && (node.name === 'tr' || node.children.some(holdsRows));

/** The cells of a table by row and column. One that reaches over several rows stands in its first. */
export function readTable(table: HtmlElement): Table {
  const above: HtmlNode[] = [];
  const rows: Cell[][] = [];
  const taken: number[] = []; // rows that a column still belongs to a cell from above
  let columnCount = 0;

  const readRow = (row: HtmlElement) => {
    const cells: Cell[] = [];
    let column = 0;
    const skipTaken = () => {
      for (; (taken[column] ?? 0) > 0; column += 1) taken[column] = (taken[column] ?? 0) - 1;
    };
    for (const element of row.children) {
      if (element.type === 'text') {
        above.push(element);
        continue;
      }
      skipTaken();
      const span = Math.min(Math.max(numberOf(element.attribs.colspan), 1), 50);
      const rowCount = Math.max(numberOf(element.attribs.rowspan), 1);
      cells.push({ element, column, span });
      for (let each = 0; each < span; each += 1, column += 1) taken[column] = rowCount - 1;
    }
    skipTaken();
    columnCount = Math.max(columnCount, column);
    if (cells.length > 0) rows.push(cells);
  };
  const read = (parent: HtmlElement) => {
    for (const child of parent.children)
      if (!holdsRows(child)) above.push(child);
      else if (child.name === 'tr') readRow(child);
      else read(child);
  };
  read(table);
  return { rows, columnCount, above };
}

const sum = (widths: readonly number[]) => widths.reduce((all, width) => all + width, 0);

/**
 * Widths as a browser would choose them: as wide as the texts if there is room, never narrower than a word.
 * `letter` is the usual width of a letter, `padding` that of both sides of a cell.
 */
export function columnWidths(
  { rows, columnCount }: Table,
  available: number,
  letter: number,
  padding: number,
): readonly number[] {
  const least = Array.from({ length: columnCount }, () => letter * 2 + padding);
  const wanted = [...least];
  for (const { element, column, span } of rows.flat()) {
    if (span > 1) continue;
    const text = textOf(element).trim();
    const longestWord = Math.max(...text.split(/\s+/).map(word => word.length));
    least[column] = Math.max(least[column] ?? 0, Math.min(longestWord, 18) * letter + padding);
    wanted[column] = Math.max(
      wanted[column] ?? 0,
      least[column] ?? 0,
      Math.min(text.length, 36) * letter + padding,
    );
  }
  const [leastSum, wantedSum] = [sum(least), sum(wanted)];
  if (wantedSum <= available) return wanted.map(width => (width * available) / wantedSum);
  if (leastSum <= available)
    return least.map(
      (width, at) => width + (((wanted[at] ?? 0) - width) * (available - leastSum)) / (wantedSum - leastSum),
    );
  return least.map((width, at) => Math.max(width, Math.min(wanted[at] ?? 0, letter * 18 + padding)));
}
