/*
 * Gathers the reducers, storage transforms and toasts of the members feature for the store to take
 * in.
 */
import { userProfile } from '@/kits/people/profile/userProfile';
import { registerToasts } from '@/ui/toasts/toastTable';

import { friendRequests } from './connections/friendRequests';
import { profileFriends } from './connections/profileFriends';
import { xProfile } from './fields/xProfile';
import { emailInvites, persistorTransform as invitesTransform } from './invites/emailInvites';
import { members, persistorTransform } from './list/membersSlice';
import { profileDetails, profileTabs } from './tabs/profileTabs';
import { toasts } from './toasts';

/**
 * The keys become names in the root state, so `emailInvites` has to match its declaration there.
 */
export const reducers = {
  members,
  friendRequests,
  profileFriends,
  userProfile,
  profileTabs,
  profileDetails,
  xProfile,
  emailInvites,
};

/**
 * Keyed like the reducers; the others have no transform here.
 */
export const persistorTransforms = { members: persistorTransform, emailInvites: invitesTransform };

/**
 * A function, so importing this module registers no toasts until it is called.
 */
export const connect = () => registerToasts(toasts);
