/*
 * Draws an answered question and below it the verdict: an icon, a word and, where allowed, the
 * site's message. RenderQuestion draws the upper part with its own count, message and border
 * switched off, since the verdict below takes over what is said about the answer. The verdict goes
 * through HookComponent, which gets AnswerResultMessage as the default and whatever the
 * quizReviewApi hook registers as the custom one. Both parts read the same answerResult.
 */
import { memo } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import type { Translate } from '@/common/text';
import { t as translate } from '@/config/languages/i18n';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getHookApiByName } from '@/hooks/registry';
import type { QuizVerdictRecord } from '@/records/learndash';
import { useTheme } from '@/store/useTheme';
import { Icon, type IconRecord } from '@/ui/icons/Icon';

import type { AnswersResultDialogProps } from '../../types';
import { QuestionSummaryMessage } from './QuestionSummaryMessage';
import { RenderQuestion } from './RenderQuestion';

/**
 * A custom verdict component gets these same props, so renaming or dropping one changes what it
 * can rely on.
 */
interface VerdictProps {
  global: GlobalStyles;
  colors: ThemeColors;
  styles: {
    container: StyleProp<ViewStyle>;
    image: StyleProp<ViewStyle>;
    status: StyleProp<TextStyle>;
    summaryMessageContainer: StyleProp<ViewStyle>;
  };
  answerResult: QuizVerdictRecord;
  t: Translate;
  showSummaryMessage: boolean;
  correctIcon: IconRecord;
  inCorrectIcon: IconRecord;
  iconColor: string;
}

const AnswerResultMessage = (props: VerdictProps) => {
  const { global, colors, styles: look, answerResult, t, showSummaryMessage, iconColor } = props;
  // Only a literal true counts as right: a missing isCorrect gives the cross and the "incorrect"
  // text. AnswersResult picks iconColor with the same test, so the two have to change together.
  const isRight = answerResult.isCorrect === true;
  return (
    <View style={look.container}>
      <View style={look.image}>
        <Icon icon={isRight ? props.correctIcon : props.inCorrectIcon} size={50} tintColor={iconColor} />
      </View>
      <Text style={look.status}>{t(isRight ? 'quiz:correct' : 'quiz:incorrect')}</Text>
      {showSummaryMessage ? (
        <View style={look.summaryMessageContainer}>
          <QuestionSummaryMessage message={answerResult.message} isCentred global={global} colors={colors} />
        </View>
      ) : null}
    </View>
  );
};

/**
 * Verdict and question are required here, so the caller must have both before it renders this. The
 * ref and the dismissal callback stay with the dialog.
 */
type Props = Omit<AnswersResultDialogProps, 'popUpRef' | 'onDismissed' | 'answerResult' | 'question'> & {
  answerResult: QuizVerdictRecord;
  question: NonNullable<AnswersResultDialogProps['question']>;
};

/**
 * These stand outside the component so that each render passes the same objects on.
 */
const correctIcon = { fontIconName: 'check', weight: 200 };
const inCorrectIcon = { fontIconName: 'times', weight: 200 };

/** The question that was just answered, and whether the answer is right. */
export const AnswersResult = memo(function AnswersResult(props: Props) {
  // hideAnswerMessageBox affects only the verdict below, because the message inside RenderQuestion
  // is off in any case. A message that is not a string is left out as well.
  const { answerResult, question, quiz, quizId, hideAnswerMessageBox, navigation } = props;
  const { global, colors } = useTheme();
  return (
    <View style={styles.content}>
      <RenderQuestion
        questionObject={question}
        answer={answerResult}
        quiz={quiz}
        quizId={quizId}
        questionNumber={question.index}
        total={1}
        isPopup
        hideTitle
        hideSummaryMessage
        hideBorder
        navigation={navigation}
      />
      <HookComponent
        Custom={getHookApiByName('quizReviewApi')?.AnswerResultModalMessage}
        Default={AnswerResultMessage}
        global={global}
        colors={colors}
        styles={{
          container: styles.verdict,
          image: styles.icon,
          status: [global.quizCheckTitle, styles.status],
          summaryMessageContainer: styles.message,
        }}
        answerResult={answerResult}
        t={translate}
        showSummaryMessage={typeof answerResult.message === 'string' && !hideAnswerMessageBox}
        correctIcon={correctIcon}
        inCorrectIcon={inCorrectIcon}
        iconColor={answerResult.isCorrect === true ? colors.successColor : colors.warningColor}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  content: { paddingHorizontal: 20 },
  verdict: { alignItems: 'center' },
  icon: { marginTop: 30, marginBottom: 16 },
  status: { textAlign: 'center' },
  message: { marginTop: 12, marginBottom: 20 },
});
