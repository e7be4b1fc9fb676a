import { useEffect, useRef } from 'react';

const longest = 300; // ms between the presses

/**
 * For buttons that lead from question to question: the second of two quick presses falls on one that nobody has read
 * yet, and does nothing. After an answer each press counts. A slow phone hears of the second press only once it has drawn
 * the next question: the time runs from there.
 */
export function useSinglePress(question: number, answer: unknown) {
  const last = useRef({ question, at: 0 });
  useEffect(() => {
    const isAnswered = last.current.question === question;
    last.current = { question, at: isAnswered ? 0 : Date.now() };
  }, [question, answer]);
  return (work: () => void) => () => {
    const now = Date.now();
    if (now - last.current.at < longest) return;
    last.current.at = now;
    work();
  };
}
