import { useEffect } from 'react';

import { isEqual } from '@/common/records';
import { useEffectEvent } from '@/platform/useEffectEvent';

import type { AnswerInputProps, QuestionState } from '../types';

type Props = Pick<AnswerInputProps, 'questionState' | 'updateQuestionState'>;

/** Gives a question its state when its input is first drawn. One that came back with an answer counts as answered. */
export function useFirstAnswer({ questionState, updateQuestionState }: Props, untouched: QuestionState) {
  const begin = useEffectEvent(() => {
    if (!questionState) updateQuestionState(untouched);
    else if (!isEqual(questionState.questionInternalState, untouched.questionInternalState))
      updateQuestionState({ ...questionState, questionCompleted: true });
  });
  useEffect(() => begin(), []);
}
