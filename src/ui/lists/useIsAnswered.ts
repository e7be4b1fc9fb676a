import { useState } from 'react';

/** Whether the rows are those that the member asked for last: after a search that failed they are older ones. */
export function useIsAnswered(question: string, isRefreshing: boolean, hasError: boolean): boolean {
  const [last, setLast] = useState({ answered: question, isRefreshing });
  if (last.isRefreshing !== isRefreshing) {
    const isAnswer = !isRefreshing && !hasError;
    setLast({ answered: isAnswer ? question : last.answered, isRefreshing });
  }
  return !hasError || last.answered === question;
}
