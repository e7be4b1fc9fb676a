/*
 * Builds the action buttons that a list offers for another member. Two configs, one for friendship
 * and one for following, map a member's state to buttons, and each button knows which action to
 * create and where its error is kept. memberActionButtons picks the configs that the settings and
 * the member allow, passes them through the registered actionsFilter, and hands the result to
 * filterActions together with the member.
 */
import type { PlatformSettingsRecord } from '@/api/records/settings';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Settings } from '@/store/platformSettingNames';
import type { MemberViewModel } from '@/store/viewModels/members';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';

import { friendRequestCreate, friendRequestModify, removeFriend } from '../connections/connectionActions';
import { memberFollowRequest } from '../list/memberActions';

type Config = ActionConfig<MemberViewModel>;

const icon = (fontIconName: string) => ({ fontIconName, weight: 400 });

/** What the next step of a connection is, as far as the two have come. */
const friendshipConfig: Config = {
  permissionField: 'someonelse',
  flow: [
    {
      // The four checks compare one field with different strings, so at most one step fits a
      // member; any other status fits none.
      check: ({ friendStatus }) => friendStatus === 'is_friend',
      buttons: [
        {
          icon: icon('user-minus'),
          label: 'members:remove',
          doFunction: ({ id }) => removeFriend(id),
          getError: ({ friendRequests }) => friendRequests.remove.error,
        },
      ],
    },
    {
      check: ({ friendStatus }) => friendStatus === 'not_friends',
      buttons: [
        {
          icon: icon('user-plus'),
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
          icon: icon('user-times'),
          label: 'members:cancel',
          // An answer carries both ids, the friendship's first and the member's second; swapping
          // them would address the wrong record.
          doFunction: ({ friendshipId, id }) => friendRequestModify(friendshipId, id, 'cancel'),
          getError: ({ friendRequests }) => friendRequests.modify.cancelError,
        },
      ],
    },
    {
      check: ({ friendStatus }) => friendStatus === 'awaiting_response',
      buttons: [
        {
          icon: icon('user-check'),
          label: 'members:accept',
          doFunction: ({ friendshipId, id }) => friendRequestModify(friendshipId, id, 'accept'),
          getError: ({ friendRequests }) => friendRequests.modify.acceptError,
        },
        {
          icon: icon('user-slash'),
          label: 'members:reject',
          doFunction: ({ friendshipId, id }) => friendRequestModify(friendshipId, id, 'reject'),
          // A rejection reads cancelError because the modify reducer files every answer except
          // 'accept' under the cancel fields.
          getError: ({ friendRequests }) => friendRequests.modify.cancelError,
        },
      ],
    },
  ],
};

/** A member whose record doesn't say offers neither. */
const followMemberConfig: Config = {
  permissionField: 'someonelse',
  flow: ([false, true] as const).map(isFollowing => ({
    // Each pass of map closes over its own isFollowing: false gives the entry that offers
    // 'follow', true the one that offers 'unfollow'.
    check: member => member.isFollowing === isFollowing,
    buttons: [
      {
        icon: isFollowing ? { fontIconName: 'bullhorn', weight: 300 } : { fontIconName: 'star', weight: 500 },
        label: isFollowing ? 'members:unfollow' : 'members:follow',
        doFunction: ({ id }) => memberFollowRequest(id, isFollowing ? 'unfollow' : 'follow'),
        getError: ({ members }) => members.follow.error,
      },
    ],
  })),
};

/** What a member may do with another one from a list. */
export function memberActionButtons(
  member: MemberViewModel,
  settings: PlatformSettingsRecord,
): ActionButtonSpec<MemberViewModel>[] {
  // Following needs both the site's setting and the member's canFollow; if either is missing, the
  // config is left out.
  const mayFollow = settings[Settings.ENABLE_ACTIVITY_FOLLOW] && member.canFollow;
  const configs = [
    ...(member.createFriendship ? [friendshipConfig] : []),
    ...(mayFollow ? [followMemberConfig] : []),
  ];
  // Read at each call, so a filter set later takes effect with the next call. It also runs with an
  // empty array when neither config applies. The cast checks nothing at runtime: the filter itself
  // has to return configs of the same shape.
  const { actionsFilter } = getExternalCodeSetup().membersListHooksApi;
  return filterActions(actionsFilter(configs) as readonly Config[], member);
}
