import type { List } from 'immutable';

import type { Id } from '@/common/records';
import type { ScreenNavigation } from '@/navigation/types';
import type { AccessRecord } from '@/records/common';
import type { MemberRecord } from '@/records/members';
import type { FetchRequest, ListGetters } from '@/ui/lists/listUtils';

/** What the list of one screen brings: where it stands, its posts and how to ask for more. */
export interface ListSource extends ListGetters {
  getCount(filter: string): number;
  fetchRequest: FetchRequest;
  filter: string;
  data: List<number>; // ids: each row reads its own record
  changingList?: boolean; // a post is being written
  activitiesFilter?: string; // of the site's feed: its pinned post and its pin marks
  listProps?: object;
  isSchedulePostScreen?: boolean;
  disablePosting?: boolean;
  activitiesBlur?(): void;
}

interface RouteParams {
  item?: { fx_access?: AccessRecord };
  isMainNavigator?: boolean;
  fx_topic?: { id: Id; name?: string }; // chosen from the start
  user?: Partial<MemberRecord>;
  isOwnAccount?: boolean;
  filters?: readonly { id: string; title: string }[]; // tabs of a profile
  tab?: string; // one of them, which a link names
  groupId?: number;
}

/** What a screen hands down to its list. */
export interface ListScreenProps {
  navigation: ScreenNavigation & { isFocused(): boolean; goBack(): void };
  route: { name: string; params?: RouteParams };
  screenTitle?: string;
  showSearch?: boolean;
  isProfileList?: boolean;
  profileUser?: Partial<MemberRecord>;
  groupId?: number;
  isGroupScreen?: boolean;
  hideNewActivityButton?: boolean;
  canCreateActivity?: boolean;
  headerProps?: object;
}
