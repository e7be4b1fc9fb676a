/*
 * Describes what the topic screens are opened with, and adds their three routes to the
 * navigation's shared map of parameters.
 */
import type { Id } from '@/common/records';
import type { ParamsIn } from '@/navigation/routes';
import type { ScreenNavigation } from '@/navigation/types';
import type { ActivityTopicRecord } from '@/records/activity';

declare module '@/navigation/routes' {
  interface RouteParams {
    /**
     * The group may be missing here, in which case groupId stands in for it.
     */
    GroupTopics: Omit<ParamsIn<TopicScreenProps>, 'group'> & { group?: object };
    GroupCreateTopic: ParamsIn<TopicScreenProps>;
    GroupDeleteTopic: ParamsIn<TopicScreenProps>;
  }
}

export interface TopicScreenProps {
  navigation: ScreenNavigation;
  route: {
    params: {
      groupId?: Id;
      group: { id: Id };
      topic?: ActivityTopicRecord; // to be changed or deleted
      createForm?: boolean; // a step in which a group is created
    };
  };
}
