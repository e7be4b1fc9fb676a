/*
 * Lists topics and quizzes as rows of the same Item used in the course tree. Topics come first,
 * sorted by their menu order, then quizzes as given; a click goes back to the screen that passed
 * the handlers.
 */
import { View } from 'react-native';

import type { Translate } from '@/common/text';
import { titleTrim } from '@/common/text';
import type { GlobalStyles, ThemeColors } from '@/config/theme/globalStyle';
import type { LearnTopicRecord, QuizRecord } from '@/records/learndash';

import type { OpenedStep } from '../../courses/stepClicks';
import { Item } from '../../courses/tree/Item';

interface Props {
  topics?: readonly LearnTopicRecord[];
  quizzes?: readonly QuizRecord[] | null;
  onTopicPressed?(topic: LearnTopicRecord): void;
  /**
   * Gets the row made by rowOf, with its title as plain text, whereas onTopicPressed gets the
   * untouched record.
   */
  navigateToQuiz(quiz: OpenedStep): void;
  videoWatchedIfLessonHasVideo: boolean;
  hookApi?: 'lessonSingleScreenApi';
  global: GlobalStyles;
  colors: ThemeColors;
  t: Translate;
}

/**
 * Shapes a record like a tree entry. The title may be text or an object with rendered; progression
 * is 100 or 0, with nothing between; the empty lists mean the row has no children.
 */
const rowOf = <T extends LearnTopicRecord | QuizRecord>({ title, ...record }: T) => ({
  ...record,
  title: titleTrim(typeof title === 'string' ? title : title.rendered),
  progression: record.completed ? 100 : 0,
  topics: [],
  quiz: [],
});

/** The topics and quizzes of a lesson, or the quizzes of a topic. */
export function LessonContent(props: Props) {
  const { topics = [], quizzes, onTopicPressed, navigateToQuiz, hookApi, global, colors, t } = props;
  const look = { globalStyle: global, colors, t };
  // Sorts a copy, since sort changes its array and this one belongs to the caller. A missing
  // menu_order counts as 0 and goes before 1; equal values keep their order.
  const inOrder = [...topics].sort((a, b) => (a.menu_order ?? 0) - (b.menu_order ?? 0));
  return (
    <View>
      {inOrder.map(topic => (
        <Item
          key={topic.id}
          {...look}
          item={rowOf(topic)}
          blockType="topic"
          hookApi={hookApi}
          onClick={() => onTopicPressed?.(topic)}
        />
      ))}
      {quizzes?.map(quiz => (
        <Item
          key={quiz.id}
          {...look}
          item={rowOf(quiz)}
          blockType="quiz"
          videoWatchedIfLessonHasVideo={props.videoWatchedIfLessonHasVideo}
          onClick={() => navigateToQuiz(rowOf(quiz))}
        />
      ))}
    </View>
  );
}
