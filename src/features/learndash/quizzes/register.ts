/*
 * Hands the quiz screens and quiz epics to the app's registries as loaders, so that their modules
 * stay behind dynamic imports. Nothing is registered until registerQuizzes is called.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';

/**
 * The modules export their screens by name, so each loader wraps its export as `default`, the
 * shape a lazy component expects.
 */
const screens = {
  QuizSingleScreen: lazyScreen(async () => ({
    default: (await import('./screen/QuizSingleScreen')).QuizSingleScreen,
  })),
  QuizResults: lazyScreen(async () => ({ default: (await import('./results/QuizResults')).QuizResults })),
  QuizReview: lazyScreen(async () => ({ default: (await import('./answers/QuizReview')).QuizReview })),
};

export function registerQuizzes() {
  registerScreens(screens, 'learnDash');
  registerScreens({
    ProfileResults: lazyScreen(async () => ({
      default: (await import('./results/ProfileResults')).ProfileResults,
    })),
  });
  registerEpics(
    lazyEpics(() => import('./quizEpics'), {
      loadSingleQuiz: 'SINGLE_QUIZ_LOAD_REQUEST',
      startQuizEpic: 'QUIZ_START_REQUEST',
      completeQuiz: 'QUIZ_COMPLETE_REQUEST',
      saveQuiz: 'QUIZ_SAVE_REQUEST',
    }),
  );
}
