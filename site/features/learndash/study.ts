/*
 * Serves LearnDash lessons and topics to the app, marks them as done or not done, and resolves
 * their addresses on the site. A mark passes the lock first, then the video and timer duties, then
 * the steps below, and is written only at the end. The checks rely on refuse not returning, since
 * nothing after a refusal stops the code.
 */
import type { TopicRecord } from '@/records/forums';

import { orError } from '../../core/links';
import { isTrue, number, page, refuse, sorted } from '../../core/manners';
import { sitePage } from '../../core/pages';
import type { Ask, Links, Routes } from '../../core/types';
import { isDone, lockOf, setDone, stepsOf } from './progress';
import type { LearnTopicRow, LessonRow } from './rows';

/**
 * Maps a step's id to its position in the course, so that rows can be sorted without searching the
 * steps again for each.
 */
const inCourse = ({ site }: Ask, course: number): Map<number, number> =>
  new Map(stepsOf(site, course).map(({ id }, place) => [id, place]));

/** What a browser of the site would have noted while the member watched and waited. */
function checkDuties({ cookies }: Ask, { id, clip, seconds }: LessonRow | LearnTopicRow): void {
  // A missing cookie counts as not watched, so a request without cookies can't complete a step
  // that has a clip.
  const watched = cookies[`learndash-video-progress-${id}`] ?? '';
  if (clip && !watched.includes('complete'))
    refuse(400, 'learndash_json_video_not_completed', 'Please watch the video to its end first.');
  // The countdown must have arrived at exactly "0"; a missing cookie counts as still running.
  // Steps with 0 seconds have no timer.
  if (seconds > 0 && cookies[`learndash_timer_cookie_${id}`] !== '0')
    refuse(400, 'learndash_json_timer_not_completed', 'Please stay a little longer.');
}

function mark(ask: Ask, row: LessonRow | LearnTopicRow): void {
  const { site, me, params } = ask;
  const lock = lockOf(ask, row);
  if (lock) refuse(403, lock.code, lock.message);
  // Any other action takes the mark back. That needs an open lock too, but neither the duties nor
  // finished steps below.
  const isDoneNow = params.action === 'complete';
  if (isDoneNow) {
    checkDuties(ask, row);
    // A step lists the ids of what it lies under, so this finds what belongs to the row without
    // walking down level by level.
    const below = stepsOf(site, row.course).filter(({ above }) => above.includes(row.id));
    // The first unfinished step decides the message: a topic asks for topics, anything else is
    // taken for a quiz.
    const open = below.find(({ id }) => !isDone(site, me?.id, id));
    if (open?.type === 'topic')
      refuse(400, 'learndash_json_lesson_topics_not_completed', 'Please complete all topics first.');
    if (open) refuse(400, 'learndash_json_quizzes_not_completed', 'Please pass the quiz first.');
  }
  setDone(site, me?.id ?? 0, row.id, isDoneNow);
}

/** Lessons and topics: reading them, marking them as done. */
export function studyRoutes(on: Routes): void {
  const learn = 'fenwix-app/learndash/v1';
  on.get(`${learn}/lessons`, 'anyone', ask => {
    const course = number(ask.query.course_id);
    const places = inCourse(ask, course);
    // The table's own order may differ from the course's, so the position among the steps decides.
    // A lesson that isn't among them sorts as 0.
    const rows = sorted(ask.site.db.lessons.by('course', course), ({ id }) => places.get(id) ?? 0);
    return page(ask, rows, row => ask.site.show.lesson(row, ask));
  });
  on.get(`${learn}/lessons/:id`, 'anyone', ask =>
    ask.site.show.lesson(ask.site.db.lessons.must(ask.params.id), ask),
  );
  on.post(`${learn}/lessons/:id/:action`, 'member', ask => {
    const row = ask.site.db.lessons.must(ask.params.id);
    mark(ask, row);
    // Shown after the mark, so the answer already carries the new state.
    return ask.site.show.lesson(row, { ...ask, embed: isTrue(ask.query._embed) });
  });
  on.get(`${learn}/topics`, 'anyone', ask =>
    page(ask, ask.site.db.learnTopics.by('lesson', number(ask.query.lesson_id)), row =>
      ask.site.show.learnTopic(row, ask),
    ),
  );
  on.get(`${learn}/topics/:id`, 'anyone', ask =>
    ask.site.show.learnTopic(ask.site.db.learnTopics.must(ask.params.id), ask),
  );
  on.post(`${learn}/topics/:id/:action`, 'member', ask => {
    const row = ask.site.db.learnTopics.must(ask.params.id);
    mark(ask, row);
    return ask.site.show.learnTopic(row, { ...ask, embed: isTrue(ask.query._embed) });
  });
}

/** The site's own pages of lessons and topics. */
export function studyLinks(on: Links): void {
  // Searches within the course of the address, because step slugs repeat between courses: the
  // generated ones all have an "evening-1". An unknown course yields no rows and ends in the same
  // 404 as an unknown step.
  const find = <R extends LessonRow | LearnTopicRow>(
    { site, params }: Ask,
    rowsOf: (course: number) => readonly R[],
  ): R =>
    site.db.courses
      .by('slug', params.slug ?? '')
      .flatMap(({ id }) => rowsOf(id))
      .find(({ slug }) => slug === params.step) ??
    refuse(404, 'learndash_json_lesson_invalid_id', 'Invalid lesson ID.');
  const lessonOf = (ask: Ask) => find(ask, id => [...ask.site.db.lessons.by('course', id)]);
  const topicOf = (ask: Ask) => find(ask, id => [...ask.site.db.learnTopics.by('course', id)]);
  // A locked step still has a page with its title, but without its text.
  const pageOf = (ask: Ask, row: LessonRow | LearnTopicRow) =>
    sitePage(ask, row.title, lockOf(ask, row) ? '' : row.text);

  on('/courses/:slug/lessons/:step', {
    resolve: ask => {
      // Lookup and presentation both run inside orError, so a refusal from either can become part
      // of the answer; the id then falls back to 0.
      const lesson = orError(() => ask.site.show.lesson(lessonOf(ask), ask));
      return {
        url: '',
        action: 'open_sfwd-lessons',
        item_id: lesson.id ?? 0,
        _embedded: { lesson: [lesson] },
      };
    },
    page: ask => pageOf(ask, lessonOf(ask)),
  });
  on('/courses/:slug/topics/:step', {
    resolve: ask => {
      const topic = orError(() => ask.site.show.learnTopic(topicOf(ask), ask));
      return {
        url: '',
        action: 'open_sfwd-topic',
        item_id: topic.id ?? 0,
        _embedded: { topic: [topic] as unknown as TopicRecord[] }, // discussions share the name
      };
    },
    page: ask => pageOf(ask, topicOf(ask)),
  });
}
