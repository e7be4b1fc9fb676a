/*
 * Works out where a member can go from a step of a course, and which lessons a course has. The
 * plan tells the order in its prenext list and the details in its lessons, topics and quizzes; a
 * look-up table by id joins the two. The selector at the end gathers plan, course and sign-in
 * state, finds the step and its neighbours, and marks each as open, closed or not there.
 */
import { createSelector } from 'reselect';

import { type Id, isSameId } from '@/common/records';
import type { CourseRecord, CourseTreeRecord, TreeLesson, TreeQuiz, TreeTopic } from '@/records/learndash';
import type { RootState } from '@/store/state';

import { getLearnDashCourse } from './courseSelectors';

type ParentType = 'lesson' | 'topic' | 'course';
type Step = CourseTreeRecord['prenext'][number];

/**
 * Keyed by number, unlike the stores of courses and plans, which use text. The names of the three
 * maps match the types of a step, so the type of a step picks its map.
 */
export interface LookUpTable {
  lesson: ReadonlyMap<number, TreeLesson>;
  topic: ReadonlyMap<number, TreeTopic>;
  quiz: ReadonlyMap<number, TreeQuiz & { parentType: ParentType }>;
}

/** A step of the course with all that its plan tells about it. */
export type CourseStep = Step &
  Partial<TreeLesson & TreeQuiz> & {
    parentType?: ParentType;
    sameLevel?: boolean; // as the step that it stands beside
  };

/** "disabled": there, but closed to the member. */
type ReachableStep = CourseStep | 'disabled' | null;

export interface SingleNav {
  /**
   * Missing, like the table below, when there is no plan or the step isn't in it.
   */
  currentObject?: ReachableStep;
  nextObject: ReachableStep;
  prevObject: ReachableStep;
  lookUpTable?: LookUpTable;
}

export function makeLookUpTable({ lessons, quiz: finalQuizzes = [] }: CourseTreeRecord): LookUpTable {
  const topics = lessons.flatMap(lesson => lesson.topics ?? []);
  const entries = <T extends { id: number }>(items: readonly T[]) =>
    items.map(item => [item.id, item] as const);
  // Copies each quiz to add where it hangs, which leaves the records of the plan untouched. Should
  // an id occur twice, the later entry wins: the course's own over a topic's, and a topic's over a
  // lesson's.
  const quizzes = (items: readonly TreeQuiz[] = [], parentType: ParentType) =>
    items.map(quiz => ({ ...quiz, parentType }));
  return {
    lesson: new Map(entries(lessons)),
    topic: new Map(entries(topics)),
    quiz: new Map(
      entries([
        ...lessons.flatMap(lesson => quizzes(lesson.quiz, 'lesson')),
        ...topics.flatMap(topic => quizzes(topic.quiz, 'topic')),
        ...quizzes(finalQuizzes, 'course'),
      ]),
    ),
  };
}

/** Guests in an open course don't meet what is closed; members see that it is there. */
function asReachable(step: CourseStep, isShowingOpenCourseForGuestUser: boolean): ReachableStep {
  // For guests only content access counts, and a closed step becomes null as if there were none.
  if (isShowingOpenCourseForGuestUser) return step.has_content_access ? step : null;
  // A quiz needs both permissions: with content access but without can_take_again it's "disabled"
  // for a member. Lessons and topics are judged by content access alone.
  const isClosed = !step.has_content_access || (step.type === 'quiz' && !step.can_take_again);
  return isClosed ? 'disabled' : step;
}

interface NavRequest {
  id: Id;
  courseTree: CourseTreeRecord | undefined;
  isShowingOpenCourseForGuestUser: boolean;
  lookUpTableDefault?: LookUpTable;
}

/** A step of the course and its neighbours, as far as the member may go there. */
export function getSingleNav(request: NavRequest): SingleNav {
  const { id, courseTree, isShowingOpenCourseForGuestUser, lookUpTableDefault } = request;
  const steps = courseTree?.prenext ?? [];
  const at = steps.findIndex(step => isSameId(step.id, id));
  const own = steps[at];
  // A step that isn't found has index -1, which gives no own step. Leaving here keeps the code
  // below from taking the first step, at index 0, for its neighbour.
  if (!courseTree || !own) return { nextObject: null, prevObject: null };

  // A caller that already has the table can pass it in and save building it again; the result
  // hands it back for that purpose.
  const lookUpTable = lookUpTableDefault ?? makeLookUpTable(courseTree);
  const reach = (step: Step | undefined): ReachableStep => {
    if (!step) return null;
    // Fields of the step win over those from the table. A step without an entry there goes on with
    // its own fields.
    const whole: CourseStep = { ...lookUpTable[step.type].get(step.id), ...step };
    // Two topics under the same lesson have the same parent, so sameLevel is true; between a topic
    // and a step with another parent it's false. The step itself goes without the field.
    return asReachable(
      step === own ? whole : { ...whole, sameLevel: step.parent === own.parent },
      isShowingOpenCourseForGuestUser,
    );
  };
  // With steps 10, 21, 22 and id 10 the index is 0: next is 21, and index -1 holds nothing, so
  // previous is null. The same happens after the last step.
  return {
    currentObject: reach(own),
    nextObject: reach(steps[at + 1]),
    prevObject: reach(steps[at - 1]),
    lookUpTable,
  };
}

type AccessFields = Pick<CourseRecord, 'has_course_access' | 'has_content_access' | 'hide_content_table'>;

/**
 * Missing access fields count as closed, since both must be exactly true, while a missing
 * hide_content_table counts as not hidden.
 */
export const isOpenCourse = (course: AccessFields): boolean =>
  course.has_course_access === true &&
  course.has_content_access === true &&
  course.hide_content_table !== true;

/** An unknown course counts as open. */
export const shouldShowCourseContentForGuestUser = (
  course: AccessFields | null | undefined,
  isLoggedIn: boolean | undefined,
): boolean => !isLoggedIn && (!course || isOpenCourse(course));

interface Place {
  courseId: Id;
  itemId: Id;
}

/** The neighbours of a lesson, topic or quiz, for the bar above it. */
export const getPreNext = createSelector(
  [
    (state: RootState, { courseId }: Place) => state.singleCourse?.courseTree.get(String(courseId)),
    (_state: RootState, { itemId }: Place) => itemId,
    (state: RootState, { courseId }: Place) => getLearnDashCourse(state, courseId),
    (state: RootState) => state.auth.isLoggedIn,
  ],
  (courseTree, id, course, isLoggedIn) =>
    getSingleNav({
      id,
      courseTree,
      isShowingOpenCourseForGuestUser: shouldShowCourseContentForGuestUser(course, isLoggedIn),
    }),
);

/**
 * Lessons are grouped in sections, each with its ids in lessons_list: sections with 5, 7 and with
 * 9 give 5, 7, 9. A section without a proper list adds nothing. The enrolment epic sorts by this
 * order.
 */
export const getAllLessonIdsFromCourse = ({ lessons }: Pick<CourseRecord, 'lessons'>): number[] =>
  Array.isArray(lessons) ? lessons.flatMap(({ lessons_list: ids }) => (Array.isArray(ids) ? ids : [])) : [];
