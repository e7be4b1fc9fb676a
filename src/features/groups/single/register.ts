/*
 * Makes the screens, late reducers and epics of a single group known to the app without loading
 * their code at once. Calling register() hands over a table of lazy screens, a loader for the
 * reducers and two epics tied to the actions that they answer. Each import() sits inside a
 * function, so a module is fetched only when that function is called.
 */
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

/**
 * The keys are route names: routeOf in tabs/tabList.ts builds 'GroupMembers' from the tab id
 * 'members', and useGroupTabs drops a known tab whose screen isn't registered.
 */
const screens = {
  GroupsSingleScreen: lazyScreen(async () => ({
    default: (await import('./GroupScreen')).SocialGroupsSingleScreen,
  })),
  SingleGroupAboutScreen: lazyScreen(async () => ({
    default: (await import('./about/AboutGroup')).AboutGroup,
  })),
  GroupSubgroups: lazyScreen(async () => ({
    default: (await import('./GroupSubgroups')).GroupSubgroups,
  })),
  GroupRequests: lazyScreen(async () => ({
    default: (await import('./requests/GroupRequests')).GroupRequests,
  })),
  GroupTopics: lazyScreen(async () => ({ default: (await import('./topics/Topics')).Topics })),
  GroupCreateTopic: lazyScreen(async () => ({
    default: (await import('./topics/CreateTopic')).CreateTopic,
  })),
  GroupDeleteTopic: lazyScreen(async () => ({
    default: (await import('./topics/DeleteTopic')).DeleteTopic,
  })),
  GroupMembers: lazyScreen(async () => ({
    default: (await import('./members/GroupMembers')).GroupMembers,
  })),
  GroupManageMembers: lazyScreen(async () => ({
    default: (await import('./members/GroupMembers')).GroupManageMembers,
  })),
};

/** The screen of one group and those that it opens. */
export function register() {
  registerScreens(screens);
  registerLateReducers(() => import('./lateSlices'));
  // 'PROMOTING_REQUESTED' is also the trigger in promoteEpic.ts, so the two have to change
  // together.
  registerEpics({
    ...lazyEpics(() => import('./members/memberEpic'), {
      loadGroupMembersToList: 'GROUP_MEMBERS_FETCH_REQUESTED',
    }),
    ...lazyEpics(() => import('./members/promoteEpic'), { promoteMember: 'PROMOTING_REQUESTED' }),
  });
}
