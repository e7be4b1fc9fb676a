import { useRef } from 'react';

import { t } from '@/config/languages/i18n';
import { dialogs } from '@/platform/dialogs';
import type { QuizQuestionRecord } from '@/records/learndash';

import { untouched } from '../answers/answerStates';
import { type QuestionState, quizMode } from '../types';
import type { QuizPlace } from './useQuizPlace';

interface Steps {
  writeState(index: number, state: QuestionState): void;
  check(question: QuizQuestionRecord, state: QuestionState): void;
  next(): void;
  end(): void; // the last question is done
}

/** What the main button of a question does: where the quiz wants it, the site judges the answer before the member goes on. */
export function useQuestionSteps({ quiz, quizVM, questions, questionsState }: QuizPlace, steps: Steps) {
  const wasLast = useRef(false); // the question sent on last
  const goOn = () => (wasLast.current ? steps.end() : steps.next());

  const submitQuestion = (question: QuizQuestionRecord) => {
    const state = questionsState?.get(question.index); // one input writes none before the first answer
    wasLast.current = question.index === questions.length;
    const { forcingQuestionSolve, hideAnswerMessageBox, disabledAnswerMark } = quizVM;
    if (forcingQuestionSolve && !state) {
      dialogs.alert(t('quiz:emptyAlert'));
      return;
    }
    if (quiz.mode !== quizMode.Check) {
      goOn();
      return;
    }
    if (!forcingQuestionSolve && !state?.questionCompleted) {
      steps.writeState(question.index, { ...(state ?? untouched({})), questionSkiped: true });
      goOn();
    } else if (!state || (hideAnswerMessageBox && disabledAnswerMark)) goOn();
    else steps.check(question, state);
  };
  return { submitQuestion, goOn };
}
