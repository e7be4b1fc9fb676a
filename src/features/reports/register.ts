/*
 * Ties the reports into the app when register() is called; importing the module registers nothing.
 * The screens, the reducer and the feedback epic sit behind dynamic imports, while the analytics
 * code is imported at once.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { onRouteChange } from '@/navigation/routeChanges';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

import { firebaseAnalyticsEpics } from './analytics/analyticsEpics';
import { onNavigationStateChange } from './analytics/onNavigationStateChange';

const screens = {
  SendFeedbackScreen: lazyScreen(async () => ({
    default: (await import('./feedback/AppFeedback')).SendFeedbackScreen,
  })),
  ReportBugScreen: lazyScreen(async () => ({
    default: (await import('./feedback/AppFeedback')).ReportBugScreen,
  })),
};

export function register() {
  registerScreens(screens);
  registerLateReducers(() => import('./lateSlices'));
  // Lists answer from the first screen on: loading these later would lose events or slow that screen down.
  registerEpics(firebaseAnalyticsEpics);
  onRouteChange(onNavigationStateChange);
  // The action type is written out here so that it is known before the epic's module loads. The
  // key has to match the name of that module's export.
  registerEpics(
    lazyEpics(() => import('./feedback/feedbackEpics'), { sendAppFeedback: 'APP_FEEDBACK_REQUEST' }),
  );
}
