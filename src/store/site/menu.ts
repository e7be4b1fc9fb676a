/*
 * Holds the site's menu together with the lists that the navigators make of it. A load ends in
 * success, which swaps in the whole menu with its action icons and order, or in failure, which
 * keeps the old menu and records a code. `moreNavSections` and `headerActions` arrive by actions
 * of their own. The functions at the end judge whether a stored menu is usable and cut a menu down
 * to the fields worth comparing.
 */
import { fromPhp } from '@/common/records';
import type { MenuItemRecord, MenuRecord } from '@/records/settings';

import { type AnyAction, isAction, makeAction } from '../actions';
import type { RootState } from '../state';

export interface MoreSection {
  label?: string; // absent for items outside a section
  screens: readonly { item: MenuItemRecord; routeName: string }[];
}
export interface HeaderAction {
  item: MenuItemRecord;
  routeName: string;
}

/** The site's menu, and what the navigators have made of it. */
export interface MenuSettingsState {
  menuLoading: boolean;
  menuLoadingErrorCode: string | null;
  initialItem: MenuItemRecord | null; // its tab opens first
  menu: MenuRecord;
  moreNavSections: readonly MoreSection[];
  headerActions: readonly HeaderAction[];
  actionIcons: Record<string, { icon?: MenuItemRecord['icon'] }>;
  actionOrder: number; // place of a screen's own action among the header's items
  /**
   * True once the slice has been read from storage. Loading a fresh menu doesn't clear it;
   * `CHANGE_URL` does.
   */
  restoredState?: boolean;
}

declare module '../state' {
  interface RootState {
    menuSettings: MenuSettingsState;
  }
}

type Nothing = Record<never, never>;

declare module '../actions' {
  interface ActionPayloads {
    MENU_SCREEN_STARTED: { initialItem?: MenuItemRecord };
    MENU_SCREEN_STOPPED: Nothing;
    MENU_SCREEN_LOADING: Nothing;
    MENU_SCREEN_LOADING_SUCCESS: {
      menu: MenuRecord;
      setToCache: boolean;
      initialItem: MenuItemRecord | null;
    };
    MENU_SCREEN_LOADING_FAILURE: { errorMessage: string };
    MENU_SCREEN_ADD_TO_MORE: { moreNavSections: readonly MoreSection[] };
    ACTIONS_ADD_TO_HEADER: { headerActions: readonly HeaderAction[] };
  }
}

/**
 * Neither this action nor the stopping one changes a field of this slice.
 */
export const menuSettingsRequested = () => makeAction('MENU_SCREEN_STARTED', {});
export const menuSettingsStopped = () => makeAction('MENU_SCREEN_STOPPED', {});
export const menuSettingsLoading = () => makeAction('MENU_SCREEN_LOADING', {});
export const menuSettingsLoadingSuccess = (
  menu: MenuRecord,
  setToCache = false,
  initialItem: MenuItemRecord | null = null,
) => makeAction('MENU_SCREEN_LOADING_SUCCESS', { menu, setToCache, initialItem });
/**
 * The argument ends up in `menuLoadingErrorCode`. A call without one records 'default', so a
 * failure is still told apart from null.
 */
export const menuSettingsLoadingFailure = (errorMessage = 'default') =>
  makeAction('MENU_SCREEN_LOADING_FAILURE', { errorMessage });
export const menuSettingsAddToMore = (moreNavSections: readonly MoreSection[]) =>
  makeAction('MENU_SCREEN_ADD_TO_MORE', { moreNavSections });
export const actionsAddToHeader = (headerActions: readonly HeaderAction[]) =>
  makeAction('ACTIONS_ADD_TO_HEADER', { headerActions });

const initialState: MenuSettingsState = {
  menuLoading: false,
  menuLoadingErrorCode: null,
  initialItem: null,
  menu: { tabbar: [], more: [], headerbar: [] },
  moreNavSections: [],
  headerActions: [],
  actionIcons: {},
  actionOrder: 0,
};

/**
 * `moreNavSections` and `headerActions` stay as they were through the spread, so they can belong
 * to the former menu until new ones are dispatched. PHP encodes an empty associative array as a
 * list, hence `fromPhp` before the icons are used as a record. A menu without action items puts
 * the order back to 0.
 */
function withMenu(state: MenuSettingsState, menu: MenuRecord, initialItem: MenuItemRecord | null) {
  const actions = menu['headerbar-action-items'];
  return {
    ...state,
    menu,
    initialItem,
    actionIcons: fromPhp(actions?.icons) as MenuSettingsState['actionIcons'],
    actionOrder: actions?.order ?? 0,
    menuLoading: false,
    menuLoadingErrorCode: null,
  };
}

export function menuSettings(state: MenuSettingsState = initialState, action: AnyAction): MenuSettingsState {
  if (isAction(action, 'MENU_SCREEN_LOADING_SUCCESS'))
    return withMenu(state, action.menu, action.initialItem ?? null);
  if (isAction(action, 'MENU_SCREEN_LOADING_FAILURE'))
    return { ...state, menuLoading: false, menuLoadingErrorCode: action.errorMessage };
  if (isAction(action, 'MENU_SCREEN_ADD_TO_MORE'))
    return { ...state, moreNavSections: action.moreNavSections };
  if (isAction(action, 'ACTIONS_ADD_TO_HEADER')) return { ...state, headerActions: action.headerActions };
  // A new load clears the last error but leaves the menu, so tabs can still be built from it
  // meanwhile.
  if (isAction(action, 'MENU_SCREEN_LOADING'))
    return { ...state, menuLoading: true, menuLoadingErrorCode: null };
  if (isAction(action, 'CHANGE_URL')) return initialState;
  return state;
}

type Kept = Pick<MenuSettingsState, 'menu' | 'headerActions' | 'actionIcons' | 'actionOrder'>;

/**
 * What isn't kept, such as `moreNavSections`, `initialItem` and the loading flags, has its initial
 * value again after a restore.
 */
export const persistorTransform = {
  beforeWrite: ({ menu, headerActions, actionIcons, actionOrder }: MenuSettingsState): Kept => ({
    menu,
    headerActions,
    actionIcons,
    actionOrder,
  }),
  // The order of the spreads matters: initial values fill what the stored record lacks, and
  // `restoredState` comes last so that nothing stored can override it.
  afterRead: (stored: Kept): MenuSettingsState => ({ ...initialState, ...stored, restoredState: true }),
};

/** Good enough to build tabs from: otherwise the app doesn't start from its stored state. */
export const hasValidData = ({ menu }: Pick<MenuSettingsState, 'menu'>): boolean =>
  Object.keys(menu ?? {}).length >= 2 &&
  Array.isArray(menu.tabbar) &&
  menu.tabbar.length > 0 &&
  Array.isArray(menu.more);

/**
 * Asks less than `hasValidData`: one tab is enough, and a missing `more` list doesn't matter.
 */
export const hasTabs = (state: RootState): boolean => (state.menuSettings.menu.tabbar?.length ?? 0) > 0;

/**
 * Returns a copy without the action icons and order, which the slice keeps in fields of their own.
 * The menu passed in isn't altered.
 */
export function getMenuSetting(menu: MenuRecord): MenuRecord {
  const { 'headerbar-action-items': _actions, ...lists } = menu;
  return lists;
}

const itemFields = [
  'id',
  'menu_id',
  'label',
  'item_id',
  'item_type',
  'item_slug',
  'type',
  'object',
  'parent_id',
  'menu_order',
  'icon_type',
] as const;
const dataFields = ['id', 'link', 'parent', 'open_external', 'deeplink_path'] as const;
const iconFields = [
  'id',
  'uri',
  'uri_active',
  'type',
  'style',
  'box_style',
  'color',
  'fg_color',
  'fill_color',
  'tint_color',
  'monochrome',
  'icon_style',
] as const;
const accessFields = ['can_access', 'restrict_message'] as const;

/**
 * A missing source or field still gives its key, with undefined. Results therefore have the same
 * keys in the same order, and an item without an icon equals one whose icon is empty.
 */
const only = <R extends object>(source: R | undefined, fields: readonly (keyof R)[]) =>
  Object.fromEntries(fields.map(field => [field, source?.[field]]));

/**
 * Access is among the compared fields: when only `can_access` changes, the item counts as
 * different.
 */
const normalizedItem = (item: MenuItemRecord) => ({
  ...only(item, itemFields),
  data: only(item.data, dataFields),
  icon: only(item.icon, iconFields),
  fx_access: only(item.fx_access, accessFields),
});

/** What of a menu decides the navigators: two menus that are equal in this need no new ones. */
export function normalizeMenuForComparison(menu: MenuRecord | null | undefined) {
  // No menu stays distinct from an empty one, which gives three empty lists.
  if (!menu) return null;
  // Anything but an array counts as no items, so a missing `headerbar` equals an empty one. The
  // order of items is kept, so moving a tab makes a difference.
  const list = (items: unknown) =>
    Array.isArray(items) ? (items as MenuItemRecord[]).map(normalizedItem) : [];
  return { tabbar: list(menu.tabbar), more: list(menu.more), headerbar: list(menu.headerbar) };
}
