import { hookApi, slot } from '../define';

type Result = 'result quizVM global colors t';

/** The details of a quiz's result. */
export const createQuizDetailApi = () =>
  hookApi({
    ResultIconComponent: slot<Result>(),
    ResultMessage: slot<Result | 'onLinkPress'>(),
    ResultPointsComponent: slot<Result>(),
    DetailCategoryTitle: slot<Result>(),
    CategoryScoreComponent: slot<Result>(),
    RecapMessage: slot<Result>(),
    ReviewQuizButton: slot<Result | 'bottomSafeArea onReviewClick labels'>(),
  });
