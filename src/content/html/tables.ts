import { type HtmlElement, type HtmlNode, numberOf } from './dom';
import { blockTags } from './elementTable';
import { isSmiley } from './pictures';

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

/** The text of a cell, with line ends where it has them on the screen. */
function linesOf(node: HtmlNode): string {
  if (node.type === 'text') return node.data.replace(/\s+/g, ' ');
  if (node.name === 'br') return '\n';
  if (isSmiley(node)) return node.attribs.alt ?? '';
  const text = node.children.map(linesOf).join('');
  return blockTags.has(node.name) ? `\n${text}\n` : text;
}

const longest = (texts: readonly string[]) => Math.max(...texts.map(text => text.trim().length));

/** How many usual letters are as wide as the longest word. An "M" takes more room than an "n", and so do bold letters. */
function widestWord(cell: HtmlElement, text: string): number {
  const widthOf = (word: string) =>
    word.length +
    0.6 * (word.match(/[mw@%]/gi)?.length ?? 0) +
    0.3 * (word.match(/[A-LN-VX-Z]/g)?.length ?? 0);
  const isBold =
    cell.name === 'th' ||
    cell.children.some(child => child.type === 'tag' && /^(?:b|strong)$/.test(child.name));
  return Math.max(...text.split(/\s+/).map(widthOf)) * (isBold ? 1.08 : 1);
}

const framed = /^(?:img|iframe|video)$/;
const usualPicture = 120; // points; many don't say how wide they are
const smallPicture = 80;

const widestPicture = (node: HtmlNode): number => {
  if (node.type === 'text' || isSmiley(node)) return 0;
  if (framed.test(node.name)) return numberOf(node.attribs.width) || usualPicture;
  return Math.max(0, ...node.children.map(widestPicture));
};

export const sum = (widths: readonly number[]) => widths.reduce((all, width) => all + width, 0);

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
    const text = linesOf(element);
    const picture = widestPicture(element);
    const word = Math.min(widestWord(element, text), 18) * letter;
    const line = Math.min(longest(text.split('\n')), 36) * letter;
    least[column] = Math.max(least[column] ?? 0, Math.max(word, Math.min(picture, smallPicture)) + padding);
    wanted[column] = Math.max(
      wanted[column] ?? 0,
      least[column] ?? 0,
      Math.max(line, Math.min(picture, available)) + padding,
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
