import { PixelRatio, StyleSheet, Text, View } from 'react-native';

import { languages } from '@/platform/languages';

import { type HtmlElement, type HtmlNode, numberOf, textOf } from './dom';
import { lookOf } from './htmlStyle';
import { listMark } from './listMarks';
import type { Painter, Place } from './painter';

const letterWidth = 0.55; // of a digit, as a share of its height

/** The first letter, caught when it is Hebrew, Arabic or of a related script. */
const firstLetter =
  /([\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufeff])|[a-z\u00c0-\u024f\u0391-\u0481\u4e00-\u9fff]/i;

/** People also write texts and further lists between the items. */
const isItem = (node: HtmlNode): node is HtmlElement => node.type === 'tag' && node.name === 'li';

/** Items with their marks beside them. All marks are as wide as the longest. */
export function drawList(list: HtmlElement, { look, width, depth }: Place, painter: Painter) {
  const { declared, rootSize } = painter;
  const kind = declared(list)?.listStyleType ?? list.attribs.type;
  let count = numberOf(list.attribs.start) || 1;
  const items = list.children
    .filter(child => child.type === 'tag' || child.data.trim())
    .map(item => {
      if (!isItem(item)) return { item, mark: '' };
      const number = numberOf(item.attribs.value) || count;
      count = number + 1;
      return {
        item,
        mark: listMark(declared(item)?.listStyleType ?? kind, list.name === 'ol', depth, number),
      };
    });
  const longest = Math.max(0, ...items.map(({ mark }) => mark.length));
  const markWidth =
    longest && Math.ceil((longest * letterWidth + 0.8) * look.fontSize * PixelRatio.getFontScale());

  const direction = look.style.writingDirection ?? (firstLetter.exec(textOf(list))?.[1] ? 'rtl' : 'ltr');
  const isAgainstLayout = (direction === 'rtl') !== languages.isRTL();
  const row = isAgainstLayout ? styles.reversed : styles.item;
  return items.map(({ item, mark }, at) => {
    const inner = isItem(item) ? lookOf(declared(item), look, rootSize) : { text: look, box: undefined };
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
