/*
 * Builds the actions by which product lists are loaded, purchases run and syncs end. A purchase
 * starts as PURCHASE_REQUEST, which makePurchase turns into the pending record of
 * PURCHASE_IN_PROGRESS; PURCHASE_START_COMPLETION then has the site take the order, and
 * PURCHASE_SUCCESS or PURCHASE_FAILED tells the outcome. The module imports its own type, so the
 * payload types follow from what the creators return.
 */
import type { Id } from '@/common/records';
import type { AppPageRecord } from '@/records/pages';
import type { OrderRecord } from '@/records/purchases';
import { make, type PayloadsOf } from '@/store/creators';

import { courseFields, type SoldCourse } from './courses';
import type { PurchaseError } from './inAppPurchases';
import {
  type IapProduct,
  LOCK_APP_ID,
  type ProductLocation,
  REGISTER_APP_ID,
  type StoreProduct,
  type StorePurchase,
} from './products';
import type * as creators from './purchaseActions';

type Ids = readonly Id[];

/** Key of the toast that tells how a sync has ended; empty when nobody asked for it. */
export type SyncMessage = 'syncSuccess' | 'syncNothing' | 'syncKnown' | 'syncKept' | 'syncErrorMessage' | '';

/** What a purchase opens beside the product: so far courses only. */
export type PurchasedItem = {
  integrationType?: string;
  itemId: string;
  itemObject?: SoldCourse | null;
  itemType?: string;
};

export type ScreenRequest = {
  ids: Ids;
  uniqueScreenId: string;
  lockApp: 0 | 1 | boolean;
};

export type Chosen = {
  storeProduct: StoreProduct;
  product: IapProduct;
  productLocation?: ProductLocation;
  withSignup?: boolean;
};

/** Kept from the start of a purchase until the site has taken or refused it, also over a restart. */
export type PendingPurchase = Chosen & {
  /**
   * With itemType 'course', followUp requests this course again once the order has been dealt
   * with.
   */
  itemObject?: SoldCourse | null;
  itemType?: string;
  integrationType?: string;
  /**
   * While a purchase is under way, isNew compares this with the pressed product: the same id is
   * dropped, another one switches to the new request.
   */
  itemId: number; // of the product
  /**
   * Optional in a choice but settled here, since completion branches on it: true leaves the
   * store's purchase unfinished until SIGNUP_SUCCESS.
   */
  withSignup: boolean;
};

export type PurchaseOrder = {
  purchase: OrderRecord;
  integrationType?: string;
  itemId: number; // of the product
  withSignup: boolean;
  initialItem?: unknown;
  isSocial: boolean;
};

/**
 * A creator added to this module brings its payload along. PURCHASE_REQUEST is written out: two
 * creators build it with different fields, so handlers must expect either set to be absent.
 */
declare module '@/store/actions' {
  interface ActionPayloads extends PayloadsOf<typeof creators> {
    PURCHASE_REQUEST: Chosen & Partial<PurchasedItem> & { canAccessApp?: boolean };
  }
}

export const loadProductsForScreen = (ids: Ids, uniqueScreenId: string, lockApp: 0 | 1 | boolean = false) =>
  make('IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING_REQUEST', { ids, uniqueScreenId, lockApp });
export const loadProductsForLockAppScreen = () => loadProductsForScreen([], LOCK_APP_ID, 1);
export const loadProductsForRegisterProductScreen = () => loadProductsForScreen([], REGISTER_APP_ID, 1);
export const screenProductsLoading = (request: ScreenRequest) =>
  make('IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING', request);
/**
 * The ids must come after the spread, as they replace the requested ones by those really loaded: a
 * request for 3, 5 and 8 that yields products 3 and 8 ends with ids 3 and 8.
 */
export const screenProductsLoaded = (
  request: ScreenRequest,
  products: readonly IapProduct[],
  storeProducts: readonly StoreProduct[],
) =>
  make('IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED', {
    ...request,
    ids: products.map(({ product_id: id }) => id),
    products,
    storeProducts,
  });
export const screenProductsFailed = (uniqueScreenId: string, error: string) =>
  make('IN_APP_PURCHASES_SCREEN_PRODUCT_FAILED', { uniqueScreenId, error });

export const loadProductsOfCourse = (course: SoldCourse | null | undefined) =>
  make('IN_APP_PURCHASES_PRODUCT_LOADING_REQUEST', courseFields(course));
export const itemProductsLoading = (item: PurchasedItem) => make('IN_APP_PURCHASES_PRODUCT_LOADING', item);
/**
 * The store's list may be empty: orOwned passes one product without any entry when the site says
 * that the member already has access.
 */
export const itemProductsLoaded = (
  item: PurchasedItem,
  products: readonly IapProduct[],
  storeProducts: readonly StoreProduct[],
) => make('IN_APP_PURCHASES_PRODUCT_LOADED', { ...item, products, storeProducts });
export const itemProductsFailed = (item: PurchasedItem, errorCode: string, message: string) =>
  make('IN_APP_PURCHASES_PRODUCT_FAILED', { ...item, error: message, errorCode, message });

export const termsLoaded = (data: AppPageRecord) => make('IN_APP_PURCHASE_TERMS_FETCH_SUCCESS', { data });
export const termsFailed = (error: string) => make('IN_APP_PURCHASE_TERMS_FETCH_FAILURE', { error });

export const purchaseCourse = (course: SoldCourse, storeProduct: StoreProduct, product: IapProduct) => ({
  type: 'PURCHASE_REQUEST' as const,
  ...courseFields(course),
  storeProduct,
  product,
});
/**
 * canAccessApp travels beside the location, and makePurchase copies it in, over any value already
 * there. Without a location it is dropped.
 */
export const purchaseProduct = (
  storeProduct: StoreProduct,
  product: IapProduct,
  productLocation?: ProductLocation,
  withSignup = false,
  canAccessApp = true,
) => ({
  type: 'PURCHASE_REQUEST' as const,
  storeProduct,
  product,
  productLocation,
  withSignup,
  canAccessApp,
});
/**
 * Has to reach the state before PURCHASE_START_COMPLETION, which completeEach ignores when no
 * purchase is pending.
 */
export const purchaseInProgress = (pendingPurchase: PendingPurchase) =>
  make('PURCHASE_IN_PROGRESS', { pendingPurchase });
/** `made`: the site has its order already. */
export const purchaseStartCompletion = (purchase: StorePurchase, made?: OrderRecord) =>
  make('PURCHASE_START_COMPLETION', { purchase, made });
export const purchaseSuccess = (order: PurchaseOrder) => make('PURCHASE_SUCCESS', order);
/** Where the site refuses an order, it is known of which product. */
export const purchaseFailed = (error: PurchaseError, itemId?: number) =>
  make('PURCHASE_FAILED', { error, itemId });

/** Without a word: the member has ended it, or reads elsewhere how it ended. */
export const purchaseEnded = () => purchaseFailed('canceled');

/**
 * Also brings the choice back after a failed sign-up, because the form still needs it when the
 * purchase itself is gone.
 */
export const setReadyPurchase = (purchase: Chosen) => make('SET_READY_FOR_PURCHASE', { purchase });
export const removeReadyPurchase = () => make('REMOVE_READY_FOR_PURCHASE', {});

export const restorePurchases = () => make('IAP_SYNC_REQUEST', {});
/**
 * Silence has to be passed as an empty message; it can't be left out.
 */
export const purchasesSynced = (message: SyncMessage) => make('IAP_SYNCED', { message });
export const purchaseSyncFailed = (error: string, message: SyncMessage) =>
  make('IAP_SYNC_FAILED', { error, message });
