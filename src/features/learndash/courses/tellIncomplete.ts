import { messageToShow } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { withinSentence } from '@/config/languages/withinSentence';
import { learnDashLabels } from '@/kits/courses/labels';
import { dialogs } from '@/platform/dialogs';
import type { RootState } from '@/store/state';

/** Why a step isn't completed, wherever the member is by then: a quiz closes as it completes its lesson. */
export function tellIncomplete(kind: 'lesson' | 'topic', reason: string, { settings }: RootState): void {
  const labels = learnDashLabels(settings.settings.learndash);
  const title =
    kind === 'lesson'
      ? t('lesson:completeErrorTitle', { lesson: withinSentence(labels.lesson) })
      : t('lessonTopic:completeErrorTitle', { topic: withinSentence(labels.topic) });
  dialogs.alert(title, messageToShow(reason, t));
}
