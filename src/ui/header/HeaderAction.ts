import type { HeaderAction as MenuAction } from '@/store/site/menu';

/** A screen's own actions. The site's menu gives each its icon and its place among the menu's. */
export const HeaderAction = {
  createPost: 'headerbar-action-create-post',
  addNew: 'headerbar-action-add-new',
  newMessage: 'headerbar-action-new-message',
  options: 'headerbar-action-option',
} as const;

export interface ScreenAction {
  key: string; // one of the above
  handler: () => void;
  isAwaited?: boolean; // the site has yet to say whether the member may: only its place is kept
}

type Icon = NonNullable<MenuAction['item']['icon']>;
export type ActionItem = (ScreenAction & { icon: Icon; order: number }) | MenuAction['item'];
export interface ActionEntry {
  item: ActionItem;
  routeName?: string;
}

interface Inputs {
  headerAction?: ScreenAction | null | false;
  headerActions: readonly MenuAction[];
  actionIcons: Readonly<Record<string, { icon?: Icon } | undefined>>;
  actionOrder: number;
  isMainScreen: boolean;
  hasFloatingButton: boolean; // it stands for the screen's own action
}

/** Items without a place stand behind the others. */
function placeOf({ item }: ActionEntry): number {
  const place = 'handler' in item ? item.order : item.menu_order;
  return Number.isFinite(Number(place ?? NaN)) ? Number(place) : Number.MAX_SAFE_INTEGER;
}

/** The icons at the end of a header, in their order. Only the tabs' first screens show those of the menu. */
export function headerActionEntries(inputs: Inputs): readonly ActionEntry[] {
  const { headerAction, headerActions, actionIcons, actionOrder } = inputs;
  const ofMenu = inputs.isMainScreen ? headerActions : [];
  if (inputs.hasFloatingButton || !headerAction) {
    return inputs.hasFloatingButton
      ? ofMenu
      : [...ofMenu].sort((one, other) => placeOf(one) - placeOf(other));
  }
  const own = {
    item: { ...headerAction, icon: actionIcons[headerAction.key]?.icon ?? {}, order: actionOrder },
  };
  return [own, ...ofMenu].sort((one, other) => placeOf(one) - placeOf(other));
}
