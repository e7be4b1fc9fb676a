/*
 * Prepares an answer with settings and passes it to the store. loadSettings fetches the settings
 * with retries and hands them to loadSettingsOnResponse. That loads fonts first, then changed
 * pictures, and only then emits the settings and what follows from them. A font failure ends the
 * stream with an error, while pictures that fail are passed over.
 */
import { concat, defer, filter, from, map, merge, type Observable, of, retry, switchMap } from 'rxjs';

import type { AxiosApi } from '@/api/AxiosApi';
import { errorTypes, type StartupErrorRecord } from '@/common/errors';
import { isEqual } from '@/common/records';
import { FontManager } from '@/config/fonts/FontManager';
import { iapEnabled, syncInAppPurchases } from '@/kits/purchases/data/purchaseSync';
import { signupFieldsFetchRequest } from '@/kits/session/sessionActions';
import type { SettingsRecord } from '@/records/settings';
import type { Dependencies, Emission, StoreAccess } from '@/store/epic';
import { settingsLoadedFromCache, settingsLoadingSuccess, withAppLanguage } from '@/store/site/settings';
import { shouldSettingsResetState } from '@/store/site/settingsChange';

import { prefetchImagesFromSettings } from './prefetch';

/** The site's own fonts; families without files come back as the system's. */
export const loadFontsDynamic = <S extends Partial<SettingsRecord>>(settings: S): Promise<S> =>
  new FontManager().loadFonts(settings).catch((error: unknown) => {
    const failure: StartupErrorRecord = {
      errorPlace: 'fontloading',
      errorType: errorTypes.dynamicFontLoadingError,
      error: error ?? {},
    };
    throw failure;
  });

const picturesOf = ({ branding }: Partial<SettingsRecord>) => {
  // A change to styles or fonts alone must not fetch the pictures again.
  const { styles: _styles, fonts: _fonts, ...pictures } = branding ?? {};
  return pictures;
};

/** Stores new settings with what belongs to them. Unchanged ones cause no work in the rest of the app. */
export function loadSettingsOnResponse(
  answer: SettingsRecord,
  api: AxiosApi,
  store: StoreAccess,
  dependencies: Dependencies,
): Observable<Emission> {
  const { settings: slice } = store.getState();
  // Taken before anything is emitted, so the checks below compare with the settings from before
  // this answer.
  const before = slice.settings;
  const prepared = defer(() => loadFontsDynamic(answer)).pipe(
    switchMap(settings =>
      isEqual(picturesOf(before), picturesOf(settings))
        ? of(settings)
        : prefetchImagesFromSettings(settings).pipe(map(() => settings)),
    ),
  );
  return prepared.pipe(
    switchMap(settings => {
      const isUnchanged = isEqual(withAppLanguage(settings, slice), before);
      // Unchanged settings pass on the stored object itself rather than the new copy.
      const news = isUnchanged
        ? settingsLoadedFromCache(before as SettingsRecord)
        : settingsLoadingSuccess(settings, shouldSettingsResetState(before, settings));
      const signUpForm = of(signupFieldsFetchRequest()).pipe(
        filter(() => settings.app_auth?.enable_signup !== true),
      );
      const purchases = iapEnabled(settings) ? [syncInAppPurchases(api, store, dependencies, false)] : [];
      // The settings action goes out before the purchase sync starts, since merge subscribes in
      // order and the first stream is synchronous.
      return merge(concat(of(news), signUpForm), ...purchases);
    }),
  );
}

/** Settings alone, for a purchase that may have opened the app. */
export function loadSettings(
  api: AxiosApi,
  store: StoreAccess,
  dependencies: Dependencies,
): Observable<Emission> {
  const appId = store.getState().config.app_id ?? '';
  // defer makes a new request for each try: three at most, each 500 ms after the last failure. The
  // retry sits above the switchMap, so a font failure isn't retried.
  return defer(() => from(api.loadSettings(appId).promise)).pipe(
    retry({ count: 2, delay: 500 }),
    switchMap(settings => loadSettingsOnResponse(settings, api, store, dependencies)),
  );
}
