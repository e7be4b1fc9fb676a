/*
 * Builds the actions around a member's profile: its opening and closing, the pages of its tabs,
 * single topics and the list of tabs itself. Each load has a request, a loading step and a success
 * or failure, and carries the user or the id along so that the answer finds its place in the
 * store. The payload types are derived from the creators, so a new creator here declares its
 * action as well.
 */
import type { Id } from '@/common/records';
import type { NavTabRecord } from '@/records/common';
import type { TopicRecord } from '@/records/forums';
import type { MemberRecord } from '@/records/members';
import { make, type PayloadsOf } from '@/store/creators';

import type * as creators from './profileActions';

/** At least the id is known. */
export type ProfileOwner = Partial<MemberRecord> & Pick<MemberRecord, 'id'>;

declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {
    /**
     * These have no creator here to derive a payload from, so they are declared by hand.
     */
    PROFILE_DETAILS_LOADING: Record<never, never>;
    PROFILE_DETAILS_LOADED: { details: { tabs?: readonly NavTabRecord[] } };
    PROFILE_DETAILS_FAILED: { errorCode: string };
  }
}

export const userProfileStarted = (user: ProfileOwner) => make('USER_PROFILE_STARTED', { user });
/**
 * Sets this member's tabs back to idle in the userProfile reducer, while the next one does so for
 * every member's.
 */
export const userProfileStopped = (user: ProfileOwner) => make('USER_PROFILE_STOPPED', { user });
export const userProfileWillUnmount = (user: ProfileOwner) => make('USER_PROFILE_WILL_UNMOUNT', { user });

/**
 * Has to come before the loading action: the reducer makes the member's entry on this one and
 * ignores tab changes for members without an entry.
 */
export const userProfileTabRequest = (user: ProfileOwner, tab: string, pullToRefresh = false) =>
  make('USER_PROFILE_TAB_REQUEST', { user, tab, pullToRefresh });
export const userProfileTabLoading = (user: ProfileOwner, tab: string, pullToRefresh = false) =>
  make('USER_PROFILE_TAB_LOADING', { user, tab, pullToRefresh });
/**
 * The default stands before required parameters, so it applies when undefined is passed in that
 * place.
 */
export const userProfileTabLoadingSuccess = (
  user: ProfileOwner,
  tab: string,
  pullToRefresh = false,
  data: readonly unknown[],
  page: number,
  isLastPage: boolean,
) => make('USER_PROFILE_TAB_LOADING_SUCCESS', { user, tab, pullToRefresh, data, page, isLastPage });
export const userProfileTabClear = (user: ProfileOwner, tab: string) =>
  make('USER_PROFILE_TAB_CLEAR', { user, tab });
export const userProfileTabLoadingError = (
  user: ProfileOwner,
  tab: string,
  pullToRefresh = false,
  error: string,
) => make('USER_PROFILE_TAB_LOADING_FAILURE', { user, tab, pullToRefresh, error });

export const userProfileTopicRequest = (user: ProfileOwner, topicId: Id) =>
  make('USER_PROFILE_TOPIC_REQUEST', { user, topicId });
export const userProfileTopicLoading = (user: ProfileOwner, topicId: Id) =>
  make('USER_PROFILE_TOPIC_LOADING', { user, topicId });
export const userProfileTopicLoadingSuccess = (user: ProfileOwner, topic: TopicRecord) =>
  make('USER_PROFILE_TOPIC_LOADING_SUCCESS', { user, topic });
export const userProfileTopicLoadingFailure = (user: ProfileOwner, topicId: Id, errorCode = 'default') =>
  make('USER_PROFILE_TOPIC_LOADING_FAILURE', { user, topicId, errorCode });

export const requestProfileTabs = (userId: Id) => make('PROFILE_TABS_FETCH_REQUEST', { userId });
export const profileTabsFetchLoading = (userId: Id) => make('PROFILE_TABS_FETCH_LOADING', { userId });
export const profileTabsFetchSuccess = (userId: Id, tabs: readonly NavTabRecord[]) =>
  make('PROFILE_TABS_FETCH_SUCCESS', { userId, tabs });
export const profileTabsFetchFail = (userId: Id, errorMessage: string) =>
  make('PROFILE_TABS_FETCH_FAILURE', { userId, errorMessage });
