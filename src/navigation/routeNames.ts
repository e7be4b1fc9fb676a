/** A menu item's screen among the tabs; `position` counts from 0. */
export const constructTabRouteName = (base: string, position: number): string => `${base}TabRoute${position}`;

export const constructMoreMenuRouteName = (base: string, position: number): string =>
  `${base}MoreMenu${position}`;

/** The name that a menu's route was made from. */
export const baseRouteName = (name: string): string => name.split('MoreMenu')[0] ?? name;

export const getParam = <T = unknown>(name: string, route: { params?: object } | undefined): T | undefined =>
  (route?.params as Record<string, T> | undefined)?.[name];
