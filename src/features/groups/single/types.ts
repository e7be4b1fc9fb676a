import type { ActiveNavigation } from '@/navigation/screens/focus/withActiveCallBacks';

import type { ListScreenProps } from '../../activity/screens/types';
import type { TopicOption } from '../../activity/topics/TopicOptions';
import type { GivenGroup } from './useOpenGroup';

export interface GroupScreenProps {
  navigation: ListScreenProps['navigation'] & ActiveNavigation;
  route: ListScreenProps['route'] & { params: { group: GivenGroup; topic?: Partial<TopicOption> } };
}
