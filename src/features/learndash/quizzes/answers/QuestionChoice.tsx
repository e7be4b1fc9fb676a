import { useState } from 'react';

import { prepareHtml } from '@/common/html';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { useTheme } from '@/store/useTheme';
import { AppRadios } from '@/ui/inputs/AppRadios';

import { spokenHtml } from '../questions';
import type { ChoiceInputProps } from '../types';
import { chooseOptions, optionsOf, untouched } from './answerStates';
import { useFirstAnswer } from './useFirstAnswer';

export const choiceLook = (colors: ThemeColors) =>
  ({
    rowDirection: 'column',
    elevateSelected: true,
    checkedColor: colors.textColor,
    uncheckedColor: colors.descTextColor,
    checkedIcon: { fontIconName: 'check', weight: 100 },
    uncheckedIcon: { fontIconName: 'circle', weight: 400 },
  }) as const;

/** Options of which one or, with `multiple`, several are right. */
export function QuestionChoice(props: ChoiceInputProps) {
  const { object, questionState, updateQuestionState, showQuestionNumbers, multiple } = props;
  const { colors } = useTheme();
  const [radios] = useState(() =>
    optionsOf(object).map(({ title, value }) => ({ title: prepareHtml(title), value })),
  );
  useFirstAnswer(props, untouched({ selectedIndexes: [] }));
  return (
    <AppRadios
      {...choiceLook(colors)}
      accessibilityLabel={spokenHtml(object.title)}
      radios={radios}
      selected={questionState?.questionInternalState.selectedIndexes}
      callback={selected => updateQuestionState(chooseOptions(object, selected, multiple))}
      multiselect={multiple}
      numbered={showQuestionNumbers}
      backgroundColor={colors.bodyFrontBg}
      itemStyle={props.slideHorizontalPadding}
      textStyle={props.textStyle}
      checkedIconColor={colors.highlightColor}
      navigation={props.navigation}
      hookApi="quizAnswersApi"
      style={props.style}
    />
  );
}
