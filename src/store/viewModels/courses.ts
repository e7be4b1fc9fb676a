/*
 * Converts LearnDash lesson and topic records into the objects that screens show. A lesson is
 * built by createLesson and then handed, together with its record, to a filter from the hook
 * registry, whose result is what callers get. Topics skip that filter and have two converters: one
 * for the topic's own screen, which needs its place and the number of finished topics, and one for
 * lists, which takes a press handler. Rendered HTML goes through fullContent, native blocks
 * through transformBlocks under a key made from the record's id, and timers and authors through
 * the shared helpers of courseFields.
 */
import { fullContent } from '@/common/html';
import { titleTrim } from '@/common/text';
import { getVideoInfo } from '@/common/videos';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { LearnTopicRecord, LessonRecord } from '@/records/learndash';

import { transformBlocks } from './blocks';
import { byRecord } from './byRecord';
import { authorOf, blocksOf, isTimerRequired, requiredSeconds, settingsOf } from './courseFields';

/** Some answers hold the topics themselves, others their ids alone. */
type Lesson = Partial<Omit<LessonRecord, 'topics' | 'title'>> & {
  title?: LessonRecord['title'] | string;
  /**
   * progressionOf tells the two forms apart by `typeof`; `topicsCount` works with either, as it
   * needs the length alone.
   */
  topics?: readonly (number | { completed?: boolean })[];
};

/**
 * Gives a percentage, unrounded. Topics [{ completed: true }, { completed: false }, 7] give 100 *
 * 1 / 3, about 33.3, because a bare id adds to the total but can't count as done.
 */
function progressionOf({ completed, topics = [] }: Lesson): number {
  // Ids alone say nothing about progress, so the lesson's own flag decides. An empty or missing
  // list ends here too, which keeps the division below from dividing by zero.
  if (!topics.some(topic => typeof topic === 'object')) return completed ? 100 : 0;
  const done = topics.filter(topic => typeof topic === 'object' && topic.completed);
  return (100 * done.length) / topics.length;
}

/**
 * Builds the model before the registry's filter sees it. Without `total` and `order` both stay
 * undefined rather than 0.
 */
function createLesson(
  lesson: Lesson,
  onClick?: ((lesson: Lesson) => unknown) | null,
  total?: number,
  order?: number,
) {
  // A title that is already a string is taken as it is, while a rendered one goes through
  // titleTrim.
  const { title, _embedded } = lesson;
  return {
    id: lesson.id,
    title: typeof title === 'string' ? title : titleTrim(title?.rendered),
    content: fullContent(lesson.content?.rendered ?? ''),
    contentNative: transformBlocks(`lesson-${lesson.id}`, blocksOf(lesson.content_native)),
    excerpt: lesson.excerpt?.rendered ?? '',
    author: authorOf(lesson),
    link: lesson.link,
    order,
    total,
    quizCompleted: lesson.quiz_completed || false,
    quizCount: lesson.quizzes?.length ?? 0,
    lessonQuizzes: _embedded?.quizzes ?? null,
    completed: lesson.completed || false,
    requireTimer: isTimerRequired(lesson, lesson.has_course_access),
    assignment_upload: lesson.assignment_upload || false,
    timerRequiredTime: requiredSeconds(lesson) ?? 0,
    progression: progressionOf(lesson),
    navigateToProfile() {},
    // Hands over the record, not this model; without a handler the call does nothing.
    onClick: () => onClick?.(lesson),
    hasAccess: lesson.has_course_access,
    hasContentAccess: lesson.has_content_access,
    topicsCount: lesson.topics?.length ?? 0,
    canComment: lesson.can_comment ?? false,
    videoUrl: lesson.video,
    video: getVideoInfo(lesson.video),
    parent: { name: _embedded?.course?.[0]?.title?.rendered ?? '', id: lesson.course },
    settings: settingsOf(lesson),
    date: lesson.date_gmt ?? '',
  };
}

/**
 * Taken from createLesson, so a field added or removed there also changes what lessonToViewModel
 * promises to return after the filter.
 */
export type LessonViewModel = ReturnType<typeof createLesson>;

/** `total` and `order` tell the lesson's place in its course, counted from 1. */
export const lessonToViewModel = byRecord(
  (
    lesson: Lesson,
    ...context: [onClick?: ((lesson: Lesson) => unknown) | null, total?: number, order?: number]
  ): LessonViewModel =>
    getExternalCodeSetup().lessonSingleScreenApi.lessonViewModelFilter(
      createLesson(lesson, ...context),
      lesson,
    ),
);

/** For the topic's own screen, which knows its place among the lesson's topics, counted from 1, and how many are done. */
export const _topicToViewModel = byRecord(
  (topic: Partial<LearnTopicRecord>, order: number = 0, total: number = 0, done: number = 0) => ({
    order,
    total,
    lessonProgress: total > 0 ? done / total : 0,
    id: topic.id,
    title: titleTrim(topic.title?.rendered),
    contentNative: transformBlocks(`learn-topic-${topic.id}`, blocksOf(topic.content_native)),
    content: fullContent(topic.content?.rendered ?? ''),
    author: { ...authorOf(topic), name: topic._embedded?.author?.[0]?.name ?? '' },
    video: topic.video ? getVideoInfo(topic.video) : undefined,
    link: topic.link,
    lesson: topic.lesson,
    videoUrl: topic.video,
    completed: topic.completed,
    quizzes: topic._embedded?.quizzes ?? null,
    requiredTimer: isTimerRequired(topic, topic.has_content_access),
    duration: requiredSeconds(topic),
    settings: settingsOf(topic),
    date: topic.date_gmt ?? '',
    assignment_upload: topic.assignment_upload ?? false,
    canComment: topic.can_comment ?? false,
  }),
);

/**
 * Its `lessonProgress` is a fraction, so 2 done of 4 gives 0.5, whereas `progression` in the other
 * two models is a percentage. A total of 0 gives 0 instead of a division by zero.
 */
export type TopicScreenViewModel = ReturnType<typeof _topicToViewModel>;

/** For lists of topics. */
export const learnTopicToViewModel = byRecord(
  (topic: Partial<LearnTopicRecord>, onPress?: ((topic: Partial<LearnTopicRecord>) => unknown) | null) => ({
    id: topic.id,
    title: titleTrim(topic.title?.rendered),
    content: fullContent(topic.content?.rendered ?? ''),
    excerpt: topic.excerpt?.rendered ?? '',
    requireTimer: isTimerRequired(topic, topic.has_course_access),
    requiredTime: requiredSeconds(topic) ?? 0,
    hasContentAccess: topic.has_content_access,
    hasCourseAccess: topic.has_course_access,
    quizCount: topic.quizzes?.length ?? 0,
    author: authorOf(topic),
    parent: { name: topic._embedded?.lesson?.[0]?.title?.rendered ?? '', id: topic.lesson },
    completed: topic.completed,
    progression: topic.completed ? 100 : 0,
    onPress: () => onPress?.(topic),
  }),
);
