/*
 * Gathers a quiz, its attempt and its parents from the store, and requests the records that are
 * missing or old. The params, merged from the route and the screen's own props, feed all the
 * loading hooks as well as the place. Small selectors find the lesson or topic and turn it into
 * the ids that requests and attempts carry. Requests go out by dispatch and their results come
 * back through the same selectors, so nothing here holds a record itself.
 */
import { useCallback, useEffect, useMemo, useRef } from 'react';

import { messageToShow } from '@/common/errors';
import { fromPhp, type Id, isSameId } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { concatNativeContent } from '@/content/nativeContent';
import { getAccess, PAGES } from '@/navigation/access/records';
import { bulkRecourcesByUrlRequest } from '@/navigation/links/siteLinkActions';
import type { ScreenNavigation } from '@/navigation/types';
import { useEffectEvent } from '@/platform/useEffectEvent';
import type { LearnTopicRecord, LessonRecord, QuizQuestionRecord, QuizRecord } from '@/records/learndash';
import type { SettingsRecord } from '@/records/settings';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { _topicToViewModel, lessonToViewModel } from '@/store/viewModels/courses';
import { quizToViewModel } from '@/store/viewModels/quizzes';
import { useOnce } from '@/ui/sharedHooks/useOnce';

import { askForCourse } from '../../courses/data/askForCourse';
import { singleLessonRequested } from '../../courses/data/courseActions';
import { getLearnDashCourse } from '../../courses/data/courseSelectors';
import { getPreNext, shouldShowCourseContentForGuestUser } from '../../courses/data/courseTree';
import { requestSingleTopic } from '../../courses/data/topicActions';
import { watchedCookieOf } from '../../courses/data/watchedCookies';
import { type QuizAssociatedIds, quizLoadRequested, type QuizReference } from '../quizActions';

/** The screen's own navigation object. */
export type QuizNavigation = ScreenNavigation & { isFocused(): boolean };

export type ParentKind = 'course' | 'lesson' | 'topic';

/** Where a quiz hangs in its course; one that was opened by itself has no parent. */
export interface QuizParams {
  quizId: Id;
  courseId: Id;
  parent?: ParentKind;
  parentId?: Id | null;
  quiz?: QuizReference;
  takeAgain?: boolean;
}

declare module '@/navigation/routes' {
  interface RouteParams {
    'learnDash/QuizSingleScreen': QuizParams;
  }
}

export interface QuizScreenProps extends Partial<QuizParams> {
  route: { params: QuizParams };
  hidePrevNext?: boolean;
  hideBackToCourse?: boolean;
}

/** A customer's screen may place the quiz itself. */
export function paramsOf({ route: { params }, ...own }: QuizScreenProps) {
  const { quizId, courseId, parent, parentId, quiz } = own;
  // All five must be given, or the route's values stand: a quizId of 7 without a `quiz` is ignored
  // as a whole, and both hide flags become false. `takeAgain` is taken from the route in either
  // case.
  const isPlaced = quizId && courseId && parent && parentId && quiz;
  return {
    ...params,
    ...(isPlaced && { quizId, courseId, parent, parentId, quiz }),
    hidePrevNext: Boolean(isPlaced && own.hidePrevNext),
    hideBackToCourse: Boolean(isPlaced && own.hideBackToCourse),
  };
}

type Params = ReturnType<typeof paramsOf>;

/**
 * Undefined for any other kind of parent, so a lesson and a topic are never found together. Cache
 * keys are strings, whatever type the id has.
 */
const lessonOf = (state: RootState, { parent, parentId }: Params): LessonRecord | undefined =>
  parent === 'lesson' ? state.singleLesson?.cache.get(String(parentId)) : undefined;

/** The store holds one topic, that of the last visit: it may be another one. */
function topicOf(state: RootState, { parent, parentId }: Params): LearnTopicRecord | undefined {
  const topic = state.singleLearnTopic?.topic;
  return parent === 'topic' && topic && isSameId(topic.id, parentId) ? topic : undefined;
}

const parentSlices = { course: 'singleCourse', lesson: 'singleLesson', topic: 'singleLearnTopic' } as const;
/**
 * Undefined for a quiz without a parent. Otherwise loading and error can be read the same way for
 * all three kinds.
 */
const parentSlice = (state: RootState, { parent }: Params) => parent && state[parentSlices[parent]];

/** What the quiz hangs on, as far as it is known, for the site to judge whether it is open. */
function holdersOf(state: RootState, params: Params): [courseId: Id, lessonId?: Id, topicId?: Id] {
  // Position tells the ids apart, so an unknown lesson keeps its place: topic 30 in course 5 gives
  // [5, undefined, 30] until the topic's record is there to name its lesson.
  const { courseId, parent, parentId } = params;
  const id = parentId ?? undefined;
  if (parent === 'topic') return [courseId, topicOf(state, params)?.lesson, id];
  return parent === 'lesson' ? [courseId, id] : [courseId];
}

/** What the attempt is filed under. */
function idsOf(
  course: { id: Id } | undefined,
  lesson: LessonRecord | undefined,
  topic: LearnTopicRecord | undefined,
  params: Params,
): QuizAssociatedIds {
  // The parent's own course wins over that of the params, which only fills in when the record
  // names none.
  if (topic)
    return { course_id: topic.course ?? params.courseId, lesson_id: topic.lesson, topic_id: topic.id };
  if (lesson) return { course_id: lesson.course ?? params.courseId, lesson_id: lesson.id };
  // A lesson or topic that isn't loaded yet ends here with no ids at all, like a quiz opened by
  // itself. The ids appear once the record arrives.
  return params.parent === 'course' && course ? { course_id: course.id } : {};
}

/**
 * Shared constants keep the same reference from render to render; a literal in the hook would look
 * like a change to whatever depends on it.
 */
const noQuestions: readonly QuizQuestionRecord[] = [];
const noQuiz: Partial<QuizReference> = {};

/** All that the store knows of a quiz, its attempt and its place in the course. */
export function useQuizPlace(params: Params) {
  const { quizId, courseId, parent, parentId } = params;
  const id = String(quizId);
  const singleQuiz = useAppSelector(state => state.singleQuiz);
  const attempts = useAppSelector(state => state.singleQuizQuestions);
  // For a quiz directly under a course, `parentId` names the course and `courseId` is only the
  // fallback.
  const course = useAppSelector(state =>
    getLearnDashCourse(state, parent === 'course' && parentId ? parentId : courseId),
  );
  const lesson = useAppSelector(state => lessonOf(state, params));
  const topic = useAppSelector(state => topicOf(state, params));
  const topics = useAppSelector(state =>
    lesson ? (state.singleLesson?.topicsCache.get(String(lesson.id)) ?? []) : undefined,
  );
  const isLoggedIn = useAppSelector(state => state.auth.isLoggedIn);
  const settings = useAppSelector(state => state.settings.settings);
  const { nextObject, prevObject, lookUpTable } = useAppSelector(state =>
    getPreNext(state, { courseId, itemId: quizId }),
  );
  const isWatched = useAppSelector(state =>
    parent === 'topic'
      ? state.singleLearnTopic?.videoWatched.has(String(parentId))
      : state.singleLesson?.videoWatched.has(String(parentId)),
  );
  const holder = lesson ?? topic;
  // The nearest holder is asked for its embedded quizzes; the course serves only when neither
  // lesson nor topic is known.
  const embedded = (holder ?? course)?._embedded?.quizzes?.flat();

  const cached = singleQuiz?.cache.get(id);
  // The cached record goes first, then the embedded one. With neither, an empty record keeps the
  // view model and the error check working.
  const quiz = cached ?? embedded?.find(each => String(each.id) === id) ?? noQuiz;
  const contentAccessError = fromPhp(quiz.error_message).message;
  // A course that isn't known yet refuses nobody: refusal needs an error message on the quiz, or a
  // known course with both access flags unset. Spent time is rounded to whole seconds, 12.6
  // becoming 13. `quiz` overrides the one in the params, while `accessObject` still reads that of
  // the params.
  return {
    ...params,
    quiz,
    quizVM: quizToViewModel(quiz as Partial<QuizRecord>),
    contentAccessError,
    isRefused:
      Boolean(contentAccessError) ||
      (course !== undefined && !course.has_course_access && !course.has_content_access),
    loading: singleQuiz?.loading.has(id) ?? false,
    completing: singleQuiz?.completing === id,
    completed: singleQuiz?.completed.get(id),
    spentTime: Math.round(singleQuiz?.timer.get(id) ?? 0),
    questions: attempts?.questions.get(id) ?? noQuestions,
    questionsState: attempts?.questionsState.get(id),
    quizStartLoading: attempts?.loading.has(id) ?? false,
    course,
    lessonVM: useMemo(() => lesson && lessonToViewModel(lesson), [lesson]),
    topicVM: useMemo(() => topic && _topicToViewModel(topic), [topic]),
    topics,
    lookUpTable,
    nextObject,
    prevObject,
    quizTotalCount: lookUpTable?.quiz.size ?? null,
    quizAssociatedIds: useMemo(() => idsOf(course, lesson, topic, params), [course, lesson, topic, params]),
    quizAssociatedCookie: holder && isWatched ? watchedCookieOf(holder) : null,
    isShowingOpenCourseForGuestUser: shouldShowCourseContentForGuestUser(course, isLoggedIn),
    accessObject: getAccess(params.quiz?.fx_access, settings as SettingsRecord, PAGES.course),
  };
}

export type QuizPlace = ReturnType<typeof useQuizPlace>;

/** Asks once for what is missing, and again when the member wants to retry. */
export function useQuizLoading(params: Params) {
  const { quizId, courseId, parent, parentId } = params;
  const dispatch = useAppDispatch();
  const store = useAppStore();
  // A quiz without a parent has nothing to wait for and counts as loaded.
  const isParentLoaded = useAppSelector(state => {
    if (!parentId || !parent) return true;
    if (parent === 'course') return getLearnDashCourse(state, parentId) !== undefined;
    return (lessonOf(state, params) ?? topicOf(state, params)) !== undefined;
  });
  const isParentLoading = useAppSelector(
    state => parentSlice(state, params)?.loading.has(String(parentId)) ?? false,
  );
  const parentError = useAppSelector(state => parentSlice(state, params)?.errorCode);
  // A request under way counts as known too, so an error left from before isn't shown during a
  // retry. A record without settings doesn't count.
  const isQuizKnown = useAppSelector(({ singleQuiz }) => {
    const record = singleQuiz?.cache.get(String(quizId));
    return record?.settings !== undefined || singleQuiz?.loading.has(String(quizId)) === true;
  });
  const quizError = useAppSelector(({ singleQuiz }) => singleQuiz?.errorCode);

  // Loading flags are read from the store at the time of the call, not from the last render, so a
  // retry doesn't repeat a request that is already running. Parent and quiz are checked
  // separately: either can be asked for alone.
  const loadData = useCallback(() => {
    const state = store.getState();
    const id = String(parentId);
    if (!isParentLoaded && parentId && !parentSlice(state, params)?.loading.has(id)) {
      if (parent === 'course') dispatch(askForCourse({ id: parentId }));
      if (parent === 'lesson') dispatch(singleLessonRequested({ id: parentId }, courseId));
      if (parent === 'topic') dispatch(requestSingleTopic({ id: parentId }, courseId));
    }
    const { cache, loading } = state.singleQuiz ?? {};
    const cached = cache?.get(String(quizId));
    // The request starts from the fullest reference at hand: the cached record, then the one from
    // the params, then the bare id.
    if (cached?.settings === undefined && !loading?.has(String(quizId)))
      dispatch(quizLoadRequested(cached ?? params.quiz ?? { id: quizId }, ...holdersOf(state, params)));
  }, [store, dispatch, isParentLoaded, params, quizId, courseId, parent, parentId]);

  useOnce(loadData);

  // The parent's error comes first, and the quiz's counts only once the parent is there. A parent
  // that failed shows its error with `isLoading` false; on a retry its loading flag hides the
  // error and `isLoading` is true again. `isLoaded` doesn't wait for the quiz's own record.
  const error = isParentLoaded ? !isQuizKnown && quizError : !isParentLoading && parentError;
  const isLoaded = isParentLoaded && !error;
  return {
    isLoaded,
    isLoading: !isLoaded && !error,
    error: error ? messageToShow(error, t) : null,
    loadData,
  };
}

/**
 * Whoever comes by a link may find an old record: the latest tells where an attempt can go on. Stands before what begins
 * an attempt, which waits for it.
 */
export function useFreshQuiz(params: Params) {
  const { quizId, takeAgain } = params;
  const dispatch = useAppDispatch();
  const store = useAppStore();
  // Taking the quiz again starts out as already asked, so no request is made for it here.
  const isAsked = useRef(takeAgain);
  useEffect(() => {
    if (isAsked.current) return;
    // Set before the conditions are checked: if they fail, later renders don't try again.
    isAsked.current = true;
    const state = store.getState();
    const { cache, loading, fresh } = state.singleQuiz ?? {};
    const id = String(quizId);
    const cached = cache?.get(id);
    // A record without settings is left to the general loading, and one that is loading or marked
    // fresh needs no second request.
    if (cached?.settings !== undefined && !loading?.has(id) && !fresh?.has(id))
      dispatch(quizLoadRequested(cached, ...holdersOf(state, params)));
  }, [store, dispatch, quizId, params]);
}

/** Links of the quiz's text open screens of the app, once the site has told which. */
export function useContentLinks(quiz: QuizPlace['quiz']) {
  const dispatch = useAppDispatch();
  // Reads the quiz as it is when the effect runs, so later changes to the record don't send the
  // text again.
  const resolve = useEffectEvent(() => {
    const content = concatNativeContent(quiz.content_native) || (quiz.content?.rendered ?? '');
    dispatch(bulkRecourcesByUrlRequest(content));
  });
  const isKnown = quiz.settings !== undefined;
  // Runs when settings first appear, since a record without them isn't the fully loaded one.
  useEffect(() => {
    if (isKnown) resolve();
  }, [isKnown]);
}
