import type { ListScreenProps } from '@/kits/lists/types';

import { ActivitiesFeedFilter } from './ActivitiesFeedFilter';

/** The site's feed. */
export const ActivitiesScreen = (props: ListScreenProps) => (
  <ActivitiesFeedFilter {...props} screenTitle="activities:headerTitle" showSearch />
);
