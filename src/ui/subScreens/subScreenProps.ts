/*
 * Describes what a screen within a tab can be given. Some values, such as the titles, the group
 * and `isOwnAccount`, can come either as a prop or in the route's params, so code that reads them
 * has to settle which one goes first. Only types stand here, so nothing of it runs.
 */
import type { ReactNode } from 'react';

import type { Id } from '@/common/records';
import type { Translate } from '@/common/text';
import type { GlobalStyles } from '@/config/theme/globalStyle';
import type { GroupRecord } from '@/records/groups';
import type { GroupViewModel } from '@/store/viewModels/groups';

import type { BackButtonOptions } from '../buttons/backButton';

export interface SubScreenMember {
  profile_name?: string;
}

interface Titles {
  screenTitle?: string;
  screenSubtitle?: string;
}

interface Params extends Titles {
  isMainNavigator?: boolean;
  user?: SubScreenMember;
  isOwnAccount?: boolean;
  tab?: string;
  fromProfile?: boolean; // opened from the profile's tabs
  fromDeepLinking?: boolean;
  /**
   * In the second form each field is optional, so even an id or a name has to be checked before
   * use.
   */
  group?: GroupViewModel | Partial<GroupRecord>; // the site's own record after a link
  groupId?: Id;
  groupAdmin?: boolean;
  isDeeplinkNavigation?: boolean;
}

/** What the screens of a member's or a group's tabs are given. */
export interface SubScreenProps extends Titles {
  navigation: BackButtonOptions['navigation'] & { goBack(): void };
  /**
   * A route may have no params at all, so they are read with a fallback.
   */
  route: { params?: Params };
  screenProps: { global: GlobalStyles; t: Translate };
  profileUser?: SubScreenMember;
  isOwnAccount?: boolean;
  initialTab?: string;
  fromDeepLinking?: boolean;
  group?: GroupViewModel | Partial<GroupRecord>;
  hideBackButton?: boolean;
}

export type GetHeaderLeft = (extra?: object) => ReactNode;
