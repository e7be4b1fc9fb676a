import { filter, hookApi, slot } from '../define';
import type { MaterialsProps, PrevNextProps, WebViewProps } from '../shared/courseParts';

/** What most parts of the screen are given; the screens of Tutor LMS leave some out. */
type Screen =
  | 'quiz global colors t navigation prevNext'
  | 'currentSwiperPosition? labels? questions? quizOrder? quizTotalCount? setHeaderHeight? renderQuizTimer?'
  | 'onQuizClick? onLessonClick? onTopicClick? courseId? nextObject? prevObject? course? nextLockedAlert?'
  | 'isResultsVisible? backToCourse? hideQuestionNumbering? hidePrevNext?';

/** The screen of a quiz. */
export const createQuizApi = () =>
  hookApi({
    QuizScreenHeader: slot<Screen | 'headerLeftStyle style'>(),
    PrevNextComponent: slot<PrevNextProps | 'headerRightAuthWrapperProps'>(),
    QuizTitleComponent: slot<Screen>(),
    QuizTimer:
      slot<'showTimer item global colors styles timerRef onTimePassed onTimeOver secondsLimit autoStart'>(),
    OfflineComponent: slot<'global t wrapperCompsStyle renderNav styles'>(),

    // Before the first question
    WebViewContentComponent: slot<WebViewProps>(),
    MaterialsComponent: slot<MaterialsProps>(),
    QuizStartButton:
      slot<'showStart global styles quiz quizStartLoading checkForm startQuiz t labels isResumeQuiz'>(),

    // Questions
    /** "webview" shows texts with gaps as web pages. */
    questionClosedRenderMode: 'htmlparser',
    wrapQuestionHtmlFilter: filter<(page: string, html: string, css: string) => string>(),
    QuestionOverviewButtons:
      slot<'style global t labels onReviewPress onSummaryPress disableSummaryButton'>(),
  });
