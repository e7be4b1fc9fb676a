import {
  Align,
  type Config,
  Direction,
  Display,
  Edge,
  Errata,
  FlexDirection,
  Gutter,
  Justify,
  loadYoga,
  MeasureMode,
  type Node,
  Overflow,
  PositionType,
  Wrap,
  type Yoga,
} from 'yoga-layout/load';

import type { Scope } from './engine';
import {
  type Box,
  isScrolling,
  isSwitch,
  isText,
  isTextInput,
  letterScale,
  pageShift,
  propsOf,
  type Screen,
  textOf,
  type View,
} from './view';

/** The phones' own layout library; it comes as a compiled module, which takes a moment to load. */
let yoga: Yoga | undefined;
let config: Config | undefined;
export async function prepareLayout() {
  if (yoga) return;
  yoga = await loadYoga();
  config = yoga.Config.create();
  config.setErrata(Errata.All); // as the toolkit sets it
  config.setPointScaleFactor(3);
}

const directions: Record<string, FlexDirection> = {
  column: FlexDirection.Column,
  row: FlexDirection.Row,
  'row-reverse': FlexDirection.RowReverse,
  'column-reverse': FlexDirection.ColumnReverse,
};
const justifications: Record<string, Justify> = {
  'flex-start': Justify.FlexStart,
  center: Justify.Center,
  'flex-end': Justify.FlexEnd,
  'space-between': Justify.SpaceBetween,
  'space-around': Justify.SpaceAround,
  'space-evenly': Justify.SpaceEvenly,
};
const alignments: Record<string, Align> = {
  auto: Align.Auto,
  'flex-start': Align.FlexStart,
  center: Align.Center,
  'flex-end': Align.FlexEnd,
  stretch: Align.Stretch,
  baseline: Align.Baseline,
  'space-between': Align.SpaceBetween,
  'space-around': Align.SpaceAround,
};
const edges: readonly [string, Edge][] = [
  ['', Edge.All],
  ['Horizontal', Edge.Horizontal],
  ['Vertical', Edge.Vertical],
  ['Left', Edge.Left],
  ['Top', Edge.Top],
  ['Right', Edge.Right],
  ['Bottom', Edge.Bottom],
  ['Start', Edge.Start],
  ['End', Edge.End],
];

type Length = number | 'auto' | `${number}%` | undefined;
type Fixed = number | `${number}%` | undefined;

/** Widths of letters in a common typeface, as parts of the font's size. */
const letterWidth = (letter: string) => {
  if (/[ilj.,:;'|!\s]/.test(letter)) return 0.27;
  if (/[ftr()-]/.test(letter)) return 0.34;
  if (/[mwMW@%]/.test(letter)) return 0.86;
  return /[A-Z]/.test(letter) ? 0.68 : 0.555;
};
const boldness = 1.08; // bold letters are so much wider
const widthOf = (text: string, size: number) =>
  Array.from(text).reduce((sum, letter) => sum + letterWidth(letter), 0) * size;

const firstOf = (view: View, name: 'fontSize' | 'fontWeight' | 'textTransform'): unknown =>
  view.props[name] ?? view.children.map(child => firstOf(child, name)).find(Boolean);
const isBold = (weight: unknown) => weight === 'bold' || Number(weight) >= 600;

/** Words go to the next line as a whole; one wider than a line is broken. */
function countLines(words: readonly number[], room: number): number {
  let lines = 1;
  let filled = 0;
  for (const word of words) {
    if (filled > 0 && filled + word > room) {
      lines += 1;
      filled = 0;
    }
    filled += word;
    while (filled > room) {
      lines += 1;
      filled -= room;
    }
  }
  return lines;
}

function measureText(view: View, screen: Screen) {
  const { props } = view;
  const scale = letterScale(view, screen);
  const written = isTextInput(view) ? String(props.text || props.placeholder || ' ') : textOf(view);
  const text = firstOf(view, 'textTransform') === 'uppercase' ? written.toUpperCase() : written;
  const size = Number(firstOf(view, 'fontSize') ?? 14) * scale;
  const letterSize = isBold(firstOf(view, 'fontWeight')) ? size * boldness : size;
  const lineHeight = props.lineHeight ? Number(props.lineHeight) * scale : size * 1.3;
  const paragraphs = text
    .split('\n')
    .map(line => line.split(/(?<=[\s-])/).map(word => widthOf(word, letterSize)));
  const widths = paragraphs.map(words => words.reduce((sum, word) => sum + word, 0));
  return (width: number, mode: MeasureMode) => {
    const room = mode === MeasureMode.Undefined ? Number.POSITIVE_INFINITY : Math.max(width, 1);
    const lines = paragraphs.reduce((sum, words) => sum + countLines(words, room), 0);
    const shown = props.numberOfLines ? Math.min(lines, Number(props.numberOfLines)) : lines;
    return {
      width: mode === MeasureMode.Exactly ? width : Math.min(Math.max(...widths) + 0.5, room),
      height: shown * lineHeight,
    };
  };
}

const switchSize = { width: 51, height: 31 };
/** Apple's picker of dates, by its form. */
const pickerSizes: Record<string, { width: number; height: number }> = {
  spinner: { width: 320, height: 216 },
  inline: { width: 320, height: 330 },
};
const smallPicker = { width: 130, height: 35 };

/** Where the toolkit lays out from right to left, "left" means the start. */
const swapped = new Map([
  [Edge.Left, Edge.Start],
  [Edge.Right, Edge.End],
]);

function setSides(node: Node, style: Scope, isRtl: boolean) {
  for (const [side, given] of edges) {
    const edge = (isRtl && swapped.get(given)) || given;
    const margin = style[`margin${side}`] as Length;
    const padding = style[`padding${side}`] as Fixed;
    const border = style[`border${side}Width`] as number | undefined;
    const position = (side ? style[side.toLowerCase()] : style.inset) as Fixed;
    if (margin !== undefined) node.setMargin(edge, margin);
    if (padding !== undefined) node.setPadding(edge, padding);
    if (border !== undefined) node.setBorder(edge, border);
    if (typeof position === 'number' || typeof position === 'string') node.setPosition(edge, position);
  }
}

/** Its own native half keeps this view's content clear of the system's bars. */
function keepClear(node: Node, { edges: wanted = {} }: Scope, { insets }: Screen) {
  const sides = { top: Edge.Top, right: Edge.Right, bottom: Edge.Bottom, left: Edge.Left };
  for (const [side, edge] of Object.entries(sides))
    if ((wanted as Record<string, string>)[side] !== 'off')
      node.setPadding(edge, insets[side as keyof typeof insets]);
}

function setStyle(node: Node, view: View, screen: Screen) {
  const style = propsOf(view);
  const text = (name: string) => style[name] as string;
  if (style.flexDirection) node.setFlexDirection(directions[text('flexDirection')] ?? FlexDirection.Column);
  if (style.justifyContent)
    node.setJustifyContent(justifications[text('justifyContent')] ?? Justify.FlexStart);
  if (style.alignItems) node.setAlignItems(alignments[text('alignItems')] ?? Align.Stretch);
  if (style.alignSelf) node.setAlignSelf(alignments[text('alignSelf')] ?? Align.Auto);
  if (style.alignContent) node.setAlignContent(alignments[text('alignContent')] ?? Align.FlexStart);
  if (style.flexWrap === 'wrap') node.setFlexWrap(Wrap.Wrap);
  if (style.position === 'absolute') node.setPositionType(PositionType.Absolute);
  if (style.position === 'static') node.setPositionType(PositionType.Static);
  if (style.display === 'none') node.setDisplay(Display.None);
  if (style.overflow === 'hidden') node.setOverflow(Overflow.Hidden);
  if (isScrolling(view)) node.setOverflow(Overflow.Scroll);
  const number = (name: string) => (style[name] === undefined ? undefined : Number(style[name]));
  if (style.flex !== undefined) node.setFlex(number('flex'));
  if (style.flexGrow !== undefined) node.setFlexGrow(number('flexGrow'));
  if (style.flexShrink !== undefined) node.setFlexShrink(number('flexShrink'));
  if (style.aspectRatio !== undefined && style.aspectRatio !== 'auto')
    node.setAspectRatio(number('aspectRatio'));
  if (style.flexBasis !== undefined) node.setFlexBasis(style.flexBasis as Length);
  if (style.width !== undefined) node.setWidth(style.width as Length);
  if (style.height !== undefined) node.setHeight(style.height as Length);
  if (style.minWidth !== undefined) node.setMinWidth(style.minWidth as Fixed);
  if (style.minHeight !== undefined) node.setMinHeight(style.minHeight as Fixed);
  if (style.maxWidth !== undefined) node.setMaxWidth(style.maxWidth as Fixed);
  if (style.maxHeight !== undefined) node.setMaxHeight(style.maxHeight as Fixed);
  setSides(node, style, screen.isRtl);
  if (style.gap !== undefined) node.setGap(Gutter.All, style.gap as Fixed);
  if (style.rowGap !== undefined) node.setGap(Gutter.Row, style.rowGap as Fixed);
  if (style.columnGap !== undefined) node.setGap(Gutter.Column, style.columnGap as Fixed);
  if (view.name === 'RNCSafeAreaView') keepClear(node, style, screen);
  if (!/ModalHostView/.test(view.name)) return;
  node.setPositionType(PositionType.Absolute);
  node.setWidth(screen.width);
  node.setHeight(screen.height);
}

/** Lays the views out and tells the place of each in its parent. */
export function layOut(roots: readonly View[], screen: Screen, place: (view: View, box: Box) => void) {
  if (!yoga || !config) throw new Error('The layout library is not loaded yet.');
  const { Node: nodes } = yoga;
  const made = new Map<View, Node>();
  const build = (view: View): Node => {
    const node = nodes.create(config);
    made.set(view, node);
    setStyle(node, view, screen);
    if (isText(view) || isTextInput(view)) node.setMeasureFunc(measureText(view, screen));
    else if (isSwitch(view)) node.setMeasureFunc(() => switchSize);
    else if (view.name === 'RNDateTimePicker')
      node.setMeasureFunc(() => pickerSizes[String(view.props.displayIOS)] ?? smallPicker);
    else if (!view.name.startsWith('RNSVG'))
      for (const [index, child] of view.children.entries()) node.insertChild(build(child), index);
    return node;
  };
  const top = nodes.create(config);
  top.setWidth(screen.width);
  top.setHeight(screen.height);
  for (const [index, root] of roots.entries()) top.insertChild(build(root), index);
  top.calculateLayout(screen.width, screen.height, screen.isRtl ? Direction.RTL : Direction.LTR);

  const read = (view: View, x: number, y: number) => {
    const node = made.get(view);
    if (!node) return;
    const { left, top: above, width, height } = node.getComputedLayout();
    const isOverAll = /ModalHostView/.test(view.name);
    view.life.at = isOverAll ? { x: 0, y: 0 } : { x: x + left, y: y + above };
    place(view, { x: left, y: above, width, height });
    const { at, scrolled } = view.life;
    for (const [index, child] of view.children.entries())
      read(child, at.x - scrolled.x + pageShift(view, index), at.y - scrolled.y);
  };
  for (const root of roots) read(root, 0, 0);
  top.freeRecursive();
}
