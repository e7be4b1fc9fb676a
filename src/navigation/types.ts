import type { NavigationAction, ParamListBase, StackNavigationState } from '@react-navigation/native';

import type { OneOf } from '@/api/records/common';

import type { ParamsOf, RouteName } from './routes';
import type { NavigationService } from './service';

/** A screen to open. A route of the same name and `key` is returned to; a new key gives a screen of its own. */
export interface RouteRequest<N extends RouteName = RouteName> {
  name: N;
  params?: ParamsOf<N>;
  key?: string;
}

/** What opening a link needs of a screen's own navigation object. */
export interface LinkNavigation {
  dispatch(action: NavigationAction): void;
  push?(name: string, params?: object): void;
  getState?(): Pick<StackNavigationState<ParamListBase>, 'index' | 'routes'> | undefined;
  addListener?(event: 'blur', listener: () => void): () => void;
}

/** The navigation object that every screen is given, a customer's too. */
export interface ScreenNavigation extends LinkNavigation {
  /** The names of the app's own screens, or one that the customer's code has added. */
  navigate(name: OneOf<RouteName>, params?: object): void;
  goBack(): void;
}

export type NavigationTarget = NavigationService | LinkNavigation;

export const isNavigationService = (target: NavigationTarget): target is NavigationService =>
  'itsService' in target;
