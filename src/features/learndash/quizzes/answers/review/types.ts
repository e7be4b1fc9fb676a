import type { QuizVerdictRecord } from '@/records/learndash';

import type { QuestionViewModel } from '../../types';

/** What draws an answered question. */
export interface AnsweredProps {
  object: QuestionViewModel;
  answer: QuizVerdictRecord;
  showQuestionNumbers: boolean;
  disabledAnswerMark: boolean; // nothing is marked right or wrong
  navigation: object;
}
