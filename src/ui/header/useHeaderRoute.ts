import { NavigationRouteContext } from '@react-navigation/native';
import { useContext, useState } from 'react';

import type { ConfigImage } from '@/config/build/types';
import type { MenuItemRecord } from '@/records/settings';
import { isMainNavigator } from '@/store/site/sites';

/** What the navigators tell the first screen of a tab. */
interface TabParams {
  isMainNavigator?: boolean;
  name?: string;
  item?: Partial<MenuItemRecord>;
  titleIcon?: ConfigImage;
}

/** Headers also stand on sheets, where there is no route. */
export const useHeaderParams = (): TabParams => useContext(NavigationRouteContext)?.params ?? {};

/** True on the first screen of a tab; it stays so for the life of the header. */
export function useIsMainScreen(): boolean {
  const params = useHeaderParams();
  return useState(() => isMainNavigator({ params }))[0];
}
