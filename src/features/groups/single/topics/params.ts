import type { ActivityTopicRecord } from '@/api/records/activity';
import type { ScreenNavigation } from '@/navigation/types';

export interface TopicScreenProps {
  navigation: ScreenNavigation;
  route: {
    params: {
      groupId?: number | string;
      group: { id: number | string };
      topic?: ActivityTopicRecord; // to be changed or deleted
      createForm?: boolean; // a step in which a group is created
    };
  };
}
