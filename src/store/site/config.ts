import { deepMerge } from '@/common/records';
import { buildConfig } from '@/config/build/buildConfig';
import { getStaticData } from '@/config/build/staticConfig';
import type { ConfigRecord } from '@/config/build/types';
import type { PlatformEnvelope, SettingsRecord } from '@/records/settings';

import { type AnyAction, isAction, makeAction } from '../actions';
import { transformState } from '../hash';
import { platformSettings } from '../platformSettings';
import { getUpdatedObject } from '../reducerHelpers';

/** The configuration in effect: the build's, with the site's branding over it. `hash` changes with the content. */
export type ConfigState = ConfigRecord & { hash: string };

declare module '../state' {
  interface RootState {
    config: ConfigState;
  }
}

declare module '../actions' {
  interface ActionPayloads {
    CHANGE_URL: { url: string };
    INSECURE_CHANGE_URL: { url: string };
    CHANGE_CONFIG_ITEM: { key: string; value: unknown };
    CHANGE_CONFIG: { config: Partial<ConfigRecord> };
  }
}

/** To another site: settings, menu and lists start anew. */
export const changeUrl = (url: string) => makeAction('CHANGE_URL', { url });
/** The same site under another address: everything else stays. */
export const insecureChangeUrl = (url: string) => makeAction('INSECURE_CHANGE_URL', { url });
export const configItemChanged = (key: string, value: unknown) =>
  makeAction('CHANGE_CONFIG_ITEM', { key, value });
export const configChanged = (config: Partial<ConfigRecord>) => makeAction('CHANGE_CONFIG', { config });

/** By which a build is known. */
export const ofBuild = (): Partial<ConfigRecord> => ({
  app_id: buildConfig.app_id,
  app_version: buildConfig.app_version,
  app_type: buildConfig.app_type,
  bundleid: buildConfig.bundleid,
  app_version_number: buildConfig.app_version_number,
  server_url: buildConfig.server_url,
});

/** Its hash needn't be reckoned: any other record has another. */
const initialState: ConfigState = { ...deepMerge(getStaticData().config, ofBuild()), hash: '' };

/** The very same record when nothing of it is new: screens are rebuilt when it changes. */
const changed = (state: ConfigState, next: ConfigRecord): ConfigState =>
  next === state ? state : transformState(next);

const withUrl = (state: ConfigState, url: string | undefined) =>
  url ? changed(state, deepMerge(state, { server_url: url })) : state;

/** A site without the community plugin answers an error record in place of its settings. */
function withPlatformSettings(state: ConfigState, settings: SettingsRecord): ConfigState {
  const envelope: PlatformEnvelope | undefined = platformSettings(settings);
  return envelope && !envelope.code ? { ...state, settings: { ...state.settings, ...envelope } } : state;
}

export function config(state: ConfigState = initialState, action: AnyAction): ConfigState {
  if (isAction(action, 'SETTINGS_LOADED_FROM_CACHE', 'SETTINGS_LOADING_SUCCESS'))
    return withPlatformSettings(state, action.settings);
  if (isAction(action, 'CHANGE_URL', 'INSECURE_CHANGE_URL')) return withUrl(state, action.url);
  if (isAction(action, 'CHANGE_CONFIG_ITEM'))
    return changed(state, getUpdatedObject(state, action.key, action.value));
  if (isAction(action, 'CHANGE_CONFIG')) return changed(state, deepMerge(state, action.config));
  // A member of a network's site is a guest of its main site.
  if (isAction(action, 'LOGOUT_SUCCESS')) return withUrl(state, state.root_server_url);
  return state;
}

export const persistorTransform = {
  beforeWrite: ({ settings }: ConfigState) => ({ settings }),
  afterRead: ({ settings }: Pick<ConfigState, 'settings'>): ConfigState => ({
    ...initialState,
    settings: { ...initialState.settings, ...settings },
  }),
};
