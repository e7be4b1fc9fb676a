/*
 * Turns a grade record into display values and then into one line of text. `readGrade` merges the
 * attempt and the submission, and `gradeText` takes its result: the '-' that stands for undated or
 * ungraded work passes through unchanged.
 */
import { percentText } from '@/config/languages/wording';
import type { MpGradeRecord, MpWorkRecord } from '@/records/memberpress';

const isSet = (value: unknown) => value !== undefined && value !== null && value !== '';

/** PHP's "0" means no. */
const isYes = (value: unknown) => Boolean(value) && value !== '0';

export type GradeKind = 'quiz' | 'assignment';

/** What a grade says: of a quiz from the attempt, of an assignment from what was handed in. */
export function readGrade({ attempt, submission, ...record }: MpGradeRecord) {
  // The attempt wins field by field, and the submission fills in where the attempt has nothing
  // set. A 0 counts as set, so zero points are still a grade.
  const read = <K extends keyof MpWorkRecord>(field: K) =>
    isSet(attempt?.[field]) ? attempt?.[field] : submission?.[field];
  const date = attempt?.finished_at || submission?.submission_date || '';
  const awarded = read('points_awarded');
  const bonus = Number(read('bonus_points') ?? 0);
  const possible = Number(read('points_possible') ?? 0);
  const isGraded = isSet(awarded);
  // A set `allow_retakes` decides alone, even as "0"; `allow_resubmission` counts just where it is
  // missing.
  const mayRetry = isSet(record.allow_retakes)
    ? isYes(record.allow_retakes)
    : String(record.allow_resubmission) === '1';
  return {
    date,
    bonus,
    feedback: read('feedback') ?? '',
    isUngraded: date !== '' && !isGraded,
    points: date !== '' && isGraded ? `${Number(awarded) + bonus}/${possible}` : '-',
    score: attempt?.score,
    mayRetry: mayRetry && date !== '',
  };
}

export function gradeText(kind: GradeKind, { points, score }: ReturnType<typeof readGrade>): string {
  if (points === '-') return points;
  const percent = kind === 'quiz' && isSet(score) ? ` ${percentText(`(${score})`)}` : '';
  return `${points} ${percent}`;
}
