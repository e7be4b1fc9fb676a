import { registerEpics } from '@/store/epicMap';
import { registerReducers } from '@/store/reducerMap';

import { groupsCache } from './groupsCache';
import {
  createGroupTopic,
  deleteGroupTopic,
  fetchGroupTopics,
  reorderGroupTopics,
  updateGroupTopic,
} from './topics/groupTopicEpics';
import { groupTopics } from './topics/groupTopics';

export function register() {
  registerReducers({ groupsCache, groupTopics });
  registerEpics({
    fetchGroupTopics,
    createGroupTopic,
    updateGroupTopic,
    deleteGroupTopic,
    reorderGroupTopics,
  });
}
