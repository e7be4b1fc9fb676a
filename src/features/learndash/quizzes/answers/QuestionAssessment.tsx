import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { prepareHtml } from '@/common/html';
import type { GlobalStyle, GlobalStyles } from '@/config/theme/globalStyle';
import { CustomHTML } from '@/content/html/CustomHTML';
import { stillLinks } from '@/content/html/ShortHtml';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import type { AssessmentItem } from '@/records/learndash';
import { useTheme } from '@/store/useTheme';
import { AppRadios } from '@/ui/inputs/AppRadios';

import { spokenHtml } from '../questions';
import type { AnswerInputProps } from '../types';
import { assessmentItems, ratePoint, untouched, withScales } from './answerStates';
import { choiceLook } from './QuestionChoice';
import { useFirstAnswer } from './useFirstAnswer';

interface TextProps {
  item: AssessmentItem;
  index: number;
  styles: { containerStyle: StyleProp<ViewStyle> };
  tagsStyles: GlobalStyle['tagsStyles'];
  global: GlobalStyles;
}

const QuestionHTML = ({ item, styles: look, tagsStyles, global }: TextProps) => (
  <CustomHTML
    source={{ html: prepareHtml(item.value) }}
    tagsStyles={{ ...tagsStyles, p: styles.paragraph }}
    baseStyle={global.content}
    containerStyle={look.containerStyle}
    renderersProps={stillLinks}
  />
);

/** Scales to rate something on, with texts between them. */
export function QuestionAssessment(props: AnswerInputProps) {
  const { object, questionState, updateQuestionState } = props;
  const { global, colors, tagsStyles } = useTheme();
  const items = withScales(assessmentItems(object));
  useFirstAnswer(
    props,
    untouched(
      { selectedItems: {} },
      items.flatMap(({ scale }) => (scale < 0 ? [] : [null])),
    ),
  );
  return (
    <View style={props.style}>
      {items.map(({ item, scale }, index) => {
        if (item.type === 'radio') {
          const above = items[index - 1]?.item;
          return (
            <AppRadios
              key={index}
              {...choiceLook(colors)}
              accessibilityLabel={above?.type === 'html' ? spokenHtml(above.value) : undefined}
              radios={item.value.map(title => ({ title }))}
              selected={questionState?.questionInternalState.selectedItems?.[scale]}
              callback={([point]) =>
                point !== undefined && updateQuestionState(ratePoint(questionState, scale, point))
              }
              backgroundColor={colors.bodyFrontBg}
              itemStyle={props.slideHorizontalPadding}
              textStyle={props.textStyle}
              checkedIconColor={colors.highlightColor}
              navigation={props.navigation}
              hookApi="quizAnswersApi"
            />
          );
        }
        if (item.type !== 'html' || !item.value) return null;
        return (
          <HookComponent
            key={index}
            Custom={getHookApiByName('quizAnswersApi')?.QuestionAssessmentHTML}
            Default={QuestionHTML}
            item={item}
            index={index}
            styles={{ containerStyle: props.slideHorizontalPadding }}
            tagsStyles={tagsStyles}
            global={global}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ paragraph: { marginVertical: 20 } });
