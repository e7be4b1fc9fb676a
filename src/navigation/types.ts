import type { NavigationAction, ParamListBase, StackNavigationState } from '@react-navigation/native';

import type { ParamsOf, PlainRoute, RouteArgs, RouteName } from './routes';
import type { NavigationService } from './service';

/** A screen to open. A route of the same name and `key` is returned to; a new key gives a screen of its own. */
export type RouteRequest<N extends RouteName = RouteName> = N extends RouteName
  ? { name: N; key?: string } & (Record<never, never> extends ParamsOf<N>
      ? { params?: ParamsOf<N> }
      : { params: ParamsOf<N> })
  : never;

/** One of many screens that need no parameters. */
export interface PlainRequest {
  name: PlainRoute;
  params?: undefined;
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
  /** Any of the app's screens, or one that a customer's code has added to `RouteParams`. */
  navigate<N extends RouteName>(name: N, ...[params]: RouteArgs<N>): void;
  goBack(): void;
}

export type NavigationTarget = NavigationService | LinkNavigation;

export const isNavigationService = (target: NavigationTarget): target is NavigationService =>
  'itsService' in target;
