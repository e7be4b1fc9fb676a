import type { NavigationAction } from '@react-navigation/native';

import type { RouteArgs, RouteName } from './routes';
import type { PlainRequest, RouteRequest } from './types';

/** The navigators' own router knows `key` and `merge` (the kit's action creator would drop the key). */
export const navigateAction = (
  route: (RouteRequest | PlainRequest) & { merge?: boolean },
): NavigationAction => ({ type: 'NAVIGATE', payload: { ...route } });

export const routeTo = <N extends RouteName>(name: N, ...[params, key]: RouteArgs<N>): RouteRequest =>
  siteRoute(name, params, key);

/** The site names the screen, as it does with its menu and tabs: only the running app knows what that one takes. */
export const siteRoute = (name: string, params?: object, key?: string) =>
  ({
    name,
    ...(params && { params }),
    ...(key !== undefined && { key }),
  }) as RouteRequest<`${string}TabRoute${number}`>;
