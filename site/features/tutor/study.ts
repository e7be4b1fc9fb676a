import type { TutorAssignmentRecord } from '@/records/tutor';

import { before, stamp } from '../../core/clock';
import { number, refuse, text } from '../../core/manners';
import type { Ask, Routes } from '../../core/types';
import { commentOf, fileOf, lessonOf } from './present';
import type { TutorItemRow } from './rows';
import { enrolmentOf, resultOf, submissionOf } from './rules';

const itemOf = ({ site, params }: Ask) => site.db.tutorItems.must(params.id);

function finishLesson(ask: Ask) {
  const { site, me } = ask;
  const item = itemOf(ask);
  if (!enrolmentOf(site, me?.id, item.course)) refuse(403, 'tutor_not_enrolled', 'Join the course first.');
  const known = site.db.tutorDone.by('item', item.id).some(row => row.member === me?.id);
  if (!known) site.db.tutorDone.add({ member: me?.id ?? 0, item: item.id });
  return lessonOf(item, ask);
}

const commentsOn = (ask: Ask) =>
  ask.site.db.tutorTalk
    .by('subject', itemOf(ask).id)
    .filter(({ parent }) => parent === 0)
    .map(row => commentOf(row, ask));

function comment(ask: Ask) {
  const { site, me, body } = ask;
  const words = text(body.content).trim();
  if (words === '') refuse(400, 'tutor_empty_comment', 'Please write something first.');
  const row = site.db.tutorTalk.add({
    kind: 'comment',
    subject: itemOf(ask).id,
    parent: number(body.parent),
    member: me?.id ?? 0,
    text: words,
    date: stamp(site.now()),
  });
  return commentOf(row, ask);
}

const day = 86_400; // seconds

function assignmentOf(item: TutorItemRow, { site, me }: Ask): TutorAssignmentRecord {
  const { uploads = 0, megabytes = 0, marks = 0, passing = 0, days = 0 } = item.task ?? {};
  const submission = submissionOf(site, me?.id, item.id);
  const begun = submission ? Date.parse(`${submission.date}Z`) : site.now().getTime();
  const left = Math.round(days * day - (site.now().getTime() - begun) / 1000);
  return {
    id: item.id,
    course: item.course,
    title: { rendered: item.title },
    content: { rendered: item.text },
    can_submit: enrolmentOf(site, me?.id, item.course) !== undefined,
    is_submitting: submission?.id ?? 0,
    fx_access: { can_access: true },
    attachments: item.files.map((name, index) => {
      const { id = 0, url, size } = fileOf(site)(name, index);
      return { id, name, file_size: String(size), attachment_url: url };
    }),
    submit_info: submission?.isSent
      ? {
          comment_ID: submission.id,
          comment_content: submission.text,
          comment_date_readable: new Date(begun).toDateString(),
        }
      : [],
    settings: {
      allowed_upload_files: uploads,
      file_upload_limit: megabytes,
      total_mark: marks,
      pass_mark: passing,
      time_duration: { value: days, time: 'days', deadline: left > 0 ? left : 'expired' },
    },
    ...(submission?.isSent && {
      my_assignment: {
        result: resultOf(site, me?.id, item),
        submitted_content: submission.text,
        attached_files: submission.files.map(({ name, path, type, size }) => ({
          name,
          url: site.url + path,
          type,
          size,
          uploaded_path: path,
        })),
      },
    }),
    results:
      submission?.mark === undefined
        ? []
        : {
            submit_id: submission.id,
            max_mark: marks,
            pass_mark: passing,
            given_mark: submission.mark,
            is_reviewed_by_instructor: stamp(before(site.now(), '1d')),
          },
    instructor_note: submission?.note
      ? {
          instructor_note: submission.note,
          is_reviewed_by_instructor: stamp(before(site.now(), '1d')),
        }
      : [],
  };
}

function begin(ask: Ask) {
  const { site, me } = ask;
  const item = itemOf(ask);
  if (!enrolmentOf(site, me?.id, item.course)) refuse(403, 'tutor_not_enrolled', 'Join the course first.');
  if (!submissionOf(site, me?.id, item.id))
    site.db.tutorSubmissions.add({
      member: me?.id ?? 0,
      assignment: item.id,
      text: '',
      files: [],
      date: stamp(site.now()),
      isSent: false,
    });
  return assignmentOf(item, ask);
}

const ownSubmission = ({ site, me, params }: Ask) => {
  const row = site.db.tutorSubmissions.must(params.submission);
  return row.member === me?.id ? row : refuse(403, 'tutor_denied', 'This answer is somebody else’s.');
};

function submit(ask: Ask) {
  const { site, me, body, files } = ask;
  const item = itemOf(ask);
  const row = ownSubmission(ask);
  const sent = Object.values(files).map(file => {
    const { id, path } = site.uploads.keep('document', me?.id ?? 0, file);
    site.uploads.claim(id, me?.id ?? 0, 'document');
    return { name: file.name, path, type: file.type, size: file.size };
  });
  const all = [...row.files, ...sent];
  if (all.length > (item.task?.uploads ?? 0))
    refuse(400, 'tutor_too_many_files', 'That is more files than this assignment takes.');
  site.db.tutorSubmissions.change(row.id, { text: text(body.content), files: all, isSent: true });
  return assignmentOf(item, ask);
}

function dropFile(ask: Ask) {
  const row = ownSubmission(ask);
  const name = text(ask.body.file_name);
  const rest = row.files.filter(file => file.name !== name);
  if (rest.length === row.files.length) refuse(404, 'tutor_no_file', 'This file is no longer here.');
  ask.site.db.tutorSubmissions.change(row.id, { files: rest });
  return { success: true };
}

/** Lessons and assignments. */
export function studyRoutes(on: Routes, base: string): void {
  on.get(`${base}/lessons/:id`, 'anyone', ask => lessonOf(itemOf(ask), ask));
  on.post(`${base}/lessons/:id/complete`, 'member', finishLesson);
  on.get(`${base}/lessons/:id/comments`, 'anyone', commentsOn);
  on.post(`${base}/lessons/:id/comments`, 'member', comment);
  on.get(`${base}/assignments/:id`, 'anyone', ask => assignmentOf(itemOf(ask), ask));
  on.post(`${base}/assignments/:id/start`, 'member', begin);
  on.post(`${base}/assignments/:id/submit/:submission`, 'member', submit);
  on.post(`${base}/assignments/:id/delete-attachment/:submission`, 'member', dropFile);
}
