import { useEffect, useState } from 'react';

import type { TutorQuizQuestion } from '@/records/tutor';
import { createUnsent, shortOnes } from '@/ui/sharedHooks/createUnsent';

import { type AnswerValue, arrangeQuiz, firstAnswers, fromStorage, keyOf, type QuizData } from './answers';
import { attemptIdOf, type Quiz } from './marks';
import { begunElsewhere, type Enrolment } from './time';

interface Begun {
  answers: QuizData;
  since: number; // by the phone's clock
  isElsewhere?: boolean; // where another device has begun it, it may be going on there
  answered?: number; // by the phone's clock: when something was answered here last
}

const useBegun = createUnsent<Begun>({
  name: 'tutor quizzes',
  lasting: begun => begun,
  inShort: ({ answers, ...begun }) => ({ ...begun, answers: shortOnes(answers) }),
});

export interface RunningAttempt {
  quiz: Quiz & { id: number };
  questions: readonly TutorQuizQuestion[];
  goesOn?: boolean; // it was under way already
}

/** What the end of the app breaks off stays open on the site: it goes on with the answers and the time so far. */
export function useBegunAnswers({ quiz, questions, goesOn }: RunningAttempt, enrolment: Enrolment) {
  const place = useBegun(String(attemptIdOf(quiz)));
  const [{ read, keep, forget }] = useState(place); // the next attempt has another screen
  const [arranged] = useState(() => arrangeQuiz(questions));
  const [{ answers, since, isElsewhere, answered }, setBegun] = useState<Begun>(() => {
    const left = read();
    return {
      answers: { ...firstAnswers(questions, arranged), ...fromStorage(left?.answers) },
      since: left?.since ?? (goesOn ? begunElsewhere(quiz, enrolment) : Date.now()),
      isElsewhere: left ? left.isElsewhere : goesOn,
      answered: left?.answered,
    };
  });
  useEffect(
    () => keep({ answers, since, isElsewhere, answered }),
    [answers, since, isElsewhere, answered, keep],
  );
  const save = (question: TutorQuizQuestion) => (value: AnswerValue) =>
    setBegun(before => ({
      ...before,
      answers: { ...before.answers, [keyOf(question)]: value },
      answered: Date.now(),
    }));
  return { arranged, answers, since, isElsewhere: Boolean(isElsewhere), answered, save, forget };
}

export type BegunAnswers = ReturnType<typeof useBegunAnswers>;
