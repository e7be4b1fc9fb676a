import { type Id, uuid } from '@/common/records';
import { device } from '@/platform/device';
import type { StoreProduct } from '@/platform/purchases/types';
import type { ProductRecord, StoreListingRecord } from '@/records/purchases';

export type { StoreProduct, StorePurchase } from '@/platform/purchases/types';
export type IapProduct = ProductRecord;

/** What the store says of a product, and what the site says. */
export type ProductPair = readonly [storeProduct: StoreProduct, product: IapProduct];

export const LOCK_APP_ID = '_META_ID_LOCK_APP';
export const REGISTER_APP_ID = '_META_ID_REGISTER_APP';

/** Where a purchase started; what is loaded anew after it depends on that. */
export interface ProductLocation {
  screenType?: 'AppLockScreen' | 'ProductsScreen' | 'AccessWrapper';
  uniqueScreenId?: string; // of a products screen
  productsIds?: readonly Id[];
  initialItem?: unknown; // the closed item from which the member came
  canAccessApp?: boolean;
}

export const platformFnSelect = <R>(table: Readonly<Record<'ios' | 'android', () => R>>): R =>
  table[device.os]();

/** How the store of this phone lists the product. */
export const listingOf = (product: Partial<IapProduct> | undefined): StoreListingRecord =>
  platformFnSelect({ ios: () => product?.ios, android: () => product?.android }) ?? {};

export const isFreeProduct = (product: Partial<IapProduct> | undefined): boolean =>
  product?.app_product_type === 'free' || product?.fxapp_product_type === 'free';

/** Used up, and may be bought again. */
export const isConsumable = (product: Partial<IapProduct> | undefined): boolean =>
  listingOf(product).store_product_type === 'consumable';

export const isInAppPurchaseAvailableForItem = (product: IapProduct): boolean =>
  listingOf(product).status === true;

export const isInAppPurchaseRequiredForItem = (
  course: { readonly has_course_access?: unknown } | null | undefined,
): boolean => course?.has_course_access === false;

export const isTypeSubscription = (productType: string | undefined): boolean =>
  productType === 'subs' || productType === 'sub';

/** An entry that no store has listed. Price and period are code words: screens say something of their own by the type. */
const localEntry = (title: string, type: 'free' | 'dummy', price: string, period: string): StoreProduct => ({
  productId: uuid(),
  title,
  type,
  price,
  localizedPrice: price,
  subscriptionPeriodNumberIOS: period,
  subscriptionPeriodUnitIOS: period,
});

export const makeFreeSubscription = (title: string): StoreProduct =>
  localEntry(title, 'free', 'free', 'lifetimeDuration');

export const makeEmptySubscription = (title: string): StoreProduct =>
  localEntry(
    title,
    'dummy',
    'missingData',
    device.os === 'ios' ? 'missingDataDescriptionIOS' : 'missingDataDescriptionAndroid',
  );

/** The entry of a product: the store's own, else one of ours. */
export const storeEntryOf = (product: IapProduct, listed: StoreProduct | undefined): StoreProduct =>
  listed ??
  (isFreeProduct(product)
    ? makeFreeSubscription(product.product_name)
    : makeEmptySubscription(product.product_name));
