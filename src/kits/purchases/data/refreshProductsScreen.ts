import type { MenuItemRecord } from '@/records/settings';
import type { RootState } from '@/store/state';

import { loadProductsForScreen } from './purchaseActions';

/** The products screen of a menu item keeps its products under the item's own text. */
export const screenIdOf = (item: unknown): string => JSON.stringify(item) ?? '';

const flat = (items: readonly MenuItemRecord[] = []): MenuItemRecord[] =>
  items.flatMap(item => (item.section ? flat(item.section) : [item]));

/** Loads the products of the site menu's own screen anew; nothing when the menu has none. */
export function refreshProductsScreen({ menuSettings: { menu } }: RootState) {
  const item = [...flat(menu.tabbar), ...flat(menu.more)].find(({ object }) => object === 'iap_products');
  return item ? [loadProductsForScreen(item.data?.iap_products ?? [], screenIdOf(item))] : [];
}
