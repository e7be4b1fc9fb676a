import { Map, Set } from 'immutable';

import type { Id } from '@/common/records';
import type { AppPageRecord } from '@/records/pages';
import type { OrderRecord } from '@/records/purchases';
import { type AnyAction, isAction } from '@/store/actions';
import { combineSlices } from '@/store/combineSlices';
import { reducersWithResetStateOnLogout } from '@/store/reducerHelpers';

import type { IapProduct, StoreProduct } from './products';
import type { Chosen, PendingPurchase, SyncMessage } from './purchaseActions';

/** The products of one screen, as last loaded. */
export interface ScreenProducts {
  productsIdsForScreen: readonly Id[] | null;
  error: string | null;
  loadingState: 'idle' | 'loading';
}

/** What the store or the site has said. The word alone: it ended without a fault. */
export type PurchaseError =
  | string
  | {
      code?: string | number;
      message?: string;
      isPaid?: boolean; // the store has taken the money, the site not yet the order
      isFinal?: boolean; // nor will it
    };

/** The code of a purchase that still has to be paid in cash, or allowed by a parent. */
export const paymentIsDue = 'deferred-payment';

/** The code of a purchase that the store can't sell, as it holds the same one of another member. */
export const keptForAnother = 'kept-for-another';

/** The code of a press that may mean an earlier payment, whose order has been made meanwhile. */
export const wasSynced = 'was-synced';

export interface PurchasingState {
  pendingPurchaseInfo: PendingPurchase | null;
  isUnderWay: boolean; // started since the app did: a restored purchase keeps nobody waiting
  purchasingError: PurchaseError | null;
  purchasingResult: OrderRecord | null;
  boughtId: number | null; // the product of that result
  readyForPurchasing: Chosen | null;
}

interface LoadingState {
  isItemLoading: Map<string, Set<string>>; // ids by course system
  error: string | null;
  errorCode: string | null;
  syncSuccess?: SyncMessage; // key of the last sync's toast; empty: it ran unasked
  syncError?: string; // why it failed
  areProductsSynchronising?: boolean;
}

export interface InAppPurchasesState {
  productsForScreen: { data: Map<string, ScreenProducts>; error: string | null };
  inAppStoreProducts: { storeProductsCache: Map<string, StoreProduct> };
  inAppProductsLoading: LoadingState;
  purchasing: PurchasingState;
  inAppNorvelProducts: { norvelProductsCache: Map<string, IapProduct> };
  terms: { data: AppPageRecord | null; error: string | null }; // the page itself, for customers' code: the app links to it
}

declare module '@/store/state' {
  interface RootState {
    inAppPurchases: InAppPurchasesState;
  }
}

type Reducers = {
  [K in keyof InAppPurchasesState]: (
    state: InAppPurchasesState[K] | undefined,
    action: AnyAction,
  ) => InAppPurchasesState[K];
};

export const neverLoaded: ScreenProducts = { productsIdsForScreen: null, error: null, loadingState: 'idle' };

const isLoaded = (action: AnyAction) =>
  isAction(action, 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED', 'IN_APP_PURCHASES_PRODUCT_LOADED')
    ? action
    : undefined;

const noItems: LoadingState = { isItemLoading: Map(), error: null, errorCode: null };
const noPurchase: PurchasingState = {
  pendingPurchaseInfo: null,
  isUnderWay: false,
  purchasingError: null,
  purchasingResult: null,
  boughtId: null,
  readyForPurchasing: null,
};
/** While the site took its time over one product, the member may have begun to buy another. */
const withoutPending = (state: PurchasingState, itemId: number | undefined): PurchasingState =>
  itemId !== undefined && state.pendingPurchaseInfo && state.pendingPurchaseInfo.itemId !== itemId
    ? state
    : { ...state, pendingPurchaseInfo: null, isUnderWay: false };

const noTerms: InAppPurchasesState['terms'] = { data: null, error: null };
const noScreens: InAppPurchasesState['productsForScreen'] = { data: Map(), error: null };

const reducers: Reducers = {
  productsForScreen(state = noScreens, action) {
    const change = (id: string, fields: Partial<ScreenProducts>, error: string | null = null) => ({
      data: state.data.update(id, neverLoaded, screen => ({ ...screen, ...fields })),
      error,
    });
    if (isAction(action, 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING'))
      return change(action.uniqueScreenId, { loadingState: 'loading' });
    if (isAction(action, 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADED'))
      return change(action.uniqueScreenId, {
        productsIdsForScreen: action.ids,
        loadingState: 'idle',
        error: null,
      });
    if (isAction(action, 'IN_APP_PURCHASES_SCREEN_PRODUCT_FAILED')) {
      const { uniqueScreenId, error } = action;
      return change(uniqueScreenId, { error, loadingState: 'idle' }, error);
    }
    return state;
  },

  inAppStoreProducts(state = { storeProductsCache: Map() }, action) {
    const loaded = isLoaded(action)?.storeProducts.map((entry): [string, StoreProduct] => [
      entry.productId,
      entry,
    ]);
    return loaded?.length ? { storeProductsCache: state.storeProductsCache.merge(loaded) } : state;
  },

  inAppNorvelProducts(state = { norvelProductsCache: Map() }, action) {
    const loaded = isLoaded(action)?.products.map((product): [string, IapProduct] => [
      String(product.product_id),
      product,
    ]);
    return loaded?.length ? { norvelProductsCache: state.norvelProductsCache.merge(loaded) } : state;
  },

  inAppProductsLoading(state = noItems, action) {
    const { isItemLoading } = state;
    if (isAction(action, 'IN_APP_PURCHASES_PRODUCT_LOADING')) {
      const { integrationType = '', itemId } = action;
      const items = isItemLoading.update(integrationType, Set<string>(), ids => ids.add(String(itemId)));
      return { ...state, isItemLoading: items, error: null, errorCode: null };
    }
    if (isAction(action, 'IN_APP_PURCHASES_PRODUCT_LOADED', 'IN_APP_PURCHASES_PRODUCT_FAILED')) {
      const { integrationType = '', itemId } = action;
      const items = isItemLoading.update(integrationType, Set<string>(), ids => ids.remove(String(itemId)));
      const failure = 'error' in action ? { error: action.error, errorCode: action.errorCode } : undefined;
      return { ...state, isItemLoading: items, ...failure };
    }
    if (isAction(action, 'IAP_SYNC_REQUEST'))
      return { ...state, syncSuccess: '', syncError: undefined, areProductsSynchronising: true };
    if (isAction(action, 'IAP_SYNCED', 'IAP_SYNC_FAILED')) {
      // One that ran unasked; the member waits for the other.
      if (!action.message && state.areProductsSynchronising) return state;
      const syncError = 'error' in action ? action.error : undefined;
      return { ...state, syncSuccess: action.message, syncError, areProductsSynchronising: false };
    }
    return isAction(action, 'SINGLE_COURSE_LOAD_REQUEST') && (state.error ?? state.errorCode) !== null
      ? { ...state, error: null, errorCode: null }
      : state;
  },

  purchasing(state = noPurchase, action) {
    if (isAction(action, 'PURCHASE_REQUEST'))
      return { ...state, purchasingError: null, purchasingResult: null };
    if (isAction(action, 'PURCHASE_IN_PROGRESS'))
      return { ...state, pendingPurchaseInfo: action.pendingPurchase, isUnderWay: true };
    if (isAction(action, 'PURCHASE_SUCCESS')) {
      const isReadyOne = state.readyForPurchasing?.product.product_id === action.itemId;
      return {
        ...withoutPending(state, action.itemId),
        purchasingError: null,
        purchasingResult: action.purchase,
        boughtId: action.itemId,
        readyForPurchasing: isReadyOne ? null : state.readyForPurchasing,
      };
    }
    if (isAction(action, 'PURCHASE_FAILED'))
      return { ...withoutPending(state, action.itemId), purchasingError: action.error };
    if (isAction(action, 'SET_READY_FOR_PURCHASE')) return { ...state, readyForPurchasing: action.purchase };
    if (isAction(action, 'REMOVE_READY_FOR_PURCHASE')) return { ...state, readyForPurchasing: null };
    return state;
  },

  terms(state = noTerms, action) {
    if (isAction(action, 'IN_APP_PURCHASE_TERMS_FETCH_SUCCESS')) return { data: action.data, error: null };
    if (isAction(action, 'IN_APP_PURCHASE_TERMS_FETCH_FAILURE')) return { ...state, error: action.error };
    return state;
  },
};

export const inAppPurchases = combineSlices<InAppPurchasesState>(reducersWithResetStateOnLogout(reducers));

type Kept = { purchasing: Pick<PurchasingState, 'pendingPurchaseInfo' | 'purchasingResult'> };

export const persistorTransform = {
  beforeWrite: ({ purchasing: { pendingPurchaseInfo, purchasingResult } }: InAppPurchasesState): Kept => ({
    purchasing: { pendingPurchaseInfo, purchasingResult },
  }),
  afterRead: ({ purchasing }: Kept) => ({ purchasing: { ...noPurchase, ...purchasing } }),
};
