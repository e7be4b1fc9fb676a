/*
 * Pure functions that read a partly loaded assignment and decide what can be shown of it and done
 * with it. The mark check feeds both the verdict and the next step, and the expiry check feeds the
 * rule for files, so a change to either shifts more than one answer.
 */
import type { TextKey, Translate } from '@/common/text';

import { TUTOR_COLORS } from '../../model/courseItems';
import type { TutorAssignmentViewModel } from '../../model/studyViewModels';

export type Assignment = Partial<TutorAssignmentViewModel>;

export const isExpired = ({ settings }: Assignment) => settings?.time_duration?.deadline === 'expired';

/** What the number 0 says isn't known; the text "0" is a mark. */
export const isGraded = ({ result }: Assignment) => Boolean(result?.givenMark);

/**
 * A limit that is missing counts as 1, so files are taken until the settings give 0 or "0".
 */
export const takesFiles = (assignment: Assignment) =>
  Number(assignment.settings?.allowed_upload_files ?? 1) !== 0 && !isExpired(assignment);

export function formatDeadline({ settings }: Assignment, t: Translate): string {
  const { value, deadline = 0 } = settings?.time_duration ?? {};
  // A value that is missing, 0 or not a number means no deadline, whatever `deadline` holds.
  if (!Number(value)) return t('assignment:noDeadline');
  if (deadline === 'expired') return t('common:expired');
  // 93,600 seconds give 1 day, and the remaining 7,200 give 2 hours.
  const left = Math.abs(deadline); // seconds
  return t('assignment:timeLeft', {
    days: Math.floor(left / 86_400),
    hours: Math.floor((left % 86_400) / 3600),
  });
}

export function verdictOf(
  assignment: Assignment,
  passMark: number | string | undefined,
): { status: TextKey; color: string } {
  if (!isGraded(assignment)) return { status: 'quiz:pending', color: TUTOR_COLORS.warning };
  // Number on both sides, because as texts "9" would beat "10". Without a pass mark, 0 is enough.
  return Number(assignment.result?.givenMark) >= Number(passMark ?? 0)
    ? { status: 'quiz:pass', color: TUTOR_COLORS.success }
    : { status: 'quiz:fail', color: TUTOR_COLORS.danger };
}

type Step = 'continue' | 'start' | 'submit';

/** What the button at the bottom does. */
export function nextStep(assignment: Assignment, isEditing: boolean): Step {
  if (!isEditing && assignment.startedSubmitting) return 'continue';
  if (!isEditing && !isGraded(assignment)) return 'start';
  return assignment.startedSubmitting ? 'submit' : 'start';
}
