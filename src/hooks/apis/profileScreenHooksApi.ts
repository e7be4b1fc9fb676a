import type { FieldSetTabs } from '@/features/members/editing/EditXprofile';
import type { ScreenNavigation } from '@/navigation/types';
import type { PictureSource } from '@/platform/pictures/types';
import type { MemberRecord } from '@/records/members';
import type { ProfileFieldRecord, ProfileGroupRecord } from '@/records/profile';
import type { MemberViewModel } from '@/store/viewModels/members';
import type { ActionButtonSpec } from '@/ui/actions/actionButtonSpec';

import { field, filter, filterOrNothing, hookApi, slot, step } from '../define';
import type { TabLink } from '../shared/tabLink';

interface OfMember {
  user: MemberViewModel;
}
type Groups = readonly ProfileGroupRecord[];

type TabsFilter = (
  tabs: readonly TabLink[],
  navigation: ScreenNavigation,
  member: MemberRecord,
  isOwnProfile: boolean,
) => readonly TabLink[];

/** A value that the editor has just stored. */
interface FieldChange {
  id: number;
  groupKey: string;
  required: boolean;
  isDate: boolean;
  newValue: unknown; // of a date its day's start, "YYYY-MM-DD HH:mm:ss"
}

interface EditorUpdate {
  prevProps: object;
  prevState: object;
  props: object;
  state: object;
  updateStoreValues(groupKey: string, id: number, property: string, value: unknown): void;
}

/** Profiles: their header and tabs, profile fields and the editor for them. */
export const createProfileScreenHooksApi = () =>
  hookApi(
    {
      // The profile and its header
      tabsList: filter<TabsFilter>(),
      /** Ids of the tabs that stay hidden. */
      ignoreTabsFilter: filter<(ids: readonly string[], isOwnProfile: boolean) => readonly string[]>(),
      /** Activity lists of a member that exist; read once. */
      profileActivityFiltersFilter: filter<(feeds: readonly string[]) => readonly string[]>(),
      hideHandle: false,
      hideAchievementPoints: false,
      customHeaderBackground: field<PictureSource | null>(null),
      HeaderRightComponent: slot<''>(),
      ProfileHeaderWrapper: slot<'styles children'>(),
      UserAvatarContainer: slot<'styles children'>(),
      UserAvatar: slot<'isOwnAccount t global', OfMember>(),
      BeforeDetailsComponent: slot<'', OfMember>(),
      UserFullNameComponent: slot<'global topicLoading', OfMember>(),
      UserTypeComponent: slot<'isUserProfile global', OfMember>(),
      UserHandleComponent: slot<'global hideHandle', OfMember>(),
      UserRegisteredComponent: slot<'global isUserProfile t formatDateFunc', OfMember>(),
      AfterDetailsComponent: slot<'', OfMember>(),
      UserFollowingComponent: slot<'global isUserProfile colors t', OfMember>(),
      profileHeaderButtonsFilter:
        filterOrNothing<(buttons: readonly ActionButtonSpec[]) => readonly ActionButtonSpec[] | undefined>(),
      /** The round buttons of the header and of group rows. */
      ActionButton: slot(),
      AfterProfileHeader: slot<'', OfMember>(),

      // Profile fields
      /** Without a result no fields are shown. */
      viewProfileFieldSets: filterOrNothing<(groups: Groups) => Groups | undefined>(),
      GroupFieldsTitle: slot<'styles', { group: ProfileGroupRecord }>(),
      ProfileItem: slot<'isLast colors', { field: ProfileFieldRecord }>(),
      ProfileItemValue: slot<'global data type options formatDateFunc attemptDeepLink ProfileItemValue'>(),
      XProfileUserAvatar: slot<'isOwnAccount t global size imagePickerProps', OfMember>(),
      XProfileUserTypeComponent: slot<'styles', OfMember>(),
      XProfileUserFullNameComponent: slot<'styles', OfMember>(),
      XProfileUserHandleComponent: slot<'hideHandle name colors styles'>(),
      XProfileUserRegisteredComponent: slot<'global formatDateFunc t', OfMember>(),
      XProfileUserFollowingComponent: slot<'global styles t', OfMember>(),
      XProfileGamipressProfilePoints: slot<'containerStyle data colors global userId isUserProfile'>(),
      AchievementsComponent: slot<'styles ContainerComponent achievements navigateToAchievements'>(),

      // The editor of profile fields
      editProfileFieldSets: filter<(groups: Groups) => Groups>(),
      /** Changes the row of tabs, one for each group of fields. */
      editProfileFieldSetsFilter: filter<(tabs: FieldSetTabs) => FieldSetTabs>(),
      EditProfileItem: slot<'formItem styles'>(),
      EditProfileInputComponent: slot<'DefaultComponent'>(),
      disableKeyboardToolbar: false,
      editProfileComponentDidUpdateCallback: step<(update: EditorUpdate) => void>(),

      // The app doesn't read these.
      activityFiltersSubFilter: filter<(choices: unknown) => unknown>(),
      baseCover: field<PictureSource | undefined>(undefined),
      headerBgSource: field<PictureSource | null>(null),
    },
    {
      ActionButtonList: slot<
        | 't containerStyle highlightFirst actionButtons error withLabel maxButtons bottomSheetHeaderProps color'
        | 'buttonStyle renderButton BottomSheetButton',
        { object: MemberViewModel }
      >(),
      handleInputFieldCallback: step<(change: FieldChange) => void>(),
    },
    api => ({
      setActionButtonListComponent(component: typeof api.ActionButtonList) {
        api.ActionButtonList = component;
      },
      /** Replaces the one of an earlier call. */
      addHandleInputFieldCallback(callback: typeof api.handleInputFieldCallback) {
        api.handleInputFieldCallback = callback;
      },
    }),
  );
