/*
 * Makes the groups feature known to the app: its screens, its late reducers and its epics. Nothing
 * of the screens, slices or epics is imported statically here; each stands behind a function with
 * a dynamic import, so their modules aren't loaded just because this one is. What is needed
 * beforehand, namely screen names and the action types that concern each epic, is therefore
 * written out by hand.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

/**
 * The keys are the names the screens are registered under. The modules have named exports, so each
 * loader wraps the one it needs as default; PictureScreens serves two screens in this way.
 */
const screens = {
  GroupsScreen: lazyScreen(async () => ({
    default: (await import('./directory/GroupsScreen')).GroupsScreen,
  })),
  GroupAdmin: lazyScreen(async () => ({
    default: (await import('./manage/ManageGroup')).ManageGroup,
  })),
  GroupManageDetails: lazyScreen(async () => ({
    default: (await import('./manage/Details')).Details,
  })),
  GroupManagePhoto: lazyScreen(async () => ({
    default: (await import('./manage/PictureScreens')).Photo,
  })),
  GroupManageCoverPhoto: lazyScreen(async () => ({
    default: (await import('./manage/PictureScreens')).CoverPhoto,
  })),
  GroupManageSettings: lazyScreen(async () => ({
    default: (await import('./manage/Settings')).Settings,
  })),
  GroupManageSettingsForm: lazyScreen(async () => ({
    default: (await import('./manage/SettingsForm')).SettingsForm,
  })),
  GroupManageDelete: lazyScreen(async () => ({
    default: (await import('./manage/Delete')).Delete,
  })),
  GroupInvite: lazyScreen(async () => ({
    default: (await import('./invites/GroupInvite')).GroupInvite,
  })),
  SelectGroupMembers: lazyScreen(async () => ({
    default: (await import('./invites/SelectGroupMembers')).SelectGroupMembers,
  })),
  SubmitInvite: lazyScreen(async () => ({
    default: (await import('./invites/SubmitInvite')).SubmitInvite,
  })),
  PendingInvites: lazyScreen(async () => ({
    default: (await import('./invites/PendingInvites')).PendingInvites,
  })),
  ProfileGroups: lazyScreen(async () => ({
    default: (await import('./profile/ProfileGroupsScreen')).ProfileGroupsScreen,
  })),
};

/**
 * Importing the module registers nothing; that takes a call of this function.
 */
export function register() {
  registerScreens(screens);
  // Passed as a function, so the import starts when the registry calls it and not here.
  registerLateReducers(() => import('./lateSlices'));
  // Each key has to match the name of an export in the module beside it, and the values are the
  // action types meant for that epic. An epic that should react to a further type needs it listed
  // here too. One type may serve several epics: GROUP_UPDATE_SUCCESS stands with both
  // loadSingleSocialGroup and socialGroupTabRequest. As all groups are spread into one object,
  // names must be unique across the modules, or the later entry would replace the earlier one.
  // Conditions beyond the type stay with the epic, such as the paging check in loadGroupRequests.
  registerEpics({
    ...lazyEpics(() => import('./data/listEpics'), {
      loadSocialGroups: 'GROUPS_FETCH_REQUESTED',
      loadSubGroups: 'SUBGROUP_REQUEST',
    }),
    ...lazyEpics(() => import('./data/groupEpics'), {
      joinSocialGroup: 'SOCIAL_GROUP_JOIN_REQUEST',
      loadSingleSocialGroup: ['SOCIAL_GROUP_REQUEST', 'GROUP_UPDATE_SUCCESS', 'MESSAGE_SET_THREAD'],
      groupsDetails: 'GROUPS_DETAILS_REQUEST',
      navigateToGroup: 'NAVIGATE_TO_GROUP',
      socialGroupTabRequest: [
        'SOCIAL_GROUP_TAB_REQUEST',
        'GROUP_UPDATE_SUCCESS',
        'SOCIAL_GROUP_JOIN_SUCCESS',
        'GROUP_REQUEST_CREATE_SUCCESS',
      ],
      loadGroupSettings: 'GROUP_SETTINGS_REQUEST',
      loadGroupSingleDetails: 'GROUP_SINGLE_DETAILS_REQUEST',
      loadGroupTypes: 'GROUP_TYPES_REQUEST',
    }),
    ...lazyEpics(() => import('./requests/requestEpics'), {
      loadGroupRequests: 'GROUP_REQUESTS_FETCH_REQUESTED',
      groupRequestCreate: 'GROUP_REQUEST_CREATE_REQUESTED',
      groupRequestModify: 'GROUP_REQUEST_MODIFY_REQUESTED',
    }),
    ...lazyEpics(() => import('./invites/inviteEpics'), {
      loadGroupInvites: 'GROUP_INVITES_FETCH_REQUESTED',
      groupInviteCreate: 'GROUP_INVITE_CREATE_REQUESTED',
      groupInviteModify: 'GROUP_INVITE_MODIFY_REQUESTED',
    }),
    ...lazyEpics(() => import('./olderList/olderEpics'), {
      loadGroups: 'GROUPS_REQUESTED',
      joinGroup: 'GROUP_JOIN_REQUESTED',
      leaveGroup: 'GROUP_LEAVE_REQUESTED',
    }),
    ...lazyEpics(() => import('./profile/profileGroupEpic'), {
      loadProfileGroups: 'PROFILE_GROUPS_FETCH_REQUESTED',
    }),
    ...lazyEpics(() => import('./manage/manageEpics'), {
      groupUpdate: 'GROUP_UPDATE_REQUESTED',
      deleteGroup: 'GROUP_DELETE_REQUESTED',
      deleteGroupCover: 'DELETE_COVER_REQUESTED',
      deleteGroupAvatar: 'DELETE_PHOTO_REQUESTED',
      uploadGroupImage: 'GROUP_IMAGE_UPLOAD_REQUESTED',
      uploadGroupCover: 'GROUP_COVER_UPLOAD_REQUESTED',
    }),
    ...lazyEpics(() => import('@/kits/groups/topics/groupTopicEpics'), {
      fetchGroupTopics: 'GROUP_FETCH_TOPICS_REQUEST',
      createGroupTopic: 'GROUP_CREATE_TOPIC_REQUEST',
      updateGroupTopic: 'GROUP_UPDATE_TOPIC_REQUEST',
      deleteGroupTopic: 'GROUP_DELETE_TOPIC_REQUEST',
      reorderGroupTopics: 'GROUP_REORDER_TOPICS_REQUEST',
    }),
  });
}
