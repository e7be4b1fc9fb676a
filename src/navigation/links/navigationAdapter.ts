import { navigateAction } from '../navigateAction';
import { isNavigationService, type NavigationTarget, type RouteRequest } from '../types';

const wait = (milliseconds: number) => new Promise(resolve => setTimeout(resolve, milliseconds));

const hasNavigator = (target: NavigationTarget) => isNavigationService(target) && Boolean(target._navigator);

/** Opens a route as soon as there is a navigator, or after three waits (600 ms in all) at the latest. */
export const navigationAdapter =
  (target: NavigationTarget) =>
  async (route: RouteRequest, attempt = 1): Promise<void> => {
    for (let tries = attempt; tries <= 3 && !hasNavigator(target); tries++) await wait(tries * 100);
    if (isNavigationService(target)) target.navigate({ ...route, waitForNavigator: true });
    else target.dispatch(navigateAction(route));
  };
