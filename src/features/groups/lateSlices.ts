import { persistorTransform, socialGroups } from './data/socialGroups';
import { subgroups } from './data/subgroups';
import { groupsCache } from './groupsCache';
import { groupInvites } from './invites/groupInvites';
import { singleGroup } from './manage/singleGroup';
import { groups, persistorTransform as groupsTransform } from './olderList/olderGroups';
import { profileGroups } from './profile/profileGroups';
import { groupRequests } from './requests/groupRequests';
import { groupTopics } from './topics/groupTopics';

export const reducers = {
  groupsCache,
  groupTopics,
  socialGroups,
  subgroups,
  groupRequests,
  groupInvites,
  profileGroups,
  singleGroup,
  groups,
};

export const persistorTransforms = { socialGroups: persistorTransform, groups: groupsTransform };
