/*
 * Registers the surveys feature with the app while leaving its screen, reducer and epics behind
 * dynamic imports.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

/**
 * The screen is a named export, so it is handed over as the default one.
 */
const screens = {
  SurveyScreen: lazyScreen(async () => ({ default: (await import('./SurveyScreen')).SurveyScreen })),
};

export function register() {
  registerScreens(screens);
  registerLateReducers(() => import('./lateSlices'));
  // Each key names an export of surveyEpics and each value the action that triggers it; keep both
  // in step with that module.
  registerEpics(
    lazyEpics(() => import('./surveyEpics'), {
      surveyFormDataRequest: 'SURVEY_DATA_REQUEST',
      surveyEntriesRequest: 'SURVEY_ENTRY_REQUEST',
      surveyResultsRequest: 'SURVEY_RESULT_REQUEST',
    }),
  );
}
