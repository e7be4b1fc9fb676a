import { useMemo } from 'react';

import { useAppSelector } from '@/store/hooks';
import { courseName } from '@/ui/filters/courseLabels';

/** What a site calls the parts of its courses. A table of the site's own may leave some out. */
export type LearnDashLabels = Partial<Record<keyof typeof defaultLabels, string>>;
type Names = Readonly<Record<string, string>>;

export const defaultLabels = {
  course: 'Course',
  courses: 'Courses',
  lesson: 'Lesson',
  lessons: 'Lessons',
  topic: 'Topic',
  topics: 'Topics',
  quiz: 'Quiz',
  quizzes: 'Quizzes',
  question: 'Question',
  questions: 'Questions',
  button_take_this_course: 'Take this Course',
  button_mark_complete: 'Mark Complete',
  button_click_here_to_continue: 'Click Here to Continue',
};

const defaultPermalinks: Names = {
  courses: 'courses',
  lessons: 'lessons',
  topics: 'topic',
  quizzes: 'quizzes',
  groups: 'groups',
  ld_course_category: 'course-category',
  ld_course_tag: 'course-tag',
  ld_lesson_category: 'lesson-category',
  ld_lesson_tag: 'lesson-tag',
  ld_topic_category: 'topic-category',
  ld_topic_tag: 'topic-tag',
};

/** PHP writes an empty record as an empty list. */
const given = (names: unknown): Names | undefined =>
  typeof names === 'object' && names !== null && !Array.isArray(names) ? (names as Names) : undefined;

interface SiteNames {
  labels?: unknown;
  permalinks?: unknown;
}

/** The site's tables take the place of the defaults as a whole; a screen's own labels fill their gaps. */
export function courseNames(site: SiteNames | undefined, own: { labels?: Names; permalinks?: Names } = {}) {
  const permalinks: Names = { ...own.permalinks, ...(given(site?.permalinks) ?? defaultPermalinks) };
  return {
    labels: { ...own.labels, ...(given(site?.labels) ?? defaultLabels) } as LearnDashLabels,
    permalinks,
    permalinksInverted: Object.fromEntries(Object.entries(permalinks).map(([kind, slug]) => [slug, kind])),
  };
}

const isKnown = (key: string): key is keyof typeof defaultLabels => Object.hasOwn(defaultLabels, key);

const inOwnLanguage = (labels: LearnDashLabels): LearnDashLabels =>
  Object.fromEntries(
    Object.entries(labels).map(([key, name]) => {
      return [key, isKnown(key) ? courseName(key, name, defaultLabels[key]) : name];
    }),
  );

/** In the member's language, where the site has left a name as it was. */
export const learnDashLabels = (site: SiteNames | undefined) => inOwnLanguage(courseNames(site).labels);

/** In every course system. */
export function useLearnDashLabels() {
  const site = useAppSelector(state => state.settings.settings.learndash);
  const language = useAppSelector(state => state.config.language);
  return useMemo(() => {
    return { ...courseNames(site), labels: learnDashLabels(site) };
    // oxlint-disable-next-line react/exhaustive-deps -- The texts are those of the language.
  }, [site, language]);
}
