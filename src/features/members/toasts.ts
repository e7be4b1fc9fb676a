/*
 * Works out the toasts for friend requests, profiles and follows from the error and success fields
 * in the state of each.
 */
import { notLoaded, outcome, type ToastRows, when } from '@/ui/toasts/toastTable';

const followed = { follow: 'membersFriendFollowSuccess', unfollow: 'membersFriendUnfollowSuccess' };

export const toasts: ToastRows = {
  friendRequests: ({ create, modify, remove }) => [
    outcome(create.error, when(create.success, 'membersFriendRequestCreateSuccess')),
    outcome(modify.acceptError, when(modify.acceptSuccess, 'membersFriendAddSuccess')),
    outcome(
      modify.cancelError,
      when(
        modify.cancelSuccess,
        modify.isRejection ? 'membersFriendRequestRejectSuccess' : 'membersFriendRequestCancelSuccess',
      ),
    ),
    outcome(remove.error, when(remove.success, 'membersFriendRemoveSuccess')),
  ],
  // Only a failed topic has a code to hand over; in all other states undefined goes in.
  userProfile: ({ topicLoading }) => [
    notLoaded(topicLoading?.type === 'error' ? topicLoading.errorCode : undefined),
  ],
  // The value of success picks the message, so 'unfollow' gives membersFriendUnfollowSuccess; a
  // falsy one is passed on without a lookup.
  members: ({ follow: { error, success } }) => [outcome(error, success && followed[success])],
};
