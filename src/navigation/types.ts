import type { NavigationAction, ParamListBase, StackNavigationState } from '@react-navigation/native';

import type { ParamsOf, RouteName } from './routes';
import type { NavigationService } from './service';

/** A screen to open. A route of the same name and `key` is returned to; a new key gives a screen of its own. */
export interface RouteRequest<N extends RouteName = RouteName> {
  name: N;
  params?: ParamsOf<N>;
  key?: string;
}

/** What links need of a screen's own navigation object. */
export interface ScreenNavigation {
  dispatch(action: NavigationAction): void;
  push?(name: string, params?: object): void;
  getState?(): Pick<StackNavigationState<ParamListBase>, 'index' | 'routes'> | undefined;
  addListener?(event: 'blur', listener: () => void): () => void;
}

export type NavigationTarget = NavigationService | ScreenNavigation;

export const isNavigationService = (target: NavigationTarget): target is NavigationService =>
  'itsService' in target;
