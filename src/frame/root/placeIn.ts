import type { InitialState, NavigationState, PartialState, Route } from '@react-navigation/native';

import type { MenuBuild } from '@/navigation/menu/menuBuild';
import { baseRouteName, getParam } from '@/navigation/routeNames';
import { FXAppTabs } from '@/navigation/useTabPress';
import type { MenuItemRecord } from '@/records/settings';

type State = NavigationState | PartialState<NavigationState>;
type Place = InitialState['routes'][number];
type Open = Omit<Route<string>, 'key'> & { state?: State };

const openIn = ({ routes, index }: State): Open | undefined => routes[index ?? routes.length - 1];

/**
 * Where somebody was, for the navigators of another menu: the tab and what lay above it. A guest who has just signed in
 * may have more tabs now, so the names that count them differ.
 */
export function placeIn(state: State | undefined, { tabs, routes }: MenuBuild): InitialState | undefined {
  const inside = state && openIn(state);
  if (inside?.name !== 'noAuth' || !inside.state) return undefined; // was at the sign-in, not behind it

  const above = ({ name, params, state: inner }: Open): Place => ({
    name: name in routes ? name : baseRouteName(name),
    params,
    ...(inner && { state: inner }),
  });
  const [main, ...screens] = inside.state.routes;
  const tab = main?.state && openIn(main.state);
  const [root, ...inTab] = tab?.state?.routes ?? [];
  const id = getParam<MenuItemRecord>('item', root)?.id;
  const key = Object.keys(tabs).find(each => tabs[each]?.screen.initialRouteParams.item.id === id);
  if (!main || !key) return undefined;
  const ofTab = { name: `${FXAppTabs}/${key}`, state: { routes: [{ name: key }, ...inTab.map(above)] } };
  const place = { routes: [{ name: main.name, state: { routes: [ofTab] } }, ...screens.map(above)] };
  return { routes: [{ name: inside.name, state: place }] };
}
