/*
 * Draws a collapsible section whose head toggles the rest. Both parts are built by the painter and
 * remembered for the same element, place and painter, so toggling doesn't draw them again. The
 * content is mounted only while open, which means that state held inside it is lost on closing.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { motion } from '@/platform/motion';
import { AppTouchableOpacity } from '@/ui/buttons/AppTouchableOpacity';
import { Icon } from '@/ui/icons/Icon';

import { type HtmlElement, textOf } from './dom';
import type { Painter, Place } from './painter';

interface Props {
  element: HtmlElement;
  place: Place;
  painter: Painter;
}

/** A summary, and what stands below it once somebody opens it. */
export default function Details({ element, place, painter }: Props) {
  // The attribute counts by its presence, as in HTML, where a bare "open" has an empty value. It
  // sets only the starting state.
  const [isOpen, setOpen] = useState(element.attribs.open !== undefined);
  const { name, summary, content } = useMemo(() => {
    const first = element.children.find(child => child.type === 'tag' && child.name === 'summary');
    // Only the first summary becomes the head; a second one is drawn with the content.
    const others = element.children.filter(child => child !== first);
    return {
      name: (first && textOf(first).trim()) || t('common:details'),
      summary: first && painter.drawPieces([first], place),
      content: painter.drawPieces(others, place),
    };
  }, [element, place, painter]);
  const toggle = () => {
    // Has to come before the state change, as it applies to the next layout.
    motion.animateNextLayout();
    setOpen(!isOpen);
  };
  const { style } = place.look;
  return (
    <View>
      <AppTouchableOpacity
        accessibilityLabel={name}
        aria-expanded={isOpen}
        onPress={toggle}
        style={styles.head}
      >
        <Icon
          icon={{ fontIconName: isOpen ? 'angle-down' : 'angle-right', weight: 400 }}
          size={24}
          tintColor={style.color as string}
        />
        <View style={styles.summary}>{summary ?? <Text style={style}>{name}</Text>}</View>
      </AppTouchableOpacity>
      {isOpen ? content : null}
    </View>
  );
}

const styles = StyleSheet.create({
  head: { flexDirection: 'row', alignItems: 'center', minHeight: 44, gap: 4, marginStart: -6 },
  summary: { flex: 1 },
});
