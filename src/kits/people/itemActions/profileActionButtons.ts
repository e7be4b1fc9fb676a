/*
 * Puts together the buttons on an open profile: connecting, following, writing, reporting,
 * blocking and looking through the member's eyes. The choice falls in two stages:
 * profileActionButtons leaves out whole configurations by settings and coarse flags, then
 * filterActions works through the checks inside those that remain. Reporting and blocking open a
 * sheet through the moderation helpers, where the member still has to act.
 */
import type { ScreenNavigation } from '@/navigation/types';
import type { PlatformSettingsRecord } from '@/records/settings';
import type { AnyAction } from '@/store/actions';
import { Settings } from '@/store/platformSettingNames';
import type { MemberViewModel } from '@/store/viewModels/members';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';
import type { ActionConfig } from '@/ui/itemActions/ActionConfig';
import { filterActions } from '@/ui/itemActions/filterActions';

import { navigateToReport } from '../navigateToReport';
import { openBlockModal } from '../openModeration';
import { messagesConfig } from './messageAction';
import { followMemberConfig, friendshipConfig } from './relationActions';

type Config = ActionConfig<MemberViewModel>;

interface Options {
  user: MemberViewModel;
  settings: PlatformSettingsRecord;
  navigation: ScreenNavigation;
  onViewAs?: (() => AnyAction) | false; // for those who may look through the member's eyes
}

const viewAsConfig = (onViewAs: () => AnyAction): Config => ({
  flow: [
    {
      // Nothing about the member is asked here, since profileActionButtons adds this configuration
      // only when it has been given onViewAs.
      check: () => true,
      buttons: [{ icon: { fontIconName: 'eye', weight: 500 }, label: 'viewAs:viewAs', doFunction: onViewAs }],
    },
  ],
});

const reportUserAction: Config = {
  flow: [
    {
      // Being reported and being blocked are separate flags: isReportedUser counts here, while
      // blockMember goes by reported.
      check: ({ can_user_report: mayReport, isReportedUser }) => mayReport && !isReportedUser,
      buttons: [
        {
          icon: { fontIconName: 'flag', weight: 400 },
          label: 'report:title_member',
          isNavigation: true,
          // Returns a function instead of an action, so the sheet opens when that function is
          // called. The whole user goes along because navigateToReport reads its flags and prefers
          // its user_id to the id.
          doFunction: user => () => navigateToReport('member')(user.id, user),
        },
      ],
    },
  ],
};

/** The site calls a blocked member "reported". */
const blockMember: Config = {
  flow: [
    {
      check: ({ can_report: mayBlock, reported: isBlocked }) => mayBlock && !isBlocked,
      buttons: [
        {
          icon: { fontIconName: 'user-slash', weight: 400 },
          label: 'profile:filterBlock',
          isNavigation: true,
          doFunction:
            ({ id, fullname }) =>
            () =>
              openBlockModal(id, fullname),
        },
      ],
    },
  ],
};

/** What the signed-in member may do with the one whose profile is open. */
export function profileActionButtons({
  user,
  settings,
  navigation,
  onViewAs,
}: Options): ActionButtonSpec<MemberViewModel>[] {
  // Without this setting no member can be followed, whatever canFollow says.
  const mayFollow = settings[Settings.ENABLE_ACTIVITY_FOLLOW] && user.canFollow;
  // The configurations are handed over in the order written here. For a site administrator's
  // profile both moderation entries drop out even if their settings are on; a false or absent
  // onViewAs drops the last entry.
  return filterActions(
    [
      ...(user.createFriendship ? [friendshipConfig({ isProfile: true })] : []),
      ...(mayFollow ? [followMemberConfig({ isProfile: true })] : []),
      ...(user.canSendMessage ? [messagesConfig(navigation)] : []),
      ...(settings[Settings.BPM_BLOCKING_MEMBER_REPORTING] && !user.isWpAdmin ? [reportUserAction] : []),
      ...(settings[Settings.BPM_BLOCKING_MEMBER_BLOCKING] && !user.isWpAdmin ? [blockMember] : []),
      ...(onViewAs ? [viewAsConfig(onViewAs)] : []),
    ],
    user,
  );
}
