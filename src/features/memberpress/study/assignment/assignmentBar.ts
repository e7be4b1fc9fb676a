interface Standing {
  isReading: boolean; // the instructions, not the form
  isCompleted: boolean;
  mayResubmit: boolean;
  hasNext: boolean;
}

interface Steps {
  back: 'previous' | 'overview';
  onward: 'start' | 'complete' | 'resubmit' | 'completed' | 'overview';
}

/** The two buttons below an assignment. Work that can't be handed in again is never taken back. */
export function assignmentBar({ isReading, isCompleted, mayResubmit, hasNext }: Standing): Steps {
  if (!isCompleted) return { back: 'previous', onward: isReading ? 'start' : 'complete' };
  if (!mayResubmit) return { back: 'previous', onward: hasNext ? 'completed' : 'overview' };
  return { back: hasNext ? 'previous' : 'overview', onward: isReading ? 'start' : 'resubmit' };
}

const tags = /<[^<>]*>/g;

/** Nothing where the site sets no limit. */
export function charactersLeft(essay: string, limit: number | string): number | undefined {
  const most = Number.parseInt(String(limit), 10);
  return most > 0 ? Math.max(0, most - essay.replace(tags, '').length) : undefined;
}

interface Graded {
  score: string;
  score_summary: string;
  submission?: {
    points_awarded?: number | string;
    bonus_points?: number | string;
    points_possible?: number | string;
  };
}

/** Nothing for work that still waits for its grade. */
export function scoreText({ score, score_summary: summary, submission }: Graded): string | undefined {
  if (summary.includes('Pending')) return undefined;
  const { points_awarded: points, bonus_points: bonus, points_possible: possible = '' } = submission ?? {};
  return `${(Number(points) || 0) + (Number(bonus) || 0)}/${possible} (${score})`;
}
