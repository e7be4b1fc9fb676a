/*
 * Draws one question of a running quiz with the bar of buttons beneath it. QuestionCard works out
 * the flags and labels of the bar; Question turns the record into a view model, finds the input
 * for its type and hands it the stored state, and answers go back through attempt.writeState. A
 * question's index starts at 1, while marks, locks and the number list count positions from 0. The
 * sorting types get head and foot as render functions; the others stand between them in a scroll
 * view.
 */
import { type ComponentType, type ReactNode, useEffect } from 'react';
import { Pressable, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { parseIntSafe } from '@/common/records';
import { capitalizeString } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import { correctBottomSafeArea } from '@/config/theme/safeAreas';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { type LearnDashLabels, useLearnDashLabels } from '@/kits/courses/labels';
import { dialogs } from '@/platform/dialogs';
import { announce } from '@/platform/speech';
import type { QuizQuestionRecord } from '@/records/learndash';
import { useTheme } from '@/store/useTheme';
import type { QuizViewModel } from '@/store/viewModels/quizzes';
import { AppButton } from '@/ui/buttons/AppButton';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';

import { QuestionAssessment } from '../answers/QuestionAssessment';
import { QuestionChoice } from '../answers/QuestionChoice';
import { QuestionClosed } from '../answers/QuestionClosed';
import { QuestionEssay } from '../answers/QuestionEssay';
import { QuestionFreeAnswerInput } from '../answers/QuestionFreeAnswerInput';
import { QuestionHint } from '../answers/QuestionHint';
import { QuestionNumberList } from '../answers/QuestionNumberList';
import { QuestionOverviewButtons } from '../answers/QuestionOverviewButtons';
import { QuestionSort } from '../answers/QuestionSort';
import { QuestionSortMatrix } from '../answers/QuestionSortMatrix';
import { QuestionTitle } from '../answers/QuestionTitle';
import { isQuestionLocked } from '../autosave';
import { questionToViewModel, spokenHtml } from '../questions';
import { type DraggedInputProps, type QuestionViewModel, quizMode } from '../types';
import type { Attempt } from './useAttempt';
import type { QuizNavigation, QuizPlace } from './useQuizPlace';

interface Props {
  question: QuizQuestionRecord;
  place: QuizPlace;
  attempt: Attempt;
  navigation: QuizNavigation;
}

/**
 * Set on the box around a written essay and on the text field in it: both must grow for the field
 * to fill the free height of the card.
 */
const essayField = { flexGrow: 1 };

/**
 * A type without an entry shows its head and hint but no input. The small wrappers are made once,
 * here: made during a render they would be new component types each time, and React would mount
 * the input afresh and drop its state.
 */
const inputs: Partial<Record<QuestionViewModel['questionType'], ComponentType<DraggedInputProps>>> = {
  free_answer: QuestionFreeAnswerInput,
  cloze_answer: QuestionClosed,
  single: props => <QuestionChoice {...props} multiple={false} />,
  multiple: props => <QuestionChoice {...props} multiple />,
  sort_answer: QuestionSort,
  matrix_sort_answer: QuestionSortMatrix,
  assessment_answer: QuestionAssessment,
  essay: props =>
    props.object.gradedType === 'upload' ? (
      <QuestionEssay {...props} />
    ) : (
      <QuestionFreeAnswerInput {...props} textInputStyle={essayField} />
    ),
};

/** Boxes keep the card's margins; a chosen option is raised and stands out a little, its text stays in line. */
const boxTypes: ReadonlySet<QuestionViewModel['questionType']> = new Set([
  'free_answer',
  'essay',
  'sort_answer',
]);
/**
 * These types get half the side margin, and the same half is passed to the input as
 * slideHorizontalPadding.
 */
const optionTypes: ReadonlySet<QuestionViewModel['questionType']> = new Set([
  'single',
  'multiple',
  'assessment_answer',
]);

/** These scroll by themselves, and draw the head and foot of the question inside. */
const isDragged = ({ questionType }: QuestionViewModel) =>
  questionType === 'sort_answer' || questionType === 'matrix_sort_answer';

/**
 * Question sets touchable just for cloze_answer, where a tap on the head or foot releases the
 * keyboard. The Pressable is not accessible itself, so that screen readers still reach the texts
 * and buttons inside it.
 */
interface TouchableProps {
  touchable: boolean;
  onPress(): void;
  children: ReactNode;
}

/** Inputs of web pages keep the keyboard until something else takes it. */
const TouchableWrapper = ({ touchable, onPress, children }: TouchableProps) =>
  touchable ? (
    <Pressable accessible={false} tabIndex={-1} onPress={onPress}>
      {children}
    </Pressable>
  ) : (
    <View>{children}</View>
  );

interface OverviewProps {
  onReviewPress(): void;
  onSummaryPress(): void;
  disableSummaryButton: boolean;
  labels: LearnDashLabels;
}

const QuestionOverviewButtonsComponent = ({ labels, ...buttons }: OverviewProps) => (
  <QuestionOverviewButtons
    reviewQuestionLabel={t('quiz:reviewQuestionLabel', { question: labels.question })}
    summaryQuestionLabel={t('quiz:quizSummaryLabel', { quiz: capitalizeString(labels.quiz) })}
    {...buttons}
  />
);

/** The numbers of all questions, to go to any of them and to note which to look at again. */
function QuestionOverview({ question, place, attempt }: Omit<Props, 'navigation'>) {
  const { global } = useTheme();
  const { labels } = useLearnDashLabels();
  // Question 3 lies at position 2: marks and the active entry of the list use positions, while the
  // number shown is the index.
  const position = question.index - 1;
  return (
    <View style={styles.overview}>
      <QuestionNumberList
        quizId={place.quizId}
        items={place.questions}
        activeIndex={position}
        isMarked={(_question, at) => attempt.marked.includes(at)}
        getItemTitle={({ index }) => String(index)}
        onPress={(_question, at) => attempt.moveTo(at)}
      />
      <HookComponent
        Custom={getExternalCodeSetup().quizApi.QuestionOverviewButtons}
        Default={QuestionOverviewButtonsComponent}
        onReviewPress={() => attempt.toggleMark(position)}
        onSummaryPress={() => attempt.refs.summary.current?.open()}
        disableSummaryButton={Boolean(place.quizVM.quizSummaryHide)}
        style={styles.sides}
        labels={labels}
        global={global}
        t={t}
      />
    </View>
  );
}

/** `isWide`: what stands around it has its margins already. */
function QuestionHead({ question, place, attempt, navigation, isWide }: Props & { isWide: boolean }) {
  const { quizVM } = place;
  const { global, calcFontSize } = useTheme();
  const { title, titleNative, category } = questionToViewModel(question, place.quizId);
  const hasCategory = Boolean(quizVM.showCategory && category);
  // Points of 0 are shown too, since only undefined counts as missing.
  const hasPoints = Boolean(quizVM.showPoints && question.points !== undefined);
  return (
    <View style={[styles.head, isWide && styles.wide]}>
      {quizVM.showReviewQuestion ? (
        <QuestionOverview question={question} place={place} attempt={attempt} />
      ) : null}
      <QuestionTitle
        title={title}
        titleNative={titleNative}
        shouldRenderBlocks={titleNative.length > 0}
        hookApi="questionApiHooks"
        navigation={navigation}
      />
      {hasCategory || hasPoints ? (
        <View style={styles.facts}>
          {hasCategory ? (
            <Text style={[global.categoryTagInner, styles.fact, { fontSize: calcFontSize(15) }]}>
              {category}
            </Text>
          ) : null}
          {hasPoints ? (
            <Text style={[global.pointTitle, styles.points]}>
              {t('quiz:pointsCount', { count: parseIntSafe(question.points) })}
            </Text>
          ) : null}
        </View>
      ) : null}
    </View>
  );
}

interface HintProps {
  showFooter: boolean;
  question: QuestionViewModel;
}

const QuestionHintComponent = ({ showFooter, question }: HintProps) =>
  showFooter ? (
    <View style={styles.hint}>
      <QuestionHint question={question} />
    </View>
  ) : null;

/** Browsers would scroll the whole card to an option beyond its edge. Phones know no such styles. */
const still = { overflowX: 'clip', overflowY: 'clip' } as unknown as ViewStyle;

function Question(props: Props) {
  const { question, place, attempt, navigation } = props;
  const { quizVM, questionsState } = place;
  const theme = useTheme();
  const { global } = theme;
  const object = questionToViewModel(question, place.quizId);
  const spoken = spokenHtml(object.title);
  // Runs again only when the spoken text changes, so writing an answer, which renders the card
  // anew, does not read the title out again.
  useEffect(() => {
    if (spoken) announce(spoken);
  }, [spoken]);
  // Looked up by the index from 1, the same key that writeState gets below. It may be undefined,
  // so the later reads of it are optional. The lock in the next line goes by position instead.
  const state = questionsState?.get(question.index);
  const isLocked = isQuestionLocked(quizVM.quizSavedAnswers, question.index - 1);
  const isCloze = object.questionType === 'cloze_answer';
  const Input = inputs[object.questionType];
  const isDraggedInput = isDragged(object);
  const isInset = boxTypes.has(object.questionType);
  const hasOptions = optionTypes.has(object.questionType);
  const isLongText = object.questionType === 'essay' && object.gradedType !== 'upload';

  // A sort_answer draws its head inside the box that already has side margins, so the head drops
  // its own, else they would add up. A matrix_sort_answer is dragged too, but its box has no
  // margins and the head keeps them.
  const renderHeader = () => (
    <TouchableWrapper touchable={isCloze} onPress={attempt.releaseKeyboard}>
      <QuestionHead {...props} isWide={isDraggedInput && isInset} />
    </TouchableWrapper>
  );
  const renderFooter = () => (
    <TouchableWrapper touchable={isCloze} onPress={attempt.releaseKeyboard}>
      <HookComponent
        Custom={getExternalCodeSetup().questionApiHooks.QuestionHintComponent}
        Default={QuestionHintComponent}
        showFooter={object.hint !== null && object.hint !== ''}
        question={object}
        htmlStylesCss={theme.htmlStylesCss}
        htmlAdjustedCss={theme.htmlAdjustedCss}
        typography={theme.typography}
        styles={styles}
        global={global}
        t={t}
      />
    </TouchableWrapper>
  );
  // The input stays visible but takes no touches once its answer has a result, the saved answers
  // lock it or the time is over. childrenHash is the list of marks as text, so it changes when a
  // mark is set or removed: marks at 0 and 2 give [0,2].
  const input = Input ? (
    <View
      style={[
        isDraggedInput && styles.filling,
        isLongText && essayField,
        isInset && styles.sides,
        hasOptions && styles.halfSides,
        (state?.answerResult || isLocked || attempt.isTimeOver) && styles.untouchable,
      ]}
    >
      <Input
        object={object}
        questionState={state}
        updateQuestionState={next => attempt.writeState(question.index, next)}
        sendFile={attempt.sendFile}
        showQuestionNumbers={Boolean(quizVM.numberedAnswer)}
        isLockedQuestion={isLocked}
        childrenHash={JSON.stringify(attempt.marked)}
        slideHorizontalPadding={hasOptions ? styles.halfSides : styles.rows}
        textStyle={global.quizQuestionText}
        navigation={navigation}
        renderHeader={renderHeader}
        renderFooter={renderFooter}
      />
    </View>
  ) : null;
  // There is no outer scroll view for the dragged types: it would compete with their own scrolling
  // for the same gesture. Head and foot are not drawn here either, or they would show twice.
  if (isDraggedInput) return <View style={[styles.clipped, still]}>{input}</View>;
  return (
    <KeyboardAwareScrollView style={styles.filling} contentContainerStyle={styles.content}>
      {renderHeader()}
      {input}
      {renderFooter()}
    </KeyboardAwareScrollView>
  );
}

interface SubmitProps {
  quiz: QuizViewModel;
  hasAnswer: boolean;
  isLastQuestion: boolean;
  completing: boolean;
  submitting: boolean;
  label: string;
  showNoAnswerAlert(): void;
  onQuestionOverviewSummaryPress(): void;
  onQuestionSubmitClick(): void;
  submitQuiz(): void;
  global: GlobalStyles;
}

/** The main button of a card: goes on, lets the site judge, or ends the quiz. */
function QuestionSubmitButton(props: SubmitProps) {
  const { quiz, hasAnswer, isLastQuestion, completing, submitting, label, global } = props;
  const { primaryButtonBg, primaryButtonColor } = useTheme().colors;
  const press = () => {
    // A press is dropped while something is under way; completing matters only on the last
    // question, where the button would end the quiz a second time.
    if (submitting || (isLastQuestion && completing)) return;
    // A forced answer is asked for before anything else, so on the last question a missing one
    // also holds back the summary and the submit. With review on and the summary not hidden, the
    // last press opens the summary instead of ending the quiz.
    if (quiz.forcingQuestionSolve && !hasAnswer) props.showNoAnswerAlert();
    else if (!isLastQuestion) props.onQuestionSubmitClick();
    else if (quiz.showReviewQuestion && !quiz.quizSummaryHide) props.onQuestionOverviewSummaryPress();
    else props.submitQuiz();
  };
  return (
    <AppButton
      global={global}
      label={label}
      loading={submitting}
      onPress={press}
      style={[global.quizSubmitButton, styles.button, { backgroundColor: primaryButtonBg }]}
      labelStyle={global.quizSubmitButtonLabel}
      loadingStyle={global.quizSubmitButtonLoading}
      spinnerColor={primaryButtonColor}
      testID="quiz_next"
    />
  );
}

/**
 * The last condition must stay the same as the one in QuestionSubmitButton, else the label would
 * promise an overview while the press submits, or the other way round. On question 2 of 5 in Check
 * mode the title is the check one; on 5 of 5 the mode no longer matters.
 */
function titleOfButton({ quiz, quizVM }: QuizPlace, isLast: boolean, isCompleting: boolean): string {
  if (!isLast) return t(quiz.mode === quizMode.Check ? 'quiz:checkButtonTitle' : 'quiz:nextButtonTitle');
  if (isCompleting) return t('quiz:completingButtonTitle');
  return t(
    quizVM.showReviewQuestion && !quizVM.quizSummaryHide
      ? 'quiz:overviewButtonTitle'
      : 'quiz:completeButtonTitle',
  );
}

export function QuestionCard(props: Props) {
  const { question, place, attempt } = props;
  // Two objects for one quiz: the mode is read from quiz, settings such as forcingQuestionSolve
  // from quizVM, and it is quizVM that the submit button receives as its quiz.
  const { quiz, quizVM, questions, questionsState } = place;
  const { isCompleting } = attempt;
  const { global, colors } = useTheme();
  const { labels } = useLearnDashLabels();
  const { bottom } = useSafeAreaInsets();
  // With 10 questions, index 10 is the last. Once the time is over any card counts as last, so on
  // question 4 the button completes the quiz instead of leading to question 5.
  const isLast = question.index === questions.length || attempt.isTimeOver;
  const state = questionsState?.get(question.index);
  const isAnswerNeeded = quizVM.forcingQuestionSolve || (quiz.mode === quizMode.Check && !isLast);
  // A running upload holds the button back only where an answer is needed; elsewhere the member
  // can go on while the file is still being sent. No state counts as no upload.
  const isWaiting = isAnswerNeeded && state?.questionInternalState.isUploading === true;
  // Question 1 has nothing before it, so the button begins at index 2.
  const hasBackButton = quiz.mode === quizMode.BackButton && question.index > 1;
  const alertForAnswer = () => {
    const names = { question: labels.question };
    dialogs.alert(t('quiz:forceQuestionAnswerTitle', names), t('quiz:forceQuestionAnswerMessage', names));
  };
  // The bar gives its room to the open keyboard. hasAnswer is true once the time is over: the
  // inputs are then closed, and a forced answer still missing would keep the quiz from being
  // ended. The last view is clear and lies over the whole card while an answer is checked or the
  // quiz completes; it catches touches, so neither answer nor buttons can be used meanwhile.
  return (
    <View style={styles.filling}>
      <Question {...props} />
      {attempt.isKeyboardOpen ? null : (
        <View
          style={[
            global.quizSubmitButtonContainer,
            styles.bar,
            { paddingBottom: correctBottomSafeArea(bottom) },
          ]}
        >
          {hasBackButton ? (
            <AppButton
              global={global}
              label={t('quiz:back')}
              onPress={attempt.back}
              style={[global.quizSubmitButton, styles.button, { backgroundColor: colors.secondaryButtonBg }]}
              labelStyle={[global.quizSubmitButtonLabel, { color: colors.secondaryButtonColor }]}
            />
          ) : null}
          <HookComponent
            Custom={getExternalCodeSetup().questionApiHooks.QuestionSubmitButton}
            Default={QuestionSubmitButton}
            quiz={quizVM}
            hasAnswer={attempt.isTimeOver || (state?.questionCompleted ?? false)}
            hasBackButton={hasBackButton}
            isLastQuestion={isLast}
            completing={isCompleting}
            submitting={(isLast && isCompleting) || attempt.isChecking || isWaiting}
            label={titleOfButton(place, isLast, isCompleting)}
            showNoAnswerAlert={alertForAnswer}
            onQuestionOverviewSummaryPress={() => attempt.refs.finalSummary.current?.open()}
            onQuestionSubmitClick={() => attempt.submitQuestion(question)}
            submitQuiz={() => attempt.submit()}
            styles={styles}
            global={global}
          />
        </View>
      )}
      {attempt.isChecking || isCompleting ? <View style={StyleSheet.absoluteFill} /> : null}
    </View>
  );
}

/**
 * The buttons in the bar share its width equally. In the row of facts the automatic margin pushes
 * the points to the far end, and a long category shrinks instead of pushing them out.
 */
const styles = StyleSheet.create({
  filling: { flex: 1 },
  clipped: { flex: 1, overflow: 'hidden' },
  content: { flexGrow: 1, paddingBottom: GUTTER },
  untouchable: { pointerEvents: 'none' },
  head: { padding: GUTTER },
  wide: { paddingHorizontal: 0 },
  rows: { paddingEnd: 10 },
  overview: { marginBottom: GUTTER },
  facts: { flexDirection: 'row', alignItems: 'center', marginTop: 10 },
  fact: { flexShrink: 1 },
  points: { marginStart: 'auto' },
  sides: { paddingHorizontal: GUTTER },
  halfSides: { paddingHorizontal: GUTTER / 2 },
  hint: { padding: GUTTER },
  bar: { flexDirection: 'row', gap: 12 },
  button: { flex: 1, height: 'auto', minHeight: 44 },
});
