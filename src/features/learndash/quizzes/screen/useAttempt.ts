/*
 * Joins the hooks that start, save, check and hand in an attempt, and gives the screen one object
 * to show and act on. A reducer holds the card, the flags and the outcome, while the answers are
 * in the store and reach it through dispatched changes. Starting leads to onReady, which restores
 * saved work, begins saving and enters a card. Submitted questions then go through checks and
 * steps until the hand-in, and a new result in the store closes the attempt and clears it.
 */
import { useEffect, useReducer, useRef } from 'react';
import type { TextInput } from 'react-native';

import { keyboard } from '@/platform/keyboard';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { QuizQuestionRecord, QuizResultRecord } from '@/records/learndash';
import { useAppDispatch } from '@/store/hooks';
import { useKeyboard } from '@/ui/sharedHooks/useKeyboard';

import { useEssayUploads } from '../answers/useEssayUploads';
import { noteTries } from '../attemptOnSite';
import { resumeAttempt, reviewEntryOf } from '../autosave';
import { useAnswersLeft } from '../leftAnswers';
import { quizAnswerStateChanged, quizReset } from '../quizActions';
import type { QuestionState } from '../types';
import { attemptReducer, notBegun } from './attemptState';
import type { CountdownHandle } from './CountdownTimer';
import { useFormValues } from './quizForm';
import { useCheck } from './useCheck';
import { useHandIn } from './useHandIn';
import { useQuestionSteps } from './useQuestionSteps';
import type { QuizPlace } from './useQuizPlace';
import { useReviewMarks } from './useReviewMarks';
import { useSaving } from './useSaving';
import { useSheets } from './useSheets';
import { useSpentTime } from './useSpentTime';
import { useStart } from './useStart';

/** Runs when the site has judged the attempt. A result of an earlier one isn't this one's. */
function useResult(completed: QuizResultRecord | undefined, onResult: (result: QuizResultRecord) => void) {
  // Starts with the result present at mount, so that one isn't announced. Later ones are told
  // apart by identity, and undefined is remembered too without calling back.
  const known = useRef(completed);
  const end = useEffectEvent(onResult);
  useEffect(() => {
    const isNew = completed && completed !== known.current;
    known.current = completed;
    if (isNew) end(completed);
  }, [completed]);
}

/** An attempt at a quiz, from its start to its result: what is shown, and what the member can do. */
export function useAttempt(place: QuizPlace) {
  const { quizId, courseId, quizVM, questions, questionsState, quizStartLoading } = place;
  const dispatch = useAppDispatch();
  const [state, change] = useReducer(attemptReducer, notBegun);
  const { card, isTimeOver, outcome } = state;
  const { keyboardShown } = useKeyboard();
  const form = useFormValues(quizId, quizVM);
  const time = useSpentTime(place);
  const { close: closeSheets, ...sheets } = useSheets();
  const countdown = useRef<CountdownHandle>(null);
  const focusHolder = useRef<TextInput>(null);

  const writeState = (index: number, answer: QuestionState) =>
    void dispatch(quizAnswerStateChanged(quizId, index, answer, courseId));
  const sendFile = useEssayUploads(writeState);
  const isUploading =
    questionsState?.some(({ questionInternalState: draft }) => draft.isUploading === true) ?? false;
  const review = useReviewMarks(questionsState, writeState);
  // The sheet opens first, then the verdict is stored with the very answer that was judged.
  // Questions count from 1 and review entries from 0, so question 3 is noted at entry 2.
  const { isChecking, verdict, check } = useCheck(place, ({ result, question }, answer) => {
    sheets.feedback.current?.open();
    writeState(question.index, { ...answer, answerResult: result });
    review.note(question.index - 1, reviewEntryOf(result));
  });
  const saving = useSaving(place, {
    card,
    review,
    readForm: form.read,
    isBusy: isChecking || isUploading,
    onFollowing: closeSheets,
    onCaughtUp: (further, hasNewAnswer) => change({ type: 'caughtUp', card: further, hasNewAnswer }),
  });
  useAnswersLeft(quizId);

  const { press, isLooking } = useStart(place, {
    form,
    time,
    onStart: byMember => change({ type: 'begun', byMember }),
    // Marks are restored before saving begins, so the first save can't send an attempt without
    // them. With nothing to resume the member enters at card 1.
    onReady() {
      const resumed = resumeAttempt(quizVM.quizSavedAnswers, questions);
      review.restore(resumed);
      saving.begin();
      void dispatch(noteTries(quizId));
      change({ type: 'entered', card: resumed?.card ?? 1 });
      countdown.current?.startTick();
    },
    onRefusal: () => countdown.current?.stopTick(),
  });
  // The outcome takes its own hold of the questions before quizReset is dispatched, as the results
  // still need them. Form and noted time are cleared so that the next attempt doesn't inherit
  // them.
  useResult(place.completed, result => {
    closeSheets();
    change({ type: 'ended', outcome: { result, questions } }); // the attempt is about to leave the store
    form.forget();
    dispatch(quizReset(quizId));
    time.note(0);
  });

  // Once there is an outcome the time no longer counts as over, so a finished attempt isn't handed
  // in again on that ground.
  const { submit, complete, isCompleting, isLeftToOther } = useHandIn(place, {
    form,
    readTime: time.read,
    isTimeOver: isTimeOver && !outcome,
    isMereLook: state.isMereLook,
    isUploading,
    show: index => change({ type: 'turned', card: index }),
    onEndForm() {
      closeSheets();
      change({ type: 'endFormOpened' });
      countdown.current?.stopTick();
    },
    takeOver: saving.takeOver,
    stopSaving: saving.stop,
    isResting: saving.isResting,
  });

  const releaseKeyboard = () => {
    focusHolder.current?.focus(); // an input inside a web view lets go of the keyboard only for another one
    keyboard.dismiss();
  };
  // The reducer clamps to 1 and the last question: with 5 questions, moving on from 5 stays at 5
  // and moving back from 1 stays at 1, not at the introduction.
  const move = (by: 1 | -1) => change({ type: 'moved', by, last: questions.length });
  const { submitQuestion, goOn } = useQuestionSteps(place, {
    writeState,
    check: (question, answer) => void check(question, answer),
    next: () => move(1),
    // Reached after the last question. With reviewing on and the summary not hidden, the member
    // confirms in the final summary, whose button submits; otherwise it is handed in at once.
    end() {
      if (isCompleting) return;
      if (quizVM.showReviewQuestion && !quizVM.quizSummaryHide) sheets.finalSummary.current?.open();
      else submit();
    },
  });

  // Also true until the time spent earlier is known, since the timer's limit depends on it.
  const isStarting = isLooking || quizStartLoading || place.completing || !time.isKnown;
  return {
    ...state,
    form,
    isChecking,
    isCompleting,
    isLeftToOther,
    verdict,
    marked: review.marked,
    isKeyboardOpen: keyboardShown,
    secondsBefore: time.before,
    hasTimeRun: time.isKnown && time.before > 0,
    isStarting,
    refs: { ...sheets, countdown, focusHolder },
    // The form is checked first, so its faults show even while a start is pending; the start
    // itself is then ignored.
    start() {
      if (quizVM.formActivated && !form.check()) return;
      if (!isStarting) void press();
    },
    back() {
      if (!place.completing) move(-1);
    },
    // Positions count from 0 and cards from 1, so position 2 shows card 3.
    moveTo: (position: number) => change({ type: 'turned', card: position + 1 }),
    toggleMark: review.toggle,
    writeState,
    sendFile,
    submitQuestion(question: QuizQuestionRecord) {
      if (keyboardShown) releaseKeyboard();
      submitQuestion(question);
    },
    submit: () => submit(isTimeOver),
    endForm() {
      if (form.check()) complete();
    },
    afterFeedback: goOn,
    releaseKeyboard,
    // The timer counts this visit alone; the time from before is added, so the noted value covers
    // the whole attempt.
    noteTime(seconds: number) {
      time.note(seconds + time.before);
    },
    // Only sets the flag; useHandIn receives it on the next render.
    endTime: () => change({ type: 'timeOver' }),
  };
}

export type Attempt = ReturnType<typeof useAttempt>;
