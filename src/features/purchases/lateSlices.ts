import { inAppPurchases, persistorTransform } from './data/inAppPurchases';

export const reducers = { inAppPurchases };

export const persistorTransforms = { inAppPurchases: persistorTransform };
