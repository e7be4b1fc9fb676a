import { singleForum } from './forum/singleForum';
import { forums, persistorTransform } from './lists/forumLists';
import { forumsCache } from './lists/forumsCache';
import { topicCache } from './lists/topicCache';
import { tagTopics, topics } from './lists/topicLists';
import { repliesCache } from './topic/repliesCache';
import { singleTopic } from './topic/singleTopic';

export const reducers = {
  forums,
  forumsCache,
  topics,
  tagTopics,
  topicCache,
  singleForum,
  singleTopic,
  repliesCache,
};

export const persistorTransforms = { forums: persistorTransform };
