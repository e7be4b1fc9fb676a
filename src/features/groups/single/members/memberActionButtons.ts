/*
 * Works out which buttons an organiser gets for a member of the group. Each promotion has an icon
 * and a rule; together they become a config, and filterActions turns the configs into the buttons
 * for this member. Pressing one creates the request action from promoteActions.
 */
import type { Id } from '@/common/records';
import type { MemberViewModel } from '@/store/viewModels/members';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';

import { groupPromote, type Promotion } from './promoteActions';

/** A member of a group as its organisers see him. */
export interface GroupMember extends MemberViewModel {
  isAdmin: boolean;
  isMod: boolean;
  isBanned: boolean;
}

interface Options {
  groupId: Id;
  group: { is_admin?: boolean } | null | undefined; // whether the signed-in member organises it
  member: GroupMember;
}

/**
 * The order of the keys is the order of the buttons. The Record type makes a new promotion fail to
 * compile until it has an icon here and a rule below.
 */
const icons: Record<Promotion, { fontIconName: string; weight: number }> = {
  ban: { fontIconName: 'cancel', weight: 400 },
  unban: { fontIconName: 'cancel', weight: 400 },
  promote_admin: { fontIconName: 'crown', weight: 400 },
  promote_mod: { fontIconName: 'bullhorn', weight: 400 },
  demote_member: { fontIconName: 'cancel', weight: 400 },
  remove: { fontIconName: 'times', weight: 100 },
};

/** How a group's organisers manage a member. */
export function groupMemberManageActionButtons(options: Options): ActionButtonSpec<GroupMember>[] {
  const { groupId, group, member } = options;
  const { someonelse, isAdmin, isMod, isBanned } = member;
  // Roles can't be changed during a ban, and other organisers must be demoted before they can be
  // banned or removed. A moderator who isn't banned gets ban, promote_admin, demote_member and
  // remove. The demote rule is the one that doesn't ask for someonelse.
  const isOffered: Record<Promotion, boolean> = {
    ban: someonelse && !isAdmin && !isBanned,
    unban: someonelse && isBanned,
    promote_admin: someonelse && !isAdmin && !isBanned,
    promote_mod: someonelse && !isAdmin && !isMod && !isBanned,
    demote_member: (isAdmin || isMod) && !isBanned,
    remove: someonelse && !isAdmin,
  };
  const configs = (Object.keys(icons) as Promotion[]).map((action): ActionConfig<GroupMember> => ({
    flow: [
      {
        // Both must hold; a group that is null or undefined offers nothing.
        check: () => Boolean(group?.is_admin) && isOffered[action],
        buttons: [
          {
            icon: icons[action],
            label: `group:${action}`,
            doFunction: ({ id }) => groupPromote(groupId, id, action),
          },
        ],
      },
    ],
  }));
  return filterActions(configs, member);
}
