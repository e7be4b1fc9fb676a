/*
 * Shows the activity feed with its title and search, and declares the optional fx_topic parameter
 * of its route, which ActivitiesFeedFilter reads.
 */
import type { ListScreenProps } from '@/kits/lists/types';

import { ActivitiesFeedFilter } from './ActivitiesFeedFilter';

declare module '@/navigation/routes' {
  interface RouteParams {
    ActivitiesScreen: { fx_topic?: object };
  }
}

/** The site's feed. */
export const ActivitiesScreen = (props: ListScreenProps) => (
  <ActivitiesFeedFilter {...props} screenTitle="activities:headerTitle" showSearch />
);
