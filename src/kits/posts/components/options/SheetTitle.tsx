/*
 * Renders the HTML title of an action sheet as at most two lines of themed text. Tags are stripped
 * by stripActivityTags first, the rest goes to CustomHTML with its own renderers for links and
 * spans, and the text direction is taken from the HTML as it came in.
 */
import { StyleSheet } from 'react-native';

import { CustomHTML } from '@/content/html/CustomHTML';
import { dateRenderer } from '@/content/html/renderers/links';
import { spanRenderer } from '@/content/html/renderers/spacedTexts';
import { sentenceDirection } from '@/kits/lists/layoutDirection';
import { useTheme } from '@/store/useTheme';
import { stripActivityTags } from '@/ui/itemActions/stripActivityTags';

/**
 * Both objects stand outside the component, so each render passes the same ones.
 */
const renderers = { a: dateRenderer, span: spanRenderer };
/**
 * Pressing a link in the title does nothing.
 */
const noAnswer = { a: { onPress: () => undefined } };

/** Above the actions of a post or comment: who did what, in the site's words. */
export function SheetTitle({ html }: { html: string }) {
  const { colors, tagsStyles, baseFontStyle, calcFontSize } = useTheme();
  const line = { color: colors.descLightTextColor, lineHeight: calcFontSize(17), marginBottom: 0 };
  return (
    <CustomHTML
      source={{ html: stripActivityTags(html) }}
      allowedAllTags
      containerStyle={styles.title}
      baseStyle={[baseFontStyle(15), sentenceDirection(html)]}
      tagsStyles={{
        ...tagsStyles,
        rawtext: line,
        p: line,
        a: { color: colors.textColor, fontWeight: '500', textDecorationLine: 'none' },
      }}
      textProps={{ numberOfLines: 2 }}
      renderers={renderers}
      renderersProps={noAnswer}
    />
  );
}

const styles = StyleSheet.create({ title: { flex: 1 } });
