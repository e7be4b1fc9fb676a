import { hookApi, slot } from '../define';
import { questionParts, type QuestionTitleProps } from '../shared/quizParts';

/** The answered questions of a quiz, and the pop-up that judges an answer. */
export const createQuizReviewApi = () =>
  hookApi({
    ...questionParts,
    QuestionCountComponent: slot<'hideTitle styles t labels total questionNumber'>(),
    HTMLQuestionTitle: slot<QuestionTitleProps>(),
    FreeAnswerComponent: slot<'answer correct styles icon tintColor global colors styleSheet'>(),
    QuestionEssayComponent: slot<'global styles t'>(),
    QuestionClosedComponent: slot<'global styles questionText tagsStyles'>(),
    AnswerResultMessage: slot<'hideSummaryMessage global colors answer'>(),
    AnswerResultModalMessage:
      slot<'global colors styles answerResult t showSummaryMessage correctIcon inCorrectIcon iconColor'>(),
  });
