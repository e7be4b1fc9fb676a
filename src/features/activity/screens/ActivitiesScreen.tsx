import { ActivitiesFeedFilter } from './ActivitiesFeedFilter';
import type { ListScreenProps } from './types';

/** The site's feed. */
export const ActivitiesScreen = (props: ListScreenProps) => (
  <ActivitiesFeedFilter {...props} screenTitle="activities:headerTitle" showSearch />
);
