import { type HtmlElement, type HtmlNode, textOf } from '@/content/html/dom';
import { blockTags } from '@/content/html/elementTable';

const element = (name: string, parent: HtmlElement | null, className: string): HtmlElement => ({
  type: 'tag',
  name,
  attribs: { class: className },
  children: [],
  parent,
});

const isBlock = (node: HtmlNode) => node.type === 'tag' && blockTags.has(node.name);
const holdsGap = (node: HtmlNode): boolean =>
  node.type === 'tag' && (node.name === 'input' || node.children.some(holdsGap));

const rightToLeft = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;

const blank = ' ';
type Piece = HtmlElement | typeof blank;

/** Each word as a box of its own, in the look of what it stands in, and the blanks between them. */
function piecesOf(node: HtmlNode, parent: HtmlElement): Piece[] {
  if (node.type === 'tag') {
    if (node.name === 'input' || node.name === 'img') return [node];
    if (node.name === 'br') return [blank, element('div', parent, 'gapBreak'), blank];
    return node.children
      .flatMap(child => piecesOf(child, node))
      .map(piece => (piece === blank ? blank : { ...node, children: [piece] }));
  }
  return (node.data.match(/\s+|\S+/g) ?? []).map(word => {
    if (!word.trim()) return blank;
    const box = element('div', parent, '');
    box.children = [{ type: 'text', data: word, parent: box }];
    return box;
  });
}

/** What no blank parts stays together: a full stop doesn't leave its gap. */
function grouped(pieces: readonly Piece[], parent: HtmlElement): HtmlElement[] {
  const groups = [element('div', parent, 'gapGroup')];
  for (const piece of pieces)
    if (piece === blank) groups.push(element('div', parent, 'gapGroup'));
    else groups.at(-1)?.children.push(piece);
  return groups.filter(({ children }) => children.length > 0);
}

/**
 * Fields can't stand in a line of text on a phone. So lines with gaps become rows of words that wrap like a text; all
 * others stay as they are.
 */
export function flowAroundGaps(parent: HtmlElement): void {
  const hasGap = parent.children.some(node => !isBlock(node) && holdsGap(node));
  const drawn: HtmlNode[] = [];
  let pieces: Piece[] = [];
  const endLine = () => {
    if (pieces.length > 0) {
      const line = element('div', parent, '');
      line.children = grouped(pieces, line);
      // The words of a text run as its language does, whatever the app's own runs like.
      line.attribs.class = `gapLine ${rightToLeft.test(textOf(line)) ? 'gapRtl' : 'gapLtr'}`;
      drawn.push(line);
    }
    pieces = [];
  };
  for (const node of parent.children) {
    if (isBlock(node)) {
      endLine();
      flowAroundGaps(node as HtmlElement);
      drawn.push(node);
    } else if (hasGap) pieces.push(...piecesOf(node, parent));
    else drawn.push(node);
  }
  endLine();
  parent.children = drawn;
}

/** For the classes that it leaves. */
export const gapStyles = {
  gapLine: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    columnGap: '0.27em',
    marginBottom: 8,
  },
  gapLtr: { direction: 'ltr', writingDirection: 'ltr' },
  gapRtl: { direction: 'rtl', writingDirection: 'rtl' },
  gapGroup: { flexDirection: 'row', alignItems: 'center' },
  gapBreak: { width: '100%' },
} as const;
