import type { ScreenNavigation } from '@/navigation/types';
import type { PictureSource } from '@/platform/pictures/types';
import type { GroupRecord } from '@/records/groups';
import type { GroupViewModel } from '@/store/viewModels/groups';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';

import { field, filter, hookApi, slot } from '../define';
import type { TabLink } from '../shared/tabLink';

type Links = readonly TabLink[];
type TabsFilter = (tabs: Links, navigation: ScreenNavigation, group: GroupRecord) => Links;
interface OfGroup {
  group: GroupViewModel;
}

/** The screen of a group. */
export const createSocialGroupSingleApi = () =>
  hookApi(
    {
      /** A text makes the cover's background transparent; the picture stays the group's own. */
      customHeaderBackground: field<PictureSource | string | null>(null),
      BeforeDetailsComponent: slot<'global colors', OfGroup>(),
      GroupDetailsComponent: slot<
        'global colors truncated t showGroupType showGroupPrivacy headerStyle styles',
        OfGroup
      >(),
      AfterDetailsComponent: slot<'global colors', OfGroup>(),
      ParentGroupBar: slot<'styles global colors t', OfGroup & { parentGroup: GroupViewModel | null }>(),
      GroupHeaderMembersAvatar: slot<
        | 'members membersToShow toUserBasedOnSettings profileAvatarType enableProfileGravatar'
        | 'defaultProfileAvatarType defaultCustomProfileAvatarImage toMemberScreen global colors styles'
        | 'navigation membersLoading',
        OfGroup
      >(),
      filteredGroupActionButtons:
        filter<(buttons: readonly ActionButtonSpec[]) => readonly ActionButtonSpec[]>(),
      GroupHeaderButtons: slot<
        | 'currentUser global colors t canJoin onLinkPress filteredActions buttonTextColor buttonStyle navigation'
        | 'joinGroup canInvite isAdmin joinGroupLoading deleteJoinRequest deleteJoinLoading OldButtonComponent'
        | 'styles',
        OfGroup
      >(),
      AfterProfileHeader: slot<'global colors', OfGroup>(),

      TabBadge: slot<'global text styles', { item: TabLink }>(),
      GroupActivitiesComponent: slot<
        'global colors ListHeaderComponent topicId',
        OfGroup & { headerAction(): void } // opens the composer
      >(),
      sendInvitesTabFilter: filter<(links: Links) => Links>(),
      manageGroupTabFilter: filter<(links: Links) => Links>(),

      // The app doesn't draw these.
      GroupHeaderAvatar: slot(),
      HeaderRightComponent: slot(),
      TabIcon: slot(),
      TabArrowComponent: slot(),
      TabTitleComponent: slot(),
    },
    {
      filterTabs: filter<TabsFilter>(),
      privateGroupTabIgnoreFilter: filter<(tabs: unknown) => unknown>(), // the app doesn't read it
    },
    api => ({
      setTabFilter(change: TabsFilter) {
        api.filterTabs = change;
      },
      setPrivateGroupTabFilter(change: typeof api.privateGroupTabIgnoreFilter) {
        api.privateGroupTabIgnoreFilter = change;
      },
    }),
  );
