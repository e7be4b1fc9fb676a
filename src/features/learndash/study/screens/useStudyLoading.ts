import { useCallback, useEffect, useRef } from 'react';

import { getErrorMessage } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { useAppDispatch, useAppSelector, useAppStore } from '@/store/hooks';

import {
  courseDetailsRequested,
  type Id,
  type LessonReference,
  singleCourseRequested,
  singleLessonRequested,
} from '../../courses/data/courseActions';
import { getLearnDashCourse } from '../../courses/data/courseSelectors';

interface Request {
  courseId: Id;
  lessonId: Id;
  lesson?: LessonReference; // as far as the caller knows it
  needsTopics?: boolean;
}

/** Asks once for the lesson, its course and the plan, and again when the member wants to retry. */
export function useStudyLoading({ courseId, lessonId, lesson, needsTopics = false }: Request) {
  const dispatch = useAppDispatch();
  const store = useAppStore();
  const course = String(courseId);
  const id = String(lessonId);
  const isLessonKnown = useAppSelector(({ singleLesson: state }) =>
    Boolean(needsTopics ? state?.topicsCache.has(id) : state?.cache.has(id)),
  );
  const isLessonLoading = useAppSelector(state => state.singleLesson?.loading.has(id) ?? false);
  const lessonError = useAppSelector(state => state.singleLesson?.errorCode);
  const hasTree = useAppSelector(state => state.singleCourse?.courseTree.has(course) ?? false);
  const isTreeLoading = useAppSelector(state => state.singleCourse?.loadingDetails.has(course) ?? false);
  const treeError = useAppSelector(state => state.singleCourse?.errorDetailsCode);

  const loadData = useCallback(() => {
    const state = store.getState();
    const { singleLesson, singleCourse } = state;
    const tree = singleCourse?.courseTree.get(course);
    const cached = singleLesson?.cache.get(id);
    const title = tree?.lessons.find(each => String(each.id) === id)?.title;
    const known = cached ?? lesson ?? { id: lessonId, ...(title && { title }) };
    const isMissing = needsTopics ? !singleLesson?.topicsCache.has(id) : !cached;
    if (isMissing && !singleLesson?.loading.has(id)) dispatch(singleLessonRequested(known, courseId));
    if (!getLearnDashCourse(state, courseId)) dispatch(singleCourseRequested({ id: courseId }));
    if (!tree && !singleCourse?.loadingDetails.has(course))
      dispatch(courseDetailsRequested({ id: courseId }));
  }, [store, dispatch, course, courseId, id, lessonId, lesson, needsTopics]);

  const isBegun = useRef(false);
  useEffect(() => {
    if (isBegun.current) return;
    isBegun.current = true;
    loadData();
  }, [loadData]);

  const error =
    (!isLessonKnown && !isLessonLoading && lessonError) || (!hasTree && !isTreeLoading && treeError) || null;
  const isLoaded = isLessonKnown && hasTree;
  return { isLoaded, isLoading: !isLoaded && !error, error: error && getErrorMessage(error, t), loadData };
}
