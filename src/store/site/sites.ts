import type { ConfigRecord } from '@/config/build/types';
import { getExternalCodeSetup } from '@/hooks/registry';
import type { SiteRecord } from '@/records/settings';

import { type AnyAction, isAction, makeAction } from '../actions';
import { isAnotherPerson } from '../people';
import type { RootState } from '../state';
import { Features, isFeatureEnabled } from './features';

/** The sites of a network, and the one that the app runs on. */
export interface SitesState {
  sitesLoading: boolean;
  sitesLoadingErrorCode: string | null;
  sites: readonly SiteRecord[] | null;
  selectedSite: SiteRecord | null; // given with the store, never set by an action
  restoredState: boolean;
  newSiteConfig?: { loading?: boolean; config?: ConfigRecord; error?: unknown }; // of a change of server
}

declare module '../state' {
  interface RootState {
    sites: SitesState;
  }
}

type Nothing = Record<never, never>;

declare module '../actions' {
  interface ActionPayloads {
    FETCH_SITES: Nothing;
    SITES_LOADING: Nothing;
    SITES_LOADING_SUCCESS: { sites: readonly SiteRecord[]; setToCache: boolean };
    SITES_LOADING_FAILURE: { errorMessage: string };
    SITES_WILL_CHANGE: { nextSite: SiteRecord | null };
    SITE_UPDATE: { item: Partial<SiteRecord> & Pick<SiteRecord, 'blog_id'> };
    CHANGE_SITE_REQUESTED: { serverUrl?: string };
    CHANGE_SITE_LOADING: Nothing;
    CHANGE_SITE_SAVE_CONFIG: { newSiteConfig: ConfigRecord };
    CHANGE_SITE_FAILED: { error: unknown };
    CHANGE_SITE_RESET: Nothing;
  }
}

export const fetchSites = () => makeAction('FETCH_SITES', {});
export const sitesLoading = () => makeAction('SITES_LOADING', {});
export const sitesLoadingSuccess = (sites: readonly SiteRecord[], setToCache = false) =>
  makeAction('SITES_LOADING_SUCCESS', { sites, setToCache });
export const sitesLoadingFailure = (errorMessage = 'default') =>
  makeAction('SITES_LOADING_FAILURE', { errorMessage });
export const sitesWillChange = (nextSite: SiteRecord | null) => makeAction('SITES_WILL_CHANGE', { nextSite });
export const changeAppSite = (fields: { serverUrl?: string }) => makeAction('CHANGE_SITE_REQUESTED', fields);

/** Holds the configuration of the server that the app is being switched to. */
export const NEW_SITE_CONFIG_KEY = 'NEW_SITE_CONFIG';

const initialState: SitesState = {
  sitesLoading: false,
  sitesLoadingErrorCode: null,
  sites: null,
  selectedSite: null,
  restoredState: false,
  newSiteConfig: {},
};

export function sites(state: SitesState = initialState, action: AnyAction): SitesState {
  if (isAction(action, 'SITES_LOADING_SUCCESS'))
    return {
      ...state,
      sites: action.sites,
      sitesLoading: false,
      sitesLoadingErrorCode: null,
      restoredState: false,
    };
  if (isAction(action, 'SITES_LOADING_FAILURE'))
    return { ...state, sitesLoading: false, sitesLoadingErrorCode: action.errorMessage };
  if (isAction(action, 'SITE_UPDATE')) {
    const { item } = action;
    const isKnown = state.sites?.some(site => site.blog_id === item.blog_id);
    const update = (site: SiteRecord) => (site.blog_id === item.blog_id ? { ...site, ...item } : site);
    return isKnown ? { ...state, sites: state.sites?.map(update) ?? null } : state;
  }
  if (isAction(action, 'CHANGE_SITE_SAVE_CONFIG'))
    return { ...state, newSiteConfig: { loading: false, config: action.newSiteConfig } };
  if (isAction(action, 'CHANGE_SITE_FAILED'))
    return { ...state, newSiteConfig: { loading: false, error: action.error } };
  if (isAction(action, 'SITES_LOADING')) return { ...state, sitesLoading: true, sitesLoadingErrorCode: null };
  if (isAction(action, 'CHANGE_SITE_LOADING')) return { ...state, newSiteConfig: { loading: true } };
  if (isAction(action, 'CHANGE_SITE_RESET')) return { ...state, newSiteConfig: undefined };
  if (isAction(action, 'LOGOUT_SUCCESS')) return initialState;
  // The answer under way is dropped, and nothing is asked for while one is awaited.
  return isAnotherPerson(action) && state.sitesLoading ? { ...state, sitesLoading: false } : state;
}

type Kept = Pick<SitesState, 'sites' | 'selectedSite' | 'newSiteConfig'>;

export const persistorTransform = {
  beforeWrite: ({ sites: list, selectedSite, newSiteConfig }: SitesState): Kept => ({
    sites: list,
    selectedSite,
    newSiteConfig,
  }),
  afterRead: ({ newSiteConfig, ...stored }: Kept): SitesState => ({
    ...initialState,
    ...stored,
    // A change that the end of the app has interrupted would seem to go on for ever.
    newSiteConfig: newSiteConfig?.loading ? {} : newSiteConfig,
    restoredState: true,
  }),
};

export const defaultSiteId = '1';

/** On a network without a chosen site nobody knows whose a count is: then there is none. */
export const countedSiteId = (state: RootState) =>
  isFeatureEnabled(state)(Features.MULTISITE) ? state.sites.selectedSite?.blog_id : defaultSiteId;

/** Site by which badge counts and several caches are kept. */
export const currentSiteId = (state: RootState) => countedSiteId(state) ?? defaultSiteId;

/** Looks at the chosen site alone, whether or not the network feature is on. */
export const getSiteId = (state: RootState) => state.sites.selectedSite?.blog_id ?? 1;

export const showMultisiteMenu = (hasFeature: (feature: string) => boolean): boolean =>
  getExternalCodeSetup().configApi.multisiteDrawerEnabled && hasFeature(Features.MULTISITE);

/** True for a screen that is the root of a bottom tab. */
export const isMainNavigator = (
  route: { params?: { isMainNavigator?: boolean } } | null | undefined,
): boolean => route?.params?.isMainNavigator ?? false;
