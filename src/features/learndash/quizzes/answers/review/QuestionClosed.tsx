/*
 * Draws a cloze text as one piece of HTML in a rounded box. filledText puts the words into the
 * gaps and asks colorOf for the colour of each, and the result goes to the default component or to
 * one from quizReviewApi.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { htmlEntities } from '@/common/text';
import type { GlobalStyle, GlobalStyles } from '@/config/theme/globalStyle';
import { CustomHTML } from '@/content/html/CustomHTML';
import { stillLinks } from '@/content/html/ShortHtml';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';

import type { AnsweredProps } from './types';
import { filledText } from './verdicts';

interface Props {
  global: GlobalStyles;
  styles: { container: StyleProp<ViewStyle> };
  questionText: string;
  tagsStyles: GlobalStyle['tagsStyles'];
}

/**
 * questionText is finished markup: the gaps are spans with an inline style, and the words in them
 * were encoded by filledText. It must not be encoded again here.
 */
const QuestionClosedComponent = ({ global, styles: look, questionText, tagsStyles }: Props) => (
  <View style={look.container}>
    <CustomHTML
      source={{ html: questionText }}
      allowedAllTags
      baseStyle={global.text}
      tagsStyles={tagsStyles}
      renderersProps={stillLinks}
    />
  </View>
);

/** A text with the member's words in its gaps. */
export function QuestionClosed({ object, answer, disabledAnswerMark }: AnsweredProps) {
  const { global, colors, tagsStyles } = useTheme();
  // Called once for each gap. With marks disabled the verdict is ignored and each gap gets the
  // neutral border colour.
  const colorOf = (isRight: boolean) => {
    if (disabledAnswerMark) return colors.borderColor;
    return isRight ? colors.successColor : colors.warningColor;
  };
  return (
    <HookComponent
      Custom={getHookApiByName('quizReviewApi')?.QuestionClosedComponent}
      Default={QuestionClosedComponent}
      global={global}
      styles={{ container: [global.courseRoundBox, styles.box] }}
      questionText={filledText(object, answer, { encode: htmlEntities.encode, colorOf })}
      tagsStyles={{ ...tagsStyles, p: styles.paragraph, span: styles.gap }}
    />
  );
}

/**
 * The gap style applies to span tags, so the member's word and the expected one behind it are both
 * underlined.
 */
const styles = StyleSheet.create({
  box: { borderRadius: 10, paddingHorizontal: 14, paddingTop: 10 },
  paragraph: { marginTop: 0, marginBottom: 10 },
  gap: { textDecorationLine: 'underline' },
});
