import type { ScreenNavigation } from '@/navigation/types';
import type { GroupRecord } from '@/records/groups';

import { hookApi, step } from '../define';

interface GroupStep {
  defaultNavigation(): void;
  currentTab: string; // "Details", "Group-settings" …
  nextTab: string;
  group: GroupRecord;
  navigation: ScreenNavigation;
}

/** Creating a group, step by step. */
export const createAddGroupScreenApi = () =>
  hookApi({
    /** Goes on to the next step in the app's place. */
    navigateToTab: step<(next: GroupStep) => void>(),
  });
