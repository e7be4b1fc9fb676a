/*
 * Makes loaded settings take effect: it works out the config, colours the bars, loads fonts and
 * texts, and then emits the actions that end a start. Each trigger runs apply anew, and switchMap
 * drops the actions of a run that a newer trigger has overtaken, though not what that run has
 * already set. Errors are caught inside the inner stream, so the epic goes on listening after a
 * failed start.
 */
import { catchError, defer, filter, mergeMap, of, switchMap } from 'rxjs';

import { isColorDark } from '@/common/colors';
import { isEqual } from '@/common/records';
import { getStaticData } from '@/config/build/staticConfig';
import type { ConfigRecord } from '@/config/build/types';
import { initializeAvailableFonts } from '@/config/fonts/mapping';
import { changeTranslations } from '@/config/languages/i18n';
import { StatusBarWrapper } from '@/config/statusBar';
import { StorageManager } from '@/config/storage';
import { isAndroidEdgeToEdge } from '@/config/theme/dimensions';
import { logoutSuccess } from '@/kits/session/sessionActions';
import { device } from '@/platform/device';
import { screen } from '@/platform/screen';
import type { SettingsRecord } from '@/records/settings';
import { makeAction, isAction } from '@/store/actions';
import type { Epic, StoreAccess } from '@/store/epic';
import { appInitialisationFailed } from '@/store/site/appInitialisation';
import { getCombinedConfig, getCombinedTranslations } from '@/store/site/combinedConfig';
import { configChanged } from '@/store/site/config';
import { Features, featureStatusesChanged, shouldFeatureBeEnabled } from '@/store/site/features';
import { NEW_SITE_CONFIG_KEY } from '@/store/site/sites';

/**
 * Null, broken JSON and an empty object all come out as undefined, which tells apply to combine
 * the config itself.
 */
function readNewSiteConfig(text: string | null): ConfigRecord | undefined {
  try {
    const config = JSON.parse(text ?? '{}') as ConfigRecord;
    return Object.keys(config ?? {}).length > 0 ? config : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Only for Android from API level 27 on. The buttons contrast with the bar: a dark colour gets
 * 'light' ones. Without bottomTabsBg the colour is white.
 */
function colorNavigationBar({ bottomTabsBg: color = '#fff' }: Record<string, string>) {
  if (device.os !== 'android' || device.apiLevel < 27) return;
  try {
    const buttons = isColorDark(color) ? 'light' : 'dark';
    screen.setNavigationBar({ color, buttons, bar: isAndroidEdgeToEdge ? 'navigation' : 'both' });
  } catch {
    // The bar keeps the colour that it has.
  }
}

/**
 * isFromCache matters for one thing: if a new site's config is stored, a start from the cache also
 * sends logoutSuccess, ahead of the new config.
 */
async function apply(store: StoreAccess, isFromCache: boolean) {
  const newSiteConfig = readNewSiteConfig(await StorageManager.getItem(NEW_SITE_CONFIG_KEY));
  // Read after the wait for the storage, so that changes made in the meantime are seen.
  const state = store.getState();
  // The hash is left out here and below, so that configs which differ in nothing else count as
  // equal and configChanged isn't sent.
  const { hash: _hash, ...before } = state.config;
  const settings = state.settings.settings as SettingsRecord;
  // The stored config of a new site is taken as it is; the settings are combined only with the
  // config of the store.
  const config = newSiteConfig ?? getCombinedConfig<ConfigRecord>(before, settings);
  StatusBarWrapper.setDefaultStyle(config);
  colorNavigationBar(config.styles.colors);
  // Fonts and texts load side by side, and both have to be there before the closing actions go
  // out. If one fails, the start ends as failed and none of those actions is sent.
  await Promise.all([
    initializeAvailableFonts(config),
    changeTranslations(getCombinedTranslations(getStaticData().translations, settings.languages)),
  ]);
  const statuses = Object.values(Features).map(
    feature => [feature, shouldFeatureBeEnabled(feature, state)] as const,
  );
  const { hash: _other, ...after } = config;
  // All in one turn: between the first and the last of them the app counts as not started.
  return [
    ...(newSiteConfig && isFromCache ? [logoutSuccess()] : []),
    ...(isEqual(before, after) ? [] : [configChanged(config)]),
    featureStatusesChanged(statuses),
    makeAction('APP_INITIALISATION_FINISHED', {}),
  ];
}

const triggers = new Set<string>([
  'APP_INITIALISATION_DATA_LOADED_FROM_CACHE',
  'APP_INITIALISATION_DATA_LOADED',
  'APP_INITIALISATION_DATA_SYNC_SUCCESS',
]);

/** Branding, fonts, texts and feature flags of the loaded settings take effect; with that a start ends. */
export const applyLoadedData: Epic = (actions, store) =>
  actions.pipe(
    filter(({ type }) => triggers.has(type)),
    switchMap(action =>
      defer(() => apply(store, isAction(action, 'APP_INITIALISATION_DATA_LOADED_FROM_CACHE'))).pipe(
        mergeMap(closing => closing),
        catchError((error: unknown) => of(appInitialisationFailed(error))),
      ),
    ),
  );
