/*
 * Joins the list screens' navigation and route types with what a group's screen adds: a group
 * known at least by id, and perhaps a topic.
 */
import type { ActiveNavigation } from '@/frame/focus/withActiveCallBacks';
import type { ListScreenProps } from '@/kits/lists/types';
import type { TopicOption } from '@/kits/posts/topics/TopicOptions';

import type { GivenGroup } from './useOpenGroup';

export interface GroupScreenProps {
  navigation: ListScreenProps['navigation'] & ActiveNavigation;
  route: ListScreenProps['route'] & {
    key?: string;
    params: { group: GivenGroup; topic?: Partial<TopicOption> };
  };
}
