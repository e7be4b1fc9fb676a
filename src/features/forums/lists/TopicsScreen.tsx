import { Filter } from '@/ui/filters/Filter';

import type { ListScreenProps } from '../../activity/screens/types';
import { getTopicSubFilters, topicFilters } from './topicLists';
import { TopicsList } from './TopicsList';

/** Every discussion of the site. */
export const TopicsScreen = (props: ListScreenProps) => (
  <Filter
    {...props}
    screenTitle="topics:headerTitle"
    showSearch
    showForum
    filterType="topics"
    filters={topicFilters}
    subfilters={getTopicSubFilters()}
    defaultRenderer={TopicsList}
  />
);
