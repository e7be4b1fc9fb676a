import type { Linking } from '@/navigation/links/useLinking';
import type { MenuPress } from '@/navigation/menu/menuPress';
import type { ScreenNavigation } from '@/navigation/types';
import type { AppDispatch } from '@/store/epic';
import type { MoreSection } from '@/store/site/menu';
import type { RootState } from '@/store/state';

import { field, filter, hookApi, slot, step } from '../define';

type SectionsFilter = (
  sections: readonly MoreSection[],
  dispatch: AppDispatch,
  navigation: ScreenNavigation,
  toUserBasedOnSettings: MenuPress['toUserBasedOnSettings'],
  attemptDeepLink: Linking['attemptDeepLink'],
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
