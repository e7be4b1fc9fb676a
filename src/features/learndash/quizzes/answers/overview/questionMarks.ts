import { fromPhp, type Id } from '@/common/records';
import type { TextKey } from '@/common/text';
import type { ThemeColors } from '@/config/theme/globalStyle';
import type { QuizReviewEntry } from '@/records/learndash';
import type { RootState } from '@/store/state';

import type { QuestionState } from '../../types';

/** What the overview knows of a question. */
export interface QuestionMark {
  answered: boolean; // and judged
  skiped: boolean;
  isCorrect: boolean;
  isCorrectFromApi: boolean; // judged in an earlier visit
  isInCorrectFromApi: boolean;
}

export const markOf = (
  state: QuestionState | undefined,
  saved: QuizReviewEntry | null | undefined,
): QuestionMark => ({
  answered: state?.answerResult !== undefined,
  skiped: state?.questionSkiped ?? false,
  isCorrect: state?.answerResult?.isCorrect === true,
  isCorrectFromApi: Boolean(saved?.correct),
  isInCorrectFromApi: Boolean(saved?.incorrect),
});

/** The answers of the attempt under way, and the marks saved with the quiz. */
export const selectAnswers = (state: RootState, quizId: Id) =>
  state.singleQuizQuestions?.questionsState.get(String(quizId));

export function selectReviewBox(state: RootState, quizId: Id) {
  const saved = fromPhp(state.singleQuiz?.cache.get(String(quizId))?.quiz_resume_activity);
  return fromPhp(fromPhp(saved.data).main).reviewBox;
}

type Colors = Pick<
  ThemeColors,
  | 'currentLabel'
  | 'reviewLabel'
  | 'correctLabel'
  | 'incorrectLabel'
  | 'secondaryButtonBg'
  | 'secondaryButtonColor'
  | 'primaryButtonColor'
>;

export function getBackgroundColor(mark: QuestionMark, isActive: boolean, isMarked: boolean, colors: Colors) {
  if (isActive) return colors.currentLabel;
  if (isMarked && !mark.answered) return colors.secondaryButtonBg;
  if (mark.answered) return mark.isCorrect ? colors.correctLabel : colors.incorrectLabel;
  if (mark.skiped) return colors.reviewLabel;
  if (mark.isCorrectFromApi) return colors.correctLabel;
  return mark.isInCorrectFromApi ? colors.incorrectLabel : colors.secondaryButtonBg;
}

/** What the colours above tell, as keys of texts. */
export function getMarkLabels(mark: QuestionMark, isActive: boolean, isMarked: boolean): TextKey[] {
  const isRight = mark.answered ? mark.isCorrect : mark.isCorrectFromApi;
  const isWrong = mark.answered ? !mark.isCorrect : mark.isInCorrectFromApi;
  return [
    isActive && 'quiz:currentLabel',
    (isMarked || mark.skiped) && !mark.answered && 'quiz:reviewLabel',
    isRight && 'quiz:correctLabel',
    isWrong && !isRight && 'quiz:incorrectLabel',
  ].filter((label): label is TextKey => typeof label === 'string');
}

/** Readable on any of the colours above. */
export const getTextColorColor = (...look: Parameters<typeof getBackgroundColor>) =>
  getBackgroundColor(...look) === look[3].secondaryButtonBg
    ? look[3].secondaryButtonColor
    : look[3].primaryButtonColor;

/** Brings the circle of the current question to the middle of the list. */
export const calculateStartOffset = (itemSize: number, activeIndex: number, width: number): number =>
  Math.max(0, itemSize * activeIndex - (width - itemSize) / 2);
