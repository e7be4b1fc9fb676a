import type { TreeLesson, TreeQuiz, TreeTopic } from '@/api/records/learndash';
import { fromPhp } from '@/common/records';

export type BlockType = 'lesson' | 'topic' | 'quiz';
export type TreeItem = TreeLesson | TreeTopic | TreeQuiz;

export const messageOf = ({ error_message: reason }: Pick<TreeItem, 'error_message'>): string =>
  fromPhp(reason).message ?? '';

/** `isVideoWatched`: the film of the lesson above has just been seen, of which the site knows nothing yet. */
export const isOpenItem = (item: TreeItem, isVideoWatched = false): boolean =>
  (isVideoWatched || item.has_content_access === true) && messageOf(item) === '';

const isDone = ({ completed }: Pick<TreeItem, 'completed'>) => completed === true;

/** The topics and quizzes of a row: how many there are, how many are done, and how much that is. */
export function stepsOf({ topics = [], quiz = [], progression }: Partial<TreeLesson>) {
  const steps = [...topics, ...quiz];
  const completedSteps = steps.filter(isDone).length;
  const share = steps.length === 0 ? 0 : (100 * completedSteps) / steps.length;
  return { count: steps.length, completedSteps, percentage: progression || share };
}
