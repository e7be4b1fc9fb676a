import { fromPhp } from '@/common/records';
import type { TreeLesson, TreeQuiz, TreeTopic } from '@/records/learndash';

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

interface Section {
  section_title?: string;
  lessons_list: readonly number[];
}

/** The first `most` lessons by sections: thousands at once would stop a phone for long. */
export function firstLessons(sections: readonly Section[], lessons: readonly TreeLesson[], most: number) {
  const byId = new Map(lessons.map(lesson => [lesson.id, lesson]));
  const shown: { title: string | undefined; lessons: TreeLesson[] }[] = [];
  let room = most;
  for (const { section_title: title, lessons_list: ids } of sections) {
    if (room <= 0) return { shown, isWhole: false };
    const found = ids.flatMap(id => byId.get(id) ?? []);
    shown.push({ title, lessons: found.slice(0, room) });
    room -= found.length;
  }
  return { shown, isWhole: room >= 0 };
}
