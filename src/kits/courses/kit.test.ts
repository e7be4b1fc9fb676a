/*
 * Checks the helpers around courses: names and permalinks, their translation, status tags, file
 * sizes and the opening of steps. The tests run in order and share one i18n instance, so each that
 * depends on a language sets it itself.
 */
import type { Translate } from '@/common/text';
import { changeLanguage, initI18n } from '@/config/languages/i18n';
import { withinSentence } from '@/config/languages/withinSentence';
import type { ThemeColors } from '@/config/theme/globalStyle';
import { courseName } from '@/ui/filters/courseLabels';

import { getCourseStatusTag } from './courseStatusTag';
import { convertBytesToMB, convertBytesToUnits, getFilesMimeTypes } from './fileSizes';
import { courseNames, defaultLabels } from './labels';
import { onObjectClick } from './PrevNext';

test('the site’s own names replace all usual ones; a screen’s own fill the gaps', () => {
  expect(courseNames(undefined).labels).toEqual(defaultLabels);
  // An empty list stands for an empty record, so the default permalinks apply.
  expect(courseNames({ labels: [] }).permalinks.topics).toBe('topic');
  const { labels, permalinksInverted } = courseNames(
    { labels: { course: 'Programme' }, permalinks: { lessons: 'part', topics: 'part' } },
    { labels: { course: 'Class', quiz: 'Test' } },
  );
  // "Lessons" and the other defaults are gone, because the site gave a table. "Class" loses to the
  // site's "Programme", while "Test" fills a gap.
  expect(labels).toEqual({ course: 'Programme', quiz: 'Test' });
  // Both kinds have the slug "part", and the later entry overwrites the earlier one when the table
  // is turned round.
  expect(permalinksInverted).toEqual({ part: 'topics' });
});

test('names that the site has left as they come are said in the member’s language', async () => {
  await initI18n('en');
  await changeLanguage('de');
  const names = ['Lesson', 'Etappe', undefined].map(name => courseName('lesson', name, 'Lesson'));
  expect(names).toEqual(['Lektion', 'Etappe', 'Lektion']);
  // German nouns keep their capital within a sentence, French ones lose it.
  expect(withinSentence('Lektion')).toBe('Lektion');
  await changeLanguage('fr');
  expect(withinSentence('Leçon')).toBe('leçon');
});

const free = { canEnroll: true, progression: 0 };
test.each([
  ['a guest', free, false, 'course:free'],
  ['a guest who has begun', { ...free, progression: 10 }, false, undefined],
  ['a guest, sold', { ...free, purchasable: true }, false, 'course:notEnrolled'],
  ['a member', { ...free, hasAccess: true }, true, 'course:startCourseButton Class'],
  ['a member who has begun', { hasAccess: true, isCourseStarted: true }, true, 'course:inProgress'],
  ['a member who is done', { hasAccess: true, progression: 100, completed: true }, true, 'course:completed'],
])('what a course tells %s', (_name, course, isLoggedIn, text) => {
  const t = ((key: string, values?: { label: string }) =>
    [key, values?.label].filter(Boolean).join(' ')) as Translate;
  const tag = getCourseStatusTag(course, {} as ThemeColors, t, { course: 'Class' }, isLoggedIn);
  expect(tag?.text).toBe(text);
});

test('sizes of files', async () => {
  // The test before leaves the language at French, which would change how sizes are written.
  await changeLanguage('en');
  // The empty string leaves early with "0 B", while -5 is raised to 0 and gets "0 bytes". The last
  // size is past the terabytes and stays in them: 3 × 1024 = 3072.
  const sizes = ['', 500, 1023, 1024, '1536', 1048576, -5, 3 * 1024 ** 5];
  expect(sizes.map(size => convertBytesToUnits(size))).toEqual([
    '0 B',
    '500 bytes',
    '1023 bytes',
    '1 KB',
    '1.5 KB',
    '1 MB',
    '0 bytes',
    '3072 TB',
  ]);
  expect([convertBytesToMB(1572864), convertBytesToMB(1572864, 2, true), convertBytesToMB('2.5 MB')]).toEqual(
    ['1.5', '1.5 MB', '2.5 MB'],
  );
  expect(getFilesMimeTypes(['pdf', 'nothing', 'png'])).toEqual(['application/pdf', 'image/png']);
});

test('each kind of step is opened in its own way', () => {
  const seen: unknown[] = [];
  const handlers = {
    // A quiz handler takes two calls: first the kind of parent and the parent, then the quiz
    // itself.
    onQuizClick: (kind: unknown, parent: unknown) => (quiz: { id: number }) =>
      seen.push([kind, parent, quiz.id]),
    onTopicClick: ({ id }: { id: number }, lesson: unknown) => seen.push([id, lesson]),
    onLessonClick: ({ id }: { id: number }) => seen.push(id),
  };
  onObjectClick({ id: 1, type: 'lesson' }, handlers);
  onObjectClick({ id: 2, type: 'topic', parent: 1 }, handlers);
  onObjectClick({ id: 3, type: 'quiz', parent: 2, parentType: 'topic' }, handlers);
  onObjectClick({ id: 4, type: 'tutor_assignments' }, handlers);
  onObjectClick(null, handlers);
  // The assignment has no handler of its own and null is no step, so neither leaves a trace.
  expect(seen).toEqual([1, [2, 1], ['topic', 2, 3]]);
});
