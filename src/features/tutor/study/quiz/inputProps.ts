import type { TutorQuizQuestion } from '@/records/tutor';

import type { Answer, AnswerValue } from './answers';
import type { Quiz } from './marks';

/** What every kind of question is given. */
export interface InputProps {
  quiz: Quiz;
  question: TutorQuizQuestion;
  answers: readonly Answer[]; // as this member finds them
  value: AnswerValue | undefined;
  save(value: AnswerValue): void;
}
