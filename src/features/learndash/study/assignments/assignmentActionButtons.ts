/*
 * Builds the buttons offered on one assignment: deletion, for one that may go. The permission and
 * the status together become the `check` of each state in the action's flow, and filterActions
 * gets the action along with the assignment.
 */
import type { Id } from '@/common/records';
import { deleteAction } from '@/kits/posts/itemActions';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';

import { deleteAssignment } from '../data/assignmentActions';

interface Assignment {
  id: number;
  lesson?: Id | null;
  topic?: Id | null;
  assignment_status?: { status?: string };
}

/** The status has a label too, which is in the site's language. */
export const isApproved = ({ assignment_status: given }: Pick<Assignment, 'assignment_status'>): boolean =>
  given?.status === 'approved';

export function deleteAssignmentAction(isAllowed: unknown): ActionConfig<Assignment> {
  // A lesson that is null or 0 gives way to the topic, and 0 is sent with neither: lesson 0 and
  // topic 57 delete under 57.
  const { flow } = deleteAction<Assignment>(({ id, lesson, topic }) =>
    deleteAssignment(id, lesson || topic || 0),
  );
  // The spread comes first, so this check wins over one the state brought.
  return { flow: flow.map(state => ({ ...state, check: () => isAllowed })) };
}

/** An approved assignment stays. */
export const assignmentActionButtons = ({
  assignment,
  can_delete,
}: {
  assignment: Assignment;
  can_delete?: unknown;
}) => filterActions([deleteAssignmentAction(can_delete && !isApproved(assignment))], assignment);
