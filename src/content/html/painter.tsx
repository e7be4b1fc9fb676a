/*
 * Turns a parsed tree into React nodes by walking down it. `drawPieces` cuts nodes into lines and
 * blocks: a line becomes one text view filled by `drawInline`, while a block goes to `drawBlock`,
 * which narrows the place by its own box and comes back to `drawPieces` for mixed content. Looks
 * travel downwards in `Place`, and a caller's renderer can step in at both levels through `draw`.
 * Declared styles and the answers of `isInline` are remembered by element for the life of a
 * painter, so a tree must not change once it has been drawn from.
 */
import { createElement, lazy, type ReactNode, Suspense } from 'react';
import {
  type ImageStyle,
  Pressable,
  StyleSheet,
  Text,
  type TextProps,
  type TextStyle,
  View,
} from 'react-native';

import { tidyBlanks } from './blanks';
import { isReadBackwards, mirrored } from './direction';
import { type HtmlElement, type HtmlNode, linkOf, textOf } from './dom';
import { drawList } from './drawList';
import { drawTable } from './drawTable';
import { blockTags, silentTags } from './elementTable';
import { HtmlPicture, InlinePicture } from './HtmlPicture';
import { type HtmlStyle, type Look, lookOf, type TextLook } from './htmlStyle';
import { isPlayable } from './mediaPages';
import { NamedPlace } from './namedPlaces';
import { inlineSize, pictureBox, signOf } from './pictures';
import type { HtmlRendererProps, HtmlRenderers } from './renderer';
import { stack } from './stack';

const Details = lazy(() => import('./Details'));

/**
 * What a painter needs from its caller. The functions are asked while drawing, so they have to
 * stay usable as long as the painter is.
 */
export interface PaintSettings {
  declaredStyle(element: HtmlElement): HtmlStyle | undefined;
  renderers: HtmlRenderers;
  optionsOf(tag: string): Readonly<Record<string, unknown>>;
  maxWidthOf(contentWidth: number, tag: string): number;
  openLink(event: unknown, element: HtmlElement): void;
  rootSize: number; // of letters, for "rem"
  lineColor: string;
  textProps?: TextProps;
}

/** Where something is drawn: the look of texts there, the points left for it, and the count of lists around it. */
export interface Place {
  look: TextLook;
  width: number;
  depth: number;
}

export interface Painter extends Pick<PaintSettings, 'rootSize' | 'lineColor'> {
  declared(element: HtmlElement): HtmlStyle | undefined;
  /** `line`: the look of texts directly among the nodes, when it differs from that of the place. */
  drawPieces(nodes: readonly HtmlNode[], place: Place, line?: TextLook): ReactNode;
}

/** A player holds the same film or sound in several kinds of files, or names its only one itself. */
function contentOf(element: HtmlElement): readonly HtmlNode[] {
  const { name, attribs, children } = element;
  if (name !== 'video' && name !== 'audio') return children;
  const sources = children.filter(child => child.type === 'tag' && child.name === 'source');
  // The first playable source wins, and if none is playable the first one still stands in. Other
  // children, such as a text for old browsers, are dropped. Without any source the element's own
  // `src` is wrapped in a made-up one, so both ways of writing it are drawn alike.
  const source = sources.find(each => each.type === 'tag' && isPlayable(each.attribs)) ?? sources[0];
  if (source || !attribs.src) return source ? [source] : [];
  return [{ type: 'tag', name: 'source', attribs: { src: attribs.src }, children: [], parent: element }];
}

/** Boxes that a text view draws by itself, without a view around it. */
const isPlain = (box: TextStyle | undefined) =>
  !box || Object.keys(box).every(name => /^(?:margin|padding)|^backgroundColor$/.test(name));

/**
 * Only names with Start or End count as sides here, and only numbers are added up; a width in per
 * cent adds nothing.
 */
const atSides = /^(?:margin|padding)(?:Start|End)$|^border(?:Start|End)Width$/;
const sidesOf = (box: TextStyle | undefined) =>
  Object.entries(box ?? {}).reduce(
    (sum, [name, value]) => (atSides.test(name) && typeof value === 'number' ? sum + value : sum),
    0,
  );

/** The site's own pages are wider: what would stick out here, or leave its text no room, is left out. */
function fitted(box: TextStyle | undefined, available: number): TextStyle | undefined {
  // With 300 points available, a width of 400 is dropped. Sides of 100 and 60 make 160, more than
  // half of 300, so all side margins, paddings and border widths go together, not just the
  // largest.
  const isWide = typeof box?.width === 'number' && box.width > available;
  const isSqueezed = sidesOf(box) > available / 2;
  if (!box || (!isWide && !isSqueezed)) return box;
  return Object.fromEntries(
    Object.entries(box).filter(
      ([name]) => !(isWide && name === 'width') && !(isSqueezed && atSides.test(name)),
    ),
  );
}

/**
 * Turns parsed HTML into native views: one for each run of text, and boxes only where something needs one.
 * Nothing may be left in it that has no look of its own and no renderer.
 */
export function createPainter(settings: PaintSettings): Painter {
  const { renderers, rootSize, textProps, lineColor } = settings;
  const rootLook: TextLook = { style: {}, fontSize: rootSize, keepsBlanks: false };

  // Asked with `has`, because undefined is a valid answer for an element that declares nothing and
  // should not be worked out again.
  const styles = new Map<HtmlElement, HtmlStyle | undefined>();
  const declared = (element: HtmlElement) => {
    if (!styles.has(element)) styles.set(element, settings.declaredStyle(element));
    return styles.get(element);
  };

  const sizeInLine = (element: HtmlElement, look: TextLook) =>
    inlineSize(element, lookOf(declared(element), look, rootSize).box, look.fontSize);

  // An element flows only if everything inside it flows, so one paragraph deep down makes all
  // elements around it blocks. Pictures are measured against the root look, not the one at their
  // place, so that one remembered answer serves everywhere.
  const flowing = new Map<HtmlElement, boolean>();
  const isInline = (node: HtmlNode): boolean => {
    if (node.type === 'text') return true;
    let answer = flowing.get(node);
    if (answer === undefined) {
      const isBlock = blockTags.has(node.name) || silentTags.has(node.name);
      answer =
        node.name === 'img'
          ? sizeInLine(node, rootLook) !== undefined
          : !isBlock && node.children.every(isInline);
      flowing.set(node, answer);
    }
    return answer;
  };

  /** "one <b>two <p>three</p></b>": only what is a block leaves the line. */
  const split = (node: HtmlNode): readonly HtmlNode[] => {
    if (node.type === 'text' || isInline(node)) return [node];
    const { name } = node;
    // These stay whole even with blocks inside. Cut up, a link would become several links, and a
    // caller's renderer would run once for each part.
    if (name === 'a' || blockTags.has(name) || silentTags.has(name) || renderers[name]) return [node];
    const parts: HtmlElement[] = [];
    let line: HtmlElement | undefined;
    // For "<b>two <p>three</p></b>" this gives two copies of the b: one with "two ", which flows,
    // and one with the paragraph, which does not. Neighbours that flow gather in the same copy.
    // Its children are complete before `isInline` is first asked about the copy itself, which
    // matters because that answer is remembered.
    for (const child of node.children.flatMap(split)) {
      const isFlowing = isInline(child);
      if (isFlowing && line) line.children.push(child);
      else parts.push({ ...node, children: [child] });
      line = isFlowing ? parts.at(-1) : undefined;
    }
    return parts;
  };

  const linkProps = (element: HtmlElement) =>
    element.name === 'a' && linkOf(element)
      ? { role: 'link' as const, onPress: (event: unknown) => settings.openLink(event, element) }
      : undefined;

  /** By the caller's renderer, if there is one for the tag. */
  const draw = (
    element: HtmlElement,
    { own, box, text }: Look,
    given: Pick<HtmlRendererProps, 'contentWidth' | 'isInline' | 'drawUsual'> & { drawContent(): ReactNode },
  ) => {
    const { name } = element;
    const { drawContent, drawUsual, isInline: isFlowing, contentWidth } = given;
    const renderer = renderers[name];
    if (!renderer) return drawUsual();
    // The box is spread last and wins over the element's own text style. `contentWidth` is the
    // room at the place, as limited by the caller for this tag.
    const props = {
      element,
      style: { ...own, ...box },
      textStyle: text.style,
      contentWidth: settings.maxWidthOf(contentWidth, name),
      isInline: isFlowing,
      options: settings.optionsOf(name),
      drawUsual,
    };
    // Made as an element, not called as a function, so a renderer may use hooks. The content is
    // drawn before the renderer runs, even if it ignores its children.
    return createElement(renderer, props, drawContent());
  };

  const drawInline = (node: HtmlNode, place: Place): ReactNode => {
    if (node.type === 'text') return node.data;
    if (node.name === 'img') {
      const size = sizeInLine(node, place.look);
      const { fontSize } = place.look;
      // An emoji that has a sign is drawn as text; a picture is the second choice.
      return signOf(node) ?? (size && <InlinePicture element={node} size={size} fontSize={fontSize} />);
    }
    const look = lookOf(declared(node), place.look, rootSize);
    if (look.box?.display === 'none') return null;
    const inner = { ...place, look: look.text };
    // Drawn once up front, and shared by `drawContent` and `drawUsual`.
    const content = stack(node.children.map(child => drawInline(child, inner)));
    const drawContent = () => content;
    const drawUsual = (props?: TextProps) => {
      const link = linkProps(node);
      const backgroundColor = look.box?.backgroundColor;
      // With nothing to add, the content joins the surrounding text without a view of its own. Of
      // the box only the background is used in a line; margins and paddings are left out.
      if (!look.own && !link && !backgroundColor && !props) return content;
      return (
        <Text {...link} {...props} style={backgroundColor ? { ...look.own, backgroundColor } : look.own}>
          {content}
        </Text>
      );
    };
    return draw(node, look, { contentWidth: place.width, isInline: true, drawContent, drawUsual });
  };

  // Values such as "pre-wrap" and "pre-line" count as keeping blanks too, and undefined means that
  // the element declares nothing about them.
  const hasText = (nodes: readonly HtmlNode[], look: TextLook) =>
    tidyBlanks(nodes, look.keepsBlanks, element => declared(element)?.whiteSpace?.startsWith('pre'));

  const drawLine = (nodes: readonly HtmlNode[], place: Place, box?: TextStyle, props?: TextProps) => (
    <Text {...textProps} {...props} style={box ? [place.look.style, box] : place.look.style}>
      {stack(nodes.map(node => drawInline(node, place)))}
    </Text>
  );

  const drawPieces: Painter['drawPieces'] = (nodes, place, look = place.look) => {
    const pieces: ReactNode[] = [];
    let line: HtmlNode[] = [];
    // Closes the run collected so far. One without text is dropped, so the line breaks between two
    // paragraphs of the source leave no empty text view.
    const endLine = () => {
      if (line.length > 0 && hasText(line, look)) pieces.push(drawLine(line, { ...place, look }));
      line = [];
    };
    for (const node of nodes.flatMap(split)) {
      if (node.type === 'text' || isInline(node)) line.push(node);
      else {
        // The open line has to be pushed before the block, or the text would land below it. "a
        // <i>b</i><p>c</p> d" thus gives a line, a block and a line.
        endLine();
        pieces.push(drawBlock(node, place));
      }
    }
    endLine();
    return stack(pieces);
  };

  const drawBlock = (element: HtmlElement, outer: Place): ReactNode => {
    const { name } = element;
    const nodes = contentOf(element);
    const asked = lookOf(declared(element), outer.look, rootSize);
    // Pictures skip this fitting, since `pictureBox` limits their width and scales the height with
    // it.
    const fitting = name === 'img' ? asked.box : fitted(asked.box, outer.width);
    const box = name === 'blockquote' && isReadBackwards(element, asked.text) ? mirrored(fitting) : fitting;
    const look = { ...asked, box };
    if (box?.display === 'none') return null;
    // Everything inside is measured against what the sides leave: 300 points with a padding of 20
    // and a border of 3 give 277. It never falls below 0.
    const width = Math.max(outer.width - sidesOf(box), 0);
    const place = { ...outer, look: look.text, width };
    const given = { contentWidth: width, isInline: false };

    if (name === 'hr') return <View style={[ownStyles.rule, { backgroundColor: lineColor }, box]} />;
    if (name === 'img') {
      const picture = pictureBox(element, box, settings.maxWidthOf(width, name));
      const drawUsual = () => <HtmlPicture element={element} style={picture as ImageStyle} />;
      return draw(element, { ...look, box: picture }, { ...given, drawContent: () => null, drawUsual });
    }

    // `details` is never taken for a line, even with only text inside, because its own component
    // has to draw it.
    const isLine = name !== 'details' && nodes.every(isInline);
    const isEmpty = isLine && !hasText(nodes, look.text);
    const heading = /^h[1-6]$/.test(name) ? ({ role: 'heading' } as const) : undefined;
    const link = linkProps(element);

    const drawContent = () => {
      if (name === 'ul' || name === 'ol') return drawList(element, place, painter);
      if (name === 'table') return drawTable(element, place, painter);
      if (name === 'details')
        return (
          <Suspense>
            <Details element={element} place={place} painter={painter} />
          </Suspense>
        );
      if (isLine) return isEmpty ? null : drawLine(nodes, place, undefined, heading);
      return drawPieces(nodes, place);
    };
    const drawUsual = (props?: TextProps) => {
      // A text view carries margins, paddings and a background itself, so such a line needs no
      // view around it. This is also the only way out on which `props` are used.
      if (isPlain(box)) {
        if (isEmpty) return null;
        if (isLine) return drawLine(nodes, place, box, { ...heading, ...props });
      }
      const role = name === 'ul' || name === 'ol' ? 'list' : undefined;
      if (!link && !role && !box) return drawContent();
      // The default border colour comes first, so one that the box declares replaces it.
      if (!link)
        return (
          <View role={role} style={[{ borderColor: lineColor }, box]}>
            {drawContent()}
          </View>
        );
      // A link around blocks is pressed as a whole and read out by all its text; when that is
      // blank, as around a lone picture, the label is left off.
      return (
        <Pressable {...link} aria-label={textOf(element).trim() || undefined} style={box}>
          {drawContent()}
        </Pressable>
      );
    };
    const drawn = draw(element, look, { ...given, drawContent, drawUsual });
    const { id } = element.attribs;
    // Wrapped after drawing, so the name holds for blocks drawn by a caller's renderer as well.
    return id ? <NamedPlace name={id}>{drawn}</NamedPlace> : drawn;
  };

  // The functions above refer to this before it is set, which works because they read it only when
  // something is drawn.
  const painter = { rootSize, lineColor, declared, drawPieces };
  return painter;
}

const ownStyles = StyleSheet.create({ rule: { height: StyleSheet.hairlineWidth, marginVertical: 12 } });
