import type { Slot } from '../define';

/** Parts of a question that the quiz and its review have alike. */
interface QuestionParts {
  RadioIcon: Slot<'multiselect selected color checkedIcon uncheckedIcon styles isWrong isRight multipleChoiceIcon radio'>;
  RadioDescription: Slot<'index color styles baseFontStyle description renderers'>;
  QuestionSortItemComponent: Slot<'colors navigation Component styles data icon active'>;
  QuestionAssessmentHTML: Slot<'item index styles global tagsStyles'>;
}

export const questionParts: QuestionParts = {
  RadioIcon: null,
  RadioDescription: null,
  QuestionSortItemComponent: null,
  QuestionAssessmentHTML: null,
};

export type QuestionTitleProps =
  'tagsStyles baseFontStyle html imageMaxWidth onLinkPress classesStyles colors navigation';
