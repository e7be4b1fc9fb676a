/*
 * Prepares question records for drawing: one part reduces HTML to plain words, the other maps a
 * record and its quiz's id to the view model that answer inputs take.
 */
import type { Id } from '@/common/records';
import { decodeHtmlEntities, stripHTMLTags, titleTrim } from '@/common/text';
import type { QuizQuestionRecord } from '@/records/learndash';
import { transformBlocks } from '@/store/viewModels/blocks';
import { byRecord } from '@/store/viewModels/byRecord';

import type { QuestionViewModel } from './types';

/** A question's words, for screen readers. */
export const spokenHtml = (html: string): string => decodeHtmlEntities(stripHTMLTags(html)).trim();

/**
 * Lists that a record lacks become empty ones. A missing index becomes 0, which belongs to no
 * question, as attemptToSave counts from 1.
 */
export const questionToViewModel = byRecord(
  (question: QuizQuestionRecord, quizId: Id): QuestionViewModel => ({
    quizId,
    id: question.id,
    index: question.index || 0,
    title: titleTrim(question.title?.rendered),
    titleNative: transformBlocks(`quiz-question-${question.id}`, question.title_native ?? []),
    hint: question.hint,
    category: question.category || '',
    questionType: question.question_type,
    gradedType: question.gradedType,
    options: question.options ?? [],
    matrixValues: question.options_1 ?? [],
    resumeData: question.resume_data,
  }),
);
