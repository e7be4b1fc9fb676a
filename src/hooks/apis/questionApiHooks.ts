import { hookApi, slot } from '../define';
import type { QuestionTitleProps } from '../shared/quizParts';

/** The questions of a quiz. */
export const createQuestionApiHooks = () =>
  hookApi(
    {
      HTMLQuestionTitle: slot<QuestionTitleProps>(),
      QuestionNumberComponent:
        slot<'item onPress title markItemSize itemSize isMarked markColor titleColor backgroundColor'>(),
      QuestionNumberIndicators: slot<'styles colors t'>(),
      QuestionHintComponent:
        slot<'showFooter global question htmlStylesCss htmlAdjustedCss typography t styles'>(),
      QuestionSubmitButton: slot<
        | 'styles global quiz hasAnswer hasBackButton showNoAnswerAlert isLastQuestion completing'
        | 'onQuestionOverviewSummaryPress submitQuiz onQuestionSubmitClick label submitting'
      >(),
    },
    {
      /** How wide the pictures of a question's title may be. */
      imageSize: (_isInPopup: boolean, maxWidth: number) => maxWidth,
    },
    api => ({
      setImageSizeForMaxWidth(size: typeof api.imageSize) {
        api.imageSize = size;
      },
    }),
  );
