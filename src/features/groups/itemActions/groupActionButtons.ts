/*
 * Decides which buttons a group offers to the member: subscribing, answering an invitation, asking
 * for membership, joining or leaving. Three builders turn the options into configs, whose checks
 * look at the group and whose `doFunction` makes the action to dispatch. External code may change
 * the configs before `filterActions` applies them to the group. The checks of the membership and
 * join configs complement each other, so a change to one usually needs a look at the other.
 */
import { t } from '@/config/languages/i18n';
import { getExternalCodeSetup } from '@/hooks/registry';
import { groupJoinRequest } from '@/kits/groups/groupActions';
import { groupRequestCreateRequest, groupRequestModifyRequest } from '@/kits/groups/requestActions';
import type { MemberPermissionsRecord } from '@/records/members';
import type { GroupViewModel } from '@/store/viewModels/groups';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import { glyph } from '@/ui/icons/glyph';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';

import { groupInviteModify } from '../invites/inviteActions';

/** A group; its own screen adds whether the member hears of its news. */
export type ActionGroup = GroupViewModel & { isGroupSubcribed?: boolean };
type Config = ActionConfig<ActionGroup>;

interface Options {
  group: ActionGroup;
  permissions: MemberPermissionsRecord;
  /**
   * Only its truthiness counts; when it is left out, neither subscribe nor unsubscribe is offered.
   */
  can_subscribed?: unknown;
}

/**
 * The two checks differ only in `isGroupSubcribed`, so at most one button shows. Where the flag is
 * not set, a member is offered to subscribe.
 */
const subscribeGroup = ({ can_subscribed: isOffered }: Options): Config => ({
  flow: [
    {
      check: ({ isMember, isGroupSubcribed }) => isOffered && isMember && isGroupSubcribed,
      buttons: [
        {
          icon: glyph('bell-slash'),
          iconColor: 'subscribedActive',
          label: 'forums:unsubscribe',
          // Removing takes the id of the subscription, while adding below takes the id of the
          // group.
          doFunction: ({ subscribedId: id, title }) => ({
            type: 'NOTIFICATION_SUBSCRIPTION_ITEM_REMOVE_REQUESTED',
            id,
            title,
            filter: 'group',
          }),
          getError: ({ socialGroups }) => socialGroups.unsubscribe.errorCode,
        },
      ],
    },
    {
      check: ({ isMember, isGroupSubcribed }) => isOffered && isMember && !isGroupSubcribed,
      buttons: [
        {
          icon: glyph('bell'),
          iconColor: 'subscribedInactive',
          label: 'forums:subscribe',
          doFunction: ({ id, title }) => ({
            type: 'NOTIFICATION_SUBSCRIPTION_ITEM_ADD_REQUESTED',
            id,
            title,
            filter: 'group',
          }),
          getError: ({ socialGroups }) => socialGroups.subscribe.errorCode,
        },
      ],
    },
  ],
});

/** The way into a private group. Who may join without a word in the permissions can't ask for membership. */
const groupMembershipConfig = ({ permissions: { can_join_group: mayJoin } }: Options): Config => ({
  flow: [
    {
      // An undefined permission passes here, because only an explicit false forbids it. The two
      // checks further down need a true one: with {} an invited member can answer, but one without
      // an invitation can't ask.
      check: ({ inviteId, status, canJoin }) =>
        inviteId && status === 'private' && canJoin && mayJoin !== false,
      buttons: [
        {
          icon: glyph('plus'),
          label: 'group:acceptInvite',
          // The check has already made sure of an invitation id; the 0 only satisfies the type.
          doFunction: ({ id, inviteId }) => groupInviteModify('accept', id, inviteId || 0),
          getError: ({ groupInvites }) => groupInvites.modify.acceptError,
        },
        {
          icon: glyph('times', 300),
          label: 'group:cancelInvite',
          danger: true,
          doFunction: ({ id, inviteId }) => groupInviteModify('cancel', id, inviteId || 0),
          getError: ({ groupInvites }) => groupInvites.modify.cancelError,
        },
      ],
    },
    {
      // An invitation or a pending request has its own buttons, and a member whose profile type is
      // admitted gets 'join' instead. Leaving out one of these conditions would show two ways in
      // at once.
      check: group =>
        !group.inviteId &&
        !group.isMember &&
        !group.requestId &&
        !group.isProfileIncluded &&
        group.canJoin &&
        group.status === 'private' &&
        mayJoin,
      buttons: [
        {
          icon: glyph('user-plus'),
          label: 'group:requestMembership',
          doFunction: ({ id }) => groupRequestCreateRequest(id),
          getError: ({ groupRequests }) => groupRequests.createError,
        },
      ],
    },
    {
      // `canJoin` isn't asked for, so a pending request can be withdrawn even if the group admits
      // nobody now. An invitation takes precedence: with invitation 9 and request 8 only its two
      // answers show.
      check: ({ inviteId, requestId, status }) => !inviteId && requestId && status === 'private' && mayJoin,
      buttons: [
        {
          icon: glyph('times', 300),
          label: 'group:cancelMembershipRequest',
          doFunction: ({ id, requestId }) => groupRequestModifyRequest('cancel', id, requestId),
          getError: ({ groupRequests }) => groupRequests.modifyError,
        },
      ],
    },
  ],
});

const joinGroupConfig = ({ permissions: { can_join_group: mayJoin } }: Options): Config => ({
  flow: [
    {
      // A public group passes with `canJoin` alone, even if the permission is undefined. A private
      // one needs `isProfileIncluded` too; without it the membership config takes over.
      check: ({ isMember, canJoin, status, isProfileIncluded }) =>
        !isMember && canJoin && mayJoin !== false && (status !== 'private' || isProfileIncluded),
      buttons: [
        {
          icon: glyph('user-plus'),
          label: 'group:join',
          doFunction: ({ id }) => groupJoinRequest(id, 'join_group'),
          getError: ({ socialGroups }) => socialGroups.joinError,
        },
      ],
    },
    {
      // No permission is needed for leaving, so a member who may not join groups can still get
      // out.
      check: ({ isMember }) => isMember,
      buttons: [
        {
          icon: glyph('sign-out'),
          label: 'group:leave',
          // Leaving runs through the same request as joining, which is why both read `joinError`.
          doFunction: ({ id }) => groupJoinRequest(id, 'leave_group'),
          getError: ({ socialGroups }) => socialGroups.joinError,
          onPressValidation: {
            // The button stays visible for the only organiser, but its validation fails and the
            // texts below say why.
            isValid: ({ isSoloOrganizer }) => !isSoloOrganizer,
            errorTitle: t('toasts:leave_group_error'),
            errorMessage: t('group:leaveErrorMessage'),
          },
        },
      ],
    },
  ],
});

/** What a member can do about a group as it stands with him. */
export function groupActionButtons(options: Options): ActionButtonSpec<ActionGroup>[] {
  // Built anew on each call, since the permissions are bound into the checks; the group itself is
  // passed to them later.
  const configs = [subscribeGroup(options), groupMembershipConfig(options), joinGroupConfig(options)];
  // Runs before the checks, so it gets the configs whole, including buttons that this group won't
  // show.
  const { actionsFilter } = getExternalCodeSetup().groupsListHooksApi;
  return filterActions(actionsFilter(configs) as readonly Config[], options.group);
}
