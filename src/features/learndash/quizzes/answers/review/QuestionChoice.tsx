/*
 * Draws a single or multiple choice answer as radios. judgedOptions supplies the selection and the
 * verdict of each row, and the same rows then decide which text style applies.
 */
import { useTheme } from '@/store/useTheme';
import { AppRadios } from '@/ui/inputs/AppRadios';

import { choiceLook } from '../QuestionChoice';
import type { AnsweredProps } from './types';
import { judgedOptions } from './verdicts';

/** The options with the member's choice and the right ones. */
export function QuestionChoice(props: AnsweredProps & { multiple: boolean }) {
  const { object, answer, multiple, showQuestionNumbers, disabledAnswerMark, navigation } = props;
  const { global, colors } = useTheme();
  // With disabledAnswerMark no row is right or wrong, so all keep the usual text style, yet the
  // member's selection still shows.
  const radios = judgedOptions(object, answer, multiple, !disabledAnswerMark);
  const { color: _usual, ...marked } = global.quizQuestionText; // they have the colour of their mark
  return (
    <AppRadios
      {...choiceLook(colors)}
      answerMode
      radios={radios}
      multiselect={multiple}
      numbered={showQuestionNumbers}
      backgroundColor={colors.bodyFrontBg}
      itemStyle={answeredRow}
      textStyle={place =>
        radios[place]?.isRight || radios[place]?.isWrong ? marked : global.quizQuestionText
      }
      rightColor={colors.successColor}
      wrongColor={colors.warningColor}
      checkedIconColor={colors.highlightColor}
      navigation={navigation}
      hookApi="quizReviewApi"
    />
  );
}

/**
 * QuestionAssessment uses this too, so a change here moves its scales as well.
 */
export const answeredRow = { paddingHorizontal: 14 };
