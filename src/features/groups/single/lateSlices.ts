/*
 * Gathers three slice reducers under the state keys they serve.
 */
import { groupSettings } from '@/kits/groups/groupSettings';

import { groupMembers } from './members/groupMembers';
import { groupTabs } from './tabs/groupTabs';

export const reducers = { groupTabs, groupSettings, groupMembers };
