/*
 * Holds the settings record that the site delivers and the selectors that read it. A successful
 * load replaces the record whole, apart from the language, which `withAppLanguage` carries over; a
 * failed one keeps the old record and stores a code. The record is empty before the first load, so
 * the selectors read its levels optionally and give undefined or a default. Some also consult
 * `config` or `featureStatuses`, to tell a test site or whether purchases are on.
 */
import { createSelector } from 'reselect';

import { isEnabledForPlatform, isTestApp } from '@/config/build/predicates';
import type { ConfigRecord } from '@/config/build/types';
import { getExternalCodeSetup } from '@/hooks/registry';
import { device } from '@/platform/device';
import type { PageRecord } from '@/records/blog';
import type { SettingsRecord } from '@/records/settings';

import { type AnyAction, isAction, makeAction } from '../actions';
import type { RootState } from '../state';
import { Features, isFeatureEnabled } from './features';

/** The site's app settings, as last delivered. */
export interface SettingsState {
  settings: Partial<SettingsRecord>;
  loading: 'idle' | 'loading';
  errorCode: string | null;
  restoredState: boolean; // from storage, until fresh ones have come
  termsOfService: PageRecord | null;
  privacyPolicy: PageRecord | null;
}

declare module '../state' {
  interface RootState {
    settings: SettingsState;
  }
}

type Nothing = Record<never, never>;

declare module '../actions' {
  interface ActionPayloads {
    SETTINGS_REQUEST: Nothing;
    SETTINGS_LOADING: Nothing;
    SETTINGS_LOADING_SUCCESS: { settings: SettingsRecord; shouldResetState?: boolean };
    SETTINGS_LOADED_FROM_CACHE: { settings: SettingsRecord };
    SETTINGS_LOADING_ERROR: { errorCode: string };
    FENWIX_SETTINGS_REQUEST: Nothing;
    FENWIX_SETTINGS_LOADING: Nothing;
    FENWIX_SETTINGS_LOADING_SUCCESS: { settings: unknown };
    FENWIX_SETTINGS_LOADING_ERROR: object;
    TERMS_OF_SERVICE_FETCH_SUCCESS: { data: PageRecord };
    TERMS_OF_SERVICE_FETCH_FAILURE: { errorMessage: string };
    PRIVACY_POLICY_FETCH_SUCCESS: { data: PageRecord };
    PRIVACY_POLICY_FETCH_FAILURE: { errorMessage: string };
    VALIDATE_TOKEN_LOADING: Nothing;
    VALIDATE_TOKEN_SUCCESS: { response?: { access_token: string; refresh_token: string } };
    SET_APP_LANGUAGE: { language: string; forceReload?: boolean };
  }
}

export const settingsRequested = () => makeAction('SETTINGS_REQUEST', {});
export const settingsLoading = () => makeAction('SETTINGS_LOADING', {});
export const settingsLoadingSuccess = (settings: SettingsRecord, shouldResetState?: boolean) =>
  makeAction('SETTINGS_LOADING_SUCCESS', { settings, shouldResetState });
export const settingsLoadedFromCache = (settings: SettingsRecord) =>
  makeAction('SETTINGS_LOADED_FROM_CACHE', { settings });
export const settingsLoadingFailure = (errorCode = 'default') =>
  makeAction('SETTINGS_LOADING_ERROR', { errorCode });
// Kept for customers' code, which loads the community plugin's own settings with them.
export const fenwixSettingsRequested = () => makeAction('FENWIX_SETTINGS_REQUEST', {});
export const fenwixSettingsLoading = () => makeAction('FENWIX_SETTINGS_LOADING', {});
export const fenwixSettingsSuccess = (settings: unknown) =>
  makeAction('FENWIX_SETTINGS_LOADING_SUCCESS', { settings });
export const fenwixSettingsFailure = (fields: object) => makeAction('FENWIX_SETTINGS_LOADING_ERROR', fields);
export const termsOfServiceFetchSuccess = (data: PageRecord) =>
  makeAction('TERMS_OF_SERVICE_FETCH_SUCCESS', { data });
export const termsOfServiceFetchFailure = (errorMessage: string) =>
  makeAction('TERMS_OF_SERVICE_FETCH_FAILURE', { errorMessage });
export const privacyPolicyFetchSuccess = (data: PageRecord) =>
  makeAction('PRIVACY_POLICY_FETCH_SUCCESS', { data });
export const privacyPolicyFetchFailure = (errorMessage: string) =>
  makeAction('PRIVACY_POLICY_FETCH_FAILURE', { errorMessage });
export const validateTokenLoading = () => makeAction('VALIDATE_TOKEN_LOADING', {});
export const validateTokenSuccess = (response?: { access_token: string; refresh_token: string }) =>
  makeAction('VALIDATE_TOKEN_SUCCESS', { response });
/** `forceReload` runs the initialisation again, for the texts and menu of the new language. */
export const setAppLanguage = (language: string, forceReload?: boolean) =>
  makeAction('SET_APP_LANGUAGE', { language, forceReload });

const initialState: SettingsState = {
  settings: {},
  loading: 'idle',
  errorCode: null,
  restoredState: false,
  termsOfService: null,
  privacyPolicy: null,
};

/** The language that the member has chosen outlives every reload of the site's settings. */
export function withAppLanguage(settings: SettingsRecord, state: SettingsState): SettingsRecord {
  // The state must be the one from before the new record goes in. With 'de' there and 'en' in the
  // delivered record, the result has 'de' and keeps the other delivered `config` fields. A
  // language that came with an earlier delivery is carried over in the same way. With none in the
  // state, the delivered record is returned as it is.
  const language = state.settings.config?.language;
  return language ? { ...settings, config: { ...settings.config, language } } : settings;
}

export function settings(state: SettingsState = initialState, action: AnyAction): SettingsState {
  if (isAction(action, 'SETTINGS_LOADING_SUCCESS'))
    return {
      ...state,
      settings: withAppLanguage(action.settings, state),
      loading: 'idle',
      restoredState: false,
    };
  // The record in hand stays, so selectors go on answering from the last settings after a failed
  // load.
  if (isAction(action, 'SETTINGS_LOADING_ERROR'))
    return { ...state, loading: 'idle', errorCode: action.errorCode };
  if (isAction(action, 'SET_APP_LANGUAGE'))
    return { ...state, settings: { ...state.settings, config: { language: action.language } } };
  if (isAction(action, 'TERMS_OF_SERVICE_FETCH_SUCCESS')) return { ...state, termsOfService: action.data };
  if (isAction(action, 'PRIVACY_POLICY_FETCH_SUCCESS')) return { ...state, privacyPolicy: action.data };
  if (isAction(action, 'SETTINGS_LOADING')) return { ...state, loading: 'loading' };
  // Only the loading flag is touched. The action's record isn't stored here; the `config` reducer
  // takes the platform settings from the same action. `restoredState` therefore stays as it was.
  if (isAction(action, 'SETTINGS_LOADED_FROM_CACHE')) {
    // they have come, and nothing has changed
    return state.loading === 'idle' ? state : { ...state, loading: 'idle' };
  }
  // A failed fetch drops the page held before, so null means that there is none to show.
  if (isAction(action, 'TERMS_OF_SERVICE_FETCH_FAILURE')) return { ...state, termsOfService: null };
  if (isAction(action, 'PRIVACY_POLICY_FETCH_FAILURE')) return { ...state, privacyPolicy: null };
  // This also forgets the chosen language, since `withAppLanguage` then finds none in the state.
  // `INSECURE_CHANGE_URL` isn't matched here, so that change of address keeps the settings.
  if (isAction(action, 'CHANGE_URL')) return initialState;
  return state;
}

export const persistorTransform = {
  // The loading flag, the error code and both pages are left out, so a load that was cut short
  // can't come back as 'loading'.
  beforeWrite: (state: SettingsState) => ({ settings: state.settings }),
  afterRead: (stored: Pick<SettingsState, 'settings'>): SettingsState => ({
    ...initialState,
    settings: stored.settings,
    restoredState: true,
  }),
};

/** When the site sells before letting somebody in. */
export const REGISTER_FLOW = {
  DURING: 'on_registration',
  BEFORE: 'before_registration',
  AFTER: 'after_registration',
} as const;

const record = (state: RootState) => state.settings.settings;
/**
 * Menu options are kept apart for each operating system. Undefined when the site has none for this
 * one, so callers must read them optionally.
 */
const menuOptions = (state: RootState) => record(state).app_menu?.[device.os];

/**
 * One shared object, because a literal in `getIapSettings` would be a new reference at each call
 * and look like a change to anything that compares by identity.
 */
const noPurchases: NonNullable<SettingsRecord['iap']> = {};
export const getIapSettings = (state: RootState) => record(state).iap ?? noPurchases;
/**
 * Both values must be given outright. With `lock_app` true and `has_access` missing, the app stays
 * open.
 */
export const shouldLockApp = (state: RootState) => {
  const { lock_app: isLocked, has_access: hasAccess } = getIapSettings(state);
  return isLocked === true && hasAccess === false;
};
export const shouldPurchaseBeforeRegister = (state: RootState) =>
  getIapSettings(state).purchase_before_register === true;
/** Where nothing is sold on this phone, accounts are made without it. */
export const whenToBuyOnRegister = (state: RootState) => {
  const { registration_products_available: hasProducts, register_show_products: flow } =
    getIapSettings(state);
  // With products available and the flow 'before_registration', but purchases switched off, the
  // answer is undefined and not the flow.
  return hasProducts && isFeatureEnabled(state)(Features.IN_APP_PURCHASES) ? flow : undefined;
};

/**
 * Takes what stands between `://` and the next slash, question mark, hash or colon, in lower case,
 * so that port, path and letter case don't count in a comparison. Text without a scheme is
 * returned unchanged, and so is null.
 */
const hostOf = (address: string | null | undefined) =>
  /^[a-z][\w+.-]*:\/\/([^/?#:]+)/i.exec(address ?? '')?.[1]?.toLowerCase() ?? address;

type ConnectedSites = NonNullable<SettingsRecord['connected_sites']>;
/**
 * Shared for the same reason as `noPurchases`: the selector gives one reference for as long as
 * there are no sites.
 */
const noSites: ConnectedSites = [];
/** Copies of the site between which a test build can move. */
export const getConnectedSites = (state: RootState): ConnectedSites => {
  const sites = record(state).connected_sites;
  return Array.isArray(sites) ? sites : noSites; // PHP writes an empty list as a record now and then
};

/**
 * The first connected site with the current host decides, and later ones with the same host aren't
 * consulted. A host that isn't in the list is not secondary.
 */
export function isSecondarySite(state: RootState): boolean {
  const host = hostOf(state.config.server_url);
  return getConnectedSites(state).find(site => hostOf(site.url) === host)?.type === 'secondary';
}
/**
 * A dev build is in test mode on whatever site; other builds are only on a secondary one.
 */
export const iapTestModeEnabled = (state: RootState) =>
  state.config.app_type === 'dev' || isSecondarySite(state);

/**
 * `afterRead` copies the stored settings even when they are undefined, hence the fallback to an
 * empty record.
 */
export const hasValidData = (slice: SettingsState): boolean => Object.keys(slice.settings ?? {}).length > 0;

export const isSignUpEnabled = (state: RootState) => record(state).app_auth?.enable_signup;
export const getLoginMethod = (state: RootState) => record(state).app_auth?.signup_form ?? '';
/**
 * The customer's value wins even when it is false, because `??` passes over only null and
 * undefined. Without one, two things are needed: the site's switch and the 'fenwix_registration'
 * form. With the switch on and another form, the answer is false.
 */
export function isCodeVerificationEnabled(state: RootState): boolean {
  const fromCustomer = getExternalCodeSetup().configApi.codeVerificationEnabled;
  const { enable_inapp_account_verification: isEnabled, signup_form: form } = record(state).app_auth ?? {};
  return fromCustomer ?? (Boolean(isEnabled) && form === 'fenwix_registration');
}

/** Builds older than the oldest one that the site still serves. Both are build numbers. */
export function shouldEnforceVersionControl(slices: {
  config: Pick<ConfigRecord, 'app_version_number'>;
  settings: SettingsState;
}): boolean {
  // Comes before the comparison, so a test app is let in however old its build.
  if (isTestApp()) return false;
  const minimum = slices.settings.settings.min_supported_version?.[device.os];
  // Parsing makes '99' and '100' compare as numbers: build 99 is too old for a minimum of 100,
  // though as text it would come after it. Build 100 itself passes. A missing minimum becomes NaN,
  // and comparing with NaN gives false, so no limit applies.
  return parseInt(String(slices.config.app_version_number), 10) < parseInt(String(minimum), 10);
}

export const isRTLEnabled = (state: RootState) => Boolean(record(state).rtl_enabled);
/**
 * Reads the field that `SET_APP_LANGUAGE` writes. The selectors below read `app_languages_config`,
 * which that action leaves alone.
 */
export const getAppLanguage = (state: RootState) => record(state).config?.language;
export const getAppLanguagesConfig = (state: RootState) => record(state).app_languages_config;
export const getActiveLanguages = (state: RootState) => getAppLanguagesConfig(state)?.app_active_languages;
export const getRequestedLanguage = (state: RootState) => getAppLanguagesConfig(state)?.requested_language;
export const getFallbackToEnglish = (state: RootState) => getAppLanguagesConfig(state)?.fallback_to_english;
export const getIsSupportedLanguage = (state: RootState) =>
  getAppLanguagesConfig(state)?.is_supported_language;
export const getLanguagesStrings = (state: RootState) => getAppLanguagesConfig(state)?.languages_strings;

export const canAccessApp = (state: RootState) => record(state).access_controls?.app?.can_access === true;
/**
 * `canAccessApp` is false when the site sends no access controls at all, so their absence is
 * tested first; otherwise such a site would lose its tab bar. Where controls exist, a member
 * without access gets false whatever the menu option says.
 */
export const showTabBarOnAllScreens = (state: RootState): boolean =>
  Boolean(menuOptions(state)?.show_tabbar_on_all_screens) &&
  (!record(state).access_controls || canAccessApp(state));
export const showShareThoughts = (state: RootState) => menuOptions(state)?.post_input_field;
export const showFloatingPostButton = (state: RootState) => menuOptions(state)?.floating_post_button;
export const hideScrollHeader = (state: RootState) => menuOptions(state)?.title_position === 'hidden';
export const floatingButtonPosition = (state: RootState) => menuOptions(state)?.floating_button_position;
export const showMoreScreenInHeader = (state: RootState) =>
  menuOptions(state)?.more_menu_position === 'headerbar';

export const isBugReportingEnabled = (state: RootState) => record(state).bugs_email?.enabled;
export const isFeedbackEnabled = (state: RootState) => record(state).support_email?.enabled;
export const getLinkHandlingSetting = (state: RootState) => record(state).compatibility?.open_link_in;
/**
 * The text is that of `LinkHandlingOptions.askMember`; the two have to change together.
 */
export const isLinkHandlingSettingEnabled = (state: RootState) =>
  getLinkHandlingSetting(state) === 'ask_member';
export const isBlogPostsBookmarkEnabled = (state: RootState) => record(state).bookmark?.posts;
export const getAppSharing = (state: RootState) => record(state).app_sharing;

/**
 * Makes a selector for one feature key. It reads the settings record and not `featureStatuses`, so
 * its answer follows a new record at once, without a dispatch of flags.
 */
const isOn = (key: string) => (state: RootState) =>
  isEnabledForPlatform((record(state).features as Record<string, object> | undefined)?.[key]);
export const isBlogPostsShareEnabled = isOn('post_sharing');
export const isBlogRelatedPostsEnabled = isOn('related_post');

/**
 * Maps the places in the app to the words used in the settings. `profile` and `forum` share 'top',
 * so their flags are equal.
 */
const placements = { activity: 'activity', membersList: 'listing', profile: 'top', forum: 'top' } as const;
type BadgePlacement = { showPoints?: boolean; showRanks?: boolean; showAchievements?: boolean };
type BadgePlacements = Record<keyof typeof placements, BadgePlacement>;

/** Where points, ranks and achievements show beside a member's name. */
export const getGamipressBadgesSettings = createSelector(
  [
    (state: RootState) => isFeatureEnabled(state)(Features.GAMIPRESS),
    (state: RootState) => record(state).badges,
  ],
  (isOn, badges): BadgePlacements => {
    const { points_placement, ranks_placement, achievements_placement } = badges ?? {};
    const at = (place: string): BadgePlacement => ({
      showPoints: points_placement?.includes(place) ?? false,
      showRanks: ranks_placement?.includes(place) ?? false,
      showAchievements: achievements_placement?.includes(place) ?? false,
    });
    // `isOn` is here the selector's first result, not the function above. With it false, each
    // place gets an empty record and its flags read as undefined. With it true and
    // `points_placement` holding just 'listing', `showPoints` is true for `membersList` and false
    // for the other places.
    const entries = Object.entries(placements).map(([name, place]) => [name, isOn ? at(place) : {}]);
    return Object.fromEntries(entries) as BadgePlacements;
  },
);
