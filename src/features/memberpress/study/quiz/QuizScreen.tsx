/*
 * Runs a quiz from its introduction to the hand-in. QuizScreen loads the quiz and then mounts
 * Attempt, which keeps the place among the questions and joins two hooks: useAnswers holds the
 * answers and stores the unsent ones, useSubmission sends them and decides where to go next.
 * Answers go down to Question and come back through save, and an error that names a question leads
 * back to it. The stored answers are forgotten only when a hand-in ends without being refused.
 */
import { StackActions } from '@react-navigation/native';
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { messageToShow } from '@/common/errors';
import { fromPhp, isSameId } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { GUTTER } from '@/config/theme/dimensions';
import { useReadingColumn } from '@/config/theme/windowSize';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import { requestOf } from '@/kits/courses/outcomes';
import { useOtherTry } from '@/kits/courses/useOtherTry';
import { useSinglePress } from '@/kits/courses/useSinglePress';
import { Animated, useAnimatedStyle, useSharedValue, withTiming } from '@/platform/animation';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import type { MpQuizRecord } from '@/records/memberpress';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { getOwnId } from '@/store/ownId';
import { useTheme } from '@/store/useTheme';
import { transformBlocks } from '@/store/viewModels/blocks';
import { KeyboardAwareScrollView } from '@/ui/KeyboardAwareScrollView';
import { createUnsent, shortOnes } from '@/ui/sharedHooks/createUnsent';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { courseTreeRequest, fetchSingleCourse } from '../../data/courseActions';
import { quizOnSite, triesOf } from '../../data/quizOnSite';
import { submitQuizRequest } from '../../data/studyActions';
import { PreviousButton, StepButton, StudyBar } from '../StudyBar';
import { StudyContent } from '../StudyContent';
import { StudyHeader, StudyTitle } from '../StudyTop';
import type { StudyNavigation, StudyPlace } from '../useStudyPlace';
import {
  answersLeft,
  attemptForm,
  hasIntroduction,
  isBelowMark,
  outcomeOf,
  type QuizData,
  retakesOf,
  shuffled,
  storedAnswers,
} from './attempt';
import { Question } from './Question';
import { type AnswerValue, objectionTo } from './questions';
import { FailureNotice, quizIcon } from './QuizParts';
import { type QuizRoute, useQuiz } from './useQuiz';

const barHeight = 80; // points, about
const unchanged = () => undefined;

const useUnsentAnswers = createUnsent<QuizData>({
  name: 'quizzes',
  lasting: answers => answers,
  inShort: shortOnes,
});

/**
 * The answers begin with those that were left unsent, else with those that the site has kept. Where another device has
 * handed the quiz in, only the latter count, until it is taken again.
 */
function useAnswers(quiz: MpQuizRecord, isRetake: boolean) {
  const { id: quizId, answers, questions, completed } = quiz;
  const unsent = useUnsentAnswers(String(quizId));
  // Fixed at the first render, though the quiz may change later. It is stored beside the answers
  // and given to answersLeft when they are read back, so both uses need the same form, a string.
  const [tries] = useState(() => String(triesOf(quiz)));
  // Shuffled once and held in state. A new order on each render would move the entries about while
  // the reader is choosing.
  const [order] = useState(() => shuffled(questions));
  // A completed quiz that is not being retaken skips the unsent answers. isChanged begins as
  // false, so that merely opening a quiz stores nothing.
  const [{ count, quizData, isChanged }, setState] = useState(() => ({
    count: answers?.length,
    quizData:
      (completed && !isRetake ? undefined : answersLeft(unsent.read(), tries)) ?? storedAnswers(answers),
    isChanged: false,
  }));
  // Setting state during render makes React render again at once, and the new count ends the loop.
  // A changed count means that the site's answers have come or gone. If storedAnswers finds any,
  // they replace what is shown: going from undefined to 5 shows those five. Going from 5 to 0
  // keeps quizData, so the reader loses nothing.
  if (count !== answers?.length) {
    const stored = storedAnswers(answers);
    const hasStored = Object.keys(stored).length > 0;
    setState({
      count: answers?.length,
      quizData: hasStored ? stored : quizData,
      isChanged: isChanged && !hasStored,
    });
  }
  // isChanged keeps answers that came from the site from being stored as unsent. tries is written
  // last, so nothing in quizData can override it.
  useEffect(() => {
    if (isChanged) unsent.keep({ ...quizData, tries });
  }, [isChanged, quizData, unsent, tries]);
  // Builds on the latest state and not on the rendered one, so two saves before the next render,
  // say for questions 3 and 4, both count.
  const save = (id: number) => (value: AnswerValue) =>
    setState(before => ({ ...before, quizData: { ...before.quizData, [id]: value }, isChanged: true }));
  return { order, quizData, save, forget: unsent.forget };
}

interface AttemptProps {
  quiz: MpQuizRecord;
  place: StudyPlace;
  navigation: StudyNavigation;
  isRetake: boolean;
  leave(): void; // before another screen takes this one's place
}

interface Submission extends AttemptProps {
  quizData: QuizData;
  forget(): void; // the answers: they have been taken
  showQuestion(id: number | undefined): void;
}

/** Sends the answers. Only word that they were taken leads on; whatever else comes back leaves them here. */
function useSubmission(submission: Submission) {
  const { quiz, place, navigation, isRetake, leave, quizData, forget, showQuestion } = submission;
  const dispatch = useAppDispatch();
  const sent = useAppSelector(({ mplms }) => mplms.quiz.handIns.get(String(quiz.id)));
  const { errors, errorMessage } = sent ?? {};
  const { loading: isSubmitting } = requestOf(sent);
  const userId = useAppSelector(getOwnId);
  const outcome = outcomeOf(sent);
  const { courseVM, next, toCourse } = place;

  // Replaces the screen and does not push a new one, so that going back from the results does not
  // return to the quiz just handed in.
  const openQuizResult = () => {
    leave();
    navigation.dispatch(
      StackActions.replace('QuizResults', {
        quizId: quiz.id,
        screenTitle: quiz.title,
        courseId: courseVM.id,
      }),
    );
  };
  const goOn = () => {
    // Comes before the focus test: the answers are settled even when the reader has moved on.
    // Alerts and navigation are only for a screen that is in front.
    forget();
    if (!navigation.isFocused()) return;
    if (outcome === 'closed') {
      dialogs.alert(t('quiz:lateTitle'), t('quiz:lateMessage'));
      dispatch(fetchSingleCourse(courseVM.id)); // the other device has brought the course further
      dispatch(courseTreeRequest(courseVM.id));
    }
    // A closed quiz goes to its results even in a course that does not show them. Without results
    // and without a next step the way leads to the course, unless the quiz was already completed
    // and this is no retake. In the remaining cases the screen stays and the bar offers the way
    // on.
    if (outcome === 'closed' || courseVM.showResults) openQuizResult();
    else if (!next && (isRetake || !quiz.completed)) toCourse();
  };
  const explain = () => {
    // errors is used only if it is a list. The message of its first entry wins, then errorMessage,
    // then the text for 'default'. Pressing OK moves to the question of that first entry.
    const [first] = Array.isArray(errors) ? errors : [];
    const message = first?.message || messageToShow(errorMessage || 'default', t);
    dialogs.alert(t('common:errorAlertTitle'), message, [
      { text: t('common:ok'), onPress: () => showQuestion(first?.id) },
    ]);
  };
  // It may have been sent before the screen was left and opened again.
  const request = useOwnRequest(
    { loading: isSubmitting, success: outcome !== 'refused' },
    goOn,
    explain,
    isSubmitting,
  );
  // The tries known before sending, which go out with the answers. It is a ref because submit may
  // write a newer number after this render, and send must read that one.
  const before = useRef(triesOf(quiz));
  const { isLooking, handIn } = useOtherTry();
  const send = () => {
    request.begin();
    // Only a retake names the attempt that the quiz holds; a first try leaves the id undefined.
    const attemptId = isRetake ? fromPhp(quiz.attempt).id : undefined;
    const form = attemptForm({
      userId,
      courseId: courseVM.id,
      attemptId,
      questions: quiz.questions,
      quizData,
    });
    dispatch(submitQuizRequest(String(quiz.id), String(courseVM.id), form, before.current));
  };
  const submit = () => {
    // What the site has may be this very attempt, when only its answer got lost.
    if (errorMessage) {
      // Sends with the number of tries as it stood. Asking the site first could count the lost
      // attempt as somebody else's and report the quiz as over.
      send();
      return;
    }
    // Asks the site before the first sending, and stores its number of tries before handIn gets
    // the result, so that send passes on the new one.
    const asking = dispatch(quizOnSite(quiz.id)).then(now => {
      before.current = triesOf(now);
      // If the screen knows of 1 try and the site of 2, the quiz is over, provided that retakesOf
      // gives something for it. With equal numbers the answers can still go out from here.
      const isOver = before.current > triesOf(quiz) && retakesOf(now) !== undefined; // else the site refuses it
      return isOver ? ('over' as const) : 'here';
    });
    // send is handed over and not called, since the site's reply is still awaited at this point.
    void handIn(asking, send);
  };
  // isLooking counts as submitting too: while either is true, the button shows that it is busy and
  // changes to the answers are ignored.
  return {
    submit,
    isSubmitting: isSubmitting || isLooking,
    isTaken: request.sent > 0,
    errors: Array.isArray(errors) ? errors : [],
  };
}

/** Comes up from below the screen. */
function Rising({ children }: { children: ReactNode }) {
  // Starts one bar height below its place and slides up in 100 ms on each mount. On Android that
  // is also whenever the keyboard closes, as Attempt removes the bar while the keyboard is open.
  const offset = useSharedValue(barHeight);
  useEffect(() => offset.set(withTiming(0, { duration: 100 })), [offset]);
  const moving = useAnimatedStyle(() => ({ transform: [{ translateY: offset.get() }] }));
  return <Animated.View style={moving}>{children}</Animated.View>;
}

function Attempt(props: AttemptProps) {
  const readingColumn = useReadingColumn();
  const { quiz, place, navigation, isRetake } = props;
  const { questions } = quiz;
  const { order, quizData, save, forget } = useAnswers(quiz, isRetake);
  // Decided once at mount, so a later change of the quiz does not bring the introduction back.
  const [isReading, setReading] = useState(() => hasIntroduction(quiz));
  const [current, setCurrent] = useState(0);
  const { keyboardShown } = useKeyboard();
  const showQuestion = (id: number | undefined) => {
    // An id that no question has gives -1, and the reader stays where they are.
    const index = questions.findIndex(question => isSameId(question.id, id));
    if (index >= 0) setCurrent(index);
  };
  const { submit, isSubmitting, isTaken, errors } = useSubmission({
    ...props,
    quizData,
    forget,
    showQuestion,
  });

  // Undefined when the quiz has no questions, so the uses below have to allow for that.
  const question = questions[current];
  // With 5 questions this holds from index 4. With none it holds at once, as 0 >= -1, so proceed
  // submits and does not step past the end.
  const isLast = current >= questions.length - 1;
  // -1 can be no index of a question, which keeps the introduction apart from the first question,
  // whose index is 0.
  const singly = useSinglePress(isReading ? -1 : current, question && quizData[question.id]);
  // The objection is tested first, so an answer that objectionTo rejects leads neither to the next
  // question nor to the hand-in.
  const proceed = singly(() => {
    const objection = question && objectionTo(question, quizData[question.id]);
    if (objection) dialogs.alert(t('common:errorAlertTitle'), t(...objection));
    else if (isLast) submit();
    else setCurrent(current + 1);
  });
  // From the first question this leaves for the previous step of the course; the introduction is
  // not shown again.
  const goBack = () => {
    if (current > 0) setCurrent(current - 1);
    else place.goToPrevious();
  };

  // Taken again and accepted, it is a completed quiz like any other.
  const isDone = Boolean(quiz.completed) && (!isRetake || isTaken);
  // The order of the tests matters. The introduction comes before anything else, and a finished
  // quiz offers the way on from any question, not just the last. Submit and Next are reached only
  // when none of those apply.
  const step = () => {
    if (isReading) return <StepButton label={t('common:start')} onPress={singly(() => setReading(false))} />;
    if (isDone && !place.next && !place.courseVM.showResults)
      return <StepButton label={t('course:overview')} onPress={place.toCourse} />;
    if (isDone && place.next)
      return <StepButton label={t('common:next')} isOnward onPress={place.goToNext} />;
    if (isLast) return <StepButton label={t('common:submit')} loading={isSubmitting} onPress={proceed} />;
    return <StepButton label={t('common:next')} isOnward loading={isSubmitting} onPress={proceed} />;
  };
  // The second scroll view is keyed by current, so each question is mounted afresh: it begins at
  // the top, and no input inherits state from the one before, such as isPlaced in LikertScale.
  return (
    <>
      {isReading ? (
        <ScrollView style={styles.fill} contentContainerStyle={[readingColumn, styles.content]}>
          <StudyContent
            navigation={navigation}
            picture={quiz.thumbnail_url}
            blocks={transformBlocks(`mp-quiz-${quiz.id}`, quiz.content_native ?? [])}
            url={quiz.content ? quiz.url : undefined}
          />
        </ScrollView>
      ) : (
        <KeyboardAwareScrollView
          key={current}
          style={styles.fill}
          contentContainerStyle={[readingColumn, styles.content]}
        >
          {question ? (
            <Question
              index={current}
              total={questions.length}
              question={question}
              value={quizData[question.id]}
              order={order[question.id] ?? []}
              save={isSubmitting ? unchanged : save(question.id)} // only what was sent counts
              error={errors.find(({ id }) => isSameId(id, question.id))?.message}
            />
          ) : null}
        </KeyboardAwareScrollView>
      )}
      {device.os === 'android' && keyboardShown ? null : (
        <Rising>
          <StudyBar left={<PreviousButton onPress={goBack} />} isForMembers={isLast && !isReading && !isDone}>
            {step()}
          </StudyBar>
        </Rising>
      )}
    </>
  );
}

/** A quiz, one question after the other. */
export function QuizScreen({ navigation, route }: { navigation: StudyNavigation; route: QuizRoute }) {
  const { screenTitle, retake: isRetake = false } = route.params;
  const { colors } = useTheme();
  const { place, quiz, isLoading, hasFailed, load, leave } = useQuiz(navigation, route);
  const attempt = fromPhp(quiz?.attempt);
  // Meant for a try that was handed in, so an attempt must exist and be no draft. String() accepts
  // the setting as the number 1 or as the text '1'. In a retake the notice stays away.
  const hasFallenShort =
    quiz !== undefined &&
    !isRetake &&
    !isLoading &&
    attempt.id !== undefined &&
    attempt.status !== 'draft' &&
    String(quiz.require_passing_score) === '1' &&
    isBelowMark(quiz);
  // Attempt must not mount before the questions are here, because its first render fixes the
  // order, the number of tries and whether to show the introduction. The title need not wait: it
  // can come from the route.
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyBg }]}>
      <StudyHeader place={place} navigation={navigation} />
      <StudyTitle
        place={place}
        icon={quizIcon}
        title={decodeHtmlEntities(screenTitle || quiz?.title)}
        barHeight={6}
      >
        {hasFallenShort ? <FailureNotice quiz={quiz} /> : null}
      </StudyTitle>
      <FirstLoad
        isHere={quiz?.questions !== undefined && !isLoading}
        loading={isLoading}
        hasFailed={hasFailed}
        onRetry={load}
      >
        {quiz ? <Attempt {...{ quiz, place, navigation, isRetake, leave }} /> : null}
      </FirstLoad>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { padding: GUTTER },
});
