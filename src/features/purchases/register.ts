import { lazyScreen } from '@/navigation/lazyScreen';
import { registerScreens } from '@/navigation/screenRegistry';
import { registerEpics } from '@/store/epicMap';
import { registerLateReducers } from '@/store/lateReducers';
import { lazyEpics } from '@/store/lazyEpics';

import { manualySyncPurchases } from './data/purchaseSync';

const screens = {
  ProductSingleScreen: lazyScreen(async () => ({
    default: (await import('./product/ProductSingleScreen')).ProductSingleScreen,
  })),
  ProductsScreen: lazyScreen(async () => ({
    default: (await import('./list/ProductsScreen')).ProductsScreen,
  })),
  AppLockScreen: lazyScreen(async () => ({ default: (await import('./lock/AppLockScreen')).AppLockScreen })),
  RegisterProductsScreen: lazyScreen(async () => ({
    default: (await import('./signup/RegisterProductsScreen')).RegisterProductsScreen,
  })),
};

export function register() {
  registerScreens(screens);
  registerLateReducers(() => import('./lateSlices'));
  registerEpics({
    ...lazyEpics(() => import('./data/loadingEpics'), {
      loadInAppProducts: [
        'IN_APP_PURCHASES_PRODUCT_LOADING_REQUEST',
        'SINGLE_COURSE_LOAD_REQUEST',
        'SINGLE_COURSE_LOAD_SUCCESS',
        'TUTOR_SINGLE_COURSE_SUCCESS',
      ],
      loadProductsForScreen: 'IN_APP_PURCHASES_SCREEN_PRODUCT_LOADING_REQUEST',
    }),
    ...lazyEpics(() => import('./data/purchaseEpics'), {
      registerPurchaseListeners: 'APP_INITIALISATION_FINISHED',
      makePurchase: 'PURCHASE_REQUEST',
      completePurchase: 'PURCHASE_START_COMPLETION',
    }),
    manualySyncPurchases, // its module also serves the start
  });
}
