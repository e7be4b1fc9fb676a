/*
 * Decides what happens when the member continues after a quiz: the lesson or topic around it is
 * completed, or the screen just closes. The parent comes from the quiz's place and its countdown
 * from storage. Time left on a required countdown ends the attempt with an alert and leaves the
 * screen open; otherwise the completion request is dispatched and the screen popped.
 */
import { StackActions } from '@react-navigation/native';

import { formatDateFunction } from '@/common/dates';
import type { Id } from '@/common/records';
import { t } from '@/config/languages/i18n';
import { withinSentence } from '@/config/languages/withinSentence';
import { useLearnDashLabels } from '@/kits/courses/labels';
import type { ScreenNavigation } from '@/navigation/types';
import { dialogs } from '@/platform/dialogs';
import { getAsyncStorageItem } from '@/store/epicHelpers';
import { useAppDispatch } from '@/store/hooks';

import { lessonCompleteRequested } from '../../courses/data/courseActions';
import { topicCompleteRequested } from '../../courses/data/topicActions';
import { canCompleteParent } from '../parentCompletion';
import type { QuizPlace } from './useQuizPlace';

/** The countdown of a lesson or topic is kept under its id; an unread one stands at its beginning. */
async function isTimeLeft(id: Id | undefined, required: number): Promise<boolean> {
  // A failed read and a record without a value both count as the full required time: with 600
  // required they block the completion, with 0 required they let it through.
  const { value = required } = await getAsyncStorageItem<{ value?: number }>(String(id)).catch(() => ({
    value: required,
  }));
  return value > 0;
}

/** After a quiz the member can go on with the lesson or topic that holds it. */
export function useParentCompletion(place: QuizPlace, isPassed: boolean, navigation: ScreenNavigation) {
  const { courseId, lessonVM, topicVM, completing } = place;
  const dispatch = useAppDispatch();
  const { labels } = useLearnDashLabels();
  const close = () => navigation.dispatch(StackActions.pop());

  const completeLesson = async () => {
    const { id, requireTimer = false, timerRequiredTime = 0 } = lessonVM ?? {};
    // `completing` is about this quiz: while it is still being handed in, the lesson can't be
    // completed.
    if (id === undefined || completing) return;
    if (requireTimer && (await isTimeLeft(id, timerRequiredTime))) {
      const duration = formatDateFunction(timerRequiredTime);
      const label = withinSentence(labels.lesson);
      dialogs.alert(t('lesson:notEnoughTimeTitle'), t('lesson:notEnoughTimeMessage', { duration, label }));
      return;
    }
    dispatch(lessonCompleteRequested('complete', id, courseId));
    close();
  };
  const completeTopic = async () => {
    const { id, lesson, completed, requiredTimer = false, duration: seconds = 0 } = topicVM ?? {};
    if (id === undefined || lesson === undefined || completing) return;
    // Stands before the countdown check, so a topic that is already completed just closes the
    // screen, whatever time is stored for it.
    if (completed) {
      close();
      return;
    }
    if (requiredTimer && (await isTimeLeft(id, seconds))) {
      const duration = formatDateFunction(seconds);
      const topic = withinSentence(labels.topic);
      dialogs.alert(
        t('lessonTopic:notEnoughTimeTitle'),
        t('lesson:notEnoughTimeMessage', { duration, topic, label: topic }),
      );
      return;
    }
    dispatch(topicCompleteRequested('complete', id, lesson, courseId));
    close();
  };

  return {
    showContinue: () => canCompleteParent({ ...place, isPassed }),
    // A quiz that wasn't passed completes nothing. The lesson and the topic are never both set, as
    // each is looked up for its own kind of parent.
    onCompleteButtonClick() {
      if (!isPassed) close();
      else if (lessonVM) void completeLesson();
      else if (topicVM) void completeTopic();
    },
  };
}
