import type { Id } from '@/common/records';
import type { DeepLinkRecord } from '@/records/common';
import type { LearnTopicRecord, QuizRecord } from '@/records/learndash';

import type { RouteName } from '../routes';
import type { RouteRequest } from '../types';
import { embedded, type Finder, isClosed, open, openChain, opensComments, textAfter } from './destination';

const courseScreen = (id: Id, key = String(id)): RouteRequest => ({
  name: 'CoursesSingleScreen',
  params: { id },
  key,
});

const course: Finder = (link, circumstances) => {
  const target = link._embedded?.course ? embedded(link, 'course') : embedded(link, 'courses');
  if (!target?.id) return undefined;
  if (isClosed(target, circumstances)) return { kind: 'closed' };
  return open('CoursesSingleScreen', { id: target.id, course: target }, String(target.id));
};

const lesson: Finder = (link, circumstances) => {
  const target = embedded(link, 'lesson');
  if (!target) return undefined;
  if (isClosed(target, circumstances)) return { kind: 'closed' };
  if (!target.course) return { kind: 'homeless' };
  return openChain(courseScreen(target.course), {
    name: 'LessonSingleScreen',
    params: {
      courseId: target.course,
      lessonId: target.id,
      lesson: target,
      openComments: opensComments(link),
    },
  });
};

/** Course topics and discussions share one relation name. */
const courseTopicOf = (link: DeepLinkRecord) =>
  embedded(link, 'topic') as unknown as LearnTopicRecord | undefined;

const courseTopic: Finder = (link, circumstances) => {
  const topic = courseTopicOf(link);
  if (!topic) return undefined;
  if (isClosed(topic, circumstances)) return { kind: 'closed' };
  const { course: courseId, lesson: lessonId } = topic;
  if (!courseId) return { kind: 'homeless' };
  const openComments = opensComments(link);
  return openChain(
    courseScreen(courseId),
    lessonId && {
      name: 'LessonSingleScreen',
      params: { courseId, lessonId, lesson: { id: lessonId }, openComments },
    },
    { name: 'LearnTopicSingleScreen', params: { id: topic.id, lessonId, courseId, topic, openComments } },
  );
};

type LinkedQuiz = QuizRecord & { course?: number; lesson?: number; topic?: number };

function parentOf({ course: courseId, lesson: lessonId, topic: topicId }: LinkedQuiz) {
  if (topicId) return { parent: 'topic', parentId: topicId };
  if (lessonId) return { parent: 'lesson', parentId: lessonId };
  if (courseId) return { parent: 'course', parentId: courseId };
  return { parent: null, parentId: null };
}

const quiz: Finder = (link, circumstances) => {
  const target: LinkedQuiz | undefined = embedded(link, 'quiz');
  if (!target) return undefined;
  if (isClosed(target, circumstances)) return { kind: 'closed' };
  const { course: courseId, lesson: lessonId, topic: topicId } = target;
  if (!courseId) return open('PageScreen', { url: link.url }, link.url);
  const openComments = opensComments(link);
  return openChain(
    courseScreen(courseId),
    lessonId && {
      name: 'LessonSingleScreen',
      params: {
        courseId,
        lessonId,
        lesson: { id: lessonId, _embedded: { quizzes: [target] } },
        openComments,
      },
    },
    topicId && {
      name: 'LearnTopicSingleScreen',
      params: { id: topicId, lessonId, courseId, openComments },
    },
    { name: 'QuizSingleScreen', params: { courseId, ...parentOf(target), quizId: target.id, quiz: target } },
  );
};

/** MemberPress links name the course and the item by id alone. */
const inCourse =
  (item: (courseId: Id, itemId: Id) => RouteRequest): Finder =>
  ({ course_id: courseId, item_id: itemId }) =>
    courseId && itemId
      ? openChain(courseScreen(courseId), { ...item(courseId, itemId), key: String(itemId) })
      : undefined;

const inTutorCourse =
  (
    relation: 'tutor_lesson' | 'tutor_quiz' | 'tutor_assignments',
    item: (courseId: Id, itemId: Id) => RouteRequest,
  ): Finder =>
  link => {
    const courseId = embedded(link, relation)?.course;
    return courseId && link.item_id
      ? openChain(courseScreen(String(courseId)), item(courseId, link.item_id))
      : undefined;
  };

const memberPressCourse: Finder = ({ item_id: id, url }) => {
  if (!id) return undefined;
  const selectedTab = textAfter(url, '/?action=') ?? null;
  return open('CoursesSingleScreen', { id, selectedTab }, `${id}${selectedTab}`);
};

const yearFilter = ({ year }: DeepLinkRecord) => (year ? { year: { label: year, value: year } } : {});

const archiveScreens: Record<
  string,
  (link: DeepLinkRecord) => [name: RouteName, params?: object] | undefined
> = {
  forum: () => ['ForumsScreen'],
  post: () => ['BlogScreen'],
  courses: ({ namespace }) => (namespace === 'fxapp_lms' ? ['CoursesScreen'] : undefined),
  'sfwd-courses': () => ['CoursesScreen'],
  'mpcs-course': ({ url }) => {
    const categoryId = textAfter(url, 'category=');
    return categoryId === undefined ? ['CoursesScreen'] : ['CoursesCategorySingleScreen', { categoryId }];
  },
};

const archive: Finder = link => {
  const [name, params] = archiveScreens[link.post_type ?? '']?.(link) ?? [];
  if (!name) return undefined;
  const filter = {
    ...yearFilter(link),
    ...(link.category && { categories: { label: link.name, value: link.term_id } }),
  };
  return open(name, {
    ...params,
    item: { fx_access: link.fx_access },
    ...(Object.keys(filter).length > 0 && { filter }),
  });
};

const term: Finder = link => {
  const { taxonomy, name, term_id: id } = link;
  switch (taxonomy) {
    case 'ld_course_category':
    case 'course-category':
    case 'mpcs-course-categories':
      return id === undefined
        ? undefined
        : open('CoursesCategorySingleScreen', { title: name, categoryId: id });
    case 'category':
      return open('BlogScreen', {
        filter: { ...yearFilter(link), categories: { label: name, value: id } },
      });
    default:
      return undefined;
  }
};

const toLesson = (courseId: Id, lessonId: Id): RouteRequest => ({
  name: 'LessonSingleScreen',
  params: { courseId, lessonId },
});
const toQuiz = (courseId: Id, quizId: Id): RouteRequest => ({
  name: 'QuizSingleScreen',
  params: { courseId, quizId },
});

export const courseLinks: Record<string, Finder> = {
  'open_sfwd-courses': course,
  open_course: course,
  'open_sfwd-lessons': lesson,
  'open_sfwd-topic': courseTopic,
  'open_sfwd-quiz': quiz,
  'open_mpcs-course': memberPressCourse,
  'open_mpcs-lesson': inCourse(toLesson),
  'open_mpcs-assignment': inCourse((courseId, assignmentId) => ({
    name: 'AssignmentSingleScreen',
    params: { courseId, assignmentId },
  })),
  'open_mpcs-quiz': inCourse(toQuiz),
  open_lesson: inTutorCourse('tutor_lesson', toLesson),
  open_quiz: inTutorCourse('tutor_quiz', toQuiz),
  open_tutor_assignments: inTutorCourse('tutor_assignments', (courseId, assignmentId) => ({
    name: 'TutorAssignmentScreen',
    params: { courseId, assignmentId },
  })),
  open_archive: archive,
  open_term: term,
  open_taxonomy: ({ taxonomy }) =>
    taxonomy === 'ld_course_category' ? open('CourseCategoriesScreen') : undefined,
};
