/*
 * Describes the buttons that change how two members are related, as configurations for lists and
 * profiles alike. Each configuration holds a flow of steps, whose check compares the member's
 * present relation and whose buttons return the action that asks for the change. Once the member's
 * friendStatus or isFollowing has changed, another step matches, so a button here needs no state
 * of its own. Errors are read back from the store through getError.
 */
import type { MemberViewModel } from '@/store/viewModels/members';
import { glyph } from '@/ui/icons/glyph';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';

import { friendRequestCreate, friendRequestModify, removeFriend } from '../connectionActions';
import { memberFollowRequest } from '../memberActions';

type Config = ActionConfig<MemberViewModel>;

/**
 * Lists leave this out, and spreading an undefined isProfile adds nothing, so the button there
 * comes without the sheet's fields.
 */
interface Options {
  isProfile?: boolean; // ending a relation takes a second press, in a sheet
}

/** What the next step of a connection is, as far as the two have come. */
export const friendshipConfig = ({ isProfile }: Options = {}): Config => ({
  permissionField: 'someonelse',
  flow: [
    {
      // The checks of this flow compare one field with different values, so at most one step
      // matches a member. A friendStatus outside these values gives no button.
      check: ({ friendStatus }) => friendStatus === 'is_friend',
      buttons: [
        {
          icon: glyph('user-minus'),
          label: 'members:remove',
          doFunction: ({ id }) => removeFriend(id),
          getError: ({ friendRequests }) => friendRequests.remove.error,
          ...(isProfile && {
            opensBottomSheet: true,
            actionIcon: glyph('user'),
            actionLabel: 'members:connected',
          }),
        },
      ],
    },
    {
      check: ({ friendStatus }) => friendStatus === 'not_friends',
      buttons: [
        {
          icon: glyph('user-plus'),
          label: 'members:add',
          doFunction: ({ id }) => friendRequestCreate(id),
          getError: ({ friendRequests }) => friendRequests.create.error,
        },
      ],
    },
    {
      check: ({ friendStatus }) => friendStatus === 'pending',
      buttons: [
        {
          icon: glyph('user-times'),
          label: 'members:cancel',
          // The request is changed by its own id, friendshipId; the member's id goes along because
          // a failure is reported by that one alone.
          doFunction: ({ friendshipId, id }) => friendRequestModify(friendshipId, id, 'cancel'),
          getError: ({ friendRequests }) => friendRequests.modify.cancelError,
        },
      ],
    },
    {
      // The single step with two buttons: the other member has asked, so there are two possible
      // answers.
      check: ({ friendStatus }) => friendStatus === 'awaiting_response',
      buttons: [
        {
          icon: glyph('user-check'),
          label: 'members:accept',
          doFunction: ({ friendshipId, id }) => friendRequestModify(friendshipId, id, 'accept'),
          getError: ({ friendRequests }) => friendRequests.modify.acceptError,
        },
        {
          icon: glyph('user-slash'),
          label: 'members:reject',
          doFunction: ({ friendshipId, id }) => friendRequestModify(friendshipId, id, 'reject'),
          getError: ({ friendRequests }) => friendRequests.modify.cancelError,
        },
      ],
    },
  ],
});

/** A member whose record doesn't say offers neither. */
export const followMemberConfig = ({ isProfile }: Options = {}): Config => ({
  permissionField: 'someonelse',
  flow: [
    {
      // The strict comparison matters: with !isFollowing, a member whose isFollowing is undefined
      // would be offered the follow button.
      check: ({ isFollowing }) => isFollowing === false,
      buttons: [
        {
          icon: glyph('star', 500),
          label: 'members:follow',
          doFunction: ({ id }) => memberFollowRequest(id, 'follow'),
          // Following and unfollowing share this error field, as they share one request action.
          getError: ({ members }) => members.follow.error,
        },
      ],
    },
    {
      // Ending it asks for a second press on a profile, where the closed button reads "following";
      // in a list one press is enough.
      check: ({ isFollowing }) => isFollowing === true,
      buttons: [
        {
          icon: glyph('bullhorn', 300),
          label: 'members:unfollow',
          doFunction: ({ id }) => memberFollowRequest(id, 'unfollow'),
          getError: ({ members }) => members.follow.error,
          ...(isProfile && {
            opensBottomSheet: true,
            actionIcon: glyph('star', 500),
            actionLabel: 'members:following',
          }),
        },
      ],
    },
  ],
});
