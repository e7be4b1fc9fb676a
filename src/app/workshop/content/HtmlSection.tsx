/*
 * Renders each HTML sample in a card of its own, captioned with the sample's name, through the
 * app's HTML component. Tag, class and base styles come from the theme, and three tags get special
 * renderers. The window's width decides the card's width, so the cards wrap into as many columns
 * as fit.
 */
import { StyleSheet, Text, View } from 'react-native';

import { useWindowWidth } from '@/config/theme/windowSize';
import { CustomHTML } from '@/content/html/CustomHTML';
import { blockquoteTagRenderer } from '@/content/html/renderers/blockquoteTagRenderer';
import { aTagRenderer } from '@/content/html/renderers/links';
import { preTagRenderer } from '@/content/html/renderers/preTagRenderer';
import { useTheme } from '@/store/useTheme';

import { Section } from '../components/Section';
import { samples } from './samples';

/**
 * Built once outside the component, so CustomHTML gets the same object on each render.
 * `aTagRenderer` is a factory and must be called, whereas the other two are passed as they are.
 */
const renderers = { a: aTagRenderer(), blockquote: blockquoteTagRenderer, pre: preTagRenderer };

export function HtmlSection() {
  const { global, colors, tagsStyles, classesStyles, baseFontStyle } = useTheme();
  const width = useWindowWidth();
  // Leaves 32 of the window free and stops at 380: a window of 375 gives 343, one of 1024 gives
  // 380. The HTML gets another 32 less, 311 in the first case, to match the card's padding of 16
  // on either side; change both together.
  const cardWidth = Math.min(width - 32, 380);
  return (
    <Section title="HTML">
      <View style={styles.cards}>
        {Object.entries(samples).map(([name, html]) => (
          <View key={name} style={[styles.card, { width: cardWidth, backgroundColor: colors.bodyFrontBg }]}>
            <Text style={global.textMeta}>{name}</Text>
            <CustomHTML
              source={{ html }}
              allowedAllTags
              contentWidth={cardWidth - 32}
              baseStyle={baseFontStyle(16)}
              tagsStyles={tagsStyles}
              classesStyles={classesStyles}
              renderers={renderers}
            />
          </View>
        ))}
      </View>
    </Section>
  );
}

const styles = StyleSheet.create({
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: 16 },
  card: { padding: 16, borderRadius: 10, gap: 8 },
});
