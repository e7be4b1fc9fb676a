/*
 * Turns requests to load, start, hand in or save a quiz into API calls, and their outcomes into
 * actions for the store. Loading and starting are held back while the store shows the same quiz as
 * loading, whereas handing in and saving drop repeats by time. Answers outlive a failed hand-in:
 * they are kept before the call, forgotten after a success, and otherwise merged into the
 * questions at the next start.
 */
import { filter, takeUntil } from 'rxjs';

import { errorToAction, getErrorCode, NO_INTERNET_ERROR_CODE } from '@/common/errors';
import { isSameId } from '@/common/records';
import { type ActionOf, type AnyAction, isAction } from '@/store/actions';
import { createEpic } from '@/store/createEpic';
import type { Epic } from '@/store/epic';
import { on } from '@/store/requests';
import type { RootState } from '@/store/state';
import { tellOutcome } from '@/ui/toasts/tellOutcome';

import { getQuizAssociatedCookie } from '../courses/data/watchedCookies';
import { countTriesSoon } from './attemptOnSite';
import { forgetAttempt, hasLeftSomething, keepAnswers, withAnswersLeft } from './leftAnswers';
import * as quiz from './quizActions';

const pause = 1000; // ms after a request in which others of its kind are dropped, whichever quiz they belong to

/**
 * Hides from `epic` each action of `type` that comes too soon after one let through; other types
 * pass, and `saveQuiz` needs that to notice a screen being left. A dropped action doesn't lengthen
 * the wait: of requests at 0, 600 and 1100 ms, the second is dropped and the third passes.
 */
const withoutRepeats =
  (type: string, epic: Epic): Epic =>
  (actions, store, dependencies) => {
    // Any time is far enough from minus infinity, so the first request passes.
    let last = -Infinity;
    const isRepeat = (action: AnyAction) => {
      if (action.type !== type) return false;
      const isEarly = Date.now() - last < pause;
      if (!isEarly) last = Date.now();
      return isEarly;
    };
    return epic(actions.pipe(filter(action => !isRepeat(action))), store, dependencies);
  };

export const loadSingleQuiz = createEpic({
  // Without the slice's state the request passes too, as `!undefined` is true.
  trigger: (action: ActionOf<'SINGLE_QUIZ_LOAD_REQUEST'>, { singleQuiz }: RootState) =>
    isAction(action, 'SINGLE_QUIZ_LOAD_REQUEST') && !singleQuiz?.loading.has(String(action.quiz.id)),
  loadingActionBuilder: action => quiz.quizLoadLoading(action.quiz.id),
  requestPromiseBuilder(action, state, api) {
    const { courseId, lessonId, topicId } = action;
    // An id that is missing adds no key: with a course alone the query is `_embed` and
    // `course_id`.
    const query = {
      _embed: true,
      ...(courseId && { course_id: courseId }),
      ...(lessonId && { lesson_id: lessonId }),
      ...(topicId && { topic_id: topicId }),
    };
    return api.getQuiz(action.quiz.id, query, getQuizAssociatedCookie(state, action));
  },
  successActionBuilder: (_action, record) => quiz.quizLoadSuccess(record),
  errorActionBuilder: (error, _state, action) =>
    errorToAction(error, message => quiz.quizLoadFailure(message, action.quiz.id)),
});

export const startQuizEpic = createEpic({
  trigger: (action: ActionOf<'QUIZ_START_REQUEST'>, { singleQuizQuestions }: RootState) =>
    isAction(action, 'QUIZ_START_REQUEST') && !singleQuizQuestions?.loading.has(String(action.id)),
  loadingActionBuilder: ({ id }) => quiz.quizStartLoading(id),
  requestPromiseBuilder({ id, form, random_order, quizAssociatedIds, quizAssociatedCookie }, state, api) {
    // Begun before the start request and awaited after it, so the two overlap. With nothing left
    // behind, `tries` stays undefined and costs no wait; a count that rejects makes the start
    // fail.
    const counting = hasLeftSomething(state, id) ? countTriesSoon(state, id) : undefined;
    return api
      .startQuiz(id, { form, random_order }, quizAssociatedIds, quizAssociatedCookie)
      .then(async questions => ({ questions, tries: await counting }));
  },
  successActionBuilder({ id }, { questions, tries }, state) {
    // Read when the questions have come, so it is the record cached by then, and undefined if the
    // quiz was never loaded.
    const record = state.singleQuiz?.cache.get(String(id));
    return quiz.quizStartSuccess(id, withAnswersLeft(state, id, questions, tries), { questions, record });
  },
  errorActionBuilder: (error, _state, { id }) =>
    errorToAction(error, message => quiz.quizStartFailure(message, id)),
});

/** What was handed in goes on when its screen closes: the site may have it already, and the member counts on it. */
export const completeQuiz = withoutRepeats(
  'QUIZ_COMPLETE_REQUEST',
  createEpic({
    trigger: on('QUIZ_COMPLETE_REQUEST'),
    loadingActionBuilder: ({ quizId }) => quiz.quizCompleteLoading(quizId),
    requestPromiseBuilder({ quizId, answers, form, quizAssociatedIds }, state, api) {
      // Has to come before the call: if the hand-in fails after its screen has closed, the next
      // start brings the answers back from here.
      keepAnswers(state, quizId);
      return api.completeQuiz(quizId, answers, form ?? {}, quizAssociatedIds);
    },
    successActionBuilder({ quizId, course }, { data }, state) {
      // Without this the next attempt would begin with the answers of the one just handed in.
      forgetAttempt(state, quizId);
      return quiz.quizCompleteSuccess(quizId, data, course);
    },
    errorActionBuilder(error) {
      if (getErrorCode(error) !== NO_INTERNET_ERROR_CODE)
        return errorToAction(error, quiz.quizCompleteFailure);
      // The site lists attempts without their answers: only the member can tell whether this one is among them.
      tellOutcome(error, '', 'quiz:mayHaveArrived');
      // Needed even though the member has been told: the failure action is what sets `completing`
      // back to null.
      return quiz.quizCompleteFailure('');
    },
  }),
);

export const saveQuiz = withoutRepeats(
  'QUIZ_SAVE_REQUEST',
  createEpic({
    trigger: on('QUIZ_SAVE_REQUEST'),
    loadingActionBuilder: ({ quizId }) => quiz.quizSaveLoading(quizId),
    requestPromiseBuilder: ({ quizId, courseId, data }, _state, api) => api.saveQuiz(quizId, courseId, data),
    successActionBuilder: ({ quizId, data }, answer) => quiz.quizSaveSuccess(quizId, answer.data, data),
    errorActionBuilder: error => errorToAction(error, quiz.quizSaveFailure),
    // Once this quiz's screen is left, neither a success nor a failure of the running save comes
    // out. Leaving another quiz changes nothing.
    afterModifications: (output, actions, _store, { quizId }) =>
      output.pipe(
        takeUntil(
          actions.pipe(
            filter(action => isAction(action, 'QUIZ_LEAVE_SCREEN') && isSameId(action.quizId, quizId)),
          ),
        ),
      ),
  }),
);
