/*
 * Turns a quiz's record into one flat object with its content, settings and saved progress. The
 * nested parts are unpacked first, from the outside in, and the fields are then read from them.
 * Most missing settings become false, zero or an empty list, while plain facts such as access and
 * completion pass through as they are and may be undefined.
 */
import { fullContent } from '@/common/html';
import { fromPhp } from '@/common/records';
import { titleTrim } from '@/common/text';
import type { QuizRecord } from '@/records/learndash';

import { transformBlocks } from './blocks';
import { byRecord } from './byRecord';
import { authorOf, blocksOf } from './courseFields';

export const quizToViewModel = byRecord(
  (quiz: Partial<QuizRecord>, onClick?: ((quiz: Partial<QuizRecord>) => unknown) | null) => {
    const { title } = quiz;
    // The results of `fromPhp` are read without `?.` here and below, so this code counts on
    // getting an object even where the record lacks that part.
    const settings = fromPhp(quiz.settings);
    const saving = fromPhp(settings._quiz_saving);
    // Progress lies two levels deep: the activity holds `data`, and that holds `items`, so these
    // two lines must keep their order.
    const savedAnswers = fromPhp(fromPhp(quiz.quiz_resume_activity).data);
    const savedItems = fromPhp(savedAnswers.items);
    const limit = settings._timeLimit;
    // The title may be a string or an object with `rendered`. A time limit of 300 stays 300, but 0
    // or the text '300' becomes undefined. `titleHidden` and `autoStart` fall back to null, so an
    // option that is not set can be told from one that is off.
    return {
      id: quiz.id,
      title: titleTrim(typeof title === 'string' ? title : title?.rendered),
      timeLimit: typeof limit === 'number' && limit > 0 ? limit : undefined, // seconds
      content: fullContent(quiz.content?.rendered ?? ''),
      contentNative: transformBlocks(`quiz-single-${quiz.id}`, blocksOf(quiz.content_native)),
      author: authorOf(quiz),
      link: quiz.link,
      completed: quiz.completed,
      hasAccess: quiz.has_course_access,
      hasContentAccess: quiz.has_content_access,
      canTakeAgain: quiz.can_take_again,
      disabledAnswerMark: settings._disabledAnswerMark ?? false,
      hideAnswerMessageBox: settings._hideAnswerMessageBox ?? false,
      numberedAnswer: settings._numberedAnswer ?? false,
      showReviewQuestion: settings._showReviewQuestion ?? false,
      hideQuestionPositionOverview: settings._hideQuestionPositionOverview ?? false,
      hideQuestionNumbering: settings._hideQuestionNumbering ?? false,
      showCategory: settings._showCategory ?? false,
      showPoints: settings._showPoints ?? false,
      forcingQuestionSolve: settings._forcingQuestionSolve ?? false,
      titleHidden: settings._titleHidden ?? null,
      formActivated: settings._formActivated ?? false,
      formShowPosition: settings._formShowPosition ?? 0,
      form: quiz.form ?? false,
      quizSummaryHide: settings._quizSummaryHide ?? false,
      autoStart: settings._autostart ?? null,
      quizSaving: saving.quiz_resume ?? false,
      questionRandom: settings._questionRandom ?? false,
      quizSavingTimeout: saving.quiz_resume_cookie_send_timer ?? 0, // seconds
      quizSavedAnswers: savedAnswers,
      quizSavedQuestionRandom: savedItems.randomQuestions ?? false,
      quizSavedQuestionOrder: savedItems.randomOrder ?? [],
      // The handler gets the record as it came, not this object; without a handler the press does
      // nothing.
      onClick: () => onClick?.(quiz),
    };
  },
);

export type QuizViewModel = ReturnType<typeof quizToViewModel>;
