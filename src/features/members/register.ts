import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { lazyEpics } from '@/store/lazyEpics';
import { registerPersistorTransforms } from '@/store/persistence/transforms';
import { registerReducers } from '@/store/reducerMap';

import { members, persistorTransform } from './list/membersSlice';
import { permissions } from './permissions';
import { profileDetails, profileTabs } from './tabs/profileTabs';
import { userProfile } from './tabs/userProfile';
import { usersCache } from './users/usersCache';

const screens = {
  MembersScreen: lazyScreen(async () => ({
    default: (await import('./directory/MembersScreen')).MembersScreen,
  })),
};

export function register() {
  registerScreens(screens);
  registerReducers({ permissions, usersCache, members, userProfile, profileTabs, profileDetails });
  registerPersistorTransforms({ members: persistorTransform });
  registerEpics({
    ...lazyEpics(() => import('./users/userEpics'), {
      getAnyUser: 'GET_ANY_USER_REQUESTED',
      getUser: [
        'GET_USER_REQUESTED',
        'NEW_TOPIC_SUCCESS',
        'NEW_REPLY_SUCCESS',
        'MEMBER_PROFILE_INFO_REQUEST',
        'MEMBER_PROFILE_INFO_EDIT_REQUEST_SUCCESS',
      ],
      navigateToProfile: 'NAVIGATE_TO_PROFILE',
    }),
    ...lazyEpics(() => import('./list/memberEpics'), {
      loadMembersToList: 'MEMBERS_FETCH_REQUESTED',
      membersDetails: 'MEMBERS_DETAILS_REQUEST',
      loadProfileTypes: 'PROFILE_TYPE_REQUEST',
      followMember: 'MEMBER_FOLLOW_REQUEST',
      loadMembersAdvancedSearchForm: 'MEMBERS_ADVANCED_SEARCH_FORM_REQUEST',
    }),
    ...lazyEpics(() => import('./tabs/tabEpics'), {
      loadProfileTabs: 'PROFILE_TABS_FETCH_REQUEST',
      loadUserProfileData: 'USER_PROFILE_TAB_REQUEST',
      loadTopicForUser: 'USER_PROFILE_TOPIC_REQUEST',
    }),
  });
}
