import type { MpQuestionRecord } from '@/records/memberpress';

import type { AnswerValue } from './questions';

export interface InputProps {
  question: MpQuestionRecord;
  value: AnswerValue | undefined; // the member's
  save(value: AnswerValue): void;
  order: readonly string[]; // shuffled, for rows to sort and matches to choose
  review?: { showAnswers: boolean }; // of a graded quiz: nothing moves any more
}
