/*
 * Gathers what the groups feature adds to the store and the toasts: its reducers, its transforms
 * for persisted state and a function that registers its toasts.
 */
import { groupsCache } from '@/kits/groups/groupsCache';
import { groupTopics } from '@/kits/groups/topics/groupTopics';
import { registerToasts } from '@/ui/toasts/toastTable';

import { persistorTransform, socialGroups } from './data/socialGroups';
import { subgroups } from './data/subgroups';
import { groupInvites } from './invites/groupInvites';
import { singleGroup } from './manage/singleGroup';
import { groups, persistorTransform as groupsTransform } from './olderList/olderGroups';
import { profileGroups } from './profile/profileGroups';
import { groupRequests } from './requests/groupRequests';
import { toasts } from './toasts';

/**
 * The keys are the names in the state, as in `state.groupInvites` or `state.singleGroup`, so
 * renaming one breaks its selectors.
 */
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

/**
 * Each key matches that of the reducer whose state the transform is for.
 */
export const persistorTransforms = { socialGroups: persistorTransform, groups: groupsTransform };

/**
 * Importing the module registers no toasts; that waits for this call.
 */
export const connect = () => registerToasts(toasts);
