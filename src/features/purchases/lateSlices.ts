/*
 * Puts the purchases reducer and its persist transform under one key.
 */
import { inAppPurchases, persistorTransform } from '@/kits/purchases/data/inAppPurchases';

export const reducers = { inAppPurchases };

export const persistorTransforms = { inAppPurchases: persistorTransform };
