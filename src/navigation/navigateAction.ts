import type { NavigationAction } from '@react-navigation/native';

import type { RouteName } from './routes';
import type { RouteRequest } from './types';

/** The navigators' own router knows `key` and `merge` (the kit's action creator would drop the key). */
export const navigateAction = <N extends RouteName>(
  route: RouteRequest<N> & { merge?: boolean },
): NavigationAction => ({
  type: 'NAVIGATE',
  payload: { ...route },
});
