import { PixelRatio, StyleSheet, Text, View } from 'react-native';

import { beginsAtRight } from '@/common/letters';
import { layoutSide } from '@/platform/texts';

import { isReadBackwards } from './direction';
import { type HtmlElement, type HtmlNode, numberOf, textOf } from './dom';
import { lookOf, type TextLook } from './htmlStyle';
import { listMark } from './listMarks';
import type { Painter, Place } from './painter';

const letterWidth = 0.55; // of a digit, as a share of its height

/** People also write texts and further lists between the items. */
const isItem = (node: HtmlNode): node is HtmlElement => node.type === 'tag' && node.name === 'li';

/** Whether the mark stands at the other side than in the app's own lists: where the words of the item begin. */
function isTurned(item: HtmlNode, list: HtmlElement, look: TextLook): boolean {
  if (look.style.textAlign === layoutSide.textAlign) return false;
  return isReadBackwards(isItem(item) && beginsAtRight(textOf(item)) !== undefined ? item : list, look);
}

/** Items with their marks beside them. All marks are as wide as the longest. */
export function drawList(list: HtmlElement, { look, width, depth }: Place, painter: Painter) {
  const { declared, rootSize } = painter;
  const kind = declared(list)?.listStyleType ?? list.attribs.type;
  const children = list.children.filter(child => child.type === 'tag' || child.data.trim());
  const step = list.attribs.reversed === undefined ? 1 : -1;
  let count = numberOf(list.attribs.start) || (step < 0 ? children.filter(isItem).length : 1);
  const items = children.map(item => {
    if (!isItem(item)) return { item, mark: '' };
    const number = numberOf(item.attribs.value) || count;
    count = number + step;
    return {
      item,
      mark: listMark(declared(item)?.listStyleType ?? kind, list.name === 'ol', depth, number),
    };
  });
  const longest = Math.max(0, ...items.map(({ mark }) => mark.length));
  const markWidth =
    longest && Math.ceil((longest * letterWidth + 0.8) * look.fontSize * PixelRatio.getFontScale());

  return items.map(({ item, mark }, at) => {
    const inner = isItem(item) ? lookOf(declared(item), look, rootSize) : { text: look, box: undefined };
    const row = isTurned(item, list, look) ? styles.reversed : styles.item;
    const place = { width: width - markWidth, depth: depth + 1, look: inner.text };
    return (
      <View key={at} role="listitem" style={[row, inner.box]}>
        <Text style={[inner.text.style, styles.mark, { width: markWidth }]}>{mark}</Text>
        <View style={styles.content}>{painter.drawPieces(isItem(item) ? item.children : [item], place)}</View>
      </View>
    );
  });
}

const styles = StyleSheet.create({
  item: { flexDirection: 'row' },
  reversed: { flexDirection: 'row-reverse' },
  mark: { textAlign: 'center', paddingTop: 1 },
  content: { flex: 1 },
});
