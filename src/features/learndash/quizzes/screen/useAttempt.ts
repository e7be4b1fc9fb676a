import { useEffect, useRef, useState } from 'react';
import type { TextInput } from 'react-native';

import { t } from '@/config/languages/i18n';
import { concatNativeContent } from '@/content/nativeContent';
import { bulkRecourcesByUrlRequest } from '@/navigation/links/siteLinkActions';
import { dialogs } from '@/platform/dialogs';
import { keyboard } from '@/platform/keyboard';
import { random } from '@/platform/random';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { QuizQuestionRecord, QuizResultRecord } from '@/records/learndash';
import { useAppDispatch } from '@/store/hooks';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';
import { tell } from '@/ui/toasts/tell';

import { untouched } from '../answers/answerStates';
import { useEssayUploads } from '../answers/useEssayUploads';
import { askForAttempt, noteTries } from '../attemptOnSite';
import { attemptToSave, nameSave, orderToSave, resumeAttempt, reviewEntryOf } from '../autosave';
import { useAnswersLeft } from '../leftAnswers';
import { quizAnswerStateChanged, quizReset, quizSaveRequested } from '../quizActions';
import { type QuestionState, quizMode } from '../types';
import type { CountdownHandle } from './CountdownTimer';
import { useFormValues } from './quizForm';
import { useAutosave } from './useAutosave';
import { useCatchingUp } from './useCatchingUp';
import { useCheck } from './useCheck';
import { useHandIn } from './useHandIn';
import type { QuizPlace } from './useQuizPlace';
import { useReviewMarks } from './useReviewMarks';
import { useSpentTime } from './useSpentTime';
import { useStart } from './useStart';

interface Outcome {
  result: QuizResultRecord;
  questions: readonly QuizQuestionRecord[];
}

/** An attempt at a quiz, from its start to its result: what is shown, and what the member can do. */
export function useAttempt(place: QuizPlace) {
  const { quizId, courseId, quiz, quizVM, questions, questionsState, completed, quizStartLoading } = place;
  const dispatch = useAppDispatch();
  const { keyboardShown } = useKeyboard();
  const form = useFormValues();
  const time = useSpentTime(place);

  const [card, setCard] = useState(0); // 0: the introduction, k: the question of index k
  const [round, setRound] = useState(0); // inputs keep what they began with: in the next one they begin anew
  const [outcome, setOutcome] = useState<Outcome | null>(null);
  const [isEndFormOpen, setEndFormOpen] = useState(false);
  const [isTimeOver, setTimeOver] = useState(false);
  const wasLast = useRef(false); // the question sent on last
  const countdown = useRef<CountdownHandle>(null);
  const feedback = useRef<SheetHandle>(null);
  const summary = useRef<SheetHandle>(null);
  const finalSummary = useRef<SheetHandle>(null);
  const focusHolder = useRef<TextInput>(null);

  const writeState = (index: number, state: QuestionState) =>
    void dispatch(quizAnswerStateChanged(quizId, index, state, courseId));
  const sendFile = useEssayUploads(writeState);
  const review = useReviewMarks(questionsState, writeState);
  const save = (record: object) => void dispatch(quizSaveRequested(quizId, courseId, record));
  const { isChecking, verdict, check } = useCheck(place, ({ result, question }, state) => {
    feedback.current?.open();
    writeState(question.index, { ...state, answerResult: result });
    review.note(question.index - 1, reviewEntryOf(result));
  });
  const takeOver = useCatchingUp(place, {
    card,
    readForm: form.read,
    isBusy:
      isChecking ||
      Boolean(questionsState?.some(({ questionInternalState: draft }) => draft.isUploading === true)),
    onTaken({ shown, isShownNews, hasOwn, hasNews }) {
      const resumed = resumeAttempt(quizVM.quizSavedAnswers, questions);
      review.merge(resumed);
      if (hasOwn) autosave.repeat();
      else autosave.rest();
      if (isShownNews) setRound(before => before + 1);
      const isFollowing = hasNews && !hasOwn;
      if (isFollowing) closeSheets();
      const further = Math.max(shown?.index ?? 0, isFollowing ? (resumed?.card ?? 0) : 0); // some quizzes have no way back
      if (further > 0) setCard(further);
    },
  });
  const autosave = useAutosave({
    read: () =>
      questionsState &&
      attemptToSave({ questions, states: questionsState, card, reviewBox: review.readBox() }),
    readAnswers: () =>
      questionsState
        ?.filter(({ questionCompleted }) => questionCompleted)
        .map(({ apiAnswer }) => apiAnswer)
        .toObject(),
    send: record => save(nameSave(record, random.uuid())),
    async mayBeSaved() {
      const onSite = await dispatch(askForAttempt(place, { isSave: true }));
      if (onSite.where === 'elsewhere') await takeOver(onSite);
      if (onSite.where === 'over') {
        autosave.stop();
        tell(t('quiz:lateTitle'));
      }
      return onSite.where === 'here';
    },
  });
  const forgetAnswers = useAnswersLeft(quizId);

  const enter = () => {
    const { quizSaving, quizSavingTimeout, questionRandom, quizSavedQuestionRandom, quizSavedAnswers } =
      quizVM;
    const resumed = resumeAttempt(quizSavedAnswers, questions);
    review.restore(resumed);
    if (quizSaving && quizSavingTimeout && !autosave.isRunning()) {
      if (questionRandom && !quizSavedQuestionRandom) save(orderToSave(questions, review.readBox()));
      autosave.begin(quizSavingTimeout);
    }
    void dispatch(noteTries(quizId));
    setCard(resumed?.card ?? 1);
    countdown.current?.startTick();
  };
  const start = useStart(place, {
    form,
    time,
    onStart: () => setTimeOver(false),
    onReady: enter,
    onRefusal: () => countdown.current?.stopTick(),
  });

  const closeSheets = () => {
    for (const sheet of [feedback, summary, finalSummary]) sheet.current?.close();
  };
  const finish = useEffectEvent((result: QuizResultRecord) => {
    closeSheets();
    setOutcome({ result, questions }); // the attempt is about to leave the store
    setEndFormOpen(false);
    forgetAnswers();
    dispatch(quizReset(quizId));
    time.note(0);
  });
  const known = useRef(completed); // a result of an earlier attempt isn't this one's
  useEffect(() => {
    const isNew = completed && completed !== known.current;
    known.current = completed;
    if (isNew) finish(completed);
  }, [completed]);

  const resolveLinks = useEffectEvent(() => {
    const content = concatNativeContent(quiz.content_native) || (quiz.content?.rendered ?? '');
    dispatch(bulkRecourcesByUrlRequest(content));
  });
  const isKnown = quiz.settings !== undefined;
  useEffect(() => {
    if (isKnown) resolveLinks();
  }, [isKnown]);

  const releaseKeyboard = () => {
    focusHolder.current?.focus(); // an input inside a web view lets go of the keyboard only for another one
    keyboard.dismiss();
  };
  const next = () => setCard(before => Math.min(before + 1, questions.length));
  const back = () => {
    if (!place.completing) setCard(before => Math.max(before - 1, 1));
  };
  const { submit, complete, isCompleting } = useHandIn(place, {
    form,
    readTime: time.read,
    isTimeOver: isTimeOver && !outcome,
    show: setCard,
    onEndForm() {
      closeSheets();
      setEndFormOpen(true);
      countdown.current?.stopTick();
    },
    takeOver,
    stopSaving: autosave.stop,
    isResting: autosave.isResting,
  });

  const endQuestions = () => {
    if (isCompleting) return;
    if (quizVM.showReviewQuestion && !quizVM.quizSummaryHide) finalSummary.current?.open();
    else submit();
  };

  /** The main button of a question that isn't the last. */
  const submitQuestion = (question: QuizQuestionRecord) => {
    const state = questionsState?.get(question.index); // one input writes none before the first answer
    const isLast = question.index === questions.length;
    wasLast.current = isLast;
    if (keyboardShown) releaseKeyboard();
    const { forcingQuestionSolve, hideAnswerMessageBox, disabledAnswerMark } = quizVM;
    if (forcingQuestionSolve && !state) {
      dialogs.alert(t('quiz:emptyAlert'));
      return;
    }
    const goOn = isLast ? endQuestions : next;
    if (quiz.mode !== quizMode.Check) {
      goOn();
      return;
    }
    if (!forcingQuestionSolve && !state?.questionCompleted) {
      writeState(question.index, { ...(state ?? untouched({})), questionSkiped: true });
      goOn();
    } else if (!state || (hideAnswerMessageBox && disabledAnswerMark)) goOn();
    else void check(question, state);
  };

  return {
    form,
    card,
    round,
    isChecking,
    isCompleting,
    verdict,
    marked: review.marked,
    outcome,
    isEndFormOpen,
    isKeyboardOpen: keyboardShown,
    secondsBefore: time.before,
    hasTimeRun: time.isKnown && time.before > 0,
    isStarting: quizStartLoading || place.completing || !time.isKnown,
    refs: { countdown, feedback, summary, finalSummary, focusHolder },
    start() {
      if (quizVM.formActivated && !form.check(quizVM.form)) return;
      if (!quizStartLoading && !place.completing && time.isKnown) start();
    },
    back,
    moveTo: (position: number) => setCard(position + 1),
    toggleMark: review.toggle,
    writeState,
    sendFile,
    submitQuestion,
    submit: () => submit(isTimeOver),
    endForm() {
      if (form.check(quizVM.form)) complete();
    },
    afterFeedback: () => (wasLast.current ? endQuestions() : next()),
    releaseKeyboard,
    noteTime(seconds: number) {
      time.note(seconds + time.before);
    },
    isTimeOver,
    endTime: () => setTimeOver(true),
  };
}

export type Attempt = ReturnType<typeof useAttempt>;
