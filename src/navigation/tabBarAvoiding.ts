import { StyleSheet, type ViewStyle } from 'react-native';

import { device } from '@/platform/device';
import { isMainNavigator } from '@/store/site/sites';

import { getBottomTabBarMaxHeight } from './tabBarHeight';

/** Bottom space of a list: clear of the tab bar, which floats on iOS, and of the keyboard. */
export function getTabBarAvoidingStyle(
  route: { params?: object } | undefined,
  style?: ViewStyle | false | null,
  isKeyboardShown = false,
  keyboardHeight = 0,
): { contentContainerStyle?: ViewStyle } | undefined {
  const flat = style ? StyleSheet.flatten(style) : undefined;
  const isAboveTabs = device.os === 'ios' && isMainNavigator(route);
  if (!flat && !isAboveTabs) return undefined;
  const base = typeof flat?.paddingBottom === 'number' ? flat.paddingBottom : 0;
  const free = base + (isAboveTabs ? getBottomTabBarMaxHeight() : 0);
  return { contentContainerStyle: { ...flat, paddingBottom: isKeyboardShown ? keyboardHeight : free } };
}
