import { stripHTMLTags, type TextKey } from '@/common/text';
import { numberText, percentText } from '@/config/languages/wording';
import type { TutorAttemptRecord } from '@/records/tutor';

import { TUTOR_COLORS } from '../../model/courseItems';
import type { TutorQuizViewModel } from '../../model/studyViewModels';

export type Quiz = Partial<TutorQuizViewModel>;

/** In per cent, without the last digits of a fraction: 57 of 100 would be 56.99999999999999. */
const shareOf = ({ earned_marks: earned, total_marks: total }: TutorAttemptRecord) =>
  Number(((Number(earned) / Number(total)) * 100).toPrecision(12));

export interface Status {
  status: TextKey; // key of a text
  color: string;
}

/** An attempt that is still under way has no status. Who reaches the passing grade has passed. */
export function getStatus(attempt: TutorAttemptRecord, quiz: Quiz): Status | undefined {
  if (attempt.attempt_status === 'review_required')
    return { status: 'quiz:pending', color: TUTOR_COLORS.warning };
  if (!attempt.attempt_ended_at) return undefined;
  return shareOf(attempt) >= Number(quiz.settings?.passing_grade ?? 0)
    ? { status: 'quiz:pass', color: TUTOR_COLORS.success }
    : { status: 'quiz:fail', color: TUTOR_COLORS.danger };
}

const hasUsedAll = ({ activity }: Quiz) => {
  const allowed = Number(activity?.attempts_allowed ?? 0);
  return allowed !== 0 && allowed === Number(activity?.attempted_count ?? 0);
};

/** The latest stands first. */
export const attemptIdOf = ({ activity }: Quiz) => activity?.quiz_attempts?.[0]?.attempt_id;

export const isUnderWay = ({ activity }: Quiz): boolean =>
  activity?.quiz_attempts?.[0]?.attempt_status === 'attempt_started';

/** What has a result. The attempt under way has none yet. */
export const endedAttempts = ({ activity }: Quiz): readonly TutorAttemptRecord[] =>
  activity?.quiz_attempts?.filter(({ attempt_status: status }) => status !== 'attempt_started') ?? [];

/** Whoever has an attempt under way may go on with it, also when it is the last. */
export const mayStart = (quiz: Quiz): boolean => !hasUsedAll(quiz) || isUnderWay(quiz);

export const mayRetake = (quiz: Quiz): boolean =>
  quiz.settings?.feedback_mode === 'retry' && !hasUsedAll(quiz);

export const passingMarks = (attempt: TutorAttemptRecord, quiz: Quiz): string =>
  numberText(((Number(attempt.total_marks) * Number(quiz.info?.passing_grade ?? 0)) / 100).toFixed(2));

const whole = (marks: number | string) => Math.trunc(Number(marks) || 0);

/** In whole marks and per cent. */
export const earnedShare = (attempt: TutorAttemptRecord): string =>
  `${whole(attempt.earned_marks)} (${percentText(Math.round(shareOf(attempt)) || 0)})`;

export const totalMarks = ({ total_marks: total }: TutorAttemptRecord): string => String(whole(total));

/** The same two, to three figures. */
export function exactMarks(attempt: TutorAttemptRecord, quiz: Quiz): { passing: string; earned: string } {
  const total = Number(attempt.total_marks);
  const grade = Number(quiz.settings?.passing_grade);
  return {
    passing: grade ? `${numberText(((total * grade) / 100).toPrecision(3))} (${percentText(grade)})` : '-',
    earned: total
      ? `${numberText(Number(attempt.earned_marks).toPrecision(3))} (${percentText(shareOf(attempt))})`
      : '-',
  };
}

/** How many attempts there are, used and in all. */
export function attemptsText({ settings, activity }: Quiz): string {
  const isEndless = settings?.feedback_mode === 'retry' && !Number(settings.attempts_allowed ?? 0);
  return `${activity?.attempted_count ?? 0}/${isEndless ? '∞' : (settings?.attempts_allowed ?? '')}`;
}

/** Editors leave empty paragraphs behind. */
export function hasExplanation(html = ''): boolean {
  const [, , inner = ''] = /<(p|span)>([\s\S]*?)<\/\1>/i.exec(html) ?? [];
  return stripHTMLTags(inner) !== '';
}
