/*
 * Sees to it that the lesson, its course and the course tree get into the store, and tells the
 * screen how far that is. loadData looks at the store as it is now and dispatches requests for
 * what is missing; the selectors then turn changes in the store into the returned flags. It runs
 * once at the start, again if a load fails and the connection is gone, and whenever the caller
 * uses the loadData it gets back.
 */
import { useCallback, useEffect, useRef } from 'react';

import { messageToShow } from '@/common/errors';
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';
import type { RootState } from '@/store/state';
import { useOnce } from '@/ui/sharedHooks/useOnce';

import { askForCourse } from '../../courses/data/askForCourse';
import {
  courseDetailsRequested,
  type LessonReference,
  singleLessonRequested,
} from '../../courses/data/courseActions';
import { getLearnDashCourse } from '../../courses/data/courseSelectors';

interface Request {
  courseId: Id;
  lessonId: Id;
  lesson?: LessonReference; // as far as the caller knows it
  needsTopics?: boolean;
}

/**
 * With needsTopics only the topics cache counts, even if the text is there. Otherwise a loaded
 * mark or cached content is enough, so a list entry without content isn't whole.
 */
const isWhole = ({ singleLesson }: RootState, id: string, needsTopics: boolean): boolean =>
  needsTopics
    ? Boolean(singleLesson?.topicsCache.has(id))
    : Boolean(singleLesson?.loaded.has(id) || singleLesson?.cache.get(id)?.content);

/** Asks once for the lesson, its course and the plan, and again when the member wants to retry. */
export function useStudyLoading({ courseId, lessonId, lesson, needsTopics = false }: Request) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  // The store's collections are looked up by string: an id of 42 becomes '42'.
  const course = String(courseId);
  const id = String(lessonId);
  const isLessonWhole = useAppSelector(state => isWhole(state, id, needsTopics));
  const isLessonListed = useAppSelector(state => state.singleLesson?.cache.has(id) ?? false);
  const isLessonLoading = useAppSelector(state => state.singleLesson?.loading.has(id) ?? false);
  const lessonError = useAppSelector(state => state.singleLesson?.errorCode);
  // What a list told of a lesson shows while the rest is on its way, but doesn't stand for it.
  const isLessonKnown =
    isLessonWhole || (!needsTopics && isLessonListed && (isLessonLoading || !lessonError));
  const hasTree = useAppSelector(state => state.singleCourse?.courseTree.has(course) ?? false);
  const isTreeLoading = useAppSelector(state => state.singleCourse?.loadingDetails.has(course) ?? false);
  const treeError = useAppSelector(state => state.singleCourse?.errorDetailsCode);

  // Whether there was a connection at the last loadData. The retry below sets it to false, so a
  // second failure offline doesn't start an endless round.
  const wasOnline = useRef(true);
  const loadData = useCallback(() => {
    const state = store.getState();
    wasOnline.current = state.network.online;
    const { singleLesson, singleCourse } = state;
    const tree = singleCourse?.courseTree.get(course);
    const cached = singleLesson?.cache.get(id);
    const title = tree?.lessons.find(each => String(each.id) === id)?.title;
    // The cached record goes before the caller's; with neither, a bare id is sent, with the title
    // from the tree if it has one.
    const known = cached ?? lesson ?? { id: lessonId, ...(title && { title }) };
    if (!isWhole(state, id, needsTopics) && !singleLesson?.loading.has(id))
      dispatch(singleLessonRequested(known, courseId));
    if (!getLearnDashCourse(state, courseId)) dispatch(askForCourse({ id: courseId }));
    if (!tree && !singleCourse?.loadingDetails.has(course))
      dispatch(courseDetailsRequested({ id: courseId }));
  }, [store, dispatch, course, courseId, id, lessonId, lesson, needsTopics]);

  useOnce(loadData);

  // An error counts only for a part that is missing and not being fetched, so it disappears while
  // a retry runs. It therefore can't occur together with isLoaded.
  const error =
    (!isLessonKnown && !isLessonLoading && lessonError) || (!hasTree && !isTreeLoading && treeError) || null;
  // The course record isn't waited for: the lesson and the tree are enough.
  const isLoaded = isLessonKnown && hasTree;
  const hasFailed = Boolean(error);
  const online = useAppSelector(state => state.network.online);
  useEffect(() => {
    if (hasFailed && !online && wasOnline.current) loadData(); // the phone may hold what the site couldn't give
  }, [hasFailed, online, loadData]);
  return { isLoaded, isLoading: !isLoaded && !error, error: error && messageToShow(error, t), loadData };
}
