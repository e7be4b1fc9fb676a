/*
 * Draws HTML lists so that an item beginning with a link becomes one large button for it. The
 * renderer pairs each drawn child with its source node, looks up the link there and wraps the
 * child; items without one stay as drawn.
 */
import { Children } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { type HtmlElement, type HtmlNode, textOf } from '@/content/html/dom';
import type { HtmlRenderer } from '@/content/html/renderer';
import { Icon } from '@/ui/icons/Icon';

type LinkPress = (event: unknown, url: string) => void;

const isElement = (node: HtmlNode | undefined): node is HtmlElement => node?.type === 'tag';

/** The address of the link with which an item begins, also within a paragraph. */
function linkOf(item: HtmlNode | undefined): string | undefined {
  // Text before the first element is passed over. The search goes one level deeper at most: a link
  // directly in the item or in its first paragraph is found, one nested further is not.
  const first = isElement(item) ? item.children.find(isElement) : undefined;
  return first?.attribs.href ?? first?.children.find(isElement)?.attribs.href;
}

/** Lists whose items open the link that they begin with, wherever they are pressed, and show that they do. */
export function linkedLists(linkColor: string, onLinkPress: LinkPress): Record<'ul' | 'ol', HtmlRenderer> {
  const list: HtmlRenderer = ({ element, children }) => {
    // Blank text between items is dropped, so that positions here match those of the drawn
    // children. A blank left in would shift the links to the wrong items.
    const items = element.children.filter(child => isElement(child) || child.data.trim());
    return (
      <View role="list" style={styles.list}>
        {Children.toArray(children).map((drawn, at) => {
          const item = items[at];
          const link = linkOf(item);
          if (!item || !link) return drawn;
          const text = textOf(item).trim();
          return (
            <Pressable
              key={at}
              role="link"
              accessibilityLabel={text}
              onPress={event => onLinkPress(event, link)}
              style={styles.item}
            >
              <View aria-hidden style={styles.text}>
                {drawn}
              </View>
              <Icon fontIconName="external-link" weight={400} size={15} tintColor={linkColor} />
            </Pressable>
          );
        })}
      </View>
    );
  };
  return { ul: list, ol: list };
}

/**
 * The text takes no pointer events, so a press on the inner link reaches the row around it.
 */
const styles = StyleSheet.create({
  list: { marginBottom: 10 },
  item: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  text: { flex: 1, marginEnd: 8, pointerEvents: 'none' },
});
