/*
 * Chooses the buttons for a member in a list and for somebody who asks for a connection.
 * Configurations are gathered by what the member and the settings allow, then filterActions
 * matches them to the member; the list's set passes through a hook for external code in between,
 * the request's set does not.
 */
import { getExternalCodeSetup } from '@/hooks/registry';
import type { ScreenNavigation } from '@/navigation/types';
import type { PlatformSettingsRecord } from '@/records/settings';
import { Settings } from '@/store/platformSettingNames';
import type { MemberViewModel } from '@/store/viewModels/members';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import type { OfferedAction } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';

import { messagesConfig } from './messageAction';
import { followMemberConfig, friendshipConfig } from './relationActions';

type Buttons = ActionButtonSpec<MemberViewModel>[];

/** What a member may do with another one from a list. */
export function memberActionButtons(
  member: MemberViewModel,
  settings: PlatformSettingsRecord,
  navigation: ScreenNavigation,
): Buttons {
  // Following needs both the site's setting and the member's own flag.
  const mayFollow = settings[Settings.ENABLE_ACTIVITY_FOLLOW] && member.canFollow;
  const configs = [
    ...(member.createFriendship ? [friendshipConfig()] : []),
    ...(mayFollow ? [followMemberConfig()] : []),
    ...(member.canSendMessage ? [messagesConfig(navigation)] : []),
  ];
  // The hook gets configurations, not finished buttons, so what it returns still has to go through
  // filterActions for this member.
  const { actionsFilter } = getExternalCodeSetup().membersListHooksApi;
  return filterActions(actionsFilter(configs) as readonly OfferedAction<MemberViewModel>[], member);
}

/** Answers to somebody who asks for a connection. */
export const friendshipRequestActionButtons = (member: MemberViewModel): Buttons =>
  filterActions([friendshipConfig()], member);
