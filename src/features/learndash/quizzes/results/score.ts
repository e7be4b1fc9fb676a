/*
 * Turns the raw quiz settings and result into what the results screen shows: flags with defaults,
 * answer counts, percentages and the arc's colour. The functions are pure. countAnswers comes
 * first, and its counts feed percentOf for the ring and percentTexts for the digits.
 */
import { fromPhp } from '@/common/records';
import { percentText } from '@/config/languages/wording';
import { quizResultColors } from '@/config/theme/fixedColors';
import type { QuizResultRecord, QuizSettingsRecord } from '@/records/learndash';

/** Which parts of the result the site wants to be seen. */
export function quizResultToViewModel(given: QuizSettingsRecord | undefined) {
  // Missing settings hide nothing and switch on no extras; the toplist limit falls back to 1.
  const settings = fromPhp(given);
  const toplistData = fromPhp(settings._toplistData);
  return {
    hideResultPoints: settings._hideResultPoints ?? false,
    showAverageResult: settings._showAverageResult ?? false,
    hideResultCorrectQuestion: settings._hideResultCorrectQuestion ?? false,
    hideResultQuizTime: settings._hideResultQuizTime ?? false,
    btnRestartQuizHidden: settings._btnRestartQuizHidden ?? false,
    toplistActivated: settings._toplistActivated ?? false,
    toplistData: {
      toplistDataShowLimit: Number(toplistData.toplistDataShowLimit ?? 1),
      toplistDataShowIn: toplistData.toplistDataShowIn ?? false,
    },
    showCategoryScore: settings._showCategoryScore ?? false,
    resultGradeEnabled: settings._resultGradeEnabled ?? false,
    resultText: settings._resultText ?? [],
  };
}

export type QuizResultViewModel = ReturnType<typeof quizResultToViewModel>;

/**
 * Object.values reads lists and records alike. A result without answers gives 0 of 0, which the
 * percentage functions catch before dividing.
 */
export function countAnswers({ answers }: Pick<QuizResultRecord, 'answers'>) {
  const verdicts = Object.values(answers ?? {});
  return { correct: verdicts.filter(({ isCorrect }) => isCorrect).length, total: verdicts.length };
}

type Counts = ReturnType<typeof countAnswers>;

/** Multiplied first: 57 of 100 is exactly 57. */
export const percentOf = ({ correct, total }: Counts): number => (total === 0 ? 0 : (correct * 100) / total);

/** Cut after two digits, not rounded; "66" and ".66" for two of three. */
export function percentTexts({ correct, total }: Counts): [whole: string, fraction: string] {
  // Works in whole hundredths of a percent. Two of 33 give 606, so "6" and ".06"; without the
  // padding it would read ".6". One of two gives 5000, whose zeros are stripped, leaving "50" and
  // an empty fraction.
  const hundredths = total === 0 ? 0 : Math.floor((correct * 10_000) / total);
  const fraction = String(hundredths % 100)
    .padStart(2, '0')
    .replace(/0+$/, '');
  return [String(Math.floor(hundredths / 100)), fraction && `.${fraction}`];
}

export const toOneDigit = (value: number | undefined): string =>
  percentText(Math.round((value ?? 0) * 10) / 10);

/**
 * A set is_pass decides by itself. Otherwise the share has to reach the mark, equality included,
 * and a missing mark counts as not passed.
 */
export const arcColorOf = (
  { is_pass: isPassed, passing_percentage: mark }: Pick<QuizResultRecord, 'is_pass' | 'passing_percentage'>,
  progress: number,
): string =>
  isPassed || (mark !== undefined && progress >= mark) ? quizResultColors.passed : quizResultColors.failed;
