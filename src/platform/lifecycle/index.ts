import { reloadAppAsync } from 'expo';
import { AppState, type AppStateStatus, BackHandler } from 'react-native';

import type { AppStateName, Lifecycle } from './types';

const toName = (state: AppStateStatus): AppStateName =>
  state === 'active' || state === 'inactive' ? state : 'background';

export const lifecycle: Lifecycle = {
  state: () => toName(AppState.currentState),
  subscribe(listener) {
    let previous = toName(AppState.currentState);
    const subscription = AppState.addEventListener('change', state => {
      const next = toName(state);
      listener(next, previous);
      previous = next;
    });
    return () => subscription.remove();
  },
  restart: () => reloadAppAsync(),
  exit: () => BackHandler.exitApp(),
};
