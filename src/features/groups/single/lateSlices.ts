import { groupMembers } from './members/groupMembers';
import { groupSettings } from './settings/groupSettings';
import { groupTabs } from './tabs/groupTabs';

export const reducers = { groupTabs, groupSettings, groupMembers };
