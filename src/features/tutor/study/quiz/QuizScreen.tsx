import { useIsFocused } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import type { Id } from '@/common/records';
import { decodeHtmlEntities } from '@/common/text';
import { t } from '@/config/languages/i18n';
import { withColon } from '@/config/languages/wording';
import { GUTTER } from '@/config/theme/dimensions';
import { AnimatedCourseHeaderTitle } from '@/kits/courses/AnimatedCourseHeaderTitle';
import { BottomBar } from '@/kits/courses/BottomBar';
import { FirstLoad } from '@/kits/courses/FirstLoad';
import { requestOf } from '@/kits/courses/outcomes';
import { useSinglePress } from '@/kits/courses/useSinglePress';
import { navigateAction } from '@/navigation/navigateAction';
import type { ParamsIn } from '@/navigation/routes';
import { backKey } from '@/platform/backKey';
import { dialogs } from '@/platform/dialogs';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { TutorQuizQuestion } from '@/records/tutor';
import { useAppDispatch, useAppSelector } from '@/store/hooks';
import { useTheme } from '@/store/useTheme';
import { AppButton } from '@/ui/buttons/AppButton';
import { BackRow } from '@/ui/buttons/BackRow';
import { Icon } from '@/ui/icons/Icon';
import { createUnsent } from '@/ui/sharedHooks/createUnsent';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';
import { useOwnRequest } from '@/ui/sharedHooks/useOwnRequest';

import { quizDetailRequest, tutorQuizCompleteRequest } from '../../data/studyActions';
import { getTutorSettings, isTutorFeaturedEnabled, TUTOR_FEATURES } from '../../data/tutorSelectors';
import { getTutor } from '../../data/tutorSlice';
import { StudyHeader } from '../StudyHeader';
import { type StudyNavigation, useCourseItem } from '../useCourseItem';
import { AbandonQuizModal } from './AbandonQuizModal';
import {
  type AnswerValue,
  arrangeQuiz,
  attemptForm,
  firstAnswers,
  fromStorage,
  keyOf,
  questionHasAnswer,
  type QuizData,
} from './answers';
import type { Quiz } from './marks';
import { Pagination } from './Pagination';
import { QuestionPage } from './QuestionPage';
import { begunElsewhere, type Enrolment, waitToEnd } from './time';
import { Timer, type TimerHandle } from './Timer';
import { useQuiz } from './useQuiz';

interface Props {
  navigation: StudyNavigation;
  route: { params: { quizId: Id; goesOn?: boolean } }; // an attempt that was under way already
}

declare module '@/navigation/routes' {
  interface RouteParams {
    TutorQuizzeScreen: ParamsIn<Props>;
  }
}

interface AttemptProps {
  quiz: Quiz & { id: number };
  questions: readonly TutorQuizQuestion[];
  navigation: StudyNavigation;
  goesOn?: boolean;
}

const unchanged = () => undefined;

interface Begun {
  answers: QuizData;
  since: number; // by the phone's clock
  isElsewhere?: boolean; // where another device has begun it, it may be going on there
  answered?: number; // by the phone's clock: when something was answered here last
}

const useBegun = createUnsent<Begun>({ name: 'tutor quizzes', lasting: begun => begun });

const attemptOf = ({ activity }: Quiz) => activity?.quiz_attempts?.[0]?.attempt_id;

/** What the end of the app breaks off stays open on the site: it goes on with the answers and the time so far. */
function useAnswers({ quiz, questions, goesOn }: AttemptProps, enrolment: Enrolment) {
  const place = useBegun(String(attemptOf(quiz)));
  const [{ read, keep, forget }] = useState(place); // the next attempt has another screen
  const [arranged] = useState(() => arrangeQuiz(questions));
  const [{ answers, since, isElsewhere, answered }, setBegun] = useState<Begun>(() => {
    const left = read();
    return {
      answers: { ...firstAnswers(questions, arranged), ...fromStorage(left?.answers) },
      since: left?.since ?? (goesOn ? begunElsewhere(quiz, enrolment) : Date.now()),
      isElsewhere: left ? left.isElsewhere : goesOn,
      answered: left?.answered,
    };
  });
  useEffect(
    () => keep({ answers, since, isElsewhere, answered }),
    [answers, since, isElsewhere, answered, keep],
  );
  const save = (question: TutorQuizQuestion) => (value: AnswerValue) =>
    setBegun(before => ({
      ...before,
      answers: { ...before.answers, [keyOf(question)]: value },
      answered: Date.now(),
    }));
  return { arranged, quizData: answers, since, isElsewhere, answered, save, forget };
}

/** Sends the attempt. What came of it concerns the screen only while it is the open one. */
function useSubmission(
  { quiz, questions, navigation }: AttemptProps,
  quizData: QuizData,
  onTaken: () => void,
) {
  const dispatch = useAppDispatch();
  const handIn = useAppSelector(state => getTutor(state).quizzes.handIns.get(String(quiz.id)));
  const [isSubmitted, setSubmitted] = useState(false);
  const request = useOwnRequest(
    requestOf(handIn),
    () => {
      onTaken();
      if (!navigation.isFocused()) return;
      if (handIn?.isLate) dialogs.alert(t('quiz:lateTitle'), t('quiz:lateMessage'));
      navigation.dispatch(navigateAction({ name: 'TutorQuizResultScreen', params: { quizId: quiz.id } }));
    },
    () => setSubmitted(false),
  );
  const submit = (isAbandoned = false) => {
    if (handIn?.state === 'underWay') return;
    const attemptId = attemptOf(quiz);
    if (attemptId === undefined) {
      dialogs.alert(t('common:errorAlertTitle'), t('quiz:somethingWrong'));
      return;
    }
    request.begin();
    dispatch(tutorQuizCompleteRequest(quiz.id, attemptForm(attemptId, questions, quizData, isAbandoned)));
    setSubmitted(true);
  };
  return { submit, isSubmitted, isSending: request.isSending };
}

/**
 * At the end of the time some sites take what has been answered, others want the attempt given up, or the next start would
 * open it again: at once, or when the phone is back online. The site takes it from one device only, and knows no answers
 * before: so the device that was answered on last goes first, and the others wait the longer, the longer they lay aside.
 */
function useEndInTime(isOver: boolean, readWait: () => number, submit: () => void) {
  const online = useAppSelector(state => state.network.online);
  const wait = useEffectEvent(readWait);
  const end = useEffectEvent(submit);
  useEffect(() => {
    if (!isOver) return undefined;
    const timer = setTimeout(() => end(), wait());
    return () => clearTimeout(timer);
  }, [isOver, online]);
}

/** Where to, once the member is sure. */
type Leave = () => void;

interface Leaving {
  isFree: boolean; // nobody has to be asked
  goFreely(): void;
  abandon(): void;
}

function useLeaving(navigation: StudyNavigation, { isFree, goFreely, abandon }: Leaving) {
  const [leave, setLeave] = useState<{ go: Leave }>();
  const isFocused = useIsFocused();
  const ask = (go: Leave) => {
    if (!isFree) {
      setLeave({ go });
      return;
    }
    goFreely();
    go();
  };
  const confirm = () => {
    setLeave(undefined);
    abandon();
    leave?.go();
  };
  useEffect(() => navigation.setOptions({ gestureEnabled: false }), [navigation]);
  return { ask, confirm, stay: () => setLeave(undefined), isAsking: leave !== undefined, isFocused };
}

function TimeOutNotice() {
  const { global, colors } = useTheme();
  return (
    <View role="alert" style={[styles.notice, { borderColor: colors.warningColor }]}>
      <Icon fontIconName="info" weight={400} size={24} tintColor={colors.warningColor} />
      <Text style={[global.text, styles.fill]}>{t('quiz:timout_error')}</Text>
    </View>
  );
}

function Attempt(props: AttemptProps) {
  const { quiz, questions, navigation } = props;
  const { global, colors } = useTheme();
  const settings = useAppSelector(getTutorSettings);
  const hasPrevious = isTutorFeaturedEnabled(settings, TUTOR_FEATURES.SHOW_QUIZ_PREV_BUTTON);
  const place = useCourseItem(navigation, quiz.course ?? '', quiz.id);
  const { keyboardShown } = useKeyboard();
  const { arranged, quizData, since, isElsewhere, answered, save, forget } = useAnswers(
    props,
    place.courseVM.enrolledData ?? {},
  );
  const [{ index, from }, setPage] = useState({ index: 0, from: 0 });
  const timer = useRef<TimerHandle>(null);
  const stopTimer = () => timer.current?.stopTimer();
  const [isTimedOut, setTimedOut] = useState(false);
  const submission = useSubmission(props, quizData, () => {
    if (isTimedOut) dialogs.toast(t('quiz:timout_error'));
    stopTimer();
    forget();
  });
  const atEnd = settings.quiz_when_time_expires;
  const isGivenUp = atEnd === 'auto_abandon';
  const isOver = isTimedOut && (isGivenUp || atEnd === 'auto_submit');
  const end = () => submission.submit(isGivenUp);
  const { attempts_allowed: allowed = 0, time_limit: limit } = quiz.settings ?? {};
  const endsAlone = !isElsewhere || answered !== undefined; // a mere look ends nothing
  const endAlone = () => {
    if (isOver && endsAlone && !submission.isSubmitted) end();
  };
  useEndInTime(isOver, () => waitToEnd(Date.now() - (answered ?? since), limit), endAlone);
  // What the site hasn't heard of isn't over: without a connection the answers stay, and the time runs on. What another
  // device has begun ends here only when it is handed in.
  const isFree = isTimedOut || submission.isSubmitted || Boolean(isElsewhere);
  const leaving = useLeaving(navigation, {
    isFree,
    goFreely: endAlone, // without the wait
    abandon: () => submission.submit(true),
  });
  useEffect(() => timer.current?.startTimer(since), [since]);

  const backToCourse = () =>
    leaving.ask(() => {
      const { id = String(quiz.course) } = place.courseVM;
      navigation.dispatch(
        navigateAction({ name: 'CoursesSingleScreen', params: { id, course: place.courseVM }, key: id }),
      );
    });
  const pressBack = useEffectEvent(backToCourse);
  useEffect(() => {
    if (!leaving.isFocused) return undefined;
    return backKey.subscribe(() => {
      pressBack();
      return true;
    });
  }, [leaving.isFocused]);

  const { onLessonClick, onAssignmentClick, onQuizClick } = place.clicks;
  const clicks: typeof place.clicks = {
    onLessonClick: item => leaving.ask(() => onLessonClick(item)),
    onAssignmentClick: item => leaving.ask(() => onAssignmentClick(item)),
    onQuizClick: () => item => leaving.ask(() => onQuizClick()(item)),
  };

  const turnTo = (next: number) => setPage(page => ({ index: next, from: page.index }));
  const question = questions[index] as TutorQuizQuestion;
  const { answer_required: isRequired = false, question_title: title } = question.question;
  const isLast = index === questions.length - 1;
  const singly = useSinglePress(index, quizData[keyOf(question)]);
  const goOn = () => {
    if (!isRequired || questionHasAnswer(question, quizData)) {
      turnTo(index + 1);
      return;
    }
    const values = { question: decodeHtmlEntities(title) };
    dialogs.alert(t('quiz:forceQuestionAnswerTitle', values), t('quiz:forceQuestionAnswerMessage', values));
  };

  const isClosed = isOver && isGivenUp && endsAlone;
  const isReady = isLast || isOver; // to be handed in
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyBg }]}>
      <StudyHeader
        place={place}
        navigation={navigation}
        clicks={clicks}
        showPrev={hasPrevious}
        left={<BackRow onPress={backToCourse} color={colors.headerIconColor} />}
      />
      <AnimatedCourseHeaderTitle
        title={decodeHtmlEntities(quiz.title)}
        subtitle={
          <Text style={global.textAlt}>
            {withColon(t('quiz:question'))}
            <Text style={styles.bold}>
              {t('quiz:questionCount', { total: questions.length, current: index + 1, question: '' }).trim()}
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
        {limit && Number(limit.time_value) > 0 ? (
          <Timer
            ref={timer}
            time={limit.time_value}
            type={limit.time_type}
            hide={Number(quiz.settings?.hide_quiz_time_display) === 1}
            onTimeOut={() => setTimedOut(true)}
          />
        ) : null}
      </View>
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
          value={quizData[keyOf(question)]}
          save={isOver ? unchanged : save(question)}
          onSkip={isRequired || isLast ? undefined : singly(goOn)}
        />
      </View>
      {isClosed || keyboardShown ? null : (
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
            label={t(isReady ? 'quiz:submitQuestion' : 'quiz:submitAndNext')}
            loading={submission.isSending}
            onPress={singly(isOver ? end : isLast ? () => submission.submit() : goOn)}
            style={styles.fill}
          />
        </BottomBar>
      )}
      <AbandonQuizModal visible={leaving.isAsking} onLeave={leaving.confirm} onClose={leaving.stay} />
    </View>
  );
}

/** An attempt that has begun: one question after the other. */
export function QuizScreen({ navigation, route }: Props) {
  const { quizId, goesOn } = route.params;
  const { colors } = useTheme();
  const dispatch = useAppDispatch();
  const { quiz, loading, errorMessage } = useQuiz(quizId);
  const place = useCourseItem(navigation, quiz.course ?? '', quizId);
  const { id, quizzes: questions = [] } = quiz;
  if (id !== undefined && questions.length > 0)
    return <Attempt quiz={{ ...quiz, id }} questions={questions} navigation={navigation} goesOn={goesOn} />;
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyBg }]}>
      <StudyHeader place={place} navigation={navigation} />
      <FirstLoad
        isHere={false}
        loading={loading}
        hasFailed={!loading || Boolean(errorMessage)}
        onRetry={() => void dispatch(quizDetailRequest(quizId))}
      />
    </View>
  );
}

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
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    marginHorizontal: GUTTER,
    padding: 10,
    borderWidth: 1,
    borderRadius: 10,
  },
  pages: { flex: 1, overflow: 'hidden' },
});
