import type { InitialState, NavigationState, PartialState, Route } from '@react-navigation/native';

import type { MenuItemRecord } from '@/api/records/settings';

import type { MenuBuild } from '../../menu/menuBuild';
import { baseRouteName, getParam } from '../../routeNames';
import { FXAppTabs } from '../tabs/tabsId';

type State = NavigationState | PartialState<NavigationState>;
type Place = InitialState['routes'][number];
type Open = Omit<Route<string>, 'key'> & { state?: State };

const openIn = ({ routes, index }: State): Open | undefined => routes[index ?? routes.length - 1];

/**
 * Where a guest was who has just signed in, for the navigators of the member: the tab and what lay above it.
 * Members may have more tabs than guests, so the names that count them differ.
 */
export function guestPlace(state: State | undefined, { tabs, routes }: MenuBuild): InitialState | undefined {
  const guests = state && openIn(state);
  if (guests?.name !== 'noAuth' || !guests.state) return undefined; // was at the sign-in, not behind it

  const above = ({ name, params, state: inner }: Open): Place => ({
    name: name in routes ? name : baseRouteName(name),
    params,
    ...(inner && { state: inner }),
  });
  const [main, ...screens] = guests.state.routes;
  const tab = main?.state && openIn(main.state);
  const [root, ...inTab] = tab?.state?.routes ?? [];
  const id = getParam<MenuItemRecord>('item', root)?.id;
  const key = Object.keys(tabs).find(each => tabs[each]?.screen.initialRouteParams.item.id === id);
  if (!main || !key) return undefined;
  const ofTab = { name: `${FXAppTabs}/${key}`, state: { routes: [{ name: key }, ...inTab.map(above)] } };
  const inside = { routes: [{ name: main.name, state: { routes: [ofTab] } }, ...screens.map(above)] };
  return { routes: [{ name: guests.name, state: inside }] };
}
