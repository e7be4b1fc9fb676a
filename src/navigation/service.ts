/*
 * Lets code outside the screens dispatch navigation actions through a navigator that is set later
 * and may go away again. Without one, actions are dropped, except that navigate can hold a single
 * request until setNavigator is called. Two functions read the nested navigation state, for the
 * focused route and for the depth of its stacks.
 */
import {
  CommonActions,
  type NavigationAction,
  type NavigationState,
  type PartialState,
  type Route,
} from '@react-navigation/native';

import { navigateAction, siteRoute } from './navigateAction';
import type { PlainRoute, RouteArgs, RouteName } from './routes';
import type { PlainRequest, RouteRequest } from './types';

declare module '@/store/epic' {
  interface Dependencies {
    navigationService: NavigationService;
  }
}

type State = NavigationState | PartialState<NavigationState>;
type Nested = { name: string; params?: object; key?: string; state?: State; routes?: never };

type Wanted = (RouteRequest | PlainRequest) & { waitForNavigator?: boolean; merge?: boolean };

/** What the service needs of the navigation kit's container. */
export interface Navigator {
  dispatch(action: NavigationAction): void;
  getRootState(): State | undefined;
  isFocused(): boolean;
}

/** The deepest route in focus. */
export function getCurrentRoute(state: State | Nested | null | undefined): Route<string> | null {
  if (!state) return null;
  const { routes, index } = state as State;
  if (!routes?.length) return state as Route<string>;
  // A partial state may lack an index; the last route then counts as focused, so three routes give
  // index 2.
  const route = routes[index ?? routes.length - 1] as Nested | undefined;
  return route?.state ? getCurrentRoute(route.state) : ((route ?? null) as Route<string> | null);
}

/** How many screens lie below the one in focus. */
export function getDepth(state: State | undefined): number {
  if (!state?.routes.length) return 0;
  const index = state.index ?? state.routes.length - 1;
  // Only stacks add to the depth: a tab state at index 2 whose focused route holds a stack at
  // index 1 gives 0 + 1 = 1.
  return (state.type === 'stack' ? index : 0) + getDepth(state.routes[index]?.state);
}

/** Navigation for code that is no screen. A request made too early waits for the navigator if it asks to. */
export class NavigationService {
  /**
   * isNavigationService looks for this name to tell the service from a screen's navigation object.
   */
  readonly itsService = true;
  _navigator: Navigator | null = null;
  _pendingAction: RouteRequest | null = null;

  setNavigator(navigator: Navigator | null) {
    this._navigator = navigator;
    const held = this._pendingAction;
    // Cleared in either case, so that a request runs once at most; null discards it.
    this._pendingAction = null;
    if (held && navigator) this.navigate(held);
  }

  navigate<N extends RouteName>(name: N, ...[params]: RouteArgs<N>): void; // as a screen's own object does
  navigate(route: Wanted): void;
  navigate(to: RouteName | Wanted, params?: object) {
    // The string form carries no waitForNavigator, so without a navigator it is dropped.
    const { waitForNavigator, ...route } = typeof to === 'string' ? ({ name: to, params } as Wanted) : to;
    if (this._navigator) this._navigator.dispatch(navigateAction(route));
    else if (waitForNavigator) this._pendingAction = siteRoute(route.name, route.params, route.key);
  }

  goBack() {
    this.dispatch(CommonActions.goBack());
  }

  dispatch(action: NavigationAction) {
    this._navigator?.dispatch(action);
  }

  getCurrentRoute() {
    // Undefined means that there is no navigator, null that it has no state.
    return this._navigator ? getCurrentRoute(this._navigator.getRootState()) : undefined;
  }

  getNavigator() {
    return this._navigator;
  }

  resetToRoute(name: PlainRoute) {
    this._navigator?.dispatch(CommonActions.reset({ index: 0, routes: [{ name }] }));
  }

  switchNavigator(name: PlainRoute) {
    this.navigate({ name });
  }

  isFocused(): boolean {
    return this._navigator?.isFocused() ?? true;
  }
}

let service: NavigationService | undefined;
export const getNavigationService = () => (service ??= new NavigationService());
