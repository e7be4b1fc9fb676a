/*
 * Renders the site's message about an answer as HTML, centred on request. It is used both under a
 * reviewed question and in the verdict of AnswersResult.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { prepareHtml } from '@/common/html';
import { FontWeights } from '@/config/theme/fontWeights';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { CustomHTML } from '@/content/html/CustomHTML';
import { imgRenderer } from '@/content/html/renderers/imgRenderer';

interface Props {
  message: unknown;
  isCentred?: boolean;
  global: GlobalStyles;
  colors: ThemeColors;
}

/**
 * Made once, outside the component, so the renderers keep their identity between renders.
 */
const renderers = { img: imgRenderer({ height: 100 }) };

/** What the site says about an answer. */
export const QuestionSummaryMessage = memo(function QuestionSummaryMessage(props: Props) {
  const { message, global, isCentred } = props;
  const html = prepareHtml(message);
  // The message can be of any type, so the prepared HTML decides: if it is empty, nothing is
  // drawn.
  if (!html) return null;
  return (
    <CustomHTML
      source={{ html }}
      allowedAllTags
      baseStyle={[global.textHtml, isCentred && styles.centred]}
      tagsStyles={{ p: { ...global.regularText, fontWeight: FontWeights.medium } }}
      renderers={renderers}
    />
  );
});

const styles = StyleSheet.create({ centred: { textAlign: 'center' } });
