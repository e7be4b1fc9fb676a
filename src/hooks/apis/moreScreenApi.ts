import type { MemberRecord } from '@/api/records/members';
import type { MenuItemRecord } from '@/api/records/settings';
import type { ScreenNavigation } from '@/navigation/types';
import type { AppDispatch } from '@/store/epic';
import type { MoreSection } from '@/store/site/menu';
import type { RootState } from '@/store/state';

import { field, filter, hookApi, slot, step } from '../define';

/** What the app's own way to a menu item's screen works with. */
interface MenuPress {
  navigation: ScreenNavigation;
  routeName: string;
  menuItem: MenuItemRecord;
  userId: number;
  toUserBasedOnSettings: (user: MemberRecord) => void;
  isFeatureEnabled: (feature: string) => boolean;
  attemptDeepLink: (url: string) => unknown;
  urlRequiresLogin: (url: string) => boolean;
  userLinkHandlingPreference: unknown;
  authModal: object | undefined;
  isLoggedIn: boolean;
  shareAppEnabled: boolean;
  appSharing: unknown;
}

type SectionsFilter = (
  sections: readonly MoreSection[],
  dispatch: AppDispatch,
  navigation: ScreenNavigation,
  toUserBasedOnSettings: MenuPress['toUserBasedOnSettings'],
  attemptDeepLink: MenuPress['attemptDeepLink'],
  auth: RootState['auth'],
) => readonly MoreSection[];

/** The More screen. */
export const createMoreScreenApi = () =>
  hookApi(
    {
      /** Opens the entries of the More screen and of the header. */
      navigationHandler: step<(press: MenuPress) => void>(),
      tabsList: filter<SectionsFilter>(),
      /** Applied one after the other to the route that an entry opens. */
      replaceMenuItemRoutes: field<readonly { originalRoute: string; replaceWith: string }[]>([]),
      MoreScreenProfileItem:
        slot<'user colors global styles hideHandle showProfile navigation settings navigateToUserProfile'>(),
      // Measures in points; each gets the app's own.
      containerPaddingTop: ({ containerPaddingTop }: { containerPaddingTop: number }) => containerPaddingTop,
      contentInsetTop: ({ contentInsetTop }: { contentInsetTop: number }) => contentInsetTop,
      contentOffsetY: ({ contentOffsetY }: { contentOffsetY: number }) => contentOffsetY,
      searchContainerPaddingTop: ({ searchContainerPaddingTop }: { searchContainerPaddingTop: number }) =>
        searchContainerPaddingTop, // the app doesn't read it
    },
    { useOriginalRouteNames: false },
    api => ({
      /** Entries open the routes that links name, without the menu's own numbers behind them. */
      enableUseOriginalRouteNames() {
        api.useOriginalRouteNames = true;
      },
    }),
  );
