import type { ReactNode, RefObject } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

import type { Id } from '@/common/records';
import type { ScreenNavigation } from '@/navigation/types';
import type {
  QuizQuestionRecord,
  QuizRecord,
  QuizUploadRecord,
  QuizVerdictRecord,
} from '@/records/learndash';
import type { IdentifiedBlock } from '@/store/viewModels/blocks';
import type { QuizViewModel } from '@/store/viewModels/quizzes';
import type { SheetHandle } from '@/ui/sheets/BottomSheet';

// Every component with properties of its own below stands in `answers/`, in a file of its name: `QuestionChoice`,
// `QuestionFreeAnswerInput`, `QuestionClosed`, `QuestionSort`, `QuestionSortMatrix`, `QuestionAssessment`,
// `QuestionEssay`; `QuestionTitle`, `QuestionHint`, `QuizForm`; `AnswersResultDialog`, `QuestionNumberList`,
// `QuestionOverviewButtons`, `QuizOverviewSummaryDialog`.

/** How the quiz goes on after an answer: "Check" lets the site judge each, "Back Button" allows to return. */
export const quizMode = {
  Normal: 'Normal',
  BackButton: 'Back Button',
  Check: 'Check',
  Single: 'Single',
} as const;

/** A question as the app draws it. */
export interface QuestionViewModel {
  quizId: Id;
  id: number;
  index: number; // counted from 1; it keys the question's state, its answer and its card
  title: string; // HTML
  titleNative: readonly IdentifiedBlock[];
  hint: string | null | undefined;
  category: string;
  questionType: QuizQuestionRecord['question_type'];
  gradedType: QuizQuestionRecord['gradedType'];
  options: NonNullable<QuizQuestionRecord['options']>;
  matrixValues: NonNullable<QuizQuestionRecord['options_1']>;
  resumeData: QuizQuestionRecord['resume_data'];
}

/** What the site takes as one entry of an answer; lists may have holes, which must stay. */
export type AnswerValue = string | number | boolean | null | undefined;

export interface PickedFile {
  uri: string;
  name?: string;
  size?: number; // bytes
  type?: string; // MIME
}

/**
 * What an input needs to draw an answer again, by the type of its question. Places count from 0, in the order of the
 * question's `options`.
 */
export interface AnswerDraft {
  input?: string | null; // free_answer, essay as text: as typed
  inputs?: readonly (string | null | undefined)[]; // cloze_answer: one for each gap, nothing where none was typed
  selectedIndexes?: readonly number[]; // single, multiple: places of the chosen options, the latest first
  order?: readonly number[]; // sort_answer: the options' places in the member's order
  answerIndexes?: Readonly<Record<number, number>>; // matrix_sort_answer: row to the place in `matrixValues`
  selectedItems?: Readonly<Record<number, readonly number[]>>; // assessment_answer: scale to its one chosen point
  uploadResult?: QuizUploadRecord | null; // essay as file
  selectedDocument?: PickedFile | null; // essay as file
  isUploading?: boolean; // essay as file
  uploadError?: string; // essay as file: why it didn't get through
}

/**
 * The member's answer to one question. Each write replaces the whole record.
 *
 * | type               | `apiAnswer`                                                                 |
 * | ------------------ | --------------------------------------------------------------------------- |
 * | free_answer, essay | the text, or the link of the uploaded file                                  |
 * | cloze_answer       | each gap's text; nothing where none was typed                               |
 * | single             | the chosen option's `value`                                                 |
 * | multiple           | by each option's `pos`: whether it is chosen                                |
 * | sort_answer        | the options' `value`s in the member's order                                 |
 * | matrix_sort_answer | by row: the `value` dropped there; holes for the others                     |
 * | assessment_answer  | by scale: the chosen point counted from 1; null until one is chosen         |
 */
export interface QuestionState {
  apiAnswer: readonly AnswerValue[];
  questionCompleted: boolean; // the member answered it
  questionSkiped?: boolean; // passed over where answers are checked
  questionInternalState: AnswerDraft;
  answerResult?: QuizVerdictRecord; // the site's verdict
  marked?: boolean; // to be looked at again
}

/** What every answer input gets. Look, texts and settings each takes from the app's own hooks. */
export interface AnswerInputProps {
  object: QuestionViewModel;
  questionState: QuestionState | undefined;
  updateQuestionState(state: QuestionState): void;
  sendFile(question: QuestionViewModel, file: PickedFile): void; // its link becomes the answer
  showQuestionNumbers: boolean; // number the options
  isLockedQuestion: boolean; // the screen already keeps touches away
  childrenHash: string; // changes when the input has to draw again
  style?: StyleProp<ViewStyle>;
  slideHorizontalPadding: ViewStyle; // the card's side spacing
  textStyle: TextStyle;
  navigation: ScreenNavigation;
}

/** `multiple`: several options may be chosen. */
export interface ChoiceInputProps extends AnswerInputProps {
  multiple: boolean;
}

/** `textInputStyle` lets the field of an essay fill its card. */
export interface TextInputProps extends AnswerInputProps {
  textInputStyle?: ViewStyle;
}

/** Inputs that scroll by themselves draw the question's head and foot too. */
export interface DraggedInputProps extends AnswerInputProps {
  renderHeader(): ReactNode;
  renderFooter(): ReactNode;
}

export interface QuestionTitleProps {
  title: string;
  titleNative: readonly IdentifiedBlock[];
  shouldRenderBlocks: boolean;
  isPopup?: boolean;
  hookApi: 'questionApiHooks' | 'quizReviewApi';
  navigation: ScreenNavigation;
}

export interface QuestionHintProps {
  question: QuestionViewModel;
}

/** By the field's id. Nothing stands for a required field without a value. */
export type QuizFormValues = Readonly<
  Record<string, string | boolean | { day: string; month: string; year: string } | undefined>
>;

export interface QuizFormProps {
  quiz: QuizViewModel;
  useNumberForCheckbox?: boolean;
  written?: QuizFormValues; // in an earlier visit
  onFormChange(values: QuizFormValues): void; // when it is first drawn, and after every change
  invalidFields: readonly string[]; // ids
  invalidEmails: readonly string[]; // ids
}

/** The sheet with the site's verdict on an answer. `onDismissed` comes only after its own button. */
export interface AnswersResultDialogProps {
  popUpRef: RefObject<SheetHandle | null>;
  answerResult: QuizVerdictRecord | null;
  question: QuizQuestionRecord | undefined;
  quiz: QuizRecord;
  quizId: Id;
  hideAnswerMessageBox: boolean;
  onDismissed(): void;
  navigation: ScreenNavigation;
}

/** Positions count from 0. */
export interface QuestionNumberListProps {
  quizId: Id;
  items: readonly QuizQuestionRecord[];
  activeIndex: number;
  isMarked(question: QuizQuestionRecord, position: number): boolean;
  getItemTitle(question: QuizQuestionRecord, position: number): string;
  onPress(question: QuizQuestionRecord, position: number): void;
}

export interface QuestionOverviewButtonsProps {
  onReviewPress(): void;
  onSummaryPress(): void;
  reviewQuestionLabel: string;
  summaryQuestionLabel: string;
  disableSummaryButton: boolean;
  style?: StyleProp<ViewStyle>;
}

export interface QuizOverviewSummaryDialogProps {
  popUpRef: RefObject<SheetHandle | null>;
  answeredCount: number;
  needsReviewCount: number;
  totalQuestionCount: number;
  buttonText?: string;
  onButtonPress?(): void;
}
