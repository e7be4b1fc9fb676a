import { type Id, isSameId } from '@/common/records';
import type { CourseRecord, CourseTreeRecord } from '@/records/learndash';

type Entry = { id: Id; completed?: boolean; has_content_access?: boolean };

const byId = <T extends Entry>(entries: readonly T[] | undefined, id: Id): T | undefined =>
  Array.isArray(entries) ? entries.find(entry => isSameId(entry.id, id)) : undefined;

const open = (entry: Entry | undefined, isOpen: boolean) => {
  if (entry) entry.has_content_access = isOpen;
};

/** The course's own quizzes: some sites put them into a list of lists. */
export const firstQuiz = (record: Pick<CourseRecord, '_embedded'> | null | undefined): Entry | undefined =>
  record?._embedded?.quizzes?.flat()[0];

/** Marks a lesson in the plan of its course, and opens or closes what follows it. */
export function completeCourseDetailsLesson(
  details: CourseTreeRecord,
  course: CourseRecord | null,
  lessonId: Id,
  isDone: boolean,
): void {
  const lesson = byId(details.lessons, lessonId);
  if (!lesson) return;
  lesson.completed = isDone;
  const steps = details.prenext;
  const step = byId(steps, lessonId);
  if (!step) return;
  step.completed = isDone;
  const next = steps
    .slice(steps.indexOf(step) + 1)
    .find(({ type, completed }) => type === 'lesson' && !completed);
  if (next) {
    const nextLesson = byId(details.lessons, next.id);
    open(nextLesson, isDone);
    open(nextLesson?.topics?.[0], isDone);
    return;
  }
  const isLessonOpen = steps.some(({ parent, completed }) => !isSameId(parent, course?.id) && !completed);
  if (!details.quiz?.[0] || isLessonOpen) return;
  open(details.quiz[0], isDone);
  open(firstQuiz(course), isDone);
}

/** Marks a topic in the plan. What comes next in its lesson opens; the next lesson waits for this one's end. */
export function completeCourseDetailsTopic(
  details: CourseTreeRecord,
  lessonId: Id,
  topicId: Id,
  isDone: boolean,
): void {
  const lesson = byId(details.lessons, lessonId);
  const topic = byId(lesson?.topics, topicId);
  if (!lesson || !topic) return;
  topic.completed = isDone;
  const steps = details.prenext;
  const step = byId(steps, topicId);
  if (!step) return;
  step.completed = isDone;
  const next = steps[steps.indexOf(step) + 1];
  if (!isSameId(next?.parent, lessonId)) return;
  if (next?.type === 'quiz') open(byId(lesson.quiz, next.id), isDone);
  if (next?.type === 'topic') open(byId(lesson.topics, next.id), isDone);
}

/** In percent. Lessons, topics and the course's own quizzes count; quizzes of lessons don't. */
export function calculateCourseProgression({ lessons = [], quiz = [] }: Partial<CourseTreeRecord>): number {
  const entries: Entry[] = [...lessons, ...lessons.flatMap(({ topics }) => topics ?? []), ...quiz];
  const done = entries.filter(({ completed }) => completed).length;
  return entries.length > 0 ? Math.round((done / entries.length) * 100) : 0;
}
