/*
 * Turns a course record into the flat model that its screen draws, and answers questions about the
 * course plan. createCourse evens out the shapes a record can have, and courseToScreenModel then
 * gives the external filter the last word on the result. The functions for counts and progress
 * accept a missing plan, so they can be called before it arrives.
 */
import { fullContent } from '@/common/html';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { CategoryRecord } from '@/records/blog';
import type { CourseRecord, CourseTreeRecord, QuizRecord } from '@/records/learndash';
import { transformBlocks } from '@/store/viewModels/blocks';

import { courseToViewModel } from '../courseViewModel';
import type { LookUpTable } from '../data/courseTree';

/** The site wraps some of its lists in another one. */
function unwrapped<T>(list: readonly T[] | readonly (readonly T[])[] | undefined): readonly T[] {
  // Anything that isn't a list becomes an empty one, so callers can filter and count without a
  // check.
  if (!Array.isArray(list)) return [];
  // The first entry decides: [[a, b]] gives [a, b], while [a, b] and [] stay as they are. Of
  // several inner lists only the first is kept.
  const [first] = list as readonly unknown[];
  return (Array.isArray(first) ? first : list) as readonly T[];
}

/**
 * Empty text and values of another type both become undefined, which leaves callers a single case
 * for nothing.
 */
const textOrNothing = (text: unknown): string | undefined =>
  typeof text === 'string' && text !== '' ? text : undefined;

interface Loading {
  loading: boolean;
  isEnrolling: boolean;
  enrollErrorMessage: string | null;
}

/**
 * Later fields win over those of the same name from courseToViewModel. While the record is
 * loading, membersIds is null and not the list in the record.
 */
function createCourse(course: CourseRecord, navigation: object, state: Loading) {
  const { _embedded: embedded, forum, lessons, content } = course;
  const text = textOrNothing(content?.rendered);
  // Categories with id 0 are dropped, and a list left empty becomes undefined in the model.
  // categoriesCount comes from the record's own list, so it can differ from the length of this
  // one.
  const categories = unwrapped<CategoryRecord>(embedded?.categories).filter(({ id }) => id !== 0);
  return {
    ...courseToViewModel(course, { bigCoverImage: true }, navigation),
    ...state,
    iapProducts: embedded?.iap_products?.[0],
    forumId: typeof forum === 'number' ? forum : undefined,
    materials: textOrNothing(course.materials),
    contentShort: content?.short ?? '',
    content: text && fullContent(text),
    contentNative: transformBlocks(
      `course_single-${course.id}`,
      Array.isArray(course.content_native) ? course.content_native : [],
    ),
    membersIds: state.loading ? null : course.access_list,
    lessons,
    quizzes: unwrapped<QuizRecord>(embedded?.quizzes),
    categories: categories.length > 0 ? categories : undefined,
    categoriesCount: course.categories?.length,
    modifiedDate: course.last_activity_time || course.date_gmt,
    courseCompletionPage: course.course_completion_page,
  };
}

/**
 * Derived from createCourse, so a field added there is part of the model at once, and the external
 * filter has to return it as well.
 */
export type CourseScreenModel = ReturnType<typeof createCourse>;

/** The course as its own screen draws it. */
export const courseToScreenModel = (
  course: CourseRecord,
  navigation: object,
  state: Loading,
): CourseScreenModel =>
  getExternalCodeSetup().courseSingleApi.courseViewModelFilter(
    createCourse(course, navigation, state),
    course,
  );

/** How much there is to learn; nothing is said until the plan of the course is there. */
type Count = number | '';
/**
 * A plan without quizzes falls back on the record: 0 in the table and 2 in the course gives 2,
 * while 3 in the table gives 3 whatever the record holds.
 */
export const countsOf = (
  table: LookUpTable | undefined,
  course: Pick<CourseScreenModel, 'quizzes'>,
): Record<'lCount' | 'tCount' | 'qCount', Count> => ({
  lCount: table ? table.lesson.size : '',
  tCount: table ? table.topic.size : '',
  qCount: table ? table.quiz.size || course.quizzes.length : '',
});

/**
 * A plan with an empty prenext list counts as completed, since every is true for an empty list. A
 * missing plan doesn't.
 */
export const isTreeCompleted = (tree: CourseTreeRecord | undefined): boolean =>
  tree !== undefined && Array.isArray(tree.prenext) && tree.prenext.every(({ completed }) => completed);

/** Until the plan is there, the record tells. */
export const hasStarted = (tree: CourseTreeRecord | undefined, progression: number): boolean =>
  tree ? (tree.prenext?.some(({ completed }) => completed) ?? false) : progression > 0;
