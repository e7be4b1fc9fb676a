/*
 * Turns the site's menu into tabs, header actions, additional routes and the sections of the More
 * screen. The inner functions of buildMenu share and change its local state: `routes` grows as
 * items are handled, and addTab passes it to screensInTabs as it stands at that moment. Header
 * items go first, then the tab bar, and a More item in either builds its rows on the way. Tabs are
 * stored as a TabRoot under their own key, while header actions and More rows refer by name to an
 * entry in `routes`. Items of unknown kinds are dropped silently.
 */
import { decodeHtmlEntities } from '@/common/text';
import type { ConfigImage } from '@/config/build/types';
import type { RouteEntry, RouteMap } from '@/hooks/apis/navigationApi';
import type { MemberRecord } from '@/records/members';
import type { MenuItemRecord, MenuRecord } from '@/records/settings';
import type { HeaderAction, MoreSection } from '@/store/site/menu';

import { constructMoreMenuRouteName, constructTabRouteName } from '../routeNames';
import type { Screen } from '../screenRegistry';
import { guestLoginIngoreScreens } from './menuScreens';
import { targetOfTab } from './tabContent';

/** The root screen of a tab, and what may be opened above it without leaving the tab. */
export interface TabRoot {
  component: Screen;
  initialRouteParams: Readonly<Record<string, unknown>> & { item: MenuItemRecord };
  moreScreens: RouteMap;
}
export type TabRoots = Readonly<Record<string, { screen: TabRoot }>>;

interface Inputs {
  menu: MenuRecord;
  /**
   * Matched by id. If it gets no tab, the first tab made is the initial one.
   */
  initialItem: MenuItemRecord | null;
  isLoggedIn: boolean;
  user: Partial<MemberRecord> | null;
  screens: RouteMap; // all of this build
  routes: RouteMap; // shared by all stacks
  /**
   * Keyed by an item's `object`; gives the screen, the base of the route name and the params.
   */
  menuMap: RouteMap;
  titleIcon?: ConfigImage;
  showTabBarOnAllScreens: boolean;
  showMoreScreenInHeader: boolean;
  /** Tells the screen when it comes and goes, and keeps the tab bar's space free below it. */
  wrap(screen: Screen | undefined, keepsTabBarSpace?: boolean): Screen;
  /** Those of the given routes that open inside a tab, below which its bar stays. */
  screensInTabs(routes: RouteMap): RouteMap;
  MoreScreen: Screen;
}

export interface MenuBuild {
  tabs: TabRoots;
  initialTab?: string; // name of its route
  routes: RouteMap; // with those of the menu
  headerActions: HeaderAction[];
  moreSections: MoreSection[];
  moreItem?: MenuItemRecord; // with its sections
}

/** Guests don't see tabs that only members can open. */
export const filterMenuItems = (items: readonly MenuItemRecord[]): MenuItemRecord[] =>
  items
    .filter(({ object }) => !guestLoginIngoreScreens.includes(object))
    .map(item =>
      item.section
        ? { ...item, section: item.section.filter(({ object }) => !guestLoginIngoreScreens.includes(object)) }
        : item,
    );

/**
 * A post_type item counts only when its object is 'page'; other post types are looked up in
 * menuMap by their object.
 */
export const isPage = ({ type, object }: MenuItemRecord) =>
  type === 'page' || type === 'custom' || (type === 'post_type' && object === 'page');

/** The site writes its labels as HTML. */
const listOf = (items: unknown): MenuItemRecord[] =>
  Array.isArray(items)
    ? (items as MenuItemRecord[]).map(item => ({ ...item, label: decodeHtmlEntities(item.label) }))
    : [];

/** Makes tabs, header actions and the More screen's sections of the site's menu. */
export function buildMenu(inputs: Inputs): MenuBuild {
  const { menu, menuMap, screens, wrap, showMoreScreenInHeader, showTabBarOnAllScreens, user } = inputs;
  // A copy, because entries are added below and the caller's map has to stay as it was.
  const routes: Record<string, RouteEntry> = { ...inputs.routes };
  const tabs: Record<string, { screen: TabRoot }> = {};
  const headerActions: HeaderAction[] = [];
  let moreSections: MoreSection[] = [];
  let moreItem: MenuItemRecord | undefined;
  let initialTab: string | undefined;

  // The user is spread last and so replaces a `user` among the entry's params. For other types the
  // condition is false, and spreading false adds nothing.
  const ownParams = (item: MenuItemRecord, entry?: RouteEntry) => ({
    ...entry?.params,
    ...((item.type as string) === 'fx_logged_in' && { user }),
  });
  // Object.hasOwn keeps an object named like 'constructor' from finding something that menuMap
  // merely inherits.
  const mapEntry = (object: string) =>
    object !== 'headerbar' && Object.hasOwn(menuMap, object) ? menuMap[object] : undefined;

  function addMenuRoute(
    item: MenuItemRecord,
    base: string,
    position: number,
    entry?: RouteEntry,
  ): HeaderAction {
    // The name is made of base and position, not of the item: two app pages in a More list at
    // index 1 both give BlockScreenMoreMenu1, and the second write replaces the first. What
    // differs between items therefore has to travel in the returned `item`.
    const routeName = constructMoreMenuRouteName(base, position);
    routes[routeName] = { screen: wrap(entry?.screen), params: ownParams(item, entry) };
    return { item, routeName };
  }
  // Serves header items and More rows alike. The order of the checks matters: app_page leads to
  // BlockScreen whatever its type, and pages are recognised before their object is looked up in
  // menuMap.
  function constructRoute(item: MenuItemRecord, position: number): HeaderAction | undefined {
    const { object } = item;
    if (object === 'app_page') return addMenuRoute(item, 'BlockScreen', position, screens.BlockScreen);
    if (isPage(item)) return addMenuRoute(item, 'PageScreen', position, screens.PageScreen);
    if (object === 'more') {
      if (!showMoreScreenInHeader) return undefined;
      moreItem = constructMoreItem(item, position);
      routes.MoreScreen = { screen: wrap(screens.MoreScreen?.screen), params: { item: moreItem } };
      return { item, routeName: 'MoreScreen' };
    }
    const entry = mapEntry(object);
    return entry && addMenuRoute(item, entry.routeName ?? '', position, entry);
  }
  // Rows take the position of the More item, not their own index: with More at index 1, a groups
  // row becomes GroupsScreenMoreMenu1. Sets moreSections and adds to `routes` as side effects.
  function constructMoreItem(item: MenuItemRecord, position: number): MenuItemRecord {
    // The filter also ends a recursion: with More in the header, constructRoute would call
    // constructMoreItem again for such an entry and read the same list anew.
    const toRoutes = (items: readonly MenuItemRecord[]) =>
      items
        .filter(({ object }) => object !== 'more') // the list can't hold itself
        .map(each => constructRoute(each, position))
        .filter(route => route !== undefined);
    moreSections = listOf(menu.more).flatMap(entry => {
      const isSection = (entry.type as string) === 'section' && Array.isArray(entry.section);
      const rows = toRoutes(isSection ? listOf(entry.section) : [entry]);
      // In flatMap an empty array removes the entry, so a section whose items are all unknown
      // leaves no bare heading.
      if (rows.length === 0) return [];
      // listOf has decoded the label already; in upper case first, "&amp;" would have become
      // "&AMP;". An entry outside a section forms a group of one without a label.
      return [isSection ? { label: entry.label.toUpperCase(), screens: rows } : { screens: rows }];
    });
    return { ...item, data: { ...item.data, sections: moreSections } as MenuItemRecord['data'] };
  }

  function addTab(key: string, item: MenuItemRecord, component: Screen, name: string, params?: object) {
    const initialRouteParams = {
      item,
      name,
      isMainNavigator: true,
      isShowingTabBarOnAllScreens: showTabBarOnAllScreens,
      ...params,
    };
    tabs[key] = { screen: { component, initialRouteParams, moreScreens: inputs.screensInTabs(routes) } };
    // Set only once the item has a tab, so that initialTab names an existing key.
    if (inputs.initialItem && item.id === inputs.initialItem.id) initialTab = key;
  }
  // The position also counts items that get no tab: with two unknown items before it, groups
  // becomes GroupsScreenTabRoute2.
  function constructTab(original: MenuItemRecord, position: number) {
    const item = { ...original, data: { ...original.data, index: position } } as MenuItemRecord;
    const titleIcon = position === 0 && inputs.titleIcon ? { titleIcon: inputs.titleIcon } : undefined;
    if (item.object === 'app_page') {
      const key = constructTabRouteName('BlockScreen', position);
      return addTab(key, item, wrap(screens.BlockScreen?.screen), 'BlockScreen', titleIcon);
    }
    if (isPage(item)) {
      const key = constructTabRouteName('', position);
      // The key is made first because a course screen receives it as courseRouteName. Params come
      // from the target alone, so titleIcon isn't passed to page tabs.
      const { routeName, params, keepsTabBarSpace } = targetOfTab(item, key);
      return addTab(key, item, wrap(screens[routeName]?.screen, keepsTabBarSpace), routeName, params);
    }
    if (item.object === 'more') {
      if (showMoreScreenInHeader) return undefined;
      // Has to run before addTab, so that the rows' routes are in `routes` when this tab takes
      // them over.
      moreItem = constructMoreItem(item, position);
      return addTab('MoreScreen', moreItem, wrap(inputs.MoreScreen), 'MoreScreen');
    }
    const entry = mapEntry(item.object);
    if (!entry) return undefined;
    const name = entry.routeName ?? '';
    const params = { ...titleIcon, ...ownParams(item, entry) };
    return addTab(constructTabRouteName(name, position), item, wrap(entry.screen), name, params);
  }

  // The header's routes come first: every tab takes over what is there when it is made.
  for (const item of listOf(menu.headerbar)) {
    const action = constructRoute(item, 0);
    if (action) headerActions.push(action);
  }
  const tabItems = listOf(menu.tabbar);
  // Filtering comes before numbering, so hidden items leave no gaps. Header items and the entries
  // of menu.more stay visible to guests; defaultNavigateTo asks for a sign-in when one for members
  // is pressed.
  (inputs.isLoggedIn ? tabItems : filterMenuItems(tabItems)).forEach(constructTab);
  return {
    tabs,
    initialTab: initialTab ?? Object.keys(tabs)[0],
    routes,
    headerActions,
    moreSections,
    moreItem,
  };
}
