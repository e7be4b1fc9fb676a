/*
 * Enters the members feature into the app's registries: screens, list parts, reducers, epics and
 * one shared piece. Most of the code sits behind import() in loader functions, so naming a screen
 * or an epic here does not pull its module into the startup path. The exceptions are the three
 * reducers and GamipressBadges, which are imported directly. The tables are built when the module
 * is evaluated, but nothing is entered until register is called.
 */
import type { ComponentType } from 'react';

import { permissions } from '@/kits/people/permissions';
import { userPresence } from '@/kits/people/presence/userPresence';
import { usersCache } from '@/kits/people/users/usersCache';
import { registerPieces } from '@/kits/pieces';
import { lazyPart, lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';
import { registerReducers } from '@/store/reducerMap';
import { registerListParts } from '@/ui/lists/listParts';

import { GamipressBadges } from './gamipress/GamipressBadges';

/**
 * The keys are the route names by which navigation finds a screen, so renaming one breaks the
 * places that navigate to it. Profile tabs depend on them too: the tab friends looks for
 * ProfileFriends and is left out if that is not registered. The loaders wrap a named export as
 * default, the shape in which a lazily loaded component is expected.
 */
const screens = {
  MembersScreen: lazyScreen(async () => ({
    default: (await import('./directory/MembersScreen')).MembersScreen,
  })),
  ProfileScreen: lazyScreen(async () => ({
    default: (await import('./profile/ProfileScreen')).ProfileScreen,
  })),
  ProfileFriends: lazyScreen(async () => ({
    default: (await import('./connections/ProfileFriends')).ProfileFriends,
  })),
  BlockedUsers: lazyScreen(async () => ({ default: (await import('./blocked/BlockedUsers')).BlockedUsers })),
  ProfileXprofile: lazyScreen(async () => ({
    default: (await import('./fields/XProfileScreen')).XProfileScreen,
  })),
  ViewXprofile: lazyScreen(async () => ({ default: (await import('./fields/ViewXprofile')).ViewXprofile })),
  EditXprofile: lazyScreen(async () => ({ default: (await import('./editing/EditXprofile')).EditXprofile })),
  ProfileGroupSingleScreen: lazyScreen(async () => ({
    default: (await import('./editing/ProfileGroupSingleScreen')).ProfileGroupSingleScreen,
  })),
  EditNavigation: lazyScreen(async () => ({
    default: (await import('./pictures/EditNavigation')).EditNavigation,
  })),
  PhotoXprofile: lazyScreen(async () => ({ default: (await import('./pictures/PictureScreens')).Photo })),
  CoverXprofile: lazyScreen(async () => ({ default: (await import('./pictures/PictureScreens')).Cover })),
  ProfileInvites: lazyScreen(async () => ({
    default: (await import('./invites/EmailInvitesTabsScreen')).EmailInvitesTabsScreen,
  })),
  EmailInvitesSendScreen: lazyScreen(async () => ({
    default: (await import('./invites/EmailInvitesSendScreen')).EmailInvitesSendScreen,
  })),
  EmailInviteMessageScreen: lazyScreen(async () => ({
    default: (await import('./invites/EmailInviteMessageScreen')).EmailInviteMessageScreen,
  })),
  EmailInvitesSentScreen: lazyScreen(async () => ({
    default: (await import('./invites/EmailInvitesSentScreen')).EmailInvitesSentScreen,
  })),
};

/**
 * The cast widens the component's props to a plain record, the type under which it is registered.
 * Type checking of its props therefore ends here.
 */
const AdvancedSearch = lazyPart(
  async () =>
    (await import('./search/AdvancedSearch')).AdvancedSearch as ComponentType<Record<string, unknown>>,
);

/**
 * The name must be an export of the badge module, so a misspelt one fails at compile time. The
 * function can mention badges before its declaration because that constant is read only when a
 * loader runs.
 */
const badgeScreen = (name: keyof Awaited<ReturnType<typeof badges>>) =>
  lazyScreen(async () => ({ default: (await badges())[name] }));
/**
 * The six badge screens share this import. The module is evaluated once, and later calls get the
 * same instance.
 */
const badges = () => import('./badges/badgeScreens');
/**
 * Has to stay below badges, so that the constant is initialised before any loader made here could
 * run.
 */
const badgeScreens = {
  GamipressAchievements: badgeScreen('GamipressAchievements'),
  GamipressPoints: badgeScreen('GamipressPoints'),
  GamipressRanks: badgeScreen('GamipressRanks'),
  BadgeosAchievements: badgeScreen('BadgeosAchievements'),
  BadgeosPoints: badgeScreen('BadgeosPoints'),
  BadgeosRanks: badgeScreen('BadgeosRanks'),
};

export function register() {
  // Passed as a function, so whoever uses the piece asks for the component when it is needed and
  // does not have to import this feature.
  registerPieces({ GamipressBadges: () => GamipressBadges });
  // The two tables are merged into one; a name present in both would silently take its entry from
  // badgeScreens.
  registerScreens({ ...screens, ...badgeScreens });
  registerListParts({ AdvancedSearch });
  // These reducers are part of the store from registration on, unlike the slices in the next call,
  // which arrive with a dynamic import.
  registerReducers({ permissions, usersCache, userPresence });
  registerLateReducers(() => import('./lateSlices'));
  // Pairs names of epics with the action types they wait for, grouped by the module that holds
  // them. The groups are spread into one object, so a name must be unique across them: a repeated
  // one would replace the earlier entry without an error. An action type may recur, however.
  // MEMBER_PROFILE_INFO_REQUEST is listed for getUser and for memberProfileFields, and
  // VIEW_AS_SWITCH_REQUEST for both viewAsSwitch and viewAsRestore. The types are plain strings
  // here, so a renamed action has to be changed in this table by hand.
  registerEpics({
    ...lazyEpics(() => import('@/kits/people/users/userEpics'), {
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
    ...lazyEpics(() => import('./connections/connectionEpics'), {
      loadFriendRequests: 'FRIEND_REQUESTS_FETCH_REQUESTED',
      friendRequestCreate: 'FRIEND_REQUEST_CREATE_REQUESTED',
      friendRequestModify: 'FRIEND_REQUEST_MODIFY_REQUESTED',
      removeFriend: 'FRIEND_REMOVE_REQUESTED',
      loadFriendsToList: 'FRIENDS_FETCH_REQUESTED',
    }),
    // Nobody is listed before: a start has nothing to ask.
    ...lazyEpics(() => import('@/kits/people/presence/presenceEpic'), {
      updateUserPresence: [
        'MEMBERS_FETCH_SUCCESS',
        'FRIENDS_FETCH_SUCCESS',
        'GROUP_MEMBERS_FETCH_SUCCESS',
        'MESSAGES_FETCH_SUCCESS',
        'BLOCK_CONTENT_DATA_SUCCESS',
      ],
    }),
    ...lazyEpics(() => import('./viewAs/viewAsEpics'), {
      viewAsSwitch: 'VIEW_AS_SWITCH_REQUEST',
      viewAsRestore: ['VIEW_AS_RESTORE_REQUEST', 'VIEW_AS_SWITCH_REQUEST'],
      updateViewAsSession: 'UPDATE_VIEW_AS_SESSION',
    }),
    ...lazyEpics(() => import('./fields/fieldEpics'), {
      memberProfileFields: 'MEMBER_PROFILE_INFO_REQUEST',
      memberProfileFieldsEdit: 'MEMBER_PROFILE_INFO_EDIT_REQUEST',
      addRepeater: 'ADD_REPEATER',
      deleteRepeater: 'DELETE_REPEATER',
      reorderRepeaters: 'REORDER_REPEATERS',
    }),
    ...lazyEpics(() => import('./pictures/pictureEpics'), {
      uploadProfileImage: 'PROFILE_IMAGE_UPLOAD_REQUESTED',
      deleteUserPhoto: 'DELETE_PROFILE_PHOTO_REQUESTED',
    }),
    ...lazyEpics(() => import('./invites/inviteEpics'), {
      getEmailInvites: 'EMAIL_INVITES_REQUEST',
      revokeEmailInvite: 'EMAIL_INVITE_REVOKE_REQUEST',
    }),
    ...lazyEpics(() => import('./tabs/tabEpics'), {
      loadProfileTabs: 'PROFILE_TABS_FETCH_REQUEST',
      loadUserProfileData: 'USER_PROFILE_TAB_REQUEST',
      loadTopicForUser: 'USER_PROFILE_TOPIC_REQUEST',
    }),
  });
}
