import type { TopicRecord } from '@/records/forums';
import type { TopicViewModel } from '@/store/viewModels/forums';

import { filter, hookApi, type Query, requestFilter, slot } from '../define';
import { discussionParts } from '../shared/discussionParts';

/** Lists of forum discussions. */
export const createTopicsApi = () =>
  hookApi(
    {
      ...discussionParts,
      TopicItemComponent: slot<
        'firstItem formatDateFunc styles actionButtons showForum t',
        { topic: TopicViewModel }
      >(),
      fetchParamsFilter: requestFilter<(query: Query) => Query>(),
      /** Keys of the orders to choose from; read once. */
      subFiltersFilter: filter<(orders: readonly string[]) => readonly string[]>(),
    },
    {
      topicToViewModelFilter:
        filter<(viewModel: TopicViewModel, topic: Partial<TopicRecord>) => TopicViewModel>(),
    },
    api => ({
      setTopicToViewModelFilter: (change: typeof api.topicToViewModelFilter) =>
        (api.topicToViewModelFilter = change),
    }),
  );
