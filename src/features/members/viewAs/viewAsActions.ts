/*
 * Makes the actions for viewing the app as another member, for going back, and for following a
 * change that the site reports. Most only carry their argument; viewAsFollowing also notes the
 * count of presses at the moment it is made.
 */
import { countPresses } from '@/platform/pressGuard/presses';
import type { MemberRecord } from '@/records/members';
import { makeAction } from '@/store/actions';
import type { RootState } from '@/store/state';

type Member = Partial<MemberRecord>;

export const viewAsSwitchRequest = (user: Member) => makeAction('VIEW_AS_SWITCH_REQUEST', { user });
export const viewAsSwitchLoading = (user: Member) => makeAction('VIEW_AS_SWITCH_LOADING', { user });
export const viewAsSwitchSuccess = (user: Member) => makeAction('VIEW_AS_SWITCH_SUCCESS', { user });
export const viewAsSwitchFailure = (error: string) => makeAction('VIEW_AS_SWITCH_FAILURE', { error });
export const viewAsConfirmed = () => makeAction('VIEW_AS_CONFIRMED', {});

export const viewAsRestoreLoading = () => makeAction('VIEW_AS_RESTORE_LOADING', {});
export const viewAsRestoreSuccess = () => makeAction('VIEW_AS_RESTORE_SUCCESS', {});
export const viewAsRestoreFailure = (error: string) => makeAction('VIEW_AS_RESTORE_FAILURE', { error });

/** The app follows the site by itself: once, until the member presses something. Two answers may contradict each other. */
export const viewAsFollowing = () =>
  makeAction('UPDATE_VIEW_AS_SESSION_LOADING', { presses: countPresses() });
/**
 * True as long as the count differs from the one kept: with followedAfter at 4, a count of 4
 * refuses and 5 allows. An undefined followedAfter allows it too.
 */
export const mayFollow = ({ user }: RootState) => user.followedAfter !== countPresses();
