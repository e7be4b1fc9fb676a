import type { ListScreenProps } from '@/kits/lists/types';
import { Filter } from '@/ui/filters/Filter';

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
