import { errorTypes, type StartupErrorRecord } from '@/common/errors';
import { getLanguageLayoutManager } from '@/config/languages/LanguageLayoutManager';
import { getLanguageManager } from '@/config/languages/LanguageManager';
import { device } from '@/platform/device';
import { languages } from '@/platform/languages';
import { lifecycle } from '@/platform/lifecycle';

async function switchTo(isRTL: boolean) {
  const layout = getLanguageLayoutManager();
  if (device.os === 'android') {
    // The phone may lay out this way already, because its own language does.
    let hasChanged: boolean;
    try {
      hasChanged = languages.setDirection(isRTL);
    } catch (error) {
      const failure: StartupErrorRecord = {
        errorPlace: 'fontloading',
        errorType: errorTypes.appInternalError,
        error: error ?? {},
      };
      throw failure;
    }
    if (!hasChanged) return;
  }
  await layout.reset(isRTL);
  await lifecycle.restart();
}

/** Turns the layout to the direction of the app's language, which takes a restart, and hands the value on. */
export async function rtlLayoutCheck<T>(value: T): Promise<T> {
  const layout = getLanguageLayoutManager();
  const isRTL = layout.isLanguageRTL(await getLanguageManager().getCurrentLanguage());
  // Nothing is kept at the first start, and where a full phone had no room for it.
  const { currentIsRTL = languages.isRTL() } = await layout.getLangLayoutState();
  if (currentIsRTL !== isRTL) await switchTo(isRTL);
  return value;
}
