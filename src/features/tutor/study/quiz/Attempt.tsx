/*
 * Runs a quiz attempt that has begun, one question at a time, from the first to the handing in.
 * `useBegunAnswers` holds the answers and the start time, `useHandIn` sends them and knows when
 * the attempt is over, and `useWaysOut` puts a question before each way off the page. Time running
 * out, the last question's button and leaving all end up in `useHandIn`, so its flags decide what
 * is saved, shown and asked. The page index lives here.
 */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { AnimatedCourseHeaderTitle } from '@/kits/courses/AnimatedCourseHeaderTitle';
import { BottomBar } from '@/kits/courses/BottomBar';
import { TimeOutNotice } from '@/kits/courses/TimeOutNotice';
import { useSinglePress } from '@/kits/courses/useSinglePress';
import { navigateAction } from '@/navigation/navigateAction';
import { dialogs } from '@/platform/dialogs';
import type { TutorQuizQuestion } from '@/records/tutor';
import { useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { BackRow } from '@/ui/buttons/BackRow';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

import { getTutorSettings, isTutorFeaturedEnabled, TUTOR_FEATURES } from '../../data/tutorSelectors';
import { StudyHeader } from '../StudyHeader';
import { type CourseItemPlace, type StudyNavigation, useCourseItem } from '../useCourseItem';
import { AbandonQuizModal } from './AbandonQuizModal';
import { keyOf, questionHasAnswer } from './answers';
import { Pagination } from './Pagination';
import { QuestionPage } from './QuestionPage';
import { Timer, type TimerHandle } from './Timer';
import { type RunningAttempt, useBegunAnswers } from './useBegunAnswers';
import { useHandIn } from './useHandIn';
import { useLeaving } from './useLeaving';

/**
 * Takes the place of `save` once the attempt is over, so late changes to a question aren't stored.
 */
const unchanged = () => undefined;

interface HeadProps {
  quiz: RunningAttempt['quiz'];
  current: number; // question, from 1
  total: number;
  timer: ReactNode;
}

/** Which question it is, and how much there is left: of attempts, and of the time. */
function AttemptHead({ quiz, current, total, timer }: HeadProps) {
  const { global, colors } = useTheme();
  // May be a number or a text, hence the Number below. 0, "0" or a missing setting reads as no
  // limit; 2 attempts out of 5 read as "2/5".
  const allowed = quiz.settings?.attempts_allowed ?? 0;
  return (
    <>
      <AnimatedCourseHeaderTitle
        title={decodeHtmlEntities(quiz.title)}
        subtitle={
          <Text style={global.textAlt}>
            {withColon(t('quiz:question'))}
            <Text style={styles.bold}>
              {t('quiz:questionCount', { total, current, question: '' }).trim()}
            </Text>
          </Text>
        }
        global={global}
        colors={colors}
      />
      <View style={styles.facts}>
        <Text style={global.textAlt}>
          {withColon(t('quiz:total_attempts'))}
          <Text style={styles.bold}>
            {Number(allowed) === 0 ? t('quiz:no_limit') : `${quiz.activity?.attempted_count ?? 0}/${allowed}`}
          </Text>
        </Text>
        {timer}
      </View>
    </>
  );
}

/** The ways out of an attempt ask first. */
function useWaysOut(
  navigation: StudyNavigation,
  { courseId, courseVM, clicks }: CourseItemPlace,
  leaving: Omit<Parameters<typeof useLeaving>[1], 'toCourse'>,
) {
  const { ask, ...rest } = useLeaving(navigation, {
    ...leaving,
    // Added here because it needs the course. The screen's key is the course id, so a course page
    // that is already open can be found again instead of being stacked twice.
    toCourse() {
      // The view model may have no id before the course is loaded; the one from the quiz then
      // serves.
      const { id = String(courseId) } = courseVM;
      navigation.dispatch(
        navigateAction({ name: 'CoursesSingleScreen', params: { id, course: courseVM }, key: id }),
      );
    },
  });
  const { onLessonClick, onAssignmentClick, onQuizClick } = clicks;
  // The header gets these in place of the plain clicks, so moving to another item can't skip the
  // question.
  const asked: typeof clicks = {
    onLessonClick: item => ask(() => onLessonClick(item)),
    onAssignmentClick: item => ask(() => onAssignmentClick(item)),
    // This click comes in two steps: the first call gives the handler. The inner `onQuizClick()`
    // waits for the answer too, so nothing of it runs if the member stays.
    onQuizClick: () => item => ask(() => onQuizClick()(item)),
  };
  return { ...rest, clicks: asked };
}

/** An attempt that has begun: one question after the other. */
export function Attempt({ navigation, ...attempt }: RunningAttempt & { navigation: StudyNavigation }) {
  const { quiz, questions } = attempt;
  const { global, colors } = useTheme();
  const hasPrevious = useAppSelector(state =>
    isTutorFeaturedEnabled(getTutorSettings(state), TUTOR_FEATURES.SHOW_QUIZ_PREV_BUTTON),
  );
  // A quiz without a course gives an empty id rather than undefined, as the place needs one.
  const place = useCourseItem(navigation, quiz.course ?? '', quiz.id);
  const { keyboardShown } = useKeyboard();
  const begun = useBegunAnswers(attempt, place.courseVM.enrolledData ?? {});
  const { arranged, answers, since, save } = begun;
  // Stays null when the quiz has no time limit, as no timer is mounted then. Hence the optional
  // calls.
  const timer = useRef<TimerHandle>(null);
  // The timer is reached through a function because the ref is still empty during the first
  // render. Handing in stops the clock by it.
  const handIn = useHandIn(attempt, navigation, begun, () => timer.current?.stopTimer());
  const { isTimedOut, isOver } = handIn;
  // What the site hasn't heard of isn't over: without a connection the answers stay, and the time runs on. What another
  // device has begun ends here only when it is handed in.
  const leaving = useWaysOut(navigation, place, {
    isFree: isTimedOut || handIn.isSubmitted || begun.isElsewhere,
    goFreely: handIn.endAlone,
    abandon: handIn.abandon,
  });
  // Child refs are set before effects run, so the timer is there by now. It counts from `since`,
  // not from the mounting, so an attempt that is taken up again doesn't win back time; a corrected
  // start sets it anew.
  useEffect(() => timer.current?.startTimer(since), [since]);

  // Both change in one step, so the page knows where it comes from: turning from question 1 to 3
  // gives index 2 and `from` 0, which tells forwards from backwards.
  const [{ index, from }, setPage] = useState({ index: 0, from: 0 });
  const turnTo = (next: number) => setPage(page => ({ index: next, from: page.index }));
  // The cast holds as long as the index stays in range. Both ways to `goOn` are closed on the last
  // question, and the back button needs an index above 0.
  const question = questions[index] as TutorQuizQuestion;
  const { answer_required: isRequired = false, question_title: title } = question.question;
  const isLast = index === questions.length - 1;
  // Wraps the presses that move on or hand in, so a quick second tap doesn't skip a question. It
  // is given the page and its answer, which mark a new situation.
  const singly = useSinglePress(index, answers[keyOf(question)]);
  const goOn = () => {
    // Only a required question holds the member back. Turning pages by the pagination or the back
    // button isn't checked here.
    if (!isRequired || questionHasAnswer(question, answers)) {
      turnTo(index + 1);
      return;
    }
    const values = { question: decodeHtmlEntities(title) };
    dialogs.alert(t('quiz:forceQuestionAnswerTitle', values), t('quiz:forceQuestionAnswerMessage', values));
  };

  // A limit of 0 counts as none. If the time is merely hidden, the timer is still mounted, because
  // `onTimeOut` has to fire all the same.
  const limit = quiz.settings?.time_limit;
  // `QuestionPage` is keyed by the index, so each question starts with fresh local state and is
  // filled from `answers`. Its choices come in the arranged order if there is one, or else as the
  // site gave them. The main button has three meanings, checked in this order: end an attempt that
  // is over, hand in on the last question, or go on. The bar makes way for the keyboard and goes
  // once the attempt is closed.
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyBg }]}>
      <StudyHeader
        place={place}
        navigation={navigation}
        clicks={leaving.clicks}
        showPrev={hasPrevious}
        left={<BackRow onPress={leaving.backToCourse} color={colors.headerIconColor} />}
      />
      <AttemptHead
        quiz={quiz}
        current={index + 1}
        total={questions.length}
        timer={
          limit && Number(limit.time_value) > 0 ? (
            <Timer
              ref={timer}
              time={limit.time_value}
              type={limit.time_type}
              hide={Number(quiz.settings?.hide_quiz_time_display) === 1}
              onTimeOut={handIn.timeOut}
            />
          ) : null
        }
      />
      {isTimedOut ? <TimeOutNotice /> : null}
      {quiz.settings?.question_layout_view === 'question_pagination' ? (
        <Pagination total={questions.length} current={index} onSelect={turnTo} />
      ) : null}
      <View style={styles.pages}>
        <QuestionPage
          key={index}
          index={index}
          from={from}
          quiz={quiz}
          question={question}
          answers={arranged[keyOf(question)] ?? question.answers}
          value={answers[keyOf(question)]}
          save={isOver ? unchanged : save(question)}
          onSkip={isRequired || isLast ? undefined : singly(goOn)}
        />
      </View>
      {handIn.isClosed || keyboardShown ? null : (
        <BottomBar>
          {hasPrevious && index > 0 ? (
            <AppButton
              global={global}
              isSecondary
              label={t('common:back')}
              onPress={() => turnTo(index - 1)}
              style={styles.fill}
            />
          ) : null}
          <AppButton
            global={global}
            label={t(isLast || isOver ? 'quiz:submitQuestion' : 'quiz:submitAndNext')}
            loading={handIn.isSending}
            onPress={singly(isOver ? handIn.end : isLast ? handIn.submit : goOn)}
            style={styles.fill}
          />
        </BottomBar>
      )}
      <AbandonQuizModal visible={leaving.isAsking} onLeave={leaving.confirm} onClose={leaving.stay} />
    </View>
  );
}

/**
 * `pages` cuts off what reaches beyond it, so a question that slides in or out doesn't cover the
 * head or the bar.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  bold: { fontWeight: '700' },
  facts: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    flexWrap: 'wrap',
    alignContent: 'center',
    paddingHorizontal: GUTTER,
  },
  pages: { flex: 1, overflow: 'hidden' },
});
