import type { ReactNode } from 'react';

import type { createMoreScreenApi } from '@/hooks/apis/moreScreenApi';
import { baseRouteName } from '@/navigation/routeNames';
import type { MenuItemRecord } from '@/records/settings';
import type { MoreSection } from '@/store/site/menu';

/** An item of the menu, or one that a customer's code has added. */
export type MoreItem = MenuItemRecord & {
  onPress?(): void; // in place of opening a screen
  component?(): ReactNode; // in place of the row
  hasNavArrow?: boolean; // true by default
};

export function filterSections(sections: readonly MoreSection[], term: string): readonly MoreSection[] {
  const wanted = term.toLowerCase();
  if (!wanted) return sections;
  return sections
    .map(section => ({
      ...section,
      screens: section.screens.filter(({ item }) => item.label.toLowerCase().includes(wanted)),
    }))
    .filter(({ screens }) => screens.length > 0);
}

type RouteHooks = Pick<
  ReturnType<typeof createMoreScreenApi>,
  'useOriginalRouteNames' | 'replaceMenuItemRoutes'
>;

/** The route that a row opens once a customer's code has had its say. */
export function routeToOpen(routeName: string, { useOriginalRouteNames, replaceMenuItemRoutes }: RouteHooks) {
  const base = useOriginalRouteNames ? baseRouteName(routeName) : routeName;
  const start = useOriginalRouteNames && base === 'ActivityScreen' ? 'ActivitiesScreen' : base;
  return replaceMenuItemRoutes.reduce(
    (name, { originalRoute, replaceWith }) => (name === originalRoute ? replaceWith : name),
    start,
  );
}

/** Where a list that comes to rest at `y` settles: the search field wholly shown, or wholly hidden. */
export function snapTarget(y: number, rest: number, barHeight: number): number | undefined {
  const shut = barHeight - 30;
  if (y <= rest - 36 || y > shut) return undefined;
  if (y <= rest - 18) return rest - 36;
  return y <= rest + 20 ? rest : shut;
}
