import { endSession } from '@/api/session';
import type { ConfigRecord } from '@/config/build/types';
import type { SiteRecord } from '@/records/settings';

import type { AppStore } from './configureStore';
import type { RootState } from './state';

export interface SplashOptions {
  animated?: boolean;
  toastText?: string;
  spinnerColor?: string;
  splashScreenUrl?: string;
}

/** Another server, with its complete configuration when it is known. */
export interface SiteChange extends SplashOptions {
  appId?: string;
  serverUrl?: string;
  saveSelection?: boolean; // also for the next starts
  config?: ConfigRecord;
}

/** A site of the network, and what the new store takes over from the old one; or a clean start. */
export type MultisiteState =
  | { sitesState: RootState['sites']; authState: RootState['auth']; selectedSite: SiteRecord }
  | { resetSubsite: true };

interface Rebuild {
  changeSite(change: SiteChange): void;
  changeMultiSiteSite(state: MultisiteState): void;
}

let rebuild: Rebuild | undefined;

/** The root wrapper builds the app; side effects and screens only ask for it. */
export const bindRebuild = (functions: Rebuild) => {
  rebuild = functions;
};

export const changeSite = (change: SiteChange) => rebuild?.changeSite(change);
export const changeMultiSiteSite = (state: MultisiteState = { resetSubsite: true }) =>
  rebuild?.changeMultiSiteSite(state);

/** The live store; none while the app is being rebuilt. */
export let globalStore: AppStore | null = null;
const followers = new Set<() => void>();

/** Calls at once, and again whenever another store is the live one. */
export function followGlobalStore(follow: () => void) {
  followers.add(follow);
  follow();
}

export function setGlobalStore(store: AppStore | null) {
  const former = globalStore;
  globalStore = store;
  for (const follow of followers) follow();
  if (!former || former === store) return;
  endSession();
  // Later: the action that led here may still be on its way to the side effects.
  setTimeout(former.end, 0);
}
