/*
 * Draws one question for review: its count, its title, the member's answer and the site's message,
 * from top to bottom. RenderQuestion turns the raw record into a view model, looks up the
 * component for its question type and gives that component the view model, the verdict and two
 * flags from the quiz settings. Count and message can be replaced through quizReviewApi, and the
 * answer components look up their own replacements. AnswersResult reuses all this in a popup by
 * hiding the count, message and border.
 */
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';

import { fromPhp, type Id } from '@/common/records';
import type { Translate } from '@/common/text';
import { t as translate } from '@/config/languages/i18n';
import { FontWeights } from '@/config/theme/fontWeights';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { type LearnDashLabels, useLearnDashLabels } from '@/kits/courses/labels';
import type { ScreenNavigation } from '@/navigation/types';
import type { QuizQuestionRecord, QuizRecord, QuizVerdictRecord } from '@/records/learndash';
import { useTheme } from '@/store/useTheme';

import { questionToViewModel } from '../../questions';
import { QuestionTitle } from '../QuestionTitle';
import { QuestionAssessment } from './QuestionAssessment';
import { QuestionChoice } from './QuestionChoice';
import { QuestionClosed } from './QuestionClosed';
import { QuestionEssay } from './QuestionEssay';
import { QuestionFreeAnswer } from './QuestionFreeAnswer';
import { QuestionSort } from './QuestionSort';
import { QuestionSortMatrix } from './QuestionSortMatrix';
import { QuestionSummaryMessage } from './QuestionSummaryMessage';
import type { AnsweredProps } from './types';

interface Props {
  questionObject: QuizQuestionRecord;
  /**
   * May be undefined: the answer part is then left out, while count and title are still drawn.
   */
  answer: QuizVerdictRecord | undefined;
  quiz: Pick<QuizRecord, 'settings'>;
  quizId: Id;
  questionNumber: number; // counted from 0
  total?: number;
  isPopup?: boolean;
  hideTitle?: boolean; // the count above the question
  /**
   * For callers such as AnswersResult that show the message themselves.
   */
  hideSummaryMessage?: boolean;
  hideBorder?: boolean;
  navigation: ScreenNavigation;
}

/**
 * Also what a custom count component receives. It gets hideTitle too and has to respect it itself,
 * since the component is rendered either way.
 */
interface CountProps {
  hideTitle: boolean;
  styles: { text: StyleProp<TextStyle> };
  t: Translate;
  labels: LearnDashLabels;
  total?: number;
  questionNumber: number;
}

/**
 * The number counts from 0, so 4 is shown as 5. A missing total becomes an empty string in the
 * translated text.
 */
const QuestionCount = ({ hideTitle, styles: look, t, labels, total, questionNumber }: CountProps) =>
  hideTitle ? null : (
    <Text style={look.text}>
      {t('quiz:questionCount', {
        question: labels.question,
        current: questionNumber + 1,
        total: total ?? '',
      })}
    </Text>
  );

interface MessageProps {
  hideSummaryMessage: boolean;
  global: GlobalStyles;
  colors: ThemeColors;
  answer: QuizVerdictRecord | undefined;
}

/**
 * Without an answer the message is undefined, and QuestionSummaryMessage gets to decide whether
 * there is anything to draw.
 */
const AnswerResultMessage = ({ hideSummaryMessage, global, colors, answer }: MessageProps) =>
  hideSummaryMessage ? null : (
    <QuestionSummaryMessage message={answer?.message} global={global} colors={colors} />
  );

/**
 * The Record type demands an entry for each known question type, so adding one to question_type
 * fails to compile until it has a component here. All take the same AnsweredProps.
 */
const renderers: Readonly<Record<QuizQuestionRecord['question_type'], (props: AnsweredProps) => ReactNode>> =
  {
    free_answer: QuestionFreeAnswer,
    cloze_answer: QuestionClosed,
    // Both choice types share a component; multiple decides how judgedOptions reads the stored
    // answer.
    single: props => <QuestionChoice {...props} multiple={false} />,
    multiple: props => <QuestionChoice {...props} multiple />,
    sort_answer: QuestionSort,
    matrix_sort_answer: QuestionSortMatrix,
    assessment_answer: QuestionAssessment,
    // An uploaded essay has a file and no text to show. Other essays are read like a free answer,
    // from the first entry.
    essay: props =>
      props.object.gradedType === 'upload' ? <QuestionEssay /> : <QuestionFreeAnswer {...props} />,
  };
/**
 * The types say that the lookup always succeeds, but the question type comes from the site, so one
 * that the table lacks ends here instead of breaking the render.
 */
const Unknown = () => <Text>{translate('quiz:unknownQuestion')}</Text>;

/** An answered question with the site's verdict. Without an answer there is only the question. */
export const RenderQuestion = memo(function RenderQuestion(props: Props) {
  const { questionObject, answer, quiz, quizId, navigation, isPopup, hideTitle = false } = props;
  const { global, colors } = useTheme();
  const { labels } = useLearnDashLabels();
  const { quizReviewApi, screenHooksApi } = getExternalCodeSetup();
  // From here on title, type and options come from the view model and not from the raw record.
  const object = questionToViewModel(questionObject, quizId);
  // A flag that is absent becomes false further down, so by default answers have no numbers and
  // are marked.
  const settings = fromPhp(quiz.settings);
  const Answer = renderers[object.questionType] ?? Unknown;
  return (
    <View
      style={[
        styles.question,
        !props.hideBorder && {
          borderBottomColor: colors.borderColor,
          borderBottomWidth: StyleSheet.hairlineWidth,
        },
      ]}
    >
      <HookComponent
        Custom={quizReviewApi.QuestionCountComponent}
        Default={QuestionCount}
        hideTitle={hideTitle}
        styles={{ text: [global.regularText, styles.count, { color: colors.descLightTextColor }] }}
        t={translate}
        labels={labels}
        total={props.total}
        questionNumber={props.questionNumber}
      />
      <QuestionTitle
        title={object.title}
        titleNative={object.titleNative}
        shouldRenderBlocks={screenHooksApi.forceShowBlocks || object.titleNative.length > 0}
        isPopup={isPopup}
        hookApi="quizReviewApi"
        navigation={navigation}
      />
      {answer ? (
        <View style={styles.answer}>
          <Answer
            object={object}
            answer={answer}
            showQuestionNumbers={Boolean(settings._numberedAnswer)}
            disabledAnswerMark={Boolean(settings._disabledAnswerMark)}
            navigation={navigation}
          />
        </View>
      ) : null}
      <HookComponent
        Custom={quizReviewApi.AnswerResultMessage}
        Default={AnswerResultMessage}
        hideSummaryMessage={props.hideSummaryMessage ?? false}
        global={global}
        colors={colors}
        answer={answer}
      />
    </View>
  );
});

const styles = StyleSheet.create({
  question: { paddingTop: 20, paddingBottom: 15 },
  count: { fontWeight: FontWeights.medium, marginBottom: 15 },
  answer: { marginTop: 15, marginBottom: 10 },
});
