/*
 * Hooks the purchases feature into the app: its screens, its late reducer and its epics. Nearly
 * all of it sits behind dynamic imports, with each lazy epic listed beside the action types it is
 * for. Only the manual sync epic is imported directly.
 */
import { manualySyncPurchases } from '@/kits/purchases/data/purchaseSync';
import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

/**
 * Each module exports its screen by name, so the loader wraps it as the default export.
 */
const screens = {
  ProductSingleScreen: lazyScreen(async () => ({
    default: (await import('./ProductSingleScreen')).ProductSingleScreen,
  })),
  ProductsScreen: lazyScreen(async () => ({
    default: (await import('./ProductsScreen')).ProductsScreen,
  })),
  AppLockScreen: lazyScreen(async () => ({ default: (await import('./lock/AppLockScreen')).AppLockScreen })),
  RegisterProductsScreen: lazyScreen(async () => ({
    default: (await import('./RegisterProductsScreen')).RegisterProductsScreen,
  })),
};

export function register() {
  registerScreens(screens);
  registerLateReducers(() => import('./lateSlices'));
  // An epic that should react to a further action type needs that type added to its entry here, as
  // well as handling it in its own module. PURCHASE_REQUEST stands under two epics: one listens
  // for the store's answer, the other starts the purchase.
  registerEpics({
    ...lazyEpics(() => import('@/kits/purchases/data/loadingEpics'), {
      loadInAppProducts: [
        'IN_APP_PURCHASES_PRODUCT_LOADING_REQUEST',
        'SINGLE_COURSE_LOAD_REQUEST',
        'SINGLE_COURSE_LOAD_SUCCESS',
        'TUTOR_SINGLE_COURSE_SUCCESS',
      ],
      loadProductsForScreen: 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING_REQUEST',
    }),
    ...lazyEpics(() => import('@/kits/purchases/data/purchaseEpics'), {
      registerPurchaseListeners: ['APP_INITIALISATION_FINISHED', 'PURCHASE_REQUEST'], // or nobody hears the answer
      makePurchase: 'PURCHASE_REQUEST',
    }),
    ...lazyEpics(() => import('@/kits/purchases/data/orderEpics'), {
      completePurchase: 'PURCHASE_START_COMPLETION',
    }),
    manualySyncPurchases, // its module also serves the start
  });
}
