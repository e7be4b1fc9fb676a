/*
 * Shows the text that the member wrote in a box with an icon and, if it was wrong, a second box
 * with the expected text. QuestionFreeAnswer works out the verdict, colours and icon, and hands
 * them to the default component or to one from quizReviewApi. Both it and the default component
 * read the answer through writtenAnswer, so they agree on what counts as right. RenderQuestion
 * also uses it for essays that are not uploads.
 */
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { shadeColor } from '@/common/colors';
import { t } from '@/config/languages/i18n';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import type { QuizVerdictRecord } from '@/records/learndash';
import { useTheme } from '@/store/useTheme';
import { Icon, type IconRecord } from '@/ui/icons/Icon';

import type { AnsweredProps } from './types';
import { writtenAnswer } from './verdicts';

interface Props {
  /**
   * The whole verdict record is passed, not just its text, so a custom component can read more
   * from it.
   */
  answer: QuizVerdictRecord;
  /**
   * Decides whether the expected answer is shown below.
   */
  correct: boolean;
  styles: { container: StyleProp<ViewStyle>; icon: StyleProp<ViewStyle> };
  icon: IconRecord;
  tintColor: string;
  global: GlobalStyles;
  colors: ThemeColors;
  /**
   * Both grounds are passed whatever the verdict. The default component needs only the right one,
   * for the box with the expected answer.
   */
  styleSheet: { textInput: StyleProp<TextStyle>; right: ViewStyle; wrong: ViewStyle };
}

const rightIcon = { fontIconName: 'check', weight: 200 };
const wrongIcon = { fontIconName: 'times', weight: 200 };

const QuestionFreeAnswerComponent = (props: Props) => {
  const { answer, correct, styles: look, icon, tintColor, colors, styleSheet } = props;
  const { text, expected } = writtenAnswer(answer);
  return (
    <>
      <View style={look.container}>
        <Text style={styleSheet.textInput}>{text}</Text>
        <Icon icon={icon} size={20} tintColor={tintColor} styles={look.icon as object} />
      </View>
      {correct ? null : (
        <>
          <Text style={[props.global.text, styles.label]}>{t('quiz:correctAnswerLabel')}</Text>
          <View style={[styles.box, styleSheet.right]}>
            <Text style={[props.global.text, styles.text]}>{expected}</Text>
            <Icon icon={rightIcon} size={20} tintColor={colors.successColor} />
          </View>
        </>
      )}
    </>
  );
};

/**
 * Ground and border come from one colour, so the box with the expected answer looks like a box
 * that was answered rightly.
 */
const groundOf = (color: string) => ({ backgroundColor: shadeColor(color, 0.12), borderColor: color });

/** A text that the member wrote, and the right one if it was wrong. */
export function QuestionFreeAnswer({ answer, disabledAnswerMark }: AnsweredProps) {
  const { global, colors } = useTheme();
  // A free answer has one entry, at place 0. A verdict that is missing there counts as wrong, and
  // the expected text then appears.
  const { isRight } = writtenAnswer(answer);
  const right = groundOf(colors.successColor);
  const wrong = groundOf(colors.warningColor);
  return (
    <HookComponent
      Custom={getHookApiByName('quizReviewApi')?.FreeAnswerComponent}
      Default={QuestionFreeAnswerComponent}
      answer={answer}
      correct={isRight}
      styles={{
        container: [
          styles.box,
          { borderColor: colors.borderColor },
          !disabledAnswerMark && (isRight ? right : wrong),
        ],
        icon: undefined,
      }}
      icon={isRight ? rightIcon : wrongIcon}
      tintColor={isRight ? colors.successColor : colors.warningColor}
      global={global}
      colors={colors}
      styleSheet={{
        textInput: [global.text, styles.text],
        right,
        wrong,
      }}
    />
  );
}

/**
 * Both boxes share this base. It sets the border width but no border colour, which each has to add
 * after it in the style array. The text may shrink, so a long answer wraps and leaves the icon its
 * room.
 */
const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 8,
    minHeight: 48,
    borderRadius: 10,
    borderWidth: StyleSheet.hairlineWidth,
    paddingHorizontal: 14,
    paddingVertical: 10,
  },
  text: { flexShrink: 1 },
  label: { marginTop: 16, marginBottom: 8 },
});
