import type { ComponentType } from 'react';

import { deepMerge } from '@/common/records';
import type { ExternalCodeSetup } from '@/hooks/registry';

// For customers' own screens: the app itself has no table that these belong to.

export const configureIconsMap = <T>(
  icons: Readonly<Record<string, T>>,
  { navigationApi }: ExternalCodeSetup,
) => ({ ...icons, ...navigationApi.customIcons });

/** The component of the first added route of this name. */
export const getScreenComponent =
  ({ navigationApi }: ExternalCodeSetup) =>
  (routeName: string, parentNavigator: string, fallback: ComponentType<never>): ComponentType<never> =>
    navigationApi.newNavigationRoutes.find(
      route => route.routeName === routeName && route.parentNavigator === parentNavigator,
    )?.component ?? fallback;

export const configureProfileTabs =
  (_registry: ExternalCodeSetup) =>
  <T>(tabs: readonly T[], _context?: unknown): readonly T[] =>
    tabs;

/** Later tables win. */
export const mergeTranslations = (...tables: readonly object[]): object =>
  tables.reduce((merged, table) => deepMerge(merged, table), {});
