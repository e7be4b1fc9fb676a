/*
 * Follows a purchase in the store for one product and reports its end once. The hook compares the
 * busy state of this render with the last one; when it falls from true to false, it calls
 * onSuccess for a result and shows an alert for an error that failureText finds worth telling.
 */
import { useEffect, useRef } from 'react';

import { getErrorMessage } from '@/common/errors';
import { t } from '@/config/languages/i18n';
import { device } from '@/platform/device';
import { dialogs } from '@/platform/dialogs';
import { useAppSelector } from '@/store/hooks';
import { useLatest } from '@/ui/sharedHooks/useLatest';

import type { PurchaseError } from '../data/inAppPurchases';
import type { IapProduct, StoreProduct } from '../data/products';

/**
 * The cancel code is text on iOS and a number elsewhere, and the strict comparison below relies on
 * that type.
 */
const cancelCode = device.os === 'ios' ? 'E_USER_CANCELLED' : 1;

interface Reports {
  title: string; // of the alert
  tellsOfCancelling?: boolean;
}

/** Nothing where there is nothing to tell: the member may have changed their mind. */
export function failureText(
  error: PurchaseError,
  entry: StoreProduct | undefined,
  tellsOfCancelling = false,
): string | undefined {
  // Errors that are plain text or carry no code are kept silent.
  if (typeof error === 'string' || !error.code) return undefined;
  if (error.code === cancelCode && !tellsOfCancelling) return undefined;
  // This message needs a store entry with a type; without one the error falls through to its own
  // message or the general one.
  if (error.code === 'E_DEVELOPER_ERROR' && entry?.type)
    return t(`productsScreen:${device.os}StoreProductsError`);
  return error.message ? getErrorMessage(error, t) : t('iap:purchaseFailedMessage');
}

/** Whether the product is being bought. Tells of a failure here, and the screen of a success. */
export function usePurchase(
  product: Partial<IapProduct>,
  entry: StoreProduct | undefined,
  onSuccess: () => void,
  reports: Reports = { title: 'iap:purchaseFailed' },
): boolean {
  const purchasing = useAppSelector(state => state.inAppPurchases.purchasing);
  const { pendingPurchaseInfo, isUnderWay, purchasingError, purchasingResult } = purchasing;
  // Another product's purchase doesn't make this one busy, since the pending item must match.
  const isBusy = isUnderWay && pendingPurchaseInfo?.itemId === product.product_id;
  const wasBusy = useRef(false);
  // The callbacks are read through a ref, so a new onSuccess or reports object on a render doesn't
  // run the effect again.
  const latest = useLatest({ onSuccess, entry, reports });
  useEffect(() => {
    // Busy values of false, true, true, false give one end, at the last step. A result left from
    // an earlier purchase does nothing on mount, because wasBusy starts as false.
    const isOver = wasBusy.current && !isBusy;
    wasBusy.current = isBusy;
    if (!isOver) return;
    if (purchasingResult) latest.current.onSuccess();
    const { title, tellsOfCancelling } = latest.current.reports;
    const failure = purchasingError && failureText(purchasingError, latest.current.entry, tellsOfCancelling);
    if (failure) dialogs.alert(t(title), failure);
  }, [isBusy, purchasingResult, purchasingError, latest]);
  return isBusy;
}
