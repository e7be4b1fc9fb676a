/*
 * Tells the app's state in three names, passes on its changes, and restarts or leaves the app.
 */
import { reloadAppAsync } from 'expo';
import { AppState, type AppStateStatus, BackHandler } from 'react-native';

import { contained } from '../emitter';
import { attempt } from '../kit';
import type { AppStateName, Lifecycle } from './types';

/**
 * Whatever else the toolkit reports counts as background.
 */
const toName = (state: AppStateStatus): AppStateName =>
  state === 'active' || state === 'inactive' ? state : 'background';

export const lifecycle: Lifecycle = {
  state: () => toName(AppState.currentState),
  subscribe(listener) {
    const tell = contained(listener);
    // Each subscription remembers its own last name: two toolkit states may fold into one name,
    // and that is no change to tell of.
    let previous = toName(AppState.currentState);
    const subscription = AppState.addEventListener('change', state => {
      const next = toName(state);
      if (next === previous) return;
      const before = previous;
      previous = next;
      tell(next, before);
    });
    return () => subscription.remove();
  },
  restart: () => attempt(() => reloadAppAsync()),
  exit: () => BackHandler.exitApp(),
};
