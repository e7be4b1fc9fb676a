/*
 * Routes errors that nobody caught to the crash reports, and offers a restart after a fatal script
 * error. Faults of screens and hooks are reported as handled errors, native ones as crashes
 * without a question. The handlers are built by small factories that take the callback, so the
 * filtering stays apart from the reporting.
 */
import { buildConfig } from '@/config/build/buildConfig';
import { getStaticData } from '@/config/build/staticConfig';
import { setHookFaultListener } from '@/hooks/faults';
import { setScreenFaultListener } from '@/navigation/ScreenBoundary';
import { crashes } from '@/platform/crashes';
import { dialogs } from '@/platform/dialogs';
import { lifecycle } from '@/platform/lifecycle';

import { reportCrash, reportError } from './crashReports';

export const jsExceptionHandler =
  (callback: (error: unknown) => void) =>
  (error: unknown, isFatal: boolean): void => {
    // Script errors that aren't fatal end here, with neither report nor question.
    if (isFatal) callback(error);
  };

export const nativeExceptionHandler =
  (callback: (error: Error) => void) =>
  (message: string): void =>
    callback(new Error(message));

/** Offers to start the app anew; one question at a time. The translation engine may be what failed. */
export function getJsExceptionAlert() {
  let isShown = false;
  const { translations } = getStaticData();
  const language = buildConfig.wp_default_language ?? 'en'; // "fr_FR" has the texts of "fr"
  const tables = [translations[language], translations[language.slice(0, 2)], translations.en_US];
  // Each key is looked up on its own: a table that lacks one text falls through to the next, and
  // the last resort is an empty text.
  const text = (key: string) =>
    tables.map(table => table?.[`fxAppBuildTime.${key}`]).find(words => words !== undefined) ?? '';
  return (_error: unknown) => {
    if (isShown) return;
    isShown = true;
    // Both buttons go through here, so that a later error can ask again even if the restart
    // doesn't come about.
    const close = (then?: () => void) => () => {
      isShown = false;
      then?.();
    };
    dialogs.alert(text('crashAlertTitle'), text('crashAlertText'), [
      { text: text('crashAlertConfirmButton'), onPress: close(() => void lifecycle.restart()) },
      { text: text('crashAlertCancelButton'), style: 'cancel', onPress: close() },
    ]);
  };
}

/** For the life of the script: a rebuild of the app changes nothing here. */
export function watchExceptions() {
  const showAlert = getJsExceptionAlert();
  setScreenFaultListener(error => reportError(error));
  setHookFaultListener(error => reportError(error));
  crashes.onNativeError(nativeExceptionHandler(error => reportCrash(error)));
  crashes.onScriptError(
    jsExceptionHandler(error => {
      // The report goes first, as the question may end in a restart.
      reportCrash(error);
      showAlert(error);
    }),
  );
}
