import { createContext } from 'react';

import { FontManager } from '@/config/fonts/FontManager';

const adjusted = (height: number) => FontManager.applyFontHeightAdjustment(height, 'appTabBar');

const usual = 50; // points

let height = adjusted(usual);
let rawHeight = adjusted(usual);
let maxHeight = adjusted(usual);

/** Height of the tab bar as last measured, for screens that keep clear of it. One for the whole process. */
export class TabBarHeightManager {
  setHeight(measured: number) {
    maxHeight = Math.max(adjusted(measured), height);
    height = adjusted(measured);
    rawHeight = measured;
  }
  getHeight = () => height;
  _getHeight = () => rawHeight;
  getMaxHeight = () => maxHeight;
}

export const getBottomTabBarHeight = () => height;
export const getBottomTabBarRealHeight = () => rawHeight;
/** The larger one of the last two reports. */
export const getBottomTabBarMaxHeight = () => maxHeight;

/** Screens that cover the tab bar also where the site shows it on all of them. */
const fullScreens = new Set<string | undefined>(['SelectScreen']);
export const hidesTabBar = (routeName: string | undefined): boolean => fullScreens.has(routeName);

/** Points that the screen around already leaves for the tab bar: what stands on its lower end must not add them again. */
export const KeptForTabBar = createContext(0);
