/*
 * Builds the lists of actions offered on comments of articles and courses and on assignments. Each
 * builder puts together report or delete actions and hands them with the item to filterActions.
 * The deletions differ in who does the work: articles and assignments get an action for the store,
 * while a course comment is deleted by a callback of the screen.
 */
import { deleteAction } from '@/kits/posts/itemActions';
import { makeAction } from '@/store/actions';
import { ActionTypes } from '@/store/actionTypes';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';
import { reportAction } from '@/ui/itemActions/reportAction';

import { deleteAssignment } from '../learndash/study/data/assignmentActions';

type Id = number | string;

interface Comment {
  id: number;
  can_delete?: unknown;
  can_report?: unknown;
  report_button_text?: string | null;
}
type Report<C> = (id: number, comment: C) => void;

/** What the member may do with a comment of an article. */
export const blogCommentActionButton = <C extends Comment>({
  blogComment,
  onReport,
}: {
  blogComment: C;
  onReport: Report<C>;
}) =>
  filterActions<C>(
    [
      reportAction(onReport, blogComment.report_button_text),
      deleteAction(({ id }) => makeAction(ActionTypes.BLOG_COMMENT_DELETE, { id })),
    ],
    blogComment,
  );

/** What the member may do with a comment of a course; the screen deletes it. */
export const courseCommentActionButton = <C extends Comment>({
  item,
  onDelete,
  onReport,
}: {
  item: C;
  onDelete(id: number): void;
  onReport: Report<C>;
}) =>
  filterActions<C>(
    [
      reportAction(onReport, item.report_button_text),
      deleteAction(({ id }) => {
        // The deletion happens through this call. deleteAction still expects a store action from
        // its callback, so one named 'Nothing' is returned.
        onDelete(id);
        return makeAction('Nothing');
      }),
    ],
    item,
  );

interface Assignment {
  id: number;
  lesson?: Id | null;
  topic?: Id | null;
  /**
   * Without a status the assignment counts as not approved, and can_delete alone decides.
   */
  assignment_status?: { status?: string };
}

export function deleteAssignmentAction(isAllowed: unknown): ActionConfig<Assignment> {
  // The lesson goes before the topic: lesson null and topic 12 give 12, and with neither it is 0.
  const { flow } = deleteAction<Assignment>(({ id, lesson, topic }) =>
    deleteAssignment(id, lesson || topic || 0),
  );
  // Every state of the flow gets the same check, which ignores the item and answers with the value
  // given at building time. A changed permission therefore needs a newly built action. The states
  // are copied, so those made by deleteAction keep their own check.
  return { flow: flow.map(state => ({ ...state, check: () => isAllowed })) };
}

/** An approved assignment stays. */
export const assignmentActionButtons = ({
  assignment,
  can_delete,
}: {
  assignment: Assignment;
  can_delete?: unknown;
}) =>
  filterActions(
    [deleteAssignmentAction(can_delete && assignment.assignment_status?.status !== 'approved')],
    assignment,
  );
