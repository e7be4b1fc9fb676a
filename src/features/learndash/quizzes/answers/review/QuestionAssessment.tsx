/*
 * Draws an assessment as a run of texts and scales, each scale with the member's point selected.
 * ratedItems pairs every item with the chosen point; radio items then become AppRadios and the
 * others HTML, which a quizReviewApi component can replace. marginsOf looks at the neighbours in
 * that same list to space the texts.
 */
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { prepareHtml } from '@/common/html';
import type { GlobalStyle, GlobalStyles } from '@/config/theme/globalStyle';
import { CustomHTML } from '@/content/html/CustomHTML';
import { stillLinks } from '@/content/html/ShortHtml';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import type { AssessmentItem } from '@/records/learndash';
import { useTheme } from '@/store/useTheme';
import { AppRadios } from '@/ui/inputs/AppRadios';

import { choiceLook } from '../QuestionChoice';
import { answeredRow } from './QuestionChoice';
import type { AnsweredProps } from './types';
import { ratedItems } from './verdicts';

interface TextProps {
  /**
   * Passed for the sake of custom components; the default one does not read it.
   */
  index: number;
  item: AssessmentItem;
  global: GlobalStyles;
  styles: { container: StyleProp<ViewStyle> };
  tagsStyles: GlobalStyle['tagsStyles'];
}

const QuestionAssessmentHTML = ({ item, global, styles: look, tagsStyles }: TextProps) => (
  <CustomHTML
    source={{ html: prepareHtml(item.value) }}
    baseStyle={global.text}
    tagsStyles={tagsStyles}
    containerStyle={look.container}
    renderersProps={stillLinks}
  />
);

/** Room between a text and the scale below or above it, and more between what belongs to two scales. */
const marginsOf = (items: readonly { item: AssessmentItem }[], index: number): ViewStyle => ({
  marginTop: index === 0 ? 0 : items[index - 1]?.item.type === 'radio' ? 10 : 20,
  marginBottom: items[index + 1]?.item.type === 'radio' ? 10 : 0,
});

/** The scales with the points that the member chose. None is right or wrong. */
export function QuestionAssessment({ object, answer, navigation }: AnsweredProps) {
  const { global, colors, tagsStyles } = useTheme();
  // The chosen point counts from 0 and is -1 where no answer is stored, which matches no radio. A
  // stored 3 arrives as 2 and selects the third point.
  const items = ratedItems(object, answer);
  // The index is the key and also the place that marginsOf starts from. A text between two scales
  // gets 10 above and 10 below; one that follows another text gets 20 above.
  return items.map(({ item, chosen }, index) =>
    item.type === 'radio' ? (
      <AppRadios
        key={index}
        {...choiceLook(colors)}
        answerMode
        radios={item.value.map((title, point) => ({ title, selected: point === chosen }))}
        backgroundColor={colors.bodyFrontBg}
        itemStyle={answeredRow}
        textStyle={global.quizQuestionText}
        checkedIconColor={colors.highlightColor}
        iconStyle={styles.icon}
        navigation={navigation}
        hookApi="quizReviewApi"
      />
    ) : (
      <HookComponent
        key={index}
        Custom={getHookApiByName('quizReviewApi')?.QuestionAssessmentHTML}
        Default={QuestionAssessmentHTML}
        index={index}
        item={item}
        global={global}
        styles={{ container: marginsOf(items, index) }}
        tagsStyles={{ ...tagsStyles, p: styles.paragraph }}
      />
    ),
  );
}

/**
 * Paragraphs lose their own margins so that marginsOf alone sets the distances.
 */
const styles = StyleSheet.create({ paragraph: { margin: 0 }, icon: { width: 20, height: 20 } });
