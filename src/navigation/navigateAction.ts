import type { NavigationAction } from '@react-navigation/native';

import type { RouteRequest } from './types';

/** The navigators' own router knows `key` and `merge` (the kit's action creator would drop the key). */
export const navigateAction = (route: RouteRequest & { merge?: boolean }): NavigationAction => ({
  type: 'NAVIGATE',
  payload: { ...route },
});
