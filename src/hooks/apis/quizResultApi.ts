import { hookApi, slot } from '../define';

/** The result of a quiz. */
export const createQuizResultApi = () =>
  hookApi({
    CircleProgressResult: slot<'unfilledColor size width progress progressColor children'>(),
    /** The text inside the circle. */
    ArcContent: slot<'config t result quizVM size progress arcColor'>(),
    ResultCorrectCount: slot<'quizVM global labels correctAnswers result t'>(),
    AverageResult: slot<'quizVM global colors styles progressColor t result'>(),
    ResultQuizTime: slot<'quizVM global colors t result'>(),
    RestartQuizButton: slot<'quizVM styles global colors onAgainClick t'>(),
    ViewDetailsQuizButton: slot<'global colors styles t onDetailsClick'>(),
    ViewCertificateButton:
      slot<'result styles t setIsDownloadingState setIsNotDownloadingState downloading token'>(),
    QuizCompleteButton: slot<'showContinue global colors onCompleteButtonClick t'>(),
  });
