import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';
import { registerReducers } from '@/store/reducerMap';

import { groupsCache } from './groupsCache';
import { groupTopics } from './topics/groupTopics';

export function register() {
  registerReducers({ groupsCache, groupTopics });
  registerEpics(
    lazyEpics(() => import('./topics/groupTopicEpics'), {
      fetchGroupTopics: 'GROUP_FETCH_TOPICS_REQUEST',
      createGroupTopic: 'GROUP_CREATE_TOPIC_REQUEST',
      updateGroupTopic: 'GROUP_UPDATE_TOPIC_REQUEST',
      deleteGroupTopic: 'GROUP_DELETE_TOPIC_REQUEST',
      reorderGroupTopics: 'GROUP_REORDER_TOPICS_REQUEST',
    }),
  );
}
