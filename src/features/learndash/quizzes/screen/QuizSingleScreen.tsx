/*
 * Shows one quiz of a course from its introduction to its result. The outer component turns its
 * props into params, loads the quiz and passes both on to the loaded screen, which reads the
 * quiz's place and feeds it to a single attempt. That attempt decides what is drawn: the result
 * once there is an outcome, else the end form if it is open, else a card, with the introduction at
 * 0 and question k at card k. Header, title, timer and steps pass through HookComponent, so
 * external code can put its own component in place of the default. Sheets and timer are reached
 * through refs held by the attempt.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';

import { t } from '@/config/languages/i18n';
import { withinSentence } from '@/config/languages/withinSentence';
import AccessWrapper from '@/frame/access/AccessWrapper';
import { HookComponent } from '@/hooks/HookComponent';
import { getExternalCodeSetup } from '@/hooks/registry';
import { backToCourseButton, inHeader } from '@/kits/courses/backToCourseButton';
import { useLearnDashLabels } from '@/kits/courses/labels';
import { PrevNext } from '@/kits/courses/PrevNext';
import { TimeOutNotice } from '@/kits/courses/TimeOutNotice';
import { PAGES } from '@/navigation/access/records';
import { dialogs } from '@/platform/dialogs';
import type { QuizRecord } from '@/records/learndash';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { backButton } from '@/ui/buttons/backButton';
import { Header } from '@/ui/header/Header';
import { Field } from '@/ui/inputs/Field';

import { popToCourse, useRefusalAlert } from '../../courses/refusal';
import { useLockedNext } from '../../courses/useLockedNext';
import { useStepClicks } from '../../courses/useStepClicks';
import { withLoadingController } from '../../withLoadingController';
import { AnswersResultDialog } from '../answers/AnswersResultDialog';
import { QuizOverviewSummaryDialog } from '../answers/QuizOverviewSummaryDialog';
import { QuizResults } from '../results/QuizResults';
import { CardStack } from './CardStack';
import { IntroCard } from './IntroCard';
import { OfflineComponent, offlineStyles } from './OfflineCover';
import { QuestionCard } from './QuestionCard';
import { EndForm } from './QuizForms';
import { QuizScreenHeader, QuizTimer, QuizTitle } from './QuizHead';
import { type Attempt, useAttempt } from './useAttempt';
import { useParentCompletion } from './useParentCompletion';
import {
  paramsOf,
  type QuizNavigation,
  type QuizPlace,
  type QuizScreenProps,
  useContentLinks,
  useFreshQuiz,
  useQuizLoading,
  useQuizPlace,
} from './useQuizPlace';

/**
 * The parts share one place and one attempt, handed down as props. A part that called useAttempt
 * itself would get a second, separate state.
 */
interface PartProps {
  place: QuizPlace;
  attempt: Attempt;
  navigation: QuizNavigation;
}

/** The ways to the course and to the steps beside the quiz. */
function useNavigationBar({ place, attempt, navigation }: PartProps) {
  const { parentId, courseId, nextObject, prevObject } = place;
  const { global, colors } = useTheme();
  const { labels } = useLearnDashLabels();
  const isResultsVisible = attempt.outcome !== null;
  // Compares with null and undefined instead of testing truthiness, so a falsy id such as 0 still
  // counts as a parent.
  const isAlone = parentId === null || parentId === undefined;
  // The page is painted in bodyFrontBg, so icons of that same colour would vanish on it; they take
  // headerBg instead.
  const headerColor =
    colors.headerIconColor === colors.bodyFrontBg ? colors.headerBg : colors.headerIconColor;
  const clicks = useStepClicks(navigation, courseId, place.isShowingOpenCourseForGuestUser);
  const nextLockedAlert = useLockedNext(navigation, { courseId, itemId: place.quizId }, clicks, () =>
    dialogs.alert(
      t('lessonContent:nextLockedTitle', { lesson: withinSentence(labels.lesson) }),
      t('lessonContent:nextLockedMessage', {
        lesson: withinSentence(labels.lesson),
        item: withinSentence(labels.quiz),
      }),
    ),
  );
  // With the result shown, the previous step is disabled. If there is no next one either, neither
  // direction is left and the bar is dropped. Before the result it stays even when nextObject is
  // null, since the member may still go back.
  const hasSteps = !isAlone && !place.hidePrevNext && (nextObject !== null || !isResultsVisible);
  const steps = {
    nextObject,
    prevObject: isResultsVisible ? ('disabled' as const) : prevObject,
    ...clicks,
  };
  return {
    ...steps,
    isAlone,
    nextLockedAlert,
    backToCourse: place.hideBackToCourse
      ? null
      : isAlone
        ? backButton({ navigation, headerColor })
        : backToCourseButton({ course: place.course, navigation, headerColor, styles: inHeader }),
    prevNext: hasSteps ? (
      <HookComponent
        Custom={getExternalCodeSetup().quizApi.PrevNextComponent}
        Default={PrevNext}
        {...steps}
        headerRightAuthWrapperProps={{ actionOnGuestLogin: null }}
        nextLockedAlert={nextLockedAlert}
        courseId={courseId}
        global={global}
        colors={colors}
        t={t}
      />
    ) : null,
  };
}

/**
 * The sheets stay closed until the attempt opens them through its refs, so they must be mounted
 * while questions are being answered. Dismissing the feedback runs afterFeedback, which is what
 * carries the member on after a checked answer.
 */
function QuizDialogs({ place, attempt, navigation }: PartProps) {
  const { quiz, quizVM, quizId, questions, questionsState } = place;
  const { refs, verdict, marked } = attempt;
  const { labels } = useLearnDashLabels();
  // The store has no question states before an attempt has begun; the answered count is then 0.
  const counts = {
    answeredCount: questionsState?.count(({ questionCompleted }) => questionCompleted) ?? 0,
    needsReviewCount: marked.length,
    totalQuestionCount: questions.length,
  };
  return (
    <>
      <AnswersResultDialog
        popUpRef={refs.feedback}
        answerResult={verdict?.result ?? null}
        question={verdict?.question}
        quiz={quiz as QuizRecord}
        quizId={quizId}
        hideAnswerMessageBox={Boolean(quizVM.hideAnswerMessageBox)}
        onDismissed={attempt.afterFeedback}
        navigation={navigation}
      />
      {questions.length > 0 ? (
        <>
          <QuizOverviewSummaryDialog popUpRef={refs.summary} {...counts} />
          <QuizOverviewSummaryDialog
            popUpRef={refs.finalSummary}
            {...counts}
            buttonText={t('quiz:completeInReviewButtonTitle', { quiz: withinSentence(labels.quiz) })}
            onButtonPress={() => attempt.submit()}
          />
        </>
      ) : null}
    </>
  );
}

interface LoadedProps {
  params: ReturnType<typeof paramsOf>;
  navigation: QuizNavigation;
}

/**
 * Order matters here: the attempt is built from the place, and the bar, the timer and the cards
 * are built from both. Nothing below keeps state of its own.
 */
function LoadedQuiz({ params, navigation }: LoadedProps) {
  useFreshQuiz(params);
  const place = useQuizPlace(params);
  const attempt = useAttempt(place);
  useContentLinks(place.quiz);
  // The refusal waits until loading has ended, so a quiz still on its way doesn't raise the alert
  // and send the member back to the course.
  useRefusalAlert(place.isRefused && !place.loading, place.contentAccessError, () => popToCourse(navigation));
  const { outcome, card, isEndFormOpen } = attempt;
  // Compared with true, so both a missing outcome and a result without is_pass count as not
  // passed.
  const parent = useParentCompletion(place, outcome?.result.is_pass === true, navigation);
  const { global, colors } = useTheme();
  const { labels } = useLearnDashLabels();
  const online = useAppSelector(state => state.network.online);
  const { quiz, quizVM, questions, contentAccessError } = place;
  const parts = { place, attempt, navigation };
  // isAlone is kept out of bar because bar is spread into the title props, where the same value
  // goes under the name hideQuestionNumbering.
  const { isAlone, ...bar } = useNavigationBar(parts);
  const { quizApi } = getExternalCodeSetup();

  // The key changes once earlier time is known to have run, which mounts a new timer with the
  // reduced limit. With a timeLimit of 600 and secondsBefore of 120 it gets 480 seconds; when it
  // then reports 30 passed, the attempt notes 150. Until the limit is there, showTimer is false
  // and the limit counts as 0.
  const renderQuizTimer = () => (
    <HookComponent
      key={String(attempt.hasTimeRun)}
      Custom={quizApi.QuizTimer}
      Default={QuizTimer}
      showTimer={!outcome && quizVM.timeLimit !== undefined}
      timerRef={attempt.refs.countdown}
      secondsLimit={(quizVM.timeLimit ?? 0) - attempt.secondsBefore}
      autoStart={attempt.hasTimeRun || (card > 0 && !isEndFormOpen)} // its limit may come after the start
      onTimePassed={attempt.noteTime}
      onTimeOver={attempt.endTime}
      item={quizVM}
      styles={styles}
      global={global}
      colors={colors}
    />
  );
  // One set of props for both the header and the title. The entries after bar win: nextObject and
  // prevObject are the plain ones of the place here, while the prevNext element inside bar was
  // already built with the disabled previous step.
  const title = {
    ...bar,
    quiz: quizVM,
    currentSwiperPosition: card,
    questions,
    quizOrder: quiz.menu_order,
    quizTotalCount: place.quizTotalCount,
    hideQuestionNumbering: isAlone,
    hidePrevNext: place.hidePrevNext,
    isResultsVisible: outcome !== null,
    courseId: place.courseId,
    course: place.course,
    nextObject: place.nextObject,
    prevObject: place.prevObject,
    renderQuizTimer,
    setHeaderHeight: () => undefined, // the page lays itself out
    labels,
    navigation,
    global,
    colors,
    t,
  };
  // Drawn in the page and also handed to the offline cover, which lies over the page's own header
  // and so needs one itself.
  const renderNav = () => (
    <HookComponent
      Custom={quizApi.QuizScreenHeader}
      Default={QuizScreenHeader}
      {...title}
      headerLeftStyle={styles.left}
      style={global.header}
    />
  );
  // Card 3 reads questions[2]. Card 0 reads index -1, which gives undefined and thereby the
  // introduction; so does a card whose question isn't there.
  const question = questions[card - 1];
  const isOpen = !contentAccessError;
  // While offline the page stays mounted under the cover and is just hidden from screen readers,
  // so the attempt's state outlives a lost connection. The question card is keyed by round: when
  // catching up brings a new answer to the shown question, the card mounts anew and its inputs
  // start from that answer. The invisible field must be mounted as well, since releasing the
  // keyboard focuses it.
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <Field
        isPlain
        ref={attempt.refs.focusHolder}
        aria-hidden
        tabIndex={-1}
        caretHidden
        showSoftInputOnFocus={false}
        style={styles.focusHolder}
      />
      <View aria-hidden={!online} style={styles.screen}>
        {renderNav()}
        {isOpen && outcome ? (
          <QuizResults
            quizId={place.quizId}
            quiz={quiz as QuizRecord}
            result={outcome.result}
            questions={outcome.questions}
            parent={place.parent}
            parentId={place.parentId}
            courseId={place.courseId}
            navigation={navigation}
            {...parent}
          />
        ) : null}
        {isOpen && !outcome && !isEndFormOpen ? (
          <>
            <HookComponent Custom={quizApi.QuizTitleComponent} Default={QuizTitle} {...title} />
            {attempt.isLeftToOther ? <TimeOutNotice /> : null}
            <CardStack card={card}>
              {question ? (
                <QuestionCard key={attempt.round} question={question} {...parts} />
              ) : (
                <IntroCard {...parts} />
              )}
            </CardStack>
          </>
        ) : null}
        {isOpen && !outcome ? <QuizDialogs {...parts} /> : null}
        {isOpen && isEndFormOpen ? (
          <EndForm quiz={quizVM} attempt={attempt} isCompleting={attempt.isCompleting} />
        ) : null}
      </View>
      <AccessWrapper
        screenTitle={quizVM.title}
        accessObject={place.accessObject}
        pageType={PAGES.course}
        contentInset={0}
      />
      {online ? null : (
        <HookComponent
          Custom={quizApi.OfflineComponent}
          Default={OfflineComponent}
          renderNav={renderNav}
          wrapperCompsStyle={styles.cover}
          styles={offlineStyles}
          global={global}
          t={t}
        />
      )}
    </View>
  );
}

/**
 * Wrapped once at module level. Wrapping during a render would make a new component type each
 * time, and React would unmount the quiz and lose the attempt.
 */
const Loaded = withLoadingController()(LoadedQuiz);

/** A quiz of a course, from its introduction to the result. */
export function QuizSingleScreen({ navigation, ...props }: QuizScreenProps & { navigation: QuizNavigation }) {
  const { route, parent, parentId, quizId, courseId, quiz, hidePrevNext, hideBackToCourse } = props;
  // Depends on each picked value, because the rest object props is new on every render. The params
  // thus keep their identity until one of these values changes.
  const params = useMemo(
    () => paramsOf({ route, parent, parentId, quizId, courseId, quiz, hidePrevNext, hideBackToCourse }),
    [route, parent, parentId, quizId, courseId, quiz, hidePrevNext, hideBackToCourse],
  );
  // LoadedQuiz draws its own header. Until the quiz is loaded this plain one stands in for it, so
  // there is a way back while waiting.
  const loading = useQuizLoading(params);
  const { global, colors } = useTheme();
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      {loading.isLoaded ? null : (
        <Header
          global={global}
          style={global.header}
          headerLeft={backButton({ navigation, headerColor: colors.headerIconColor })}
        />
      )}
      <Loaded params={params} navigation={navigation} {...loading} />
    </View>
  );
}

/**
 * The cover fills the screen above the page. The focus holder is out of the layout flow and fully
 * transparent, yet still a real input that can take focus.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  left: {},
  cover: { ...StyleSheet.absoluteFill, zIndex: 1 },
  focusHolder: { position: 'absolute', width: 1, height: 0, opacity: 0 },
});
