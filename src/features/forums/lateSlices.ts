/*
 * Gathers the reducers, the transform for stored state and the toasts of the forums for the store
 * to take in. The property names are the keys of the state, so renaming one breaks what reads it,
 * such as state.singleForum.
 */
import { registerToasts } from '@/ui/toasts/toastTable';

import { singleForum } from './forum/singleForum';
import { forums, persistorTransform } from './lists/forumLists';
import { forumsCache } from './lists/forumsCache';
import { topicCache } from './lists/topicCache';
import { tagTopics, topics } from './lists/topicLists';
import { profileReplies, profileTopics } from './profile/profileForums';
import { merge, move, split, topicDropdown } from './regroup/regroupSlices';
import { toasts } from './toasts';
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
  topicDropdown,
  merge,
  split,
  move,
  profileTopics,
  profileReplies,
};

/**
 * The key has to match that of the reducer whose state it transforms.
 */
export const persistorTransforms = { forums: persistorTransform };

/**
 * Registers nothing on import; the toasts work once this has been called.
 */
export const connect = () => registerToasts(toasts);
