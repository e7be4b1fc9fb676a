import type { TutorAnnouncementRecord, TutorNotificationRecord } from '@/records/tutor';

import { stamp } from '../../core/clock';
import { number, refuse, sorted, text } from '../../core/manners';
import type { Ask, Routes } from '../../core/types';
import { personOf, questionOf, reviewsOf } from './present';
import type { TutorNewsRow, TutorUpdateRow } from './rows';
import { enrolmentOf } from './rules';

const courseOf = ({ site, params }: Ask) => site.db.tutorCourses.must(params.id);

const questions = (ask: Ask) =>
  sorted(
    ask.site.db.tutorTalk.by('subject', courseOf(ask).id).filter(({ parent }) => parent === 0),
    ({ date }) => date,
    'desc',
  ).map(row => questionOf(row, ask));

const answers = (ask: Ask) =>
  ask.site.db.tutorTalk
    .by('parent', ask.site.db.tutorTalk.must(ask.params.question).id)
    .map(row => questionOf(row, ask, courseOf(ask).id));

const say = (ask: Ask, words: unknown, parent: number) => {
  const { site, me } = ask;
  const course = courseOf(ask);
  if (text(words).trim() === '') refuse(400, 'tutor_empty', 'Please write something first.');
  if (!enrolmentOf(site, me?.id, course.id)) refuse(403, 'tutor_not_enrolled', 'Join the course first.');
  const row = site.db.tutorTalk.add({
    kind: 'question',
    subject: course.id,
    parent,
    member: me?.id ?? 0,
    text: text(words),
    date: stamp(site.now()),
  });
  return questionOf(row, ask, course.id);
};

const newsOf =
  ({ site }: Ask) =>
  (row: TutorNewsRow): TutorAnnouncementRecord => {
    const { name, avatar } = personOf(site, row.author);
    return {
      ID: row.id,
      post_title: row.title,
      post_content: row.text,
      date: new Date(`${row.date}Z`).toDateString(),
      author_name: name,
      author_avatar: avatar,
    };
  };

/** A new review, or another in its place, waits until somebody has read it. */
function review(ask: Ask) {
  const { site, me, body, params } = ask;
  const course = site.db.tutorCourses.must(body.course_id);
  const rating = number(body.rating);
  if (!enrolmentOf(site, me?.id, course.id))
    refuse(403, 'tutor_not_enrolled', 'Sorry.', {
      details: 'Only those who have joined can review a course.',
    });
  if (rating < 1 || rating > 5 || text(body.review).trim() === '')
    refuse(400, 'tutor_bad_review', 'Sorry.', { details: 'A review needs stars and words.' });
  const fields = { rating, text: text(body.review), date: stamp(site.now()), isPending: true };
  const known = site.db.tutorReviews.get(params.id);
  if (known && known.member !== me?.id) refuse(403, 'tutor_denied', 'This review is somebody else’s.');
  if (known) site.db.tutorReviews.change(known.id, fields);
  else site.db.tutorReviews.add({ course: course.id, member: me?.id ?? 0, ...fields });
  return { code: 'tutor_review_saved', message: 'Thank you.' };
}

const updateOf = (row: TutorUpdateRow): TutorNotificationRecord => ({
  ID: row.id,
  title: row.title,
  content: row.text,
  status: row.isRead ? 'READ' : 'UNREAD',
  read: row.isRead,
  created_at_readable: new Date(`${row.date}Z`).toDateString().slice(4, 10),
  post_id: row.course,
});

const updatesOf = ({ site, me }: Ask) =>
  sorted(site.db.tutorUpdates.by('member', me?.id ?? 0), ({ date }) => date, 'desc');

const mark = (isRead: boolean) => (ask: Ask) => {
  for (const { id } of updatesOf(ask))
    if (ask.params.id === undefined || String(id) === ask.params.id)
      ask.site.db.tutorUpdates.change(id, { isRead });
  return { success: true };
};

/** What people say in and about a course, and what the site tells them. */
export function talkRoutes(on: Routes, base: string): void {
  on.get(`${base}/courses/:id/questions`, 'anyone', questions);
  on.post(`${base}/courses/:id/questions`, 'member', ask => say(ask, ask.body.question, 0));
  on.get(`${base}/courses/:id/questions/:question/answers`, 'anyone', answers);
  on.post(`${base}/courses/:id/questions/:question/answers`, 'member', ask =>
    say(ask, ask.body.answer, number(ask.params.question)),
  );
  on.get('tutor/v1/course-announcement/:id', 'anyone', ask => ({
    data: ask.site.db.tutorNews.by('course', courseOf(ask).id).map(newsOf(ask)),
  }));
  on.get('tutor/v1/course-rating/:id', 'anyone', ask => ({ data: reviewsOf(ask, courseOf(ask).id) }));
  on.post('tutor/v1/reviews', 'member', review);
  on.post('tutor/v1/reviews/:id', 'member', review);
  on.get(`${base}/notifications`, 'member', ask => updatesOf(ask).map(updateOf));
  on.post(`${base}/notifications/:id/read`, 'member', mark(true));
  on.post(`${base}/notifications/mark-all-read`, 'member', mark(true));
  on.post(`${base}/notifications/mark-all-unread`, 'member', mark(false));
}
