import type { PlatformSettingsRecord } from '@/api/records/settings';
import { getExternalCodeSetup } from '@/hooks/registry';
import { Settings } from '@/store/platformSettingNames';
import type { MemberViewModel } from '@/store/viewModels/members';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';

import { memberFollowRequest } from '../list/memberActions';

type Config = ActionConfig<MemberViewModel>;

/** A member whose record doesn't say offers neither. */
const followMemberConfig = (): Config => ({
  permissionField: 'someonelse',
  flow: ([false, true] as const).map(isFollowing => ({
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
});

/** What a member may do with another one from a list. */
export function memberActionButtons(
  member: MemberViewModel,
  settings: PlatformSettingsRecord,
): ActionButtonSpec<MemberViewModel>[] {
  const mayFollow = settings[Settings.ENABLE_ACTIVITY_FOLLOW] && member.canFollow;
  const configs = mayFollow ? [followMemberConfig()] : [];
  const { actionsFilter } = getExternalCodeSetup().membersListHooksApi;
  return filterActions(actionsFilter(configs) as readonly Config[], member);
}
