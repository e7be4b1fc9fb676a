import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import type { QuizVerdictRecord } from '@/api/records/learndash';
import { t } from '@/config/languages/i18n';
import { DARK_BLUE_COLOR } from '@/config/theme/fixedColors';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import { useTheme } from '@/store/useTheme';
import { Icon, type IconRecord } from '@/ui/icons/Icon';

import type { AnsweredProps } from './types';
import { writtenAnswer } from './verdicts';

interface Props {
  answer: QuizVerdictRecord;
  correct: boolean;
  styles: { container: StyleProp<ViewStyle>; icon: StyleProp<ViewStyle> };
  icon: IconRecord;
  tintColor: string;
  global: GlobalStyles;
  colors: ThemeColors;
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
            <Text style={[props.global.text, styles.onColor]}>{expected}</Text>
            <Icon icon={rightIcon} size={20} tintColor={colors.successColor} />
          </View>
        </>
      )}
    </>
  );
};

/** A text that the member wrote, and the right one if it was wrong. */
export function QuestionFreeAnswer({ answer, disabledAnswerMark }: AnsweredProps) {
  const { global, colors } = useTheme();
  const { isRight } = writtenAnswer(answer);
  const ground = isRight ? styles.right : styles.wrong;
  return (
    <HookComponent
      Custom={getHookApiByName('quizReviewApi')?.FreeAnswerComponent}
      Default={QuestionFreeAnswerComponent}
      answer={answer}
      correct={isRight}
      styles={{
        container: [styles.box, { borderColor: colors.borderColor }, !disabledAnswerMark && ground],
        icon: undefined,
      }}
      icon={isRight ? rightIcon : wrongIcon}
      tintColor={isRight ? colors.successColor : colors.warningColor}
      global={global}
      colors={colors}
      styleSheet={{
        textInput: [global.text, styles.text, !disabledAnswerMark && styles.onColor],
        right: styles.right,
        wrong: styles.wrong,
      }}
    />
  );
}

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
  onColor: { flexShrink: 1, color: DARK_BLUE_COLOR },
  right: { backgroundColor: '#e0f1e8', borderColor: '#e0f1e8' },
  wrong: { backgroundColor: '#f7e3e4', borderColor: '#f7e3e4' },
  label: { marginTop: 16, marginBottom: 8 },
});
