/*
 * Lets members hand in files for a lesson or topic, see and withdraw them, and talk about them.
 * Handing in and listing go by the step in the path, through ownOf; single files go through own,
 * which turns away everybody but the one who sent it. Comments are kept with those of the blog,
 * under the assignment's id as their post.
 */
import type { AssignmentRecord } from '@/records/learndash';

import { forbid, number, page, refuse } from '../../core/manners';
import type { Ask, Routes } from '../../core/types';
import { commentsOf, removeComment, writeComment } from '../blog/feature';
import type { AssignmentRow } from './rows';

/**
 * Counted for each member and step, approved files included.
 */
const mostFiles = 2;

function assignment({ id, step, name, path, isApproved }: AssignmentRow, { site }: Ask): AssignmentRecord {
  return {
    id,
    title: { rendered: name },
    assignment_status: isApproved
      ? { status: 'approved', label: 'Approved' }
      : { status: 'waiting_review', label: 'Waiting for review' },
    can_comment: true,
    comments_count: site.db.blogComments.by('post', id).length,
    file_link: `${site.url}${path}`,
    ...(site.db.lessons.get(step) ? { lesson: step } : { topic: step }),
  };
}

const ownOf = ({ site, me, params }: Ask) =>
  site.db.assignments.by('step', number(params.step)).filter(({ member }) => member === me?.id);

function own(ask: Ask): AssignmentRow {
  const row = ask.site.db.assignments.must(ask.params.id);
  return row.member === ask.me?.id ? row : forbid();
}

function handIn(ask: Ask) {
  const { site, me, params, files } = ask;
  const step = number(params.step);
  const file = files.attachment ?? refuse(400, 'learndash_json_upload_missing', 'Please choose a file.');
  // The step is looked up as a lesson first and then as a topic, which must exist. There is no
  // return here or below, so the checks rely on forbid and refuse throwing.
  if (!(site.db.lessons.get(step) ?? site.db.learnTopics.must(step)).wantsUpload) forbid();
  if (ownOf(ask).length >= mostFiles)
    refuse(400, 'learndash_json_upload_limit', 'You have handed in all files already.');
  const member = me?.id ?? 0;
  // The file is stored only after all checks have passed, so a refused one leaves nothing behind.
  const { path } = site.uploads.keep('document', member, file);
  const row = site.db.assignments.add({ member, step, name: file.name, path, isApproved: false });
  return assignment(row, ask);
}

/** Files that members hand in, and what is said about them. */
export function assignmentRoutes(on: Routes): void {
  const path = 'fenwix-app/learndash/v1/assignments/:step';
  // reverse changes the array it is called on, hence the copy; the last row of ownOf comes first.
  on.get(path, 'member', ask => page(ask, [...ownOf(ask)].reverse(), row => assignment(row, ask)));
  on.post(`${path}/upload`, 'member', handIn);
  on.delete(`${path}/:id`, 'member', ask => {
    const row = own(ask);
    if (row.isApproved) forbid();
    // Built before the row is removed, since the answer has to show what was deleted.
    const previous = assignment(row, ask);
    ask.site.db.assignments.remove(row.id);
    return { deleted: true, previous };
  });
  on.get(`${path}/comments/:id`, 'member', ask => commentsOf(ask, own(ask).id));
  // The post in the body is replaced by the id that own has checked, so the comment lands on the
  // member's own assignment whatever the body names.
  on.post(`${path}/comments/:id`, 'member', ask =>
    writeComment({ ...ask, body: { ...ask.body, post: own(ask).id } }),
  );
  // The path's id is the assignment, but removeComment is handed the comment's number under that
  // name.
  on.delete(`${path}/comments/:id/:comment`, 'member', ask =>
    removeComment({ ...ask, params: { ...ask.params, id: ask.params.comment ?? '' } }),
  );
}
