/*
 * Binds the navigation and subscription action creators of forums and topics to the store's
 * dispatch and hands them out in two groups, so a caller triggers them by a plain function call.
 * Both groups keep their identity between renders as long as dispatch stays the same.
 */
import { useMemo } from 'react';
import { bindActionCreators } from 'redux';

import type { TopicRecord } from '@/records/forums';
import { useAppDispatch } from '@/store/hooks';

import { onTopic } from '../topic/operations';
import { navigateToForum, subscribeForum, unsubscribeForum } from './forumActions';
import { navigateToTopic } from './topicActions';

const ofForum = { navigateToForum, subscribeForum, unsubscribeForum };
const ofTopic = {
  navigateToTopic,
  subscribeTopic: (topic: TopicRecord) => onTopic('subscribe', topic),
  unsubscribeTopic: (topic: TopicRecord) => onTopic('unsubscribe', topic),
};

/** What the view models of forums and discussions can do, also for customers' components. */
export function useViewActions() {
  const dispatch = useAppDispatch();
  return useMemo(
    () => ({
      forumActions: bindActionCreators(ofForum, dispatch),
      topicActions: bindActionCreators(ofTopic, dispatch),
    }),
    [dispatch],
  );
}
